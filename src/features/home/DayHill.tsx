import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import { greeting, longDate } from '#/i18n/time';
import { dayInWords } from '#/rules/home/dayInWords';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Tally } from '#/ui/charts/Progress';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';

/** Who is greeted, which day it is, and what it still asks for once that has been read. */
export function DayHill({ isRead }: { isRead: boolean }) {
  const { user } = useApp();
  const today = useToday();
  // The greeting follows the sky: both change when the home is opened.
  useHour();
  const name = textOr(user.name).trim();
  const date = longDate(parseDay(today)!);

  return (
    <Hill>
      <View>
        <Words as="h1" role="heading" aria-level={1}>
          {[greeting(), name].filter(Boolean).join(', ')}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {capitalise(date)}
        </Words>
      </View>
      {isRead ? <DayInWords /> : <View style={styles.day} />}
    </Hill>
  );
}

function DayInWords() {
  const { todayItems, profile } = useApp();
  const day = filterChecklistByInterest(todayItems, profile);
  const { done, total } = day.totals;
  return (
    <View style={total > 1 && styles.day}>
      <Words as="bodyLarge">{dayInWords(day)}</Words>
      {total > 1 && (
        <View style={styles.progress}>
          <Tally done={done} total={total} height={8} />
          <Words as="bodySmall">{t('today.progress.label', { done, total })}</Words>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  /** As much as two lines and the tally take: every tick changes the words, and must not move the next one away. */
  day: { minHeight: 94, justifyContent: 'space-between', gap: spacing.md },
  progress: { gap: 6 },
});
