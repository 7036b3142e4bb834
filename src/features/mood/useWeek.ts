import { useMemo } from 'react';
import type { DayKey } from '#/core/days';
import { computeWeekly, thingsOfWeek } from '#/rules/mood/week';
import { useApp } from '#/state/app';

/** This week's data, for the screen and its widget. */
export function useWeek(today: DayKey) {
  const app = useApp();
  const { agenda, habits, exercise, workoutLog, water, mood, budget, cleaning, selfcare } = app;
  const { doneThisWeek, limits, journal, toldNews, children, pets, healthEvents } = app;
  return useMemo(() => {
    const told = { journal, toldNews, children, pets, healthEvents };
    const records = { agenda, habits, exercise, workoutLog, water, mood, budget, cleaning, selfcare };
    const state = { ...records, ...told, limits };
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
    journal,
    toldNews,
    children,
    pets,
    healthEvents,
    today,
  ]);
}
