import { type ReactNode, useEffect } from 'react';
import { Animated, Modal, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { textList } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { DRAWN_WIDTH } from '#/theme/ground';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { ANIMATION_TIMINGS, along, useEnter } from '#/ui/motion';
import { useSheetBack } from '#/ui/screen/backHandler';
import { useIsLow } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { useSettled } from '#/ui/secondTap';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { useOpener } from './useOpener';

type Props = {
  visible: boolean;
  /** The caller then sets `visible` to false. */
  onClose?: () => void;
  title?: string;
  /** What was achieved: "Sentadilla con barra", 81, "kg". */
  subject?: string;
  value?: string | number;
  unit?: string;
  /** Lines below it, for example the previous record. */
  details?: readonly string[];
  message?: string;
  ctaLabel?: string;
  /** A second button, below the one that closes. Its tap closes as well. */
  extra?: { label: string; onPress: () => void };
  /**
   * A figure on the hill, at most 230 high, with its feet at the bottom. Without it there is an `emoji`, or only the
   * sun.
   */
  figure?: ReactNode;
  emoji?: string;
  /** Ignored. Some older callers still pass it. */
  emojis?: readonly string[];
  accent?: string;
};

/** Celebrates an achievement: a hill appears, and the sun rises behind it. */
export function CelebrationOverlay({ visible, onClose, emojis: _emojis, ...praise }: Props) {
  useOpener(visible);
  const onRequestClose = useSheetBack(visible ? () => onClose?.() : undefined);
  if (!visible) return null;
  return (
    <Modal
      visible
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onRequestClose}
    >
      <Praise {...praise} onClose={onClose} />
    </Modal>
  );
}

const HILL_MS = 520;
const SUN_MS = 700;
const BIRDS_MS = 1400;

/** The position of the hill's upper edge, as a share of the window's height. */
const CREST_AT = 0.535;
/** In a low window nothing stands on the hill, and the title is on it. */
const LOW_CREST_AT = 0.2;
const SUN = 146;
const SUN_ABOVE = 104;

function Praise({
  onClose,
  title,
  subject,
  value,
  unit,
  details,
  message,
  ctaLabel,
  extra,
  figure: stands,
  emoji,
  accent,
}: Omit<Props, 'visible' | 'emojis'>) {
  const { width, height } = useWindowDimensions();
  const beside = Math.max(0, (width - dimensions.columnMax) / 2);
  const { top, bottom } = useSafeAreaInsets();
  const { easing } = ANIMATION_TIMINGS;
  const hill = useEnter(0, null, { duration: HILL_MS, easing });
  const sun = useEnter(HILL_MS * 0.6, null, { duration: SUN_MS, easing });
  const birds = useEnter(HILL_MS + SUN_MS * 0.6, null, { duration: BIRDS_MS, easing });
  const isLow = useIsLow();
  const crest = Math.round(height * (isLow ? LOW_CREST_AT : CREST_AT));
  const heading = title || t('celebration.defaultTitle');
  const lines = textList(details);
  useEffect(() => vibrate([0, 35]), []);
  const isSettled = useSettled(true);

  const rising = {
    transform: [
      {
        translateY: along(hill, [
          [0, height - crest],
          [1, 0],
        ]),
      },
    ],
  };
  const land = { ...rising, top: crest - ABOVE, height: height - crest + ABOVE };

  return (
    <View style={styles.window} accessibilityViewIsModal>
      <Sky crest={crest} sun={sun} birds={birds} accent={accent} />
      <Animated.View style={[styles.land, land]}>
        <Land height={height - crest + ABOVE} accent={accent} />
        <View style={styles.stands} aria-hidden>
          {isLow ? null : (stands ?? (emoji ? <Sign emoji={emoji} accent={accent} /> : null))}
        </View>
      </Animated.View>
      {isLow ? null : (
        <View style={[styles.title, { top: top + spacing.xxl, maxHeight: crest - SUN_ABOVE - SUN }]}>
          <Words as="displayHuge" role="heading" center adjustsFontSizeToFit lines={3}>
            {heading}
          </Words>
        </View>
      )}
      <HillContext.Provider value={true}>
        <Animated.View
          style={[
            styles.words,
            rising,
            {
              left: beside,
              right: beside,
              top: crest + spacing.xl,
              paddingBottom: Math.max(bottom, spacing.lg) + spacing.md,
            },
          ]}
        >
          <ScrollView style={styles.scroll} contentContainerStyle={styles.content} bounces={false}>
            {isLow ? (
              <Words as="h1" role="heading" center>
                {heading}
              </Words>
            ) : null}
            {subject ? (
              <Words as="h2" center>
                {subject}
              </Words>
            ) : null}
            {value === undefined ? null : (
              <View accessible style={styles.reached}>
                <Words as="numericGiga" lines={1} adjustsFontSizeToFit style={styles.value}>
                  {typeof value === 'number' ? figure(value) : value}
                </Words>
                {unit ? <Words as="h1">{unit}</Words> : null}
              </View>
            )}
            {lines.map((line, at) => (
              <Words key={line} as={at === 0 && value === undefined ? 'h2' : 'bodyLarge'} center>
                {line}
              </Words>
            ))}
            {message ? (
              <Words as="body" tone="secondary" center style={styles.message}>
                {message}
              </Words>
            ) : null}
          </ScrollView>
          <PrimaryButton
            tone="white"
            size="lg"
            fullWidth
            tint={accent}
            title={ctaLabel || t('celebration.continue')}
            // Ignores the second tap of a double tap that opened this.
            onPress={isSettled ? onClose : undefined}
          />
          {extra ? (
            <ScalePressable
              style={styles.extra}
              onPress={() => {
                if (!isSettled) return;
                onClose?.();
                extra.onPress();
              }}
            >
              <Words as="h4" center>
                {extra.label}
              </Words>
            </ScalePressable>
          ) : null}
        </Animated.View>
      </HillContext.Provider>
    </View>
  );
}

