import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { sum } from '#/core/stats';
import type { BreathingPhase } from '#/data/breathing/library';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';

/** The number of points per slope. */
const STEPS = 16;

type Point = readonly [x: number, y: number];

const isUp = { inhale: false, hold: true, exhale: true, hold2: false };

/**
 * A breathing pattern as a line: it rises while breathing in, stays level while holding, and falls while breathing
 * out. Both coordinates are from 0 to 1.
 */
export function breathLine(phases: readonly BreathingPhase[]): Point[] {
  const total = sum(phases.map(({ seconds }) => seconds));
  let from = 0;
  return phases.flatMap(({ label, seconds }) => {
    const share = seconds / total;
    const start = from;
    from += share;
    if (label === 'hold' || label === 'hold2')
      return [0, 1].map((at): Point => [start + at * share, isUp[label] ? 1 : 0]);
    return Array.from({ length: STEPS + 1 }, (_, step): Point => {
      const eased = (1 - Math.cos((Math.PI * step) / STEPS)) / 2;
      return [start + (step / STEPS) * share, label === 'inhale' ? eased : 1 - eased];
    });
  });
}

/** The same as an SVG path of this size. The lowest points are at `height`. */
export const breathPath = (phases: readonly BreathingPhase[], width: number, height: number): string =>
  breathLine(phases)
    .map(([x, y], at) => `${at ? 'L' : 'M'}${(x * width).toFixed(1)} ${((1 - y) * height).toFixed(1)}`)
    .join('');

const RIM = 2;

/** The icon of a breathing pattern. With `named`, the seconds are shown below it. */
export function BreathSign({
  phases,
  width,
  height = 24,
  named = false,
}: {
  phases: readonly BreathingPhase[];
  width: number;
  height?: number;
  named?: boolean;
}) {
  const { accent, track, ink } = useAccentColours();
  const line = breathPath(phases, width, height);
  return (
    <View style={{ width: width + 2 * RIM }} aria-hidden>
      <Svg
        width={width + 2 * RIM}
        height={height + 8}
        viewBox={`${-RIM} ${-RIM} ${width + 2 * RIM} ${height + 8}`}
      >
        <Path d={`${line}V${height + 6}H0Z`} fill={track} />
        <Path
          d={line}
          fill="none"
          stroke={accent}
          strokeWidth={3}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
      {named ? (
        <View style={styles.seconds}>
          {phases.map(({ label, seconds }) => (
            <View key={label} style={{ flexGrow: seconds, flexBasis: 0 }}>
              <Words as="h4" center color={ink} maxFontSizeMultiplier={1.1}>
                {seconds}
              </Words>
            </View>
          ))}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ seconds: { flexDirection: 'row' } });
