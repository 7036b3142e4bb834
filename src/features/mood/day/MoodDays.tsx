import { StyleSheet, View } from 'react-native';
import { type DayKey, lastDays, parseDay } from '#/core/days';
import { MOOD_NAMES } from '#/data/mood/moods';
import { dayName } from '#/i18n/dayName';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isLowForLong, moodOn, recentMoods } from '#/rules/mood/day';
import { useApp } from '#/state/app';
import { MOOD_COLOURS, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DayColumns } from '#/ui/charts/DayColumns';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const DAYS = 14;
/** Added to each score, so that the worst mood is still visible as a column. */
const FOOT = 0.8;

/** The last fourteen days as columns in the colours of their moods. A tap selects a day. */
export function MoodDays({ day, onDay }: { day?: DayKey; onDay: (day: DayKey) => void }) {
  const { mood } = useApp();
  const today = useToday();
  const days = lastDays(today, DAYS);
  const scores = days.map((one) => moodOn(mood, one)?.score ?? null);
  // Older moods say nothing of these days.
  const trend = scores.some((score) => score !== null) ? recentMoods(mood).trend : null;
  const nameOf = (at: number) => {
    const score = scores[at];
    return score ? pickText(MOOD_NAMES[score - 1]!) : t('mood.noMood');
  };
  return (
    <View style={styles.days}>
      <View style={styles.heading}>
        <Words as="h4">{t('mood.days')}</Words>
        {day && day !== today ? (
          <ScalePressable onPress={() => onDay(today)} hitSlop={12}>
            <Words as="bodySmall" tone="primary">
              {t('mood.backToToday')}
            </Words>
          </ScalePressable>
        ) : trend && !(trend === 'flat' && isLowForLong(mood, today)) ? (
          <Words as="bodySmall" tone="secondary">
            {t(`mood.trend.${trend}`)}
          </Words>
        ) : null}
      </View>
      <DayColumns
        values={scores.map((score) => score && score + FOOT)}
        names={days.map((one) => String(parseDay(one)!.getDate()))}
        colorOf={(_, at) => MOOD_COLOURS[scores[at]! - 1]!.c}
        onPress={(at) => onDay(days[at]!)}
        spokenDay={(at) => t('mood.day', { day: dayName(days[at]!, today), mood: nameOf(at) })}
        height={46}
        gap={6}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  days: { gap: spacing.sm },
  heading: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
});
