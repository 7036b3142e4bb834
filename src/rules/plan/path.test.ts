import { expect, test } from 'vitest';
import { WEEKDAYS } from '#/core/days';
import { readFasting } from '#/rules/fasting/record';
import { readHabit } from '#/rules/habits/habit';
import { markMealEaten, readMealPlan } from '#/rules/meals/eaten';
import { readExercisePlan } from '#/rules/training/day';
import { buildPlanPath, buildWeeklyCheckin, type PlanWeek } from './path';

/** A Friday. */
const today = '2026-03-06';
const [tuesday, wednesday] = ['2026-03-03', '2026-03-04'];

const lunches = Object.fromEntries(WEEKDAYS.map((day) => [day, { lunch: { name: 'Pollo' } }]));
const week: PlanWeek = {
  meals: markMealEaten(readMealPlan(lunches), wednesday, 'lunch', true),
  exercise: readExercisePlan({
    mie: { type: 'gym', completed: true, completed_at: new Date(2026, 2, 4, 9).toISOString() },
  }),
  habits: [readHabit({ id: 'a', name: 'Leer', createdAt: `${wednesday}T08:00`, dates: [wednesday] })!],
  fasting: readFasting({
    enabled: true,
    protocol: '16:8',
    log: [
      { id: 'a', type: 'fast', atISO: `${tuesday}T20:00` },
      { id: 'b', type: 'eat', atISO: `${wednesday}T12:00` },
    ],
  }),
};

const checkinOf = (plan: PlanWeek) =>
  buildWeeklyCheckin(plan, buildPlanPath(plan, today), new Date(`${today}T20:00`));

test('a day is whole when its meals, workout, fast and habits are done', () => {
  expect(buildPlanPath(week, today).map(({ state, done, total }) => [state, done, total])).toEqual([
    ['empty', 0, 2],
    ['empty', 0, 2],
    ['complete', 4, 4],
    ['empty', 0, 3],
    [null, 0, 3],
    [null, 0, 3],
    [null, 0, 3],
  ]);
});

test('nothing was missed before there was a plan, and what was done then still counts', () => {
  const since = '2026-03-05';
  expect(buildPlanPath({ ...week, since }, today).map(({ total }) => total)).toEqual([0, 0, 4, 3, 3, 3, 3]);
  expect(checkinOf({ ...week, since }).meals).toEqual({ pct: 0, eaten: 0, slots: 2 });
});

test('the check-in names the weakest area, and none where all was done', () => {
  expect(checkinOf(week)).toMatchObject({ isDue: false, focus: 'meals' });
  const trained = { ...week, meals: {}, habits: [], fasting: readFasting(null) };
  expect(checkinOf(trained)).toMatchObject({ exercise: { pct: 100 }, focus: null });
  // Logged on a day for which nothing was planned.
  const workoutLog = [{ date: `${tuesday}T19:00` }] as never;
  expect(checkinOf({ ...trained, workoutLog })).toMatchObject({ exercise: { done: 2 } });
});

test('a workout ticked on another day than its own is one workout, not two', () => {
  const [monday, friday] = [new Date(2026, 2, 2, 19).toISOString(), new Date(2026, 2, 6, 19).toISOString()];
  const exercise = readExercisePlan({ vie: { type: 'gym', completed: true, completed_at: monday } });
  const workoutLog = [{ date: monday, dayKey: 'vie' }] as never;
  const trainedOn = (records: Partial<PlanWeek>) =>
    buildPlanPath({ ...week, ...records }, today).flatMap(({ day, exercise: { isDone } }) =>
      isDone ? day : [],
    );
  expect(trainedOn({ exercise, workoutLog })).toEqual(['vie']);
  // A walk on the day itself is one of its own.
  expect(
    trainedOn({ exercise, workoutLog: [{ date: monday, dayKey: 'lun' }, { date: friday }] as never }),
  ).toEqual(['lun', 'vie']);
});
