import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { clamp } from '#/core/read';
import { weekdays } from '#/i18n/t';
import type { DayOfWeek } from '#/rules/mood/week';
import { mix } from '#/theme/colour';
import { skyAt } from '#/theme/ground';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { DayColumns } from '#/ui/charts/DayColumns';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';

/** How high the columns may grow, and how much sky is left above them for the sun. */
const MOST = 150;
const LEAST = 72;
const ABOVE = 62;
/** The crest reaches up so far. */
const UNDER = 11;
const BLOCK = 12;
const GAP = 3;
/** Where a column has more blocks than this, all of them are thinner. */
const FIT = 10;
const SUN = 34;
/** So far above the highest block stands the middle of the sun. */
const LIFT = -9;

/** The page above the columns, in the picture of sky and land. */
const TOP = 102;
/** How much lower the horizon lies under the highest columns. */
const LOWER = 140;

const heightOf = (count: number, most: number) => count * (most > FIT ? MOST / most : BLOCK + GAP) - GAP;

/** A quiet week needs less sky. */
const roomOf = (best: DayOfWeek | null) => clamp(heightOf(best?.count ?? 0, best?.count ?? 0), LEAST, MOST);

export const lowerUnder = (best: DayOfWeek | null) => LOWER - MOST + roomOf(best);

/** Where the sun stands: behind the best day. Without one it only sends its light. */
export function useSunAt(week: readonly DayOfWeek[], best: DayOfWeek | null) {
  const { width, gutter } = useFrame();
  if (!best) return 'glow' as const;
  const column = (width - 2 * (gutter + spacing.cardPad)) / week.length;
  return {
    x: gutter + spacing.cardPad + (week.indexOf(best) + 0.5) * column,
    y: TOP + ABOVE + roomOf(best) - heightOf(best.count, best.count) - LIFT,
  };
}

/** The days of the week standing on the hill, a block for each thing done. */
export function Columns({ week, best }: { week: readonly DayOfWeek[]; best: DayOfWeek | null }) {
  const { isDark } = useColors();
  const { hill, ink, nearHill, accent } = useAccentColours();
  const { sun } = skyAt(useHour(), isDark);
  const most = best?.count ?? 0;
  const isTight = most > FIT;
  const block = {
    height: isTight ? (MOST / most) * 0.8 : BLOCK,
    marginTop: isTight ? (MOST / most) * 0.2 : GAP,
  };
  const others = mix(nearHill, accent, 0.5);
  return (
    <View style={[styles.columns, { height: ABOVE + roomOf(best) + UNDER }]} aria-hidden>
      {week.map((day) => (
        <View key={day.day} style={styles.day}>
          {day === best && (
            <View style={[styles.sun, { backgroundColor: sun, bottom: heightOf(most, most) + LIFT - SUN }]} />
          )}
          {Array.from({ length: day.count }, (_, at) => (
            <View
              key={at}
              style={[
                styles.block,
                block,
                { backgroundColor: day === best ? (isDark ? ink : hill) : others },
              ]}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const initial = ({ day }: DayOfWeek) => weekdays('narrow')[parseDay(day)!.getDay()]!;

/** The same where there is no sky to stand in. */
export const Small = ({ week }: { week: readonly DayOfWeek[] }) => (
  <DayColumns values={week.map(({ count }) => count || null)} names={week.map(initial)} />
);

/** Their initials, below the crest; today in amber. */
export function Letters({ week }: { week: readonly DayOfWeek[] }) {
  return (
    <View style={styles.letters} aria-hidden>
      {week.map((day, at) => (
        <Words
          key={day.day}
          as="h4"
          center
          maxFontSizeMultiplier={1.1}
          color={at === week.length - 1 ? onHill.now : undefined}
          style={styles.letter}
        >
          {initial(day)}
        </Words>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingBottom: UNDER,
    paddingHorizontal: spacing.cardPad,
  },
  day: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  block: { width: '71%', borderRadius: 5 },
  sun: { position: 'absolute', width: 2 * SUN, height: 2 * SUN, borderRadius: SUN },
  letters: { flexDirection: 'row' },
  letter: { flex: 1 },
});
