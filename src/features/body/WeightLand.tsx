import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { clamp, round } from '#/core/read';
import { fmtWeight } from '#/i18n/units';
import { weightTrend } from '#/rules/body/weight';
import type { UserProfile } from '#/rules/profile/record';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { type LinePoint, linePath } from '#/ui/charts/line';
import { useFrame } from '#/ui/screen/frame';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';

const TOP = 14;
const REACH = 140;
const MOST_PER_KG = 27.5;
/** How far the dots of the single weights are below the trend line. */
const BELOW = 15;
/** The distance from the dots to the text below them, and the height of its line. */
const GAP = 10;
const LINE = 16;
/** How far the day of the last weight begins to the left of its dot. */
const DAY_REACH = 48;
/** The space between that text and the large number. */
const AIR = 14;
const FLAG = 40;
/** The width of the weight beside the flag, and the height of its digits. */
const GOAL_WIDTH = 56;
const GOAL_DIGITS = 14;
/** The positions of today and of the goal, as shares of the width. */
const TODAY = 0.5;
const GOAL = 0.875;

type Land = {
  height: number;
  /** The free height below the dots, which the large number may use. */
  free: number;
  points: LinePoint[];
  dots: LinePoint[];
  today: LinePoint;
  /** Where the day of the last weight is written, below the dots around it. */
  dayY: number;
  goal: LinePoint | null;
  /** Whether the way down to the goal is so steep that the goal's weight only has room above its flag. */
  isSteep: boolean;
};

/**
 * The trend of the weight as the edge of a hill. It goes downhill towards a lower goal, uphill towards a higher one.
 */
export function landOf(
  weights: readonly number[],
  goalKg: number | null,
  { width, growth }: { width: number; growth: number },
): Land {
  const trend = weightTrend(weights);
  const all = [...trend, ...weights, ...(goalKg ? [goalKg] : [])];
  const [least, most] = [Math.min(...all), Math.max(...all)];
  const scale = Math.min(MOST_PER_KG, REACH / Math.max(0.1, most - least));
  const yOf = (kg: number) => TOP + (most - kg) * scale;
  const from = 28;
  const until = width * (goalKg ? TODAY : 0.86);
  const along = (at: number) =>
    trend.length > 1 ? from + ((until - from) * at) / (trend.length - 1) : until;
  const place = (kg: number, at: number, lower = 0) => ({ at, value: kg, x: along(at), y: yOf(kg) + lower });
  const points = trend.map((kg, at) => place(kg, at));
  const today = points.at(-1)!;
  const goal = goalKg ? { at: weights.length, value: goalKg, x: width * GOAL, y: yOf(goalKg) } : null;
  const end = goal ?? today;
  // How much higher than the goal the hill is where its weight begins.
  const rise = goal ? ((goal.y - today.y) * (GOAL_WIDTH * growth)) / (goal.x - today.x) : 0;
  const words = BELOW + GAP + LINE * growth;
  const dots = weights.map((kg, at) => place(kg, at, BELOW));
  const near = dots.filter(({ x }) => x > today.x - DAY_REACH);
  const dayY = Math.max(today.y + BELOW, ...near.map(({ y }) => y)) + GAP;
  const lowest = Math.max(...points.map(({ y }) => y + words), dayY + LINE * growth);
  const height = round(Math.max(lowest, end.y + words));
  return {
    height,
    free: clamp(height - lowest - AIR, 0, 56),
    points: [
      { ...points[0]!, at: -1, x: 0 },
      ...points,
      ...(goal ? [goal] : []),
      { ...end, at: weights.length + 1, x: width },
    ],
    dots,
    today: { ...today, y: today.y + BELOW },
    dayY,
    goal,
    isSteep: rise > FLAG - GOAL_DIGITS * growth,
  };
}

/** The hill with the last weights, today's and the goal. */
export function WeightLand({
  weights,
  goalKg,
  units,
  when,
}: {
  weights: readonly number[];
  goalKg: number | null;
  units?: UserProfile['units'];
  /** The day of the last weight. */
  when: string;
}) {
  const { hill, ink } = useAccentColours();
  const { width } = useFrame();
  const growth = useTextGrowth();
  const key = weights.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is a new one each time, so its content is compared
  const { height, points, dots, today, dayY, goal, isSteep } = useMemo(
    () => landOf(weights, goalKg, { width, growth }),
    [key, goalKg, width, growth],
  );
  const first = dots[0]!;
  const ahead = goal
    ? Array.from({ length: 7 }, (_, at) => (at + 1) / 8).map((share) => ({
        x: today.x + (goal.x - 26 - today.x) * share,
        y: today.y + (goal.y + BELOW - today.y) * share,
      }))
    : [];
  return (
    <View style={{ height }} aria-hidden>
      <Svg width={width} height={height} style={styles.land}>
        <Path d={`${linePath(points)}V${height}H0Z`} fill={hill} />
        {dots.slice(0, -1).map(({ at, x, y }) => (
          <Circle key={at} cx={x} cy={y} r={3.2} fill={onHill.text} />
        ))}
        {ahead.map(({ x, y }) => (
          <Circle key={x} cx={x} cy={y} r={2.6} fill={onHill.text} opacity={0.5} />
        ))}
        <Circle cx={today.x} cy={today.y} r={6.6} fill={onHill.now} />
        {goal && (
          <>
            <Path d={`M${goal.x} ${goal.y + 2}V${goal.y - FLAG + 2}`} stroke={hill} strokeWidth={2.6} />
            <Path d={`M${goal.x} ${goal.y - FLAG}l25 9l-25 9z`} fill={hill} />
          </>
        )}
      </Svg>
      {dots.length > 2 && (
        <Words
          as="caption"
          style={[
            styles.words,
            { left: first.x, top: Math.max(...dots.filter(({ x }) => x < 84).map(({ y }) => y)) + 8 },
          ]}
        >
          {fmtWeight(first.value, units)}
        </Words>
      )}
      <Words
        as="caption"
        color={onHill.now}
        center
        style={[styles.words, styles.today, { left: today.x - (goal ? DAY_REACH : 30), top: dayY }]}
      >
        {when}
      </Words>
      {goal && (
        <Words
          as="h4"
          color={ink}
          style={[
            styles.words,
            isSteep
              ? { right: width - goal.x - 25, bottom: height - goal.y + FLAG }
              : { right: width - goal.x + 8, top: goal.y - FLAG - 2 },
          ]}
        >
          {fmtWeight(goal.value, units)}
        </Words>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  land: { position: 'absolute', top: 0, left: 0 },
  words: { position: 'absolute', marginBottom: spacing.xs },
  today: { width: 60 },
});
