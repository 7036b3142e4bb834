import { expect, test } from 'vitest';
import { dayKey, WEEKDAYS } from '#/core/days';
import { sum } from '#/core/stats';
import { setClockPref } from '#/i18n/time';
import type { FoodLogEntry } from '#/rules/food/record';
import { planTodayMeals } from '#/rules/plan/meals';
import { NO_LIMITS } from '#/rules/profile/safety';
import type { Trip } from '#/rules/travel/record';
import { markMealEaten, readMealPlan } from './eaten';
import { buildFoodState, mealsOfToday, platePartsOf } from './foodDay';
import type { DayMeals } from './record';
import { mealsHad, openPlaces } from './weekFront';

const TUESDAY = new Date(2026, 4, 12, 9);

const plate = (dishes: Record<string, number>) => {
  const day: DayMeals = Object.fromEntries(
    Object.entries(dishes).map(([slot, calories]) => [slot, { name: slot, ingredients: '', calories }]),
  );
  return platePartsOf(planTodayMeals({ mar: day }, { today: dayKey(TUESDAY) }));
};

test('a plate is shared out by energy, and no part is too thin to be touched', () => {
  const parts = plate({ breakfast: 50, snack: 60, lunch: 900, snack2: 70, dinner: 600 });
  expect(parts).toHaveLength(5);
  expect(sum(parts.map(({ share }) => share))).toBeCloseTo(1, 2);
  expect(Math.min(...parts.map(({ share }) => share))).toBeGreaterThan(0.08);
  expect(parts[2]!.share).toBeGreaterThan(parts[4]!.share);
  expect(plate({})).toEqual([]);
});

type Faster = { protocol: string; mustNotFast: boolean; startedAt: string | null };

test.each<[string, Partial<Faster>, string | undefined]>([
  ['16:8', {}, '20:00'],
  ['a fast that runs', { startedAt: new Date(2026, 4, 11, 22, 21).toISOString() }, '14:21'],
  ['a fast of a whole day', { protocol: '24h' }, undefined],
  ['somebody who must not fast', { mustNotFast: true }, undefined],
])(
  'of %s, what comes next is at %s',
  (_, { protocol = '16:8', mustNotFast = false, startedAt = null }: Partial<Faster>, closes) => {
    setClockPref('24h');
    const { fasting } = buildFoodState({
      meals: {},
      pantry: [],
      water: {},
      diet: null,
      now: new Date(2026, 4, 12, 13),
      fasting: { log: [], startedAt, enabled: true, protocol },
      avoidedFood: { profile: null, plan: null },
      limits: { ...NO_LIMITS, mustNotFast },
    });
    expect(fasting?.nextHHMM).toBe(closes);
  },
);

test.each([
  ['breakfast', false],
  ['dinner', true],
] as const)('without a plan the day is over after %s: %s', (slot, isOver) => {
  const entry = { id: slot, name: slot, kcal: 400, slot, createdAt: TUESDAY.toISOString() } as FoodLogEntry;
  const state = buildFoodState({
    meals: {},
    pantry: [],
    water: {},
    diet: null,
    now: TUESDAY,
    fasting: { log: [], startedAt: null, enabled: false, protocol: '16:8' },
    avoidedFood: { profile: null, plan: null },
    limits: NO_LIMITS,
    entries: [entry],
  });
  expect(state.isOver).toBe(isOver);
});

test('a breakfast that was ticked, and more food noted for it, are one meal with the energy of both', () => {
  const toast = { name: 'Tostadas', ingredients: 'pan', calories: 300 };
  const eggs = { id: 'e', name: 'Huevos', kcal: 350, slot: 'breakfast', createdAt: TUESDAY.toISOString() };
  const meals = markMealEaten(
    readMealPlan({ mar: { breakfast: toast } }),
    dayKey(TUESDAY),
    'breakfast',
    true,
  );
  const today = mealsOfToday(meals, [eggs as FoodLogEntry], null, TUESDAY);
  expect(today.eaten).toMatchObject([{ names: ['Tostadas', 'Huevos'], kcal: 650 }]);
  expect(today.meals).toMatchObject([{ name: 'Tostadas, Huevos', kcal: 650, done: true }]);
});

test.each([
  ['in the morning', 9, [], 3],
  ['in the evening', 21, [], 1],
  ['on a trip', 9, [{ id: 't', startISO: '2026-05-16', endISO: '2026-05-18' }], 0],
])('on a Sunday without a dish, %s, so many meals are missing', (_, hour, trips, count) => {
  const dish = { name: 'Sopa', ingredients: '' };
  const full: DayMeals = { breakfast: dish, lunch: dish, dinner: dish };
  const week = readMealPlan(Object.fromEntries(WEEKDAYS.slice(0, 6).map((day) => [day, full])));
  expect(openPlaces(week, trips as unknown as Trip[], new Date(2026, 4, 17, hour, 40))).toHaveLength(count);
});

const fasting = (windowStart: string, windowEnd: string) =>
  ({ log: [], startedAt: null, enabled: true, protocol: 'custom', windowStart, windowEnd }) as const;

test.each([
  ['three meals', 3, null, 'breakfast lunch dinner'],
  ['two', 2, null, 'lunch dinner'],
  ['a fast until noon', 3, fasting('12:00', '20:00'), 'lunch dinner'],
  ['two, between eight and four', 2, fasting('08:00', '16:00'), 'breakfast lunch'],
])('only meals that somebody has can be missing: %s', (_, mealsPerDay, hours, had) => {
  const kept = hours ?? { log: [], startedAt: null };
  const who = { mealsPerDay, fasting: kept, limits: { mustNotFast: false } };
  expect(mealsHad(who as Parameters<typeof mealsHad>[0]).join(' ')).toBe(had);
  if (hours) expect(mealsHad({ ...who, limits: { mustNotFast: true } } as never)).toHaveLength(mealsPerDay);
});
