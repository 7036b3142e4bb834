import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { addMonths, type DayKey, dayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { months, t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { HapticPressable } from '#/ui/buttons/HapticPressable';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { chosenButton } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { MonthGrid } from './MonthGrid';

type Props = {
  selected: DayKey;
  onSelect: (day: DayKey) => void;
  /** The first day that can be selected. */
  earliest?: DayKey;
  accent?: string;
};

/** A month in which a day can be selected. A tap on its name opens the choice of the year. */
export function MonthCalendar({ selected, onSelect, earliest = '', accent }: Props) {
  const colors = useColors();
  const { ink, fill, soft } = useAccentColours(accent || colors.primary);
  const [month, setMonth] = useState(selected);
  const [choosesYear, setChoosesYear] = useState(false);
  const today = dayKey();
  const date = parseDay(month) ?? new Date();
  const heading = `${capitalise(months('long')[date.getMonth()] ?? '')} ${date.getFullYear()}`;

  return (
    <View>
      <View style={styles.head}>
        <HapticPressable
          role="button"
          aria-expanded={choosesYear}
          aria-label={heading}
          onPress={() => setChoosesYear(!choosesYear)}
          style={styles.month}
        >
          <Words as="h4">{heading}</Words>
          <Icon name={choosesYear ? 'chevron-up' : 'chevron-down'} size={16} color={ink} />
        </HapticPressable>
        {choosesYear ? null : (
          <>
            <RoundButton
              icon="chevron-back"
              label={t('dateField.previousMonth')}
              onPress={() => setMonth(addMonths(month, -1))}
            />
            <RoundButton
              icon="chevron-forward"
              label={t('dateField.nextMonth')}
              onPress={() => setMonth(addMonths(month, 1))}
            />
          </>
        )}
      </View>
      {choosesYear ? (
        <Years
          year={date.getFullYear()}
          earliest={Number(earliest.slice(0, 4))}
          accent={accent}
          onSelect={(year) => {
            setMonth(addMonths(month, (year - date.getFullYear()) * 12));
            setChoosesYear(false);
          }}
        />
      ) : (
        <MonthGrid month={month}>
          {(day) => {
            const isChosen = day === selected;
            return (
              <HapticPressable
                role="button"
                aria-label={writeDate(parseDay(day)!, { weekday: 'long', day: 'numeric', month: 'long' })}
                {...chosenButton(isChosen)}
                disabled={day < earliest}
                hitSlop={0}
                onPress={() => onSelect(day)}
                style={[
                  styles.day,
                  day === today && { backgroundColor: soft },
                  isChosen && { backgroundColor: fill },
                ]}
              >
                <Words
                  as="h4"
                  color={
                    isChosen
                      ? '#FFFFFF'
                      : day < earliest
                        ? colors.disabledText
                        : day === today
                          ? ink
                          : undefined
                  }
                >
                  {Number(day.slice(8))}
                </Words>
              </HapticPressable>
            );
          }}
        </MonthGrid>
      )}
    </View>
  );
}

const YEAR_ROW = 48;
const YEARS_A_ROW = 4;

function Years({
  year,
  earliest,
  accent,
  onSelect,
}: {
  year: number;
  earliest: number;
  accent?: string;
  onSelect: (year: number) => void;
}) {
  const colors = useColors();
  const { fill } = useAccentColours(accent || colors.primary);
  const now = new Date().getFullYear();
  // Enough for a date of birth, and for plans some decades ahead.
  const first = Math.max(earliest || 0, now - 110);
  const years = Array.from({ length: Math.max(1, now + 31 - first) }, (_, at) => first + at);
  const row = Math.floor((year - first) / YEARS_A_ROW);

  return (
    <ScrollView
      style={styles.years}
      contentContainerStyle={styles.yearGrid}
      nestedScrollEnabled
      ref={(list) => list?.scrollTo({ y: Math.max(0, row - 2) * YEAR_ROW, animated: false })}
    >
      {years.map((at) => (
        <HapticPressable
          key={at}
          role="button"
          {...chosenButton(at === year)}
          hitSlop={0}
          onPress={() => onSelect(at)}
          style={[styles.year, at === year && { backgroundColor: fill }]}
        >
          <Words as="h4" color={at === year ? '#FFFFFF' : undefined}>
            {at}
          </Words>
        </HapticPressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginBottom: spacing.sm },
  month: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  day: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  years: { height: 6 * YEAR_ROW },
  yearGrid: { flexDirection: 'row', flexWrap: 'wrap' },
  year: {
    width: `${100 / YEARS_A_ROW}%`,
    height: YEAR_ROW,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
});
