import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { typedDish } from './dish';
import {
  eatenOn,
  hasMealPlan,
  markMealEaten,
  plannedOn,
  readMealPlan,
  replaceWeek,
  setMealCell,
} from './eaten';
import { readSavedRecipe } from './recipe';
import type { WeeklyMealPlan } from './record';
import {
  captionForDay,
  collectMealCells,
  isValidMealPlan,
  mealTypesForDay,
  parseIntCalories,
  planToMeals,
  sumDayCalories,
  sumDayMacros,
  weeklyMealsToSections,
} from './week';

const dish = (name: string, calories = 500) => ({ name, ingredients: '', calories });
// 2026-03-02 is a Monday.
const monday = '2026-03-02';
const now = new Date(2026, 2, 2, 14);

test('what was eaten stays what it was, whatever becomes of the plan', () => {
  const week: WeeklyMealPlan = { lun: { lunch: dish('Pasta'), dinner: dish('Sopa') } };
  const eaten = markMealEaten(week, monday, 'lunch', true, { now });
  const others = [
    setMealCell(eaten, 'lun', 'lunch', dish('Ensalada', 300), { now }),
    setMealCell(eaten, 'lun', 'lunch', null, { now }),
    replaceWeek(eaten, { lun: { lunch: dish('Arroz'), dinner: null } }),
  ];
  for (const plan of others) {
    expect(eatenOn(plan, monday)).toMatchObject([{ slot: 'lunch', name: 'Pasta', kcal: 500 }]);
    expect(plannedOn(plan, monday)).toBe(2);
    expect(eatenOn(plan, addDays(monday, 7))).toEqual([]);
  }
  expect(markMealEaten(eaten, monday, 'lunch', false, { now })).toEqual(week);
  expect(markMealEaten(eaten, monday, 'breakfast', true, { now })).toBe(eaten);
  expect(hasMealPlan(replaceWeek(eaten, {}))).toBe(false);
});

test.each(['Pasta', 'Pasta + Yogur'])(
  'today’s eaten pasta becomes "%s", and that of no day before',
  (name) => {
    const lastWeek = markMealEaten({ lun: { lunch: dish('Pasta') } }, '2026-02-23', 'lunch', true);
    const eaten = markMealEaten(lastWeek, monday, 'lunch', true, { now });
    const plan = setMealCell(eaten, 'lun', 'lunch', dish(name, 650), { now });
    expect([monday, '2026-02-23'].map((day) => eatenOn(plan, day)[0]?.kcal)).toEqual([650, 500]);
  },
);

test('marks that older dishes carry become days of their own', () => {
  const cell = {
    name: 'Pasta',
    kcal: 480,
    eaten: [monday, 'x'],
    eatenAt: { [monday]: '2026-03-02T13:00:00Z' },
  };
  const plan = readMealPlan({ lun: { lunch: cell, dinner: 'Sopa' }, mar: 'x' });
  expect(eatenOn(plan, monday)).toMatchObject([{ name: 'Pasta', kcal: 480, atISO: '2026-03-02T13:00:00Z' }]);
  expect(plan.lun).toEqual({
    lunch: { name: 'Pasta', ingredients: '', calories: 480 },
    dinner: { name: 'Sopa', ingredients: '' },
  });
});

test("an AI's week must be whole, and fills three meals a day", () => {
  const day = { breakfast: 'Avena', lunch: { name: 'Pollo' }, dinner: null, snack: { name: '' } };
  const week = { lun: day, mar: day, mie: day, jue: day, vie: day, sab: day, dom: day, notes: 'x' };
  const { dom, ...short } = week;
  expect([week, short, { ...week, lun: { ...day, lunch: { name: ' ' } } }, []].map(isValidMealPlan)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(Object.keys(planToMeals(week))).toHaveLength(7);
  expect(planToMeals(week).dom).toEqual({
    breakfast: { name: 'Avena', ingredients: '' },
    lunch: { name: 'Pollo', ingredients: '' },
    dinner: null,
  });
});

test('a day adds up what its card lists, snacks included', () => {
  const day = { snack: dish('Yogur', 120), lunch: dish('Pollo', 400) };
  expect(sumDayCalories(day)).toBe(520);
  expect(sumDayMacros(day)?.estimated).toBe(true);
  expect(sumDayMacros({ lunch: null })).toBeNull();
  expect(mealTypesForDay(day).map(({ label }) => label)).toEqual(['Media mañana', 'Almuerzo']);
  expect(mealTypesForDay({})).toHaveLength(3);
});

test('the dishes of a week, each once, and as the sections of a saved plan', () => {
  const [soup, oats] = [dish('Sopa', 200), dish('Avena', 300)];
  const week = readMealPlan({
    lun: { lunch: soup },
    mar: { dinner: { ...soup, name: ' sopa ' }, breakfast: oats },
  });
  expect(collectMealCells(week).map(({ name }) => name)).toEqual(['Sopa', 'Avena']);
  expect(weeklyMealsToSections(week)).toEqual([
    { heading: 'lunes', items: ['Almuerzo: Sopa'] },
    { heading: 'martes', items: ['Desayuno: Avena', 'Cena: sopa'] },
  ]);
});

test('no picture is looked for of what the user has typed, also once it has ingredients or was kept as a recipe', () => {
  const typed = {
    ...typedDish('Tortilla de Marta, sin sal por la tensión'),
    ingredients: 'huevo',
    calories: 300,
  };
  const recipe = readSavedRecipe({ ...typed, id: 'r' });
  const week = readMealPlan({ lun: { lunch: typed, dinner: { ...recipe }, breakfast: 'Lo de siempre' } });
  expect(collectMealCells(week)).toEqual([]);
});

test.each([
  ['unas 450 kcal', 450],
  ['450-550', 450],
  ['about 1,200 kcal', 1200],
  ['1.200 kcal', 1200],
  ['123456', 4000],
  ['-350', null],
  ['5', null],
  ['', null],
])('the reply "%s" speaks of %s kcal', (reply, kcal) => {
  expect(parseIntCalories(reply)).toBe(kcal);
});

test('a weekday is captioned with its date in this week, also on a Sunday', () => {
  expect([
    captionForDay('lun', '2026-03-08'),
    captionForDay('dom', '2026-03-04'),
    captionForDay('x'),
  ]).toEqual(['2 mar', '8 mar', '']);
});
