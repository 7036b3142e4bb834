import { textOr } from '#/core/read';
import { isAnyDue } from '#/rules/health/medicationDay';
import type { CoachOptions } from '#/rules/mood/wellness';
import { getSectionAnswers } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { useExertion } from '#/ui/body/useExertion';
import type { Notice } from './notices';
import type { useWellness } from './useWellness';

/** What the coach's sentences about the day depend on, besides the state of the areas. `notices` are those not put off. */
export function useCoachOptions(
  { doses, left, now }: Pick<ReturnType<typeof useWellness>, 'doses' | 'left' | 'now'>,
  notices: readonly Notice[],
): CoachOptions {
  const { profile, dayNow } = useApp();
  const { isResting, limits } = useExertion();
  return {
    goal: textOr(getSectionAnswers(profile, 'wellness').goal),
    isResting: limits.mustNotMoveMore,
    isSleepPutOff: !notices.some(({ key }) => key === 'sleepDebt'),
    isDoseAhead: !isAnyDue(doses, now),
    isDoseMissed: left.length > 0,
    isBadDay: isResting || dayNow.isHard,
    isNightDoubted: dayNow.isNightDoubted,
    hour: now.getHours(),
  };
}
