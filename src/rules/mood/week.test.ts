import { expect, test } from 'vitest';
import { readBudget } from '#/rules/money/record';
import { readMoodEntry } from './record';
import { activeAreas, bestDay, computeWeekly, thingsOfWeek, type WeekState } from './week';

const TODAY = '2026-05-12';
const state = (part: Partial<Record<keyof WeekState, unknown>>): WeekState =>
  ({
    agenda: [],
    habits: [],
    exercise: {},
    workoutLog: [],
    water: {},
    mood: [],
    cleaning: [],
    selfcare: [],
    budget: readBudget({}),
    ...part,
  }) as WeekState;

test('a week without anything is empty', () => {
  const week = computeWeekly(state({}), TODAY);
  expect(week).toMatchObject({
    agenda: 0,
    exercise: 0,
    water: 0,
    cleaning: 0,
    budget: { topCategory: null },
  });
  expect(activeAreas(week)).toBe(0);
  expect(bestDay(thingsOfWeek([], state({}), TODAY))).toBeNull();
});

test('a day is the busiest one for what was done, not for what was told', () => {
  const event = (module: string, day: string) => ({ id: module, module, day, ts: 0, title: '', note: '' });
  const told = ['mood', 'journal', 'sleep'].map((module) => event(module, '2026-05-07'));
  const done = [event('water', '2026-05-07'), event('habits', '2026-05-08'), event('meals', '2026-05-08')];
  expect(bestDay(thingsOfWeek([...told, ...done], state({}), TODAY))).toMatchObject({
    day: '2026-05-08',
    done: 2,
  });
  expect(bestDay(thingsOfWeek(told, state({}), TODAY))).toBeNull();
});

test('the best streak is the longest one, also after it has ended', () => {
  const habits = [{ id: 'a', name: 'Bici', dates: ['2026-05-06', '2026-05-07', '2026-05-08', TODAY] }];
  expect(computeWeekly(state({ habits }), TODAY).habits).toMatchObject({ bestStreak: 1, longest: 3 });
});

test('each area counts the last seven days, today the last of them', () => {
  const week = state({
    agenda: [{ date: '2026-05-06T23:30' }, { date: '2026-05-05T10:00' }, { date: '' }],
    habits: [
      { id: 'a', name: 'Leer', dates: ['2026-05-10', '2026-05-11', '2026-05-12', '2026-05-05'] },
      // Due on Mondays only: a tick on a Tuesday is no day kept.
      { id: 'b', name: 'Regar', recurrence: 'weekly', days: [1], dates: ['2026-05-12'] },
    ],
    exercise: {
      lun: { completed: true, completed_at: new Date(2026, 4, 11, 23, 30).toISOString() },
      mar: { completed: true, completed_at: new Date(2026, 4, 11, 8).toISOString() },
      mie: { completed: true, completed_at: new Date(2026, 4, 5, 8).toISOString() },
    },
    // One of the ticked day, one that no plan asked for.
    workoutLog: [{ date: '2026-05-11T22:00' }, { date: '2026-05-09T10:00' }],
    water: { '2026-05-12': 8, '2026-05-11': 7, '2026-05-04': 9 },
    mood: [
      { date: '2026-05-12', score: 2 },
      { dateISO: '2026-05-11', score: 5 },
    ].map(readMoodEntry),
    budget: readBudget({
      expenses: [
        { id: '1', amount: 30, category: 'comida', date: '2026-05-11' },
        { id: '2', amount: 30, category: 'ocio', date: '2026-05-12' },
        { id: '3', amount: 900, category: 'ocio', date: '2026-05-12', flow: 'transfer' },
      ],
    }),
    cleaning: [{ dates: ['2026-05-01', '2026-05-11', '2026-05-12'] }],
  });
  expect(computeWeekly(week, TODAY)).toMatchObject({
    agenda: 1,
    habits: { done: 3, due: 8, pct: 38, bestStreak: 3, bestHabit: 'Leer' },
    exercise: 2,
    water: 1,
    mood: { avg: 3.5, count: 2 },
    budget: { total: 60, count: 2, topCategory: 'comida' },
    cleaning: 2,
  });
});
