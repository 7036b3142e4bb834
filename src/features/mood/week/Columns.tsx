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

/** The greatest and smallest height of the columns, and the space above them for the sun. */
const MOST = 150;
const LEAST = 72;
const ABOVE = 62;
/** How far the edge of the hill reaches up into the columns. */
const UNDER = 11;
const BLOCK = 12;
const GAP = 3;
/** If a column has more blocks than this, all blocks are thinner. */
const FIT = 10;
const SUN = 34;
/** The distance from the highest block to the lower edge of the sun. */
const LIFT = -9;

/** The height of the page header above the columns. */
const TOP = 102;
/** How much lower the horizon is than on other pages if the columns have their greatest height. */
const LOWER = 140;

const heightOf = (count: number, most: number) => count * (most > FIT ? MOST / most : BLOCK + GAP) - GAP;

const mostOf = (week: readonly DayOfWeek[]) => Math.max(0, ...week.map(({ count }) => count));

/** In a week with few activities the columns need less height. */
const roomOf = (week: readonly DayOfWeek[]) => clamp(heightOf(mostOf(week), mostOf(week)), LEAST, MOST);

export const lowerUnder = (week: readonly DayOfWeek[]) => LOWER - MOST + roomOf(week);

/** The position of the sun: behind the best day. Without one, only its glow is drawn. */
export function useSunAt(week: readonly DayOfWeek[], best: DayOfWeek | null) {
  const { width, gutter } = useFrame();
  if (!best) return 'glow' as const;
  const column = (width - 2 * (gutter + spacing.cardPad)) / week.length;
  return {
    x: gutter + spacing.cardPad + (week.indexOf(best) + 0.5) * column,
    y: TOP + ABOVE + roomOf(week) - heightOf(best.count, mostOf(week)) - LIFT,
  };
}

/** The days of the week as columns on the hill, one block per activity. */
export function Columns({ week, best }: { week: readonly DayOfWeek[]; best: DayOfWeek | null }) {
  const { isDark } = useColors();
  const { hill, ink, nearHill, accent } = useAccentColours();
  const { sun } = skyAt(useHour(), isDark);
  const most = mostOf(week);
  const isTight = most > FIT;
  const block = {
    height: isTight ? (MOST / most) * 0.8 : BLOCK,
    marginTop: isTight ? (MOST / most) * 0.2 : GAP,
  };
  const others = mix(nearHill, accent, 0.5);
  return (
    <View style={[styles.columns, { height: ABOVE + roomOf(week) + UNDER }]} aria-hidden>
      {week.map((day) => (
        <View key={day.day} style={styles.day}>
          {day === best && (
            <View
              style={[styles.sun, { backgroundColor: sun, bottom: heightOf(day.count, most) + LIFT - SUN }]}
            />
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

/** A simpler chart for places without a sky, such as the expanded widget. */
export const SmallColumns = ({ week }: { week: readonly DayOfWeek[] }) => (
  <DayColumns values={week.map(({ count }) => count || null)} names={week.map(initial)} />
);

/** The initials of the days below the columns, today's in amber. */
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
