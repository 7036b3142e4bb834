/*
 * Draws the goals as flags along a path up a mountain, with their names laid over the drawing as
 * ordinary text. The goals are sorted by progress first, and flags, path and names all follow from
 * that one order, so an index means the same goal everywhere. Heights come from values that grow
 * by animation, whereas the written percentages show the real figure at once. The drawing is
 * stretched to the width of the screen, which is why the names are placed in percent horizontally
 * and in plain units vertically.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { drawn, MOUNTAIN, pathOf, placeFlags, placeOnPath } from '#/rules/habits/mountain';
import { mix } from '#/theme/colour';
import { motion, onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useGrownValues } from '#/ui/charts/marks';
import { Words } from '#/ui/text/Words';

/** The colour of a goal that is late, readable on a hill of any colour. */
const LATE = '#FFB9AE';
/**
 * The outline in the units of the view box, closed along the foot at y 346. The trees are fixed in
 * the same units, so a change of the mountain's size has to be carried through to them.
 */
const CREST = 'M0 112C48 114 92 102 134 70S196 8 232 8S308 46 350 54S396 50 412 46V346H0Z';
/**
 * Drawn around the foot of the branches: the tip is at -26 and the trunk ends at 5. Moving and
 * scaling a tree therefore keeps it standing on its point.
 */
const PINE = 'M0 -26L8 -11H4.5L10.5 0H1.4V5H-1.4V0H-10.5L-4.5 -11H-8Z';
/**
 * Each entry is x, y and size. The x also serves as the React key, so no two trees may share one.
 * A tree at y 250 is hidden when a flag with a y between 202 and 270 has its name on the tree's
 * side.
 */
const PINES = [
  [52, 314, 1] as const,
  [78, 326, 1.25] as const,
  [112, 310, 0.85] as const,
  [318, 310, 1] as const,
  [346, 326, 1.3] as const,
  [378, 308, 0.95] as const,
  [300, 262, 0.7] as const,
  [352, 250, 0.8] as const,
  [372, 258, 0.65] as const,
  [48, 224, 0.62] as const,
];
/** With more flags than this, each name has only one line. */
const MOST_WITH_TWO_LINES = 3;

/**
 * The percentage sets the height and is also written below the name. Being late changes only the
 * colour.
 */
type GoalOnMountain = { id: string; title: string; pct: number; isLate: boolean };

/**
 * Turns a distance in the drawing into a part of the real width: half of MOUNTAIN.width gives 50%.
 */
const percent = (part: number) => `${(part / MOUNTAIN.width) * 100}%` as const;

/**
 * The goals as flags on a mountain, each as high as its progress. A hollow ring marks where the goal that is furthest
 * behind should be by now.
 */
