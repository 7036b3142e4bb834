import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type DayKey, daysInMonth, firstOfMonth, monthOf, twoDigits, weekdayIndex } from '#/core/days';
import { deviceRegion } from '#/i18n/countryLines';
import { weekdays } from '#/i18n/t';
import { Words } from '#/ui/text/Words';

/** Weeks begin on Sunday in the United States, elsewhere on Monday. */
const beginsOnSunday = () => deviceRegion() === 'US';

/** The days of a month in weeks. Null for days of the neighbouring months. */
function monthGrid(month: DayKey): (DayKey | null)[][] {
  const first = firstOfMonth(month);
  const [year, index] = first.split('-').map(Number) as [number, number];
  const days = Array.from(
    { length: daysInMonth(year, index) },
    (_, at) => `${monthOf(month)}-${twoDigits(at + 1)}`,
  );
  const before = (weekdayIndex(first) + (beginsOnSunday() ? 1 : 0)) % 7;
  const cells = [...Array<null>(before).fill(null), ...days];
  while (cells.length % 7 > 0) cells.push(null);
  return Array.from({ length: cells.length / 7 }, (_, week) => cells.slice(week * 7, week * 7 + 7));
}

/** A month as a table with seven columns. The caller draws the content of each day. */
export function MonthGrid({
  month,
  children,
  style,
}: {
  /** Any day of the month. */
  month: DayKey;
  children: (day: DayKey) => ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  return (
    <View style={style}>
      <View style={styles.week} aria-hidden>
        {(beginsOnSunday() ? [0, 1, 2, 3, 4, 5, 6] : [1, 2, 3, 4, 5, 6, 0]).map((day) => (
          <Words key={day} as="label" center maxFontSizeMultiplier={1.1} style={styles.letter}>
            {weekdays('narrow')[day]}
          </Words>
        ))}
      </View>
      {monthGrid(month).map((week) => (
        <View key={week.find(Boolean)} style={styles.week}>
          {week.map((day, at) => (
            <View key={day ?? at} style={styles.cell}>
              {day ? children(day) : null}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  /** Aligns the circles of the first and last column with the text around the calendar. */
  week: { flexDirection: 'row', marginHorizontal: -6 },
  letter: { flex: 1, marginBottom: 4 },
  cell: { flex: 1 },
});
