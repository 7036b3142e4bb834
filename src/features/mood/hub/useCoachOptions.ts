import { dayKey } from '#/core/days';
import { textOr } from '#/core/read';
import { keepsFastAt } from '#/rules/fasting/fastDay';
import { dueWaitsFor, isAnyDue, isLeftForOthers } from '#/rules/health/medicationDay';
import { bodyToday } from '#/rules/home/body';
import type { CoachOptions } from '#/rules/mood/wellness';
import { openWorkout } from '#/rules/plan/progress';
import { getSectionAnswers } from '#/rules/questionnaire/section';
import { hasMoved } from '#/rules/today/moved';
import { workoutOn } from '#/rules/training/day';
import { useApp } from '#/state/app';
import { useExertion } from '#/ui/body/useExertion';
import type { Notice } from './notices';
import type { useWellness } from './useWellness';

/** So many steps are enough for a day without a workout. */
const MANY_STEPS = 7000;

/** What the coach's sentences about the day depend on, besides the state of the areas. `notices` are those not put off. */
export function useCoachOptions(
  { doses, left, now }: Pick<ReturnType<typeof useWellness>, 'doses' | 'left' | 'now'>,
  notices: readonly Notice[],
): CoachOptions {
  const app = useApp();
  const { profile, dayNow } = app;
  const today = dayKey(now);
  const { steps } = bodyToday(app, today);
  const { isResting, limits } = useExertion();
  return {
    goal: textOr(getSectionAnswers(profile, 'wellness').goal),
    isResting: limits.mustNotMoveMore || dayNow.restsToday || keepsFastAt(app, now),
    hasMoved:
      workoutOn(app.exerciseToTell, today)?.type === 'rest' ||
      steps >= MANY_STEPS ||
      dayNow.isNearRace ||
      hasMoved(app, now),
    isMoveUnknown: !steps && !openWorkout(app.exerciseToTell, today),
    isSleepPutOff: !notices.some(({ key }) => key === 'sleepDebt'),
    isDoseForOthers: isLeftForOthers(doses, app),
    isDoseAhead: !isAnyDue(doses, now),
    doseWaitsFor: dueWaitsFor(doses, now, dayNow),
    isDoseMissed: left.length > 0,
    isBadDay: isResting || dayNow.isHardWeek,
    isNightDoubted: dayNow.isNightDoubted,
    hour: now.getHours(),
  };
}
