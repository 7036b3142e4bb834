import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { accentColoursOf } from '#/theme/accents';
import { mix } from '#/theme/colour';
import { DRAWN_STATUS_BAR, DRAWN_WIDTH, skyAt } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FrameContext, useWindowFrame } from '#/ui/screen/frame';
import { usePageHeading } from '#/ui/screen/pageHeading';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { FIGURES, ROUND_COLOURS } from './figures';
import { ROUNDS, type Round } from './questions';

/** The outlines of the hills from back to front, for a window 412 wide. */
const CRESTS = [
  'M0 284C84 292 150 292 216 276S330 250 412 262',
  'M0 398C70 410 132 408 196 388S320 362 412 396',
  'M0 514C92 524 170 526 238 508S350 486 412 496',
  'M0 640C76 650 138 646 196 630S324 608 412 634',
];
const ROWS = [314, 434, 554, 676];
const STANDS = [
  [334, 256],
  [304, 374],
  [344, 490],
  [292, 613],
] as const;
const BAND = 120;
const END = 806;

export type HillState = {
  isLit: boolean;
  /** A summary of the answers, or how long the questions take. */
  note: string;
};

/** The four groups of questions as hills. Answered ones are in full colour, the others in mist. */
export function FourHills({
  hills,
  next,
  title,
  text,
  action,
  onOpen,
  onNext,
  onBack,
}: {
  hills: Record<Round, HillState>;
  /** The next group of questions. Undefined when all are answered. */
  next?: Round;
  title: string;
  text: string;
  action: string;
  onOpen: (round: Round) => void;
  onNext: () => void;
  onBack: () => void;
}) {
  const theme = useTheme();
  const { background, text: ink, textSecondary } = theme.colors;
  const { isDark } = theme;
  const { width } = useWindowDimensions();
  const frame = useWindowFrame(true);
  const words = { left: frame.gutter + spacing.cardPad, right: frame.gutter + spacing.cardPad };
  const insets = useSafeAreaInsets();
  const heading = usePageHeading();
  const name = useSvgId();
  const shift = Math.max(insets.top, spacing.lg) - DRAWN_STATUS_BAR;
  // Larger text needs higher hills. The page then scrolls.
  const growth = Math.max(useTextGrowth(), 1);
  const grown = BAND * (growth - 1);
  // Very large text needs another line above the first hill, too.
  const down = (at: number) => at * grown + 90 * Math.max(0, growth - 1.3);
  const height = END + down(4) + shift + 80;
  const lit = ROUNDS.filter((round) => hills[round].isLit).length;
  const sky = skyAt(7.2 + 0.6 * lit, isDark);
  const glow = isDark ? mix(sky.sun, '#FF8A66', 0.5) : sky.glow;
  const stretch = width / DRAWN_WIDTH;
  const sun = { x: 318 * stretch, y: 268 - 27 * lit };
  const colours = ROUNDS.map((round) => accentColoursOf(ROUND_COLOURS[round], theme));
  const mist = isDark ? '#22313D' : '#B9C6CE';

  const land = (round: Round, at: number): [string, string] => {
    const { accent, hill, hillFoot } = colours[at]!;
    if (hills[round].isLit) return [hill, mix(hill, hillFoot, 0.55)];
    if (round === next) return [mix(background, accent, 0.3), mix(background, accent, isDark ? 0.18 : 0.16)];
    return [mix(mix(background, accent, isDark ? 0.24 : 0.3), mist, 0.56), background];
  };

  return (
    <FrameContext.Provider value={frame}>
      <View role="main" style={[styles.fill, { backgroundColor: background }]}>
        <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
          <View style={{ height }}>
            <View style={{ marginTop: shift }}>
              <Svg width={width} height={height} aria-hidden style={styles.picture}>
                <Defs>
                  <LinearGradient
                    id={`${name}s`}
                    x1={0}
                    y1={0}
                    x2={0}
                    y2={280}
                    gradientUnits="userSpaceOnUse"
                  >
                    <Stop offset={0} stopColor={sky.overhead} />
                    <Stop offset={1} stopColor={sky.horizon} />
                  </LinearGradient>
                  <RadialGradient
                    id={`${name}g`}
                    cx={sun.x}
                    cy={sun.y}
                    r={230}
                    gradientUnits="userSpaceOnUse"
                  >
                    <Stop offset={0} stopColor={glow} stopOpacity={isDark ? 0.42 : 0.95} />
                    <Stop offset={1} stopColor={glow} stopOpacity={0} />
                  </RadialGradient>
                  <RadialGradient id={`${name}w`} cx={318} cy={sun.y} r={250} gradientUnits="userSpaceOnUse">
                    <Stop offset={0} stopColor="#FFE9A0" stopOpacity={isDark ? 0.14 : 0.2} />
                    <Stop offset={1} stopColor="#FFE9A0" stopOpacity={0} />
                  </RadialGradient>
                  {ROUNDS.map((round, at) => {
                    const [from, to] = land(round, at);
                    return (
                      <LinearGradient
                        key={round}
                        id={`${name}${at}`}
                        x1={0}
                        y1={ROWS[at]! - 40}
                        x2={0}
                        y2={at === 3 ? END : ROWS[at]! + 110 + grown}
                        gradientUnits="userSpaceOnUse"
                      >
                        <Stop offset={0} stopColor={from} />
                        <Stop offset={1} stopColor={to} />
                      </LinearGradient>
                    );
                  })}
                </Defs>
                <Rect width={width} height={height} fill={`url(#${name}s)`} />
                <Rect width={width} height={height} fill={`url(#${name}g)`} />
                <Circle cx={sun.x} cy={sun.y} r={42} fill={sky.sun} />
                {ROUNDS.map((round, at) => {
                  const Figure = FIGURES[round];
                  const [x, y] = STANDS[at]!;
                  const [from] = land(round, at);
                  const path = `${CRESTS[at]}V${height}H0Z`;
                  return (
                    <G key={round} y={down(at)}>
                      <G x={x * stretch} y={y}>
                        <Figure color={round === 'exercise' ? mix(from, '#FFFFFF', 0.45) : from} />
                      </G>
                      <G transform={`scale(${stretch} 1)`}>
                        <Path d={path} fill={`url(#${name}${at})`} />
                        {hills[round].isLit && <Path d={path} fill={`url(#${name}w)`} />}
                      </G>
                    </G>
                  );
                })}
              </Svg>
              <View style={[styles.title, words]}>
                <Words ref={heading} as="displayLarge" role="heading" aria-level={1}>
                  {title}
                </Words>
                <Words as="bodyLarge" style={styles.text}>
                  {text}
                </Words>
              </View>
              {ROUNDS.map((round, at) => {
                const { isLit, note } = hills[round];
                return (
                  <ScalePressable
                    key={round}
                    accessibilityLabel={`${t(`miplan.round.${round}`)}. ${note}`}
                    haptic={10}
                    scaleTo={1}
                    dim={0.7}
                    onPress={() => onOpen(round)}
                    style={[styles.row, words, { top: ROWS[at]! + down(at) }]}
                  >
                    <View style={styles.name}>
                      <Words as="h2" color={isLit ? '#FFFFFF' : round === next ? ink : textSecondary}>
                        {t(`miplan.round.${round}`)}
                      </Words>
                      {isLit && <Icon name="checkmark-circle" size={20} color="#FFFFFF" />}
                    </View>
                    <Words
                      lines={2}
                      color={isLit ? 'rgba(255,255,255,0.92)' : textSecondary}
                      style={styles.note}
                    >
                      {note}
                    </Words>
                  </ScalePressable>
                );
              })}
            </View>
          </View>
        </ScrollView>
        <View style={[styles.back, { top: Math.max(insets.top, spacing.lg) + 10, left: frame.gutter }]}>
          <RoundButton icon="chevron-back" size={22} label={t('common.back')} onPress={onBack} />
        </View>
        <View
          style={[
            styles.foot,
            { paddingHorizontal: frame.gutter, paddingBottom: Math.max(insets.bottom, spacing.lg) },
          ]}
        >
          <PrimaryButton
            size="lg"
            fullWidth
            tint={ROUND_COLOURS[next ?? 'habits']}
            title={action}
            onPress={onNext}
          />
        </View>
      </View>
    </FrameContext.Provider>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  picture: { position: 'absolute', top: 0, left: 0 },
  title: { position: 'absolute', top: 104, gap: 6 },
  text: { maxWidth: 230 },
  row: { position: 'absolute', gap: 2, minHeight: 56 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  /** Leaves room for the figure on the hill. */
  note: { maxWidth: '70%' },
  back: { position: 'absolute' },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
});
