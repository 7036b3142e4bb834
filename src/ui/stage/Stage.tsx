import { type ReactNode, useEffect, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { keepAwake } from '#/platform/keepAwake';
import { DRAWN_WIDTH } from '#/theme/ground';
import { dimensions, radius, spacing, onHill as white } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FrameContext, frameOf } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { usePageHeading } from '#/ui/screen/pageHeading';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { longestWord, useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { StageContext, useScene } from './stageContext';

/** The colours of a night sky from top to bottom, used in both themes. */
const SKY = {
  light: ['#14284E', '#2A3D69', '#405184', '#89708E', '#E89F85'],
  dark: ['#0A142E', '#152041', '#212D54', '#4B3D5D', '#A5624F'],
};
const HEIGHTS = [0, 0.24, 0.48, 0.74, 1];
const FAR = { light: '#81768B', dark: '#4A4862' };
const MIDDLE = { light: '#466E7F', dark: '#2C5365' };

/** The outlines of the hills. The horizon is at 0. */
const FAR_HILLS = 'M0-48C22-60 40-63 62-63C130-63 160-17 250-17S320-35 368-35Q392-35 412-28V60H0Z';
const MIDDLE_HILL = 'M0 0C60-10 110-24 160-24S260-8 312-8Q360-8 412-22V60H0Z';
const CREST = 'M0-6Q30-12.5 60-12.5C130-12.5 170 17 250 17S345-12 390-12Q402-12 412-8';

/** How far the hills extend above the horizon, and the sky below it. */
const ABOVE = 64;
const OVERLAP = 24;

const STARS = [
  [0.1, 0.25, 1],
  [0.27, 0.25, 1.3],
  [0.5, 0.3, 1.1],
  [0.69, 0.27, 1],
  [0.82, 0.23, 1.3],
  [0.09, 0.46, 1.2],
  [0.22, 0.33, 0.9],
  [0.93, 0.29, 0.9],
  [0.66, 0.13, 0.9],
  [0.46, 0.17, 1.1],
] as const;

/**
 * A full-screen page for a single activity: a timer, a workout, a breathing exercise. It has night colours in both
 * themes, one large element in the middle and its controls at the bottom. It isn't inside a `Screen`, and keeps the
 * display on. On a phone on its side, land and controls are beside the scene.
 */
export function Stage({
  title,
  subtitle,
  onLeave,
  leaveIcon = 'close',
  leaveLabel = t('common.close'),
  accent,
  horizon = 0.55,
  awake = true,
  sky,
  land,
  figure,
  controls,
  children,
}: {
  title?: string;
  subtitle?: ReactNode;
  /** Use the icon "chevron-down" if the activity continues in the background. */
  onLeave?: () => void;
  leaveIcon?: IconName;
  leaveLabel?: string;
  accent?: string;
  /** The position of the horizon, as a share of the height. */
  horizon?: number;
  /** Whether to keep the display on. Set to false while nothing is running, or it would stay on all night. */
  awake?: boolean;
  /** Drawn in the sky, for example a `SunArc`. */
  sky?: ReactNode;
  /** Replaces the hills, for example by a lake. */
  land?: ReactNode;
  /** Stands on the horizon in front of the hills. It is as large as the window and ignores touches. */
  figure?: ReactNode;
  controls?: ReactNode;
  /** Drawn on the land. */
  children?: ReactNode;
}) {
  const scene = useScene(horizon);
  const { width, height, horizon: ground, isBeside } = scene;
  const { top, bottom, left, right } = useSafeAreaInsets();
  const frame = useMemo(() => frameOf(width, false), [width]);
  const heading = usePageHeading();
  const { hillFoot } = useAccentColours(accent);
  useEffect(() => (awake ? keepAwake() : undefined), [awake]);
  const side = frame.gutter + spacing.cardPad;
  // A phone on its side has its camera at the left or right.
  const column = { paddingLeft: side + left, paddingRight: side + (isBeside ? 0 : right) };
  const besideColumn = { paddingLeft: side, paddingRight: side + right };
  const isWide =
    useTextWidth()(longestWord(title ?? ''), 'h1') > width - 2 * side - dimensions.touchMin - spacing.lg;
  const said = <View style={styles.middle}>{children}</View>;
  const picture = (
    <>
      <NightSky width={width} horizon={ground} />
      <View style={[styles.sky, { height: ground }]}>{sky}</View>
      {land ? (
        <View style={[FILL, styles.figure]}>{land}</View>
      ) : (
        <NightLand width={width} height={height} horizon={ground} />
      )}
      {figure ? <View style={[FILL, styles.figure]}>{figure}</View> : null}
      <View style={[styles.head, column, { height: ground, paddingTop: Math.max(top, spacing.md) + 10 }]}>
        <View style={styles.grow}>
          {title ? (
            <Words
              ref={heading}
              as={isWide ? 'h2' : 'h1'}
              role="heading"
              aria-level={1}
              {...(isWide && { maxFontSizeMultiplier: 1.3 })}
            >
              {title}
            </Words>
          ) : null}
          {subtitle ? (
            <Words as="bodySmall" tone="secondary">
              {subtitle}
            </Words>
          ) : null}
        </View>
        {onLeave ? <RoundButton icon={leaveIcon} label={leaveLabel} onPress={onLeave} /> : null}
      </View>
    </>
  );
  const room = { paddingBottom: Math.max(bottom, spacing.lg) + (isBeside ? 0 : spacing.md) };
  const content = isBeside ? (
    <View role="main" style={[styles.stage, styles.halves, { backgroundColor: hillFoot }]}>
      <View style={[styles.half, { width }]}>{picture}</View>
      <ScrollView contentContainerStyle={[styles.beside, besideColumn, room]}>
        {said}
        {controls}
      </ScrollView>
    </View>
  ) : (
    <View role="main" style={styles.stage}>
      {picture}
      <View style={[styles.land, column, room]}>
        {said}
        {controls}
      </View>
    </View>
  );
  return (
    <FrameContext.Provider value={frame}>
      <StageContext.Provider value={scene}>
        <HillContext.Provider value={true}>
          {accent ? <AccentOverride accent={accent}>{content}</AccentOverride> : content}
        </HillContext.Provider>
      </StageContext.Provider>
    </FrameContext.Provider>
  );
}

function NightSky({ width, horizon }: { width: number; horizon: number }) {
  const name = useSvgId();
  const { theme } = useColors();
  return (
    <Svg width={width} height={horizon + OVERLAP} style={FILL} aria-hidden>
      <Defs>
        <LinearGradient id={name} x1={0} y1={0} x2={0} y2={horizon} gradientUnits="userSpaceOnUse">
          {SKY[theme].map((colour, at) => (
            <Stop key={colour} offset={HEIGHTS[at]} stopColor={colour} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width={width} height={horizon + OVERLAP} fill={`url(#${name})`} />
      {STARS.map(([x, y, r]) => (
        <Circle key={x} cx={x * width} cy={y * horizon} r={r} fill="#FFFFFF" opacity={0.75} />
      ))}
    </Svg>
  );
}

function NightLand({ width, height, horizon }: { width: number; height: number; horizon: number }) {
  const name = useSvgId();
  const { theme } = useColors();
  const { hill, hillFoot } = useAccentColours();
  return (
    <Svg
      width={width}
      height={height - horizon + ABOVE}
      style={[styles.ground, { top: horizon - ABOVE }]}
      aria-hidden
    >
      <Defs>
        <LinearGradient
          id={`${name}l`}
          x1={0}
          y1={0}
          x2={0}
          y2={height - horizon}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor={hill} />
          <Stop offset={1} stopColor={hillFoot} />
        </LinearGradient>
        <LinearGradient
          id={`${name}r`}
          x1={150}
          y1={0}
          x2={DRAWN_WIDTH}
          y2={0}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor="#FFD9A0" stopOpacity={0} />
          <Stop offset={1} stopColor="#FFD9A0" stopOpacity={0.9} />
        </LinearGradient>
      </Defs>
      <G transform={`translate(0 ${ABOVE}) scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={FAR_HILLS} fill={FAR[theme]} />
        <Path d={MIDDLE_HILL} fill={MIDDLE[theme]} />
        <Path d={`${CREST}V${height}H0Z`} fill={`url(#${name}l)`} />
        <Path d={CREST} fill="none" stroke={`url(#${name}r)`} strokeWidth={1.5} />
      </G>
    </Svg>
  );
}

const MAIN = 84;
const CONTROL = 96;

export type StageControl = {
  icon: IconName | (string & {});
  title: string;
  onPress: () => void;
  /** The colour of an outline, for a control that must be easy to find. */
  rim?: string;
};

/** At most three controls. The middle one is for the most frequent action, such as pausing. */
export function StageControls({
  left,
  main,
  right,
}: {
  left?: StageControl;
  main: StageControl;
  right?: StageControl;
}) {
  return (
    <View style={styles.controls}>
      {left ? <Control {...left} /> : <View style={styles.control} />}
      <Control {...main} isMain />
      {right ? <Control {...right} /> : <View style={styles.control} />}
    </View>
  );
}

function Control({ icon, title, onPress, rim, isMain = false }: StageControl & { isMain?: boolean }) {
  const { hillFoot } = useAccentColours();
  const side = isMain ? MAIN : 56;
  return (
    <ScalePressable accessibilityLabel={title} haptic={12} onPress={onPress} style={styles.control}>
      <View style={styles.place}>
        <View
          style={[
            styles.disc,
            { width: side, height: side, backgroundColor: isMain ? '#FFFFFF' : white.pill },
            rim ? { borderWidth: 2, borderColor: rim } : null,
          ]}
        >
          <Icon name={icon} size={isMain ? 38 : 22} color={isMain ? hillFoot : '#FFFFFF'} />
        </View>
      </View>
      <Words as="caption" center room={CONTROL}>
        {title}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1, overflow: 'hidden' },
  ground: { position: 'absolute', left: 0 },
  figure: { pointerEvents: 'none' },
  sky: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center', justifyContent: 'center' },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm, pointerEvents: 'box-none' },
  grow: { flex: 1 },
  land: { flex: 1, justifyContent: 'space-between', paddingTop: spacing.lg },
  halves: { flexDirection: 'row' },
  half: { overflow: 'hidden' },
  beside: { flexGrow: 1, justifyContent: 'space-between', gap: spacing.md, paddingTop: spacing.lg },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  controls: { flexDirection: 'row', justifyContent: 'center', gap: spacing.md },
  /** In very narrow windows three controls only fit if they shrink. */
  control: { flexShrink: 1, width: CONTROL, alignItems: 'center', gap: spacing.sm },
  place: { height: MAIN, justifyContent: 'center' },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.full },
});
