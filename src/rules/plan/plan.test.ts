import { describe, expect, test } from 'vitest';
import { addDays, type DayKey, weekdayKey } from '#/core/days';
import { markMealEaten, readMealPlan, setMealCell } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { readTrip } from '#/rules/travel/record';
import { type PlanFlagInputs, planFlags, weightTrend } from './flags';
import {
  adherenceByDay,
  adherenceStreak,
  mealsAdherence,
  planEatenDates,
  planMealsEatenOn,
  planTodayMeals,
  planWeekMeals,
} from './meals';
import { exerciseWeekStats, planDayProgress, planTodayExercise, planWeekExercise } from './progress';

// A Sunday.
const now = new Date(2026, 2, 8, 20);
const today = '2026-03-08';

const dish = (name: string) => ({ name, ingredients: '', calories: 500, protein_g: 30 });
const meals = { breakfast: dish('Avena'), lunch: dish('Pollo'), dinner: dish('Sopa') };
const week: WeeklyMealPlan = {
  lun: meals,
  mar: meals,
  mie: meals,
  jue: meals,
  vie: meals,
  sab: meals,
  dom: meals,
};

const eat = (plan: WeeklyMealPlan, day: DayKey, ...slots: string[]) =>
  slots.reduce((latest, slot) => markMealEaten(latest, day, slot, true, { now }), plan);

describe('the meals of the plan', () => {
  test('are seen as the week has them, and as they were once eaten', () => {
    const plan = setMealCell(eat(week, today, 'lunch'), 'dom', 'lunch', dish('Pizza'), { now });
    expect(planTodayMeals(plan, { today }).map(({ name, done, kcal }) => [name, done, kcal])).toEqual([
      ['Avena', false, 500],
      ['Pollo', true, 500],
      ['Sopa', false, 500],
    ]);
    expect(planMealsEatenOn(plan, today)).toMatchObject([
      { mealType: 'lunch', name: 'Pollo', proteinG: 30, source: 'plan' },
    ]);
    expect([planMealsEatenOn(plan, '2026-3-8'), planEatenDates(plan)]).toEqual([[], [today]]);
  });

  test('of a week are judged on its own dates, on a Sunday too', () => {
    const days = planWeekMeals(eat(week, '2026-03-02', 'dinner'), { today });
    expect(days.map(({ day, isToday }) => isToday && day).filter(Boolean)).toEqual(['dom']);
    expect(days[0]?.meals.at(-1)).toMatchObject({ name: 'Sopa', done: true });
  });

  test('come in the order of the day, with what an unknown slot holds last', () => {
    const names = planTodayMeals(
      readMealPlan({ dom: { dinner: 'Sopa', extra: 'Nueces', breakfast: ' Pan ', lunch: {} } }),
      { today },
    );
    expect(names.map(({ name }) => name)).toEqual(['Pan', 'Sopa', 'Nueces']);
  });
});

describe('adherence', () => {
  const plan = eat(eat(week, today, 'lunch', 'dinner'), addDays(today, -1), 'breakfast', 'lunch', 'dinner');

  test('counts the planned meals that were eaten on their own date', () => {
    expect(mealsAdherence(plan, 7, now)).toEqual({
      slots: 21,
      eaten: 5,
      pct: 24,
      hasData: true,
      daysWithData: 2,
    });
    expect(mealsAdherence(plan, -1, now)).toMatchObject({ slots: 0, hasData: false });
  });

  test('of the past is what it was, even after the plan shrank; today is what is left of it', () => {
    const shrunk = { ...plan, [weekdayKey(today)]: { lunch: null }, sab: { lunch: dish('Pollo') } };
    expect(adherenceByDay(shrunk, 2, now)).toEqual([
      { dateISO: addDays(today, -1), pct: 100 },
      { dateISO: today, pct: planDayProgress({ meals: shrunk, today }).pct },
    ]);
    expect(mealsAdherence(shrunk, 1, now).pct).toBe(100);
  });

  test('day by day is a series of one to fourteen weeks', () => {
    expect([200, 0].map((days) => adherenceByDay(plan, days, now).length)).toEqual([98, 1]);
    expect(
      [[100, 80, 59], [59, 80, 100], []].map((days) => adherenceStreak(days.map((pct) => ({ pct })))),
    ).toEqual([0, 2, 0]);
  });
});

