import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay, weekdayIndex } from '#/core/days';
import { textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { fittingHabits } from '#/rules/habits/unfit';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { dailyMomentum, dayPhase, streakToSave } from '#/rules/today/day';
import { navigate } from '#/services/navigation';
import { useAppLater, useDaysDone, useLivedLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Tally } from '#/ui/charts/Progress';
import { Streak } from '#/ui/charts/Streak';
import { Hill } from '#/ui/surfaces/Hill';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { DailyQuote } from './DailyQuote';
import { useHasLetter } from './letter/LetterPlace';
import { useCanOpen } from './places';
import type { Beginning } from './useBeginning';

/** The greeting, the date, today's progress and the current streak. */
export function DayHill({
  visit,
  isRead,
  beginning,
  crest,
  children,
}: {
  visit: Date;
  isRead: boolean;
  beginning: Beginning | null;
  crest?: ReactNode;
  children?: ReactNode;
}) {
  const today = useToday();
  // If there is a letter above, it contains the main heading of the page.
  const below = useHasLetter() && !beginning;
  const { user, agenda, dayNow } = useLivedLater(today);
  // Nobody hears on the way to a funeral, or on a night shift, that the hours are theirs.
  const part = dayNow.isHard ? 'hard' : dayNow.isAtWork ? 'work' : dayPhase(visit, agenda).key;
  const name = below ? '' : textOr(user.name);
  return (
    <Hill crest={crest}>
      <View>
        <Words as={below ? 'h2' : 'h1'} role="heading" aria-level={below ? 2 : 1}>
          {[t(`today.hill.${part}`), name].filter(Boolean).join(', ')}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {capitalise(longDate(parseDay(today)!))}
        </Words>
      </View>
      {isRead ? <DayInNumbers visit={visit} days={beginning?.days ?? 0} /> : <View style={styles.unread} />}
      {children}
    </Hill>
  );
}

/**
 * Today's progress. During the first fourteen days it shows how many of them have a mood (`days`), instead of a quote.
 */
function DayInNumbers({ visit, days }: { visit: Date; days: number }) {
  const { todayItems, profile, dayNow, limits, habits } = useAppLater();
  const today = useToday();
  const canOpen = useCanOpen();
  const { done, total } = filterChecklistByInterest(todayItems, profile).totals;
  const daysDone = useDaysDone(today);
  const { streak, todayActive, weekMap } = dailyMomentum(daysDone, today);
  const toSave = streakToSave(daysDone, fittingHabits(habits, limits), today);
  const page = toSave ? 'Habits' : 'Activity';
  return (
    <View style={styles.day}>
      {total > 1 ? (
        <View style={styles.progress}>
          <Tally done={done} total={total} height={8} />
          <Words>
            <Strong>{String(done)}</Strong>
            {t('today.progress.label', { done: '', total })}
          </Words>
        </View>
      ) : days > 0 ? (
        <Words as="bodyLarge">{t('home.mood.next', { count: days })}</Words>
      ) : dayNow.isHard ? null : (
        <DailyQuote visit={visit} />
      )}
      <Streak
        week={weekMap.map(({ active }) => active)}
        today={weekdayIndex(today)}
        onPress={canOpen(page) ? () => navigate(page) : undefined}
      >
        {toSave
          ? t('today.pulse.streakSaved', { count: toSave })
          : streak > (todayActive ? 1 : 0)
            ? t('today.pulse.streak', { count: streak })
            : t('today.pulse.streakStart')}
      </Streak>
    </View>
  );
}

const styles = StyleSheet.create({
  /** The height of the progress and the streak, so that nothing moves when they appear. */
  unread: { height: 86 },
  day: { gap: spacing.md },
  progress: { gap: spacing.sm },
});
