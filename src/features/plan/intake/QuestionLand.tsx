import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { accentColoursOf } from '#/theme/accents';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH, skyAt } from '#/theme/ground';
import { useTheme } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { FIGURES, ROUND_COLOURS } from './figures';
import { ROUNDS, type Round } from './questions';

const HEIGHT = 560;

/** The height of the hill at `x`. The questions are placed along its edge. */
const crest = (x: number) => 224 - 16 * Math.sin((x / DRAWN_WIDTH) * Math.PI * 1.7 + 0.35) + x * 0.02;
const CREST = Array.from(
  { length: 53 },
  (_, at) => `${at ? 'L' : 'M'}${at * 8} ${crest(at * 8).toFixed(2)}`,
).join('');

/** The hills of the other groups in the background, and the positions of their figures. */
const BEHIND = [
  { path: 'M0 232C84 232 160 200 232 166S350 132 412 146V560H0Z', at: [330, 146] },
  { path: 'M0 240C70 240 132 216 182 196S310 172 412 206V560H0Z', at: [238, 184] },
  { path: 'M0 240C90 240 200 232 268 214S360 196 412 214V560H0Z', at: [356, 204] },
] as const;

/** The position of a question. With more than nine they are smaller and closer together. */
const placeOf = (at: number, count: number) => {
  const gap = Math.min(count > 9 ? 36 : 54, 324 / Math.max(1, count - 1));
  return 44 + at * gap;
};

/** The hill of a group, with a dot for each question. The sun is above the current one. */
export const QuestionLand = memo(function QuestionLand({
  round,
  lit,
  at,
  count,
  width,
}: {
  round: Round;
  lit: readonly Round[];
  at: number;
  count: number;
  width: number;
}) {
  const theme = useTheme();
  const { background } = theme.colors;
  const { isDark } = theme;
  const name = useSvgId();
  const sky = skyAt(7.2 + 0.6 * (lit.length + at / Math.max(1, count)), isDark);
  const glow = isDark ? mix(sky.sun, '#FF8A66', 0.5) : sky.glow;
  const stretch = width / DRAWN_WIDTH;
  const place = placeOf(at, count);
  const sun = { x: place * stretch, y: crest(place) - 21 };
  const mine = accentColoursOf(ROUND_COLOURS[round], theme);
  const ground = mix(background, mine.accent, isDark ? 0.32 : 0.44);
  const behind = ROUNDS.filter((other) => other !== round && lit.includes(other));
  const gone = isDark ? mine.accent : mine.fill;
  return (
    <View style={styles.land}>
      <Svg width={width} height={HEIGHT} aria-hidden>
        <Defs>
          <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={170} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor={sky.overhead} />
            <Stop offset={1} stopColor={sky.horizon} />
          </LinearGradient>
          <RadialGradient id={`${name}g`} cx={sun.x} cy={sun.y} r={190} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor={glow} stopOpacity={isDark ? 0.42 : 0.95} />
            <Stop offset={1} stopColor={glow} stopOpacity={0} />
          </RadialGradient>
          <LinearGradient id={`${name}l`} x1={0} y1={200} x2={0} y2={470} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor={ground} />
            <Stop offset={1} stopColor={background} />
          </LinearGradient>
        </Defs>
        <Rect width={width} height={HEIGHT} fill={`url(#${name}s)`} />
        <Rect width={width} height={HEIGHT} fill={`url(#${name}g)`} />
        {behind.map((other, index) => {
          const { path, at: stand } = BEHIND[index]!;
          const { hill } = accentColoursOf(ROUND_COLOURS[other], theme);
          const Figure = FIGURES[other];
          return (
            <G key={other}>
              <G x={stand[0] * stretch} y={stand[1]}>
                <Figure color={other === 'exercise' ? mix(hill, '#FFFFFF', 0.45) : hill} />
              </G>
              <G transform={`scale(${stretch} 1)`}>
                <Path d={path} fill={hill} />
              </G>
            </G>
          );
        })}
        <Circle cx={sun.x} cy={sun.y} r={19} fill={sky.sun} />
        <G transform={`scale(${stretch} 1)`}>
          <Path d={`${CREST}L412 ${HEIGHT}H0Z`} fill={`url(#${name}l)`} />
        </G>
        {Array.from({ length: count }, (_, step) => {
          const x = placeOf(step, count);
          return (
            <Circle
              key={step}
              cx={x * stretch}
              cy={crest(x) + 16}
              r={count > 9 ? (step === at ? 3.4 : 2.5) : step === at ? 5 : 4}
              fill={step <= at ? gone : mix(ground, gone, isDark ? 0.42 : 0.66)}
            />
          );
        })}
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({
  land: { position: 'absolute', left: 0, right: 0, top: 0, pointerEvents: 'none' },
});