describe('the training of the week', () => {
  const done = (when: Date) => ({
    type: 'gym',
    focus: 'Pierna',
    completed: true,
    completed_at: when.toISOString(),
  });
  const exercise = {
    lun: done(new Date(2026, 2, 2, 9)),
    mar: done(new Date(2026, 1, 24)),
    mie: { type: 'rest' },
    dom: {},
  };

  test('counts what was done this week; last week is over', () => {
    expect(exerciseWeekStats(exercise, today)).toEqual({ trainingDays: 3, completedDays: 1, pct: 33 });
    expect(planWeekExercise(exercise, today).map(({ type }) => type)).toEqual([
      'gym',
      'gym',
      'rest',
      'none',
      'none',
      'none',
      'rest',
    ]);
  });

  test('a day without a type is no rest day', () => {
    expect(planTodayExercise(exercise, today)).toMatchObject({
      type: 'rest',
      isRest: false,
      completed: false,
    });
    expect(planDayProgress({ meals: eat(week, today, 'lunch'), exercise, today })).toEqual({
      done: 1,
      total: 4,
      pct: 25,
    });
    expect(planDayProgress({ today })).toEqual({ done: 0, total: 0, pct: 0 });
  });
});

const weights = (...log: [daysAgo: number, kg: number][]) =>
  log.map(([daysAgo, kg]) => ({ dateISO: `${addDays(today, -daysAgo)}T07:00:00.000Z`, kg }));

test.each([
  ['three weeks back', weights([28, 80], [21, 79], [0, 77.2]), { trend: 'baja', rate: 0.6, weeksStable: 0 }],
  ['five weeks of the same', weights([35, 80], [0, 80]), { trend: 'estable', rate: 0, weeksStable: 5 }],
  [
    'ten weeks, weighed every week, after a loss',
    weights([84, 84], ...Array.from({ length: 11 }, (_, at): [number, number] => [70 - 7 * at, 80])),
    { trend: 'estable', rate: 0, weeksStable: 10 },
  ],
  ['two weeks', weights([14, 80], [0, 79]), { trend: 'baja', rate: 0.5, weeksStable: 0 }],
  [
    'a glass of water since yesterday',
    weights([1, 80.2], [0, 80]),
    { trend: 'unknown', rate: null, weeksStable: 0 },
  ],
  ['a single weighing', weights([0, 80]), { trend: 'unknown', rate: null, weeksStable: 0 }],
])('the weight moves by %s', (_, log, trend) => {
  expect(weightTrend(log)).toEqual(trend);
});

const eaten = Array.from({ length: 14 }, (_, ago) => addDays(today, -ago)).reduce(
  (plan, day) => eat(plan, day, 'breakfast', 'lunch', 'dinner'),
  week,
);

test.each<[string, PlanFlagInputs]>([
  ['deficitExcesivo', { profile: { sex: 'm' }, dailyTargets: { kcal: 1300 } }],
  ['deficitExcesivo', { profile: { weightKg: 55 }, body: { weightLog: weights([21, 79], [0, 77.2]) } }],
  [
    'plateau',
    { meals: eaten, dailyTargets: { deficitKcal: 300 }, body: { weightLog: weights([35, 80], [0, 80]) } },
  ],
  ['diaRedondo', { meals: eaten, body: { weightLog: weights([35, 80], [0, 80]) } }],
  // Who hasn't been on the scales for two months may have stopped losing.
  ['onTrack', { profile: { weightKg: 55 }, body: { weightLog: weights([81, 79], [60, 77.2]) } }],
  ['abandonoRiesgo', { meals: week, miplanIntake: { completedAt: '2026-01-01' } }],
  [
    'onTrack',
    {
      meals: week,
      miplanIntake: { completedAt: '2026-01-01' },
      trips: [
        readTrip({ id: 'oporto', destination: 'Oporto', startISO: '2026-03-01', endISO: '2026-03-05' })!,
      ],
    },
  ],
  ['onTrack', { meals: eat(week, today, 'lunch'), miplanIntake: { completedAt: '2026-01-01' } }],
  ['onTrack', { meals: week }],
  ['onTrack', { meals: week, miplanIntake: { completedAt: now.toISOString() } }],
  ['diaRedondo', { meals: eaten }],
  ['onTrack', { exercise: { dom: { type: 'gym', completed: true, completed_at: now.toISOString() } } }],
  ['onTrack', { profile: { sex: 'other' }, dailyTargets: { kcal: 1300 } }],
])('the plan calls for attention: %s', (flag, state) => {
  expect(planFlags(state, now).flag).toBe(flag);
});
