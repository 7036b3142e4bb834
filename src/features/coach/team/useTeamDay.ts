import { useMemo } from 'react';
import { WEEKDAYS } from '#/core/days';
import { facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import type { TeamDay } from '#/rules/coach/teamGreeting';
import { countedFast } from '#/rules/fasting/running';
import { isUnfit } from '#/rules/habits/unfit';
import { planTodayExercise } from '#/rules/plan/progress';
import { useApp, useLived } from '#/state/app';
import { useExertion } from '#/ui/body/useExertion';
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
  const { todayItems, exercise, fasting, limits, dayNow } = useLived(today);
  const { isResting, isGentle } = useExertion();
  const fast = useRunningFast() && countedFast(fasting, new Date());
  const workout = useMemo(() => planTodayExercise(exercise, today), [exercise, today]);
  // On a trip, and on a day that the plan leaves free, there is a plan all the same.
  const all = useApp();
  const hasWorkouts = WEEKDAYS.some((day) => all.exercise[day]);
  const hasMealPlan = WEEKDAYS.some((day) => all.meals[day]);
  const { meals } = todayItems;
  // Nobody is urged to a fast or a run that would harm them.
  const habits = todayItems.habits.filter(({ name }) => !isUnfit(name, limits));
  const isFastingUnsafe = limits.mustNotFast;
  const protocol = (fasting.enabled !== false && !isFastingUnsafe && fasting.protocol) || null;
  const training =
    !isResting && workout && !workout.isRest ? facts(workout.focus, `${workout.duration} min`) : null;
  return {
    day: {
      meals: tally(meals),
      hasMealPlan,
      workout: workout ?? (hasWorkouts ? { isRest: true, completed: false } : null),
      isHard: dayNow.isHard,
      mustRest: isResting,
      isGentle,
      hadEatingDisorder: limits.hadEatingDisorder,
      fast,
      protocol,
      isFastingUnsafe,
      habits: tally(habits),
      hasHabits: all.habits.length > 0,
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
