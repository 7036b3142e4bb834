import { dayKey } from '#/core/days';
import { textOr } from '#/core/read';
import { isAnyDue } from '#/rules/health/medicationDay';
import type { CoachOptions } from '#/rules/mood/wellness';
import { getSectionAnswers } from '#/rules/questionnaire/section';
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
  const { profile, dayNow, exercise, healthDaily } = useApp();
  const today = dayKey(now);
  const { isResting, limits } = useExertion();
  return {
    goal: textOr(getSectionAnswers(profile, 'wellness').goal),
    isResting: limits.mustNotMoveMore,
    hasMoved: workoutOn(exercise, today)?.type === 'rest' || (healthDaily[today]?.steps ?? 0) >= MANY_STEPS,
    isSleepPutOff: !notices.some(({ key }) => key === 'sleepDebt'),
    isDoseAhead: !isAnyDue(doses, now),
    isDoseMissed: left.length > 0,
    isBadDay: isResting || dayNow.isHard,
    isNightDoubted: dayNow.isNightDoubted,
    hour: now.getHours(),
  };
}
