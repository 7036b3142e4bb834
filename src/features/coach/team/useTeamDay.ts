import { useMemo } from 'react';
import { facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import type { TeamDay } from '#/rules/coach/teamGreeting';
import { planTodayExercise } from '#/rules/plan/progress';
import { mustRest } from '#/rules/therapy/bodyCare';
import { bodyCare } from '#/services/therapy/store';
import { useLived } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useRunningFast } from '#/ui/useRunningFast';
import { useToday } from '#/ui/useToday';

const tally = (items: readonly { done: boolean }[]) => ({
  done: items.filter(({ done }) => done).length,
  total: items.length,
});

const namesOf = (items: readonly { name: string }[]) => items.map(({ name }) => name).join(', ');

/** Today's tasks of the plan and their progress, and a one-line summary for the coaches. */
export function useTeamDay(): { day: TeamDay; plan: string } {
  const today = useToday();
  const { todayItems, exercise, fasting, limits } = useLived(today);
  const fast = useRunningFast();
  const workout = useMemo(() => planTodayExercise(exercise, today), [exercise, today]);
  const { meals, habits } = todayItems;
  const isFastingUnsafe = limits.mustNotFast;
  const protocol = (fasting.enabled !== false && !isFastingUnsafe && fasting.protocol) || null;
  const isResting = mustRest(useStored(bodyCare)) || limits.mustRest;
  const training =
    !isResting && workout && !workout.isRest ? facts(workout.focus, `${workout.duration} min`) : null;
  return {
    day: {
      meals: tally(meals),
      workout,
      mustRest: isResting,
      fast,
      protocol,
      isFastingUnsafe,
      habits: tally(habits),
    },
    plan: [
      meals.length && `${pick('comidas', 'meals')}: ${namesOf(meals)}`,
      workout && `${pick('entreno', 'workout')}: ${training ?? pick('descanso', 'rest')}`,
      protocol && `${pick('ayuno', 'fasting')}: ${protocol}`,
      habits.length && `${pick('hábitos', 'habits')}: ${namesOf(habits)}`,
    ]
      .filter(Boolean)
      .join('; '),
  };
}