const SKY = {
  light: ['#BAD8EC', '#DADEE1', '#FDE5CA', '#FEE7C4', '#FFE3B8'],
  dark: ['#192545', '#262943', '#4F3841', '#774C49', '#8F5C54'],
};
const RINGS = [234, 202, 172];

/** In a low window the sun is smaller, to leave room for the title. */
const shrunk = (crest: number) => Math.min(1, crest / 489);

type Moving = Animated.Value;

/** The sky. It is always bright, whatever the time of day. */
function Sky({ crest, sun, ...flight }: { crest: number; sun: Moving; birds: Moving; accent?: string }) {
  const name = useSvgId();
  const { width, height } = useWindowDimensions();
  const { theme, isDark } = useColors();
  const small = shrunk(crest);
  const side = 2 * Math.max(...RINGS) * small;
  const place = {
    left: (width - side) / 2,
    top: crest - SUN_ABOVE * small - side / 2,
    width: side,
    height: side,
  };
  return (
    <View style={FILL} aria-hidden>
      <Svg width={width} height={height} style={FILL}>
        <Defs>
          <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={crest} gradientUnits="userSpaceOnUse">
            {SKY[theme].map((colour, at) => (
              <Stop key={colour} offset={[0, 0.21, 0.42, 0.62, 1][at]} stopColor={colour} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width={width} height={height} fill={`url(#${name}s)`} />
      </Svg>
      <Animated.View
        style={[
          styles.over,
          place,
          {
            opacity: sun,
            transform: [
              {
                scale: along(sun, [
                  [0, 0.7],
                  [1, 1],
                ]),
              },
            ],
          },
        ]}
      >
        <Svg width={side} height={side}>
          {RINGS.map((r) => (
            <Circle
              key={r}
              cx={side / 2}
              cy={side / 2}
              r={r * small}
              fill="#FFF6DC"
              opacity={isDark ? 0.1 : 0.4}
            />
          ))}
        </Svg>
      </Animated.View>
      <Animated.View
        style={[
          styles.over,
          place,
          {
            transform: [
              {
                translateY: along(sun, [
                  [0, SUN + SUN_ABOVE],
                  [1, 0],
                ]),
              },
            ],
          },
        ]}
      >
        <Svg width={side} height={side}>
          <Defs>
            <LinearGradient id={`${name}d`} x1={0} y1={0} x2={0} y2={1}>
              <Stop offset={0} stopColor="#FFC857" />
              <Stop offset={1} stopColor="#FF8F4A" />
            </LinearGradient>
          </Defs>
          <Circle cx={side / 2} cy={side / 2} r={SUN * small} fill={`url(#${name}d)`} />
        </Svg>
      </Animated.View>
      <Birds crest={crest} {...flight} />
    </View>
  );
}

/** The birds' positions, relative to the middle of the window and the edge of the hill, and their sizes. */
const BIRDS = [
  [-164, -280, 1],
  [-140, -260, 1.25],
  [128, -279, 1.5],
  [160, -299, 1.2],
  [152, -255, 1],
] as const;

function Birds({ crest, birds, accent }: { crest: number; birds: Moving; accent?: string }) {
  const { width } = useWindowDimensions();
  const small = shrunk(crest);
  const { isDark } = useColors();
  const { hill } = useAccentColours(accent);
  const away = {
    translateY: along(birds, [
      [0, 46],
      [1, 0],
    ]),
  };
  return (
    <Animated.View style={[FILL, { opacity: birds, transform: [away] }]}>
      <Svg width={width} height={crest}>
        {BIRDS.map(([x, y, size]) => (
          <Path
            key={x}
            d="M-8-2Q-3-5 0 2Q3-5 8-2"
            transform={`translate(${width / 2 + x} ${crest + y * small}) scale(${size})`}
            fill="none"
            stroke={isDark ? '#FFCF9E' : hill}
            strokeWidth={2.2 / size}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        ))}
      </Svg>
    </Animated.View>
  );
}

/** How far the hills at the sides extend above the one in the middle. */
const ABOVE = 60;
const BEHIND = 'M0-28C20-36 32-38 44-38C84-38 112-8 160 12H254C300-6 340-52 383-52Q400-52 412-49V60H0Z';
const CREST = 'M0 28C70 28 140-2 206-2S330 25 372 20Q396 17 412 12';

function Land({ height, accent }: { height: number; accent?: string }) {
  const name = useSvgId();
  const { width } = useWindowDimensions();
  const { isDark } = useColors();
  const { hill, hillFoot, farHill, nearHill } = useAccentColours(accent);
  return (
    <Svg width={width} height={height} aria-hidden>
      <Defs>
        <LinearGradient
          id={`${name}h`}
          x1={0}
          y1={0}
          x2={0}
          y2={height - ABOVE}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor={hill} />
          <Stop offset={1} stopColor={hillFoot} />
        </LinearGradient>
        <RadialGradient id={`${name}g`} cx={DRAWN_WIDTH / 2} cy={0} r={165} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FF9A4A" stopOpacity={0.42} />
          <Stop offset={1} stopColor="#FF9A4A" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <G transform={`translate(0 ${ABOVE}) scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={BEHIND} fill={isDark ? nearHill : farHill} />
        <Path d={`${CREST}V${height}H0Z`} fill={`url(#${name}h)`} />
        <Path d={`${CREST}V${height}H0Z`} fill={`url(#${name}g)`} />
      </G>
    </Svg>
  );
}

/** Icons that can be recognised as a silhouette in front of the sun. */
const SHAPES: Record<string, IconName> = {
  '🏆': 'trophy',
  '🌙': 'moon',
  '⭐': 'star',
  '💪': 'barbell',
  '🔥': 'flame',
  '🎯': 'flag',
  '💰': 'wallet',
};

function Sign({ emoji, accent }: { emoji: string; accent?: string }) {
  const { hill } = useAccentColours(accent);
  const shape = SHAPES[emoji];
  return shape ? (
    <Icon name={shape} size={150} color={hill} />
  ) : (
    <Text allowFontScaling={false} style={styles.emoji}>
      {emoji}
    </Text>
  );
}

/** The silhouette of a weightlifter, 240 high, in the colour of the hill. */
export function LifterFigure({ accent }: { accent?: string }) {
  const { hill } = useAccentColours(accent);
  const limb = { fill: 'none', stroke: hill, strokeLinecap: 'round' } as const;
  return (
    <Svg width={210} height={242} viewBox="-105 -240 210 242" aria-hidden>
      <Path d="M-97-206H97" {...limb} strokeWidth={4.6} />
      <Path d="M-83-231V-182M83-231V-182" {...limb} strokeWidth={10} />
      <Path d="M-70.5-223V-190M70.5-223V-190" {...limb} strokeWidth={8.6} />
      <Path d="M-40-205C-41-172-38-150-14-128M40-205C41-172 38-150 14-128" {...limb} strokeWidth={11.6} />
      <G fill={hill}>
        <Circle cx={0} cy={-161.5} r={13.6} />
        <Path d="M9-171C17-179 28-175 26-162C25-155 20-150 24-144C16-146 12-153 15-161C16-166 12-167 8-164Z" />
        <Path d="M-5-150H5V-138C9-138 13-137 16-135L17-121C13-110 13-104 18-95C22-86 22-79 22-73C25-60 29-45 29-5H15C13-36 9-52 0-69C-9-52-13-36-15-5H-29C-29-45-25-60-22-73C-22-79-22-86-18-95C-13-104-13-110-17-121L-16-135C-13-137-9-138-5-138Z" />
        <Rect x={-37.5} y={-8} width={24} height={9} rx={4.5} />
        <Rect x={13.5} y={-8} width={24} height={9} rx={4.5} />
      </G>
    </Svg>
  );
}

const styles = StyleSheet.create({
  extra: { alignSelf: 'center', justifyContent: 'center', minHeight: 48, paddingHorizontal: spacing.lg },
  window: { flex: 1, overflow: 'hidden' },
  over: { position: 'absolute' },
  land: { position: 'absolute', left: 0, right: 0 },
  stands: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: '100%',
    marginBottom: -ABOVE - 2,
    alignItems: 'center',
  },
  emoji: { fontSize: 112, lineHeight: 132 },
  title: { position: 'absolute', left: 0, right: 0, paddingHorizontal: spacing.xl, alignItems: 'center' },
  words: {
    position: 'absolute',
    bottom: 0,
    paddingHorizontal: spacing.xl,
  },
  scroll: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', gap: spacing.xs, paddingVertical: spacing.md },
  reached: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  value: { fontSize: 88, lineHeight: 94, letterSpacing: -3, paddingRight: 6, marginRight: -6 },
  message: { marginTop: 'auto', paddingTop: spacing.md },
});
