import { capitalise } from '#/core/text';
import { listed } from '#/i18n/listed';
import { hasText, t, tx } from '#/i18n/t';
import type { WellnessState } from '#/rules/health/wellnessState';

/** From this on nights are too short to be chance. */
export const DEBT_HOURS = 3;

/** Before noon the day is still long enough to move without being told to. */
export const NOON = 12;
/** From nine in the evening on it is too late for it. */
const LATE = 21;

export type CoachOptions = {
  /** What somebody is after. */
  goal?: string;
  /** Who has to rest, or whom moving more would harm, isn't told to. */
  isResting?: boolean;
  /** Today is a planned day of rest, or somebody has walked a lot: no movement is missing. */
  hasMoved?: boolean;
  /** The lack of sleep was put off for today: then nothing here names it either. */
  isSleepPutOff?: boolean;
  /** The next dose is still hours away: until then nothing is missing. */
  isDoseAhead?: boolean;
  /** One of yesterday was never ticked. */
  isDoseMissed?: boolean;
  /** Nobody who feels bad, comes from a funeral or has told of chest pain hears that all is well, or what is missing. */
  isBadDay?: boolean;
  /** Something speaks against praising last night. */
  isNightDoubted?: boolean;
  hour: number;
};

/** What is left to do today, in a sentence, if anything is, and what else there is to say of the day. */
export function coachWords(
  { sleep, meds, habits, exercise }: WellnessState,
  {
    goal,
    isResting = false,
    hasMoved = false,
    isSleepPutOff = false,
    isDoseAhead = false,
    isDoseMissed = false,
    isBadDay = false,
    isNightDoubted = false,
    hour,
  }: CoachOptions,
): { open: string | null; others: string; isWell: boolean } {
  const say = (...parts: (string | false)[]) => listed(parts.filter((part) => part !== false).slice(0, 2));
  const good = say(
    !isNightDoubted &&
      sleep.loggedToday &&
      sleep.debtHours < DEBT_HOURS &&
      sleep.avgHours >= 7 &&
      t('wellness.coach.slept'),
    meds.total > 0 && meds.pendingToday === 0 && !isDoseMissed && t('wellness.coach.meds'),
    !isBadDay && habits.total > 0 && habits.bestStreak >= 3 && t('wellness.coach.streak'),
  );
  const mayMove = !isResting && !isBadDay && hour < LATE;
  const moves =
    mayMove &&
    !hasMoved &&
    hour >= NOON &&
    (exercise.planned || exercise.sessionCount > 0 || habits.isMovePending);
  const open = say(
    !exercise.loggedToday && moves && t('wellness.coach.move'),
    meds.pendingToday > 0 && !isDoseAhead && t('wellness.coach.take'),
    sleep.debtHours >= DEBT_HOURS && !isSleepPutOff && t('wellness.coach.rest'),
  );
  const wish = `wellness.coach.goal.${goal}`;
  const others = [
    good && `${capitalise(good)}.`,
    !open && !(good && isBadDay) && t(good ? 'wellness.coach.calm' : 'wellness.coach.ask'),
    hasText(wish) && (mayMove || goal !== 'fitness') && tx(wish),
  ];
  return {
    open: open ? t('wellness.coach.open', { things: open }) : null,
    others: others.filter(Boolean).join(' '),
    // What was put off for today is still missing.
    isWell: sleep.debtHours < DEBT_HOURS && !isBadDay,
  };
}

/** The same in one piece. */
export function coachLine(state: WellnessState, options: CoachOptions): string {
  const { open, others } = coachWords(state, options);
  return [open, others].filter(Boolean).join(' ');
}
