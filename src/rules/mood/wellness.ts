import { capitalise } from '#/core/text';
import { listed } from '#/i18n/listed';
import { hasText, t, tx } from '#/i18n/t';
import type { WellnessState } from '#/rules/health/wellnessState';

/** From this on nights are too short to be chance. */
export const DEBT_HOURS = 3;

/**
 * What goes well and what is left to do today, in a sentence or two, with a word on what somebody is after. Who has to
 * rest isn't told to move.
 */
export function coachLine(
  { sleep, meds, habits, exercise }: WellnessState,
  goal?: string,
  isResting = false,
): string {
  const say = (...parts: (string | false)[]) => listed(parts.filter((part) => part !== false).slice(0, 2));
  const good = say(
    sleep.loggedToday && sleep.debtHours < DEBT_HOURS && sleep.avgHours >= 7 && t('wellness.coach.slept'),
    meds.total > 0 && meds.pendingToday === 0 && t('wellness.coach.meds'),
    habits.total > 0 && habits.bestStreak >= 3 && t('wellness.coach.streak'),
  );
  const moves = !isResting && (exercise.planned || exercise.sessionCount > 0 || habits.pendingToday > 0);
  const open = say(
    !exercise.loggedToday && moves && t('wellness.coach.move'),
    meds.pendingToday > 0 && t('wellness.coach.take'),
    sleep.debtHours >= DEBT_HOURS && t('wellness.coach.rest'),
  );
  const wish = `wellness.coach.goal.${goal}`;
  return [
    good && `${capitalise(good)}.`,
    open
      ? t('wellness.coach.open', { things: open })
      : t(good ? 'wellness.coach.calm' : 'wellness.coach.ask'),
    hasText(wish) && !(isResting && goal === 'fitness') && tx(wish),
  ]
    .filter(Boolean)
    .join(' ');
}
