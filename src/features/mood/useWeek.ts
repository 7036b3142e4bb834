import { useMemo } from 'react';
import type { DayKey } from '#/core/days';
import { mayTellMissed } from '#/rules/habits/unfit';
import { computeWeekly, thingsOfWeek, withoutMissed } from '#/rules/mood/week';
import { useApp } from '#/state/app';

/** This week's data, for the screen and its widget. */
export function useWeek(today: DayKey) {
  const app = useApp();
  const { agenda, habits, exercise, workoutLog, water, mood, budget, cleaning, selfcare } = app;
  const { doneThisWeek, limits, dayNow, journal, toldNews, children, pets, healthEvents } = app;
  return useMemo(() => {
    const told = { journal, toldNews, children, pets, healthEvents };
    const records = { agenda, habits, exercise, workoutLog, water, mood, budget, cleaning, selfcare };
    const state = { ...records, ...told, limits };
    const metrics = computeWeekly(state, today);
    return {
      metrics: mayTellMissed(limits, dayNow) ? metrics : withoutMissed(metrics),
      days: thingsOfWeek(doneThisWeek, state, today),
      budget,
    };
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
    dayNow,
    journal,
    toldNews,
    children,
    pets,
    healthEvents,
    today,
  ]);
}