export function Mountain({ goals, expected }: { goals: readonly GoalOnMountain[]; expected: number | null }) {
  const { hill } = useAccentColours();
  // Sorted from low to high on a copy, as the list belongs to the caller. Everything below relies
  // on this order.
  const sorted = [...goals].sort((a, b) => a.pct - b.pct);
  const shares = useGrownValues(
    sorted.map(({ pct }) => pct),
    { ms: motion.duration.base },
  );
  // When a goal has just been added, the animated values may not have one for it yet; its real
  // percentage is used until then.
  const flags = placeFlags(sorted.map(({ pct }, at) => shares[at] ?? pct));
  // The path comes in two parts around the flags: the walked one is drawn as solid lines, the one
  // ahead as dots, made of very short dashes with round ends.
  const { walked, ahead } = pathOf(flags);
  const pine = mix(hill, '#FFFFFF', 0.13);
  // A tree that would stand behind a name is left out.
  const isClear = ([x, y]: (typeof PINES)[number]) =>
    !flags.some((flag) => flag.isRight === x > flag.x && Math.abs(y - 14 - flag.y) < 34);
  // The ring is placed on both parts joined together, since the expected point may lie on either
  // of them. Null draws no ring.
  const ring = expected === null ? null : placeOnPath([...walked, ...ahead], expected);
  // The drawing is hidden from screen readers, because names and percentages are real text below
  // it. Walked stretches get thinner towards the top: 8, 6.6, 5.2 and then 3.8, which is the
  // least. The first one takes the gradient and fades out at the foot, so it has a flat end there.
  return (
    <View>
      <Svg
        width="100%"
        height={MOUNTAIN.height}
        viewBox={`0 0 ${MOUNTAIN.width} ${MOUNTAIN.height}`}
        preserveAspectRatio="none"
        aria-hidden
      >
        <Defs>
          <LinearGradient id="goals-path" x1={0} y1={250} x2={0} y2={346} gradientUnits="userSpaceOnUse">
            <Stop offset={0.3} stopColor="#FFFFFF" />
            <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Path d={CREST} fill={hill} />
        {PINES.filter(isClear).map(([x, y, size]) => (
          <Path
            key={x}
            d={PINE}
            transform={`translate(${x} ${y}) scale(${size})`}
            fill={pine}
            stroke={pine}
            strokeWidth={1.5}
            strokeLinejoin="round"
          />
        ))}
        {walked.map((stretch, at) => (
          <Path
            key={at}
            d={drawn(stretch)}
            stroke={at ? '#FFFFFF' : 'url(#goals-path)'}
            strokeWidth={Math.max(3.8, 8 - at * 1.4)}
            strokeLinecap={at ? 'round' : 'butt'}
            fill="none"
          />
        ))}
        <Path
          d={ahead.map(drawn).join('')}
          stroke="#FFFFFF"
          strokeWidth={3.4}
          strokeLinecap="round"
          strokeDasharray={[0.1, 9]}
          fill="none"
        />
        {ring && <Circle cx={ring[0]} cy={ring[1]} r={6} fill={hill} stroke={LATE} strokeWidth={2.6} />}
        {flags.map(({ x, y, isRight }, at) => {
          // The flag and its goal share the index. A flag that points left is the same shape
          // mirrored by a scale of -1.
          const colour = sorted[at]?.isLate ? LATE : '#FFFFFF';
          return (
            <G key={sorted[at]?.id} transform={`translate(${x} ${y}) scale(${isRight ? 1 : -1} 1)`}>
              <Circle r={6.5} fill={colour} stroke={hill} strokeWidth={3} />
              <Path d="M0 -4V-34" stroke={colour} strokeWidth={2.6} strokeLinecap="round" />
              <Path
                d="M0 -34L19 -27L0 -19Z"
                fill={colour}
                stroke={colour}
                strokeWidth={2}
                strokeLinejoin="round"
              />
            </G>
          );
        })}
      </Svg>
      {sorted.map(({ id, title, pct, isLate }, at) => {
        // There is exactly one sorted goal for each value given to placeFlags, and the result is
        // read by the same index.
        const { x, y, isRight } = flags[at]!;
        // The name starts 20 units beside the pole and runs to 12 from the edge on its side. On
        // the left both are measured from the right: for a flag at x the offset is the width minus
        // x, plus 20.
        const side = isRight
          ? { left: percent(x + 20), right: 12 }
          : { right: percent(MOUNTAIN.width - x + 20), left: 12 };
        // The block spans the full height, and an empty spacer of y - 17 pushes the name down to
        // its flag. A fixed top would leave no room to give way when the name is long. The font
        // doesn't scale, so the text keeps fitting the fixed height of the drawing.
        return (
          <View key={id} style={[styles.name, side, !isRight && styles.left]}>
            <View style={[styles.above, { height: y - 17 }]} />
            <Words
              as="h4"
              color="#FFFFFF"
              lines={sorted.length > MOST_WITH_TWO_LINES ? 1 : 2}
              maxFontSizeMultiplier={1}
              style={[styles.title, !isRight && styles.toLeft]}
            >
              {title}
            </Words>
            <Words color={isLate ? LATE : onHill.textSoft} maxFontSizeMultiplier={1} style={styles.share}>
              {t('goals.percent', { pct })}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The names ignore touches, so the blocks, which reach from top to bottom, don't catch taps or
 * swipes meant for what lies beneath.
 */
const styles = StyleSheet.create({
  name: { position: 'absolute', top: 0, bottom: 0, alignItems: 'flex-start', pointerEvents: 'none' },
  /** Gives way at the foot, where a long name would reach into the text below the mountain. */
  above: { flexShrink: 1 },
  left: { alignItems: 'flex-end' },
  title: { lineHeight: 19 },
  toLeft: { textAlign: 'right' },
  share: { lineHeight: 20 },
});
