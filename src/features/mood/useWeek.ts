import { useMemo } from 'react';
import type { DayKey } from '#/core/days';
import { computeWeekly, thingsOfWeek } from '#/rules/mood/week';
import { useApp } from '#/state/app';

/** This week's data, for the screen and its widget. */
export function useWeek(today: DayKey) {
  const {
    agenda,
    habits,
    exercise,
    workoutLog,
    water,
    mood,
    budget,
    cleaning,
    selfcare,
    doneThisWeek,
    limits,
  } = useApp();
  return useMemo(() => {
    const state = { agenda, habits, exercise, workoutLog, water, mood, budget, cleaning, selfcare, limits };
    return { metrics: computeWeekly(state, today), days: thingsOfWeek(doneThisWeek, state, today), budget };
  }, [
    agenda,
    habits,
    exercise,
    workoutLog,
    water,
    mood,
    budget,
    cleaning,
    selfcare,
    doneThisWeek,
    limits,
    today,
  ]);
}
