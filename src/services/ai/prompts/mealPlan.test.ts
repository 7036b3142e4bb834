import 'fake-indexeddb/auto';
import { beforeEach, expect, test } from 'vitest';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import { questions, scriptProxy } from '../proxy.fixture';
import { aiAdaptDietFromText, aiMealPlanAdvanced } from './mealPlan';
import { _perMealNetCarbCap } from './mealPlanDishes';
import { _hardTargetsBlock } from './mealPlanPrompt';

const profile = createStored<object | null>({
  key: keyOf(STORAGE_KEYS.PROFILE),
  initial: null,
  read: (stored) => stored as object,
});

beforeEach(() => profile.set(null));

const FIRST = ['lun', 'mar', 'mie', 'jue'];
const LAST = ['vie', 'sab', 'dom'];
const dish = (name: string, carbs_g = 5) => ({
  name,
  ingredients: [{ name: name.toLowerCase(), grams: 100, carbs_g, protein_g: 10, fat_g: 10 }],
});
const week = (days: string[], lunch = dish('Merluza')) =>
  Object.fromEntries(days.map((day) => [day, { breakfast: dish('Tortilla', 1), lunch, dinner: null }]));

test('allergies reach the plan from the profile as well as from the dialog, and no dish slips through', async () => {
  await profile.set({ restrictions: ['nuts'], allergies: 'kiwi' });
  const sent = scriptProxy(
    { ...week(FIRST), mar: { lunch: dish('Pollo con nueces'), dinner: dish('Batido de kiwis') } },
    { mar: { lunch: dish('Pollo al limón'), dinner: dish('Macedonia sin kiwi') } },
    week(LAST, dish('Tarta de almendra')),
    week(LAST, dish('Tarta de almendra')),
  );
  const plan = await aiMealPlanAdvanced({ restrictions: 'sin picante' });
  expect(questions(sent)[0]).toContain('Alergias y restricciones: sin picante, frutos secos, kiwi.');
  expect(questions(sent)[1]).toMatch(
    /claves: mar\..*\n\n.*Pollo con nueces \(frutos secos\), Batido de kiwis \(kiwi\)/s,
  );
  expect(plan?.mar).toMatchObject({
    lunch: { name: 'Pollo al limón' },
    dinner: { name: 'Macedonia sin kiwi' },
  });
  expect(plan?.vie).toMatchObject({ breakfast: { name: 'Tortilla' }, lunch: null });
});

test('a dish with too much carbohydrate is asked for again, then marked', async () => {
  const rice = { ...dish('Arroz', 60), carbs_g: 2 };
  const sent = scriptProxy(week(FIRST, rice), week(FIRST, rice), week(LAST));
  const plan = await aiMealPlanAdvanced({ dailyTargets: { kcal: 1800, netCarbCeilingG: 20 } });
  expect(questions(sent)[1]).toContain('Arroz (60 g de carbohidratos)');
  expect(plan?.lun?.lunch).toMatchObject({ carbs_g: 60, kcal: 370, ingredients: ['arroz'] });
  expect(plan?.lun?.lunch?.overCarbs_g).toBeGreaterThan(40);
  expect(plan?.vie?.lunch).not.toHaveProperty('overCarbs_g');
  expect(plan?.calorieTargetPerDay).toBe(1800);
});

test('the days that came back are kept, also of a cut-off answer; without any there is no plan', async () => {
  const cut = JSON.stringify(week(FIRST)).split('"jue"')[0]!;
  scriptProxy(cut, 'no', 'no', { status: 500 }, { status: 500 });
  expect(await aiMealPlanAdvanced()).toMatchObject({
    mie: { lunch: { name: 'Merluza' } },
    _partial: true,
    _missingDays: ['jue', ...LAST],
  });
  scriptProxy({ lun: 'Sopa', mar: {} });
  expect(await aiMealPlanAdvanced()).toBeNull();
});

test('a second try leaves out the list of ingredients', async () => {
  const sent = scriptProxy({ status: 500 }, week(FIRST), week(LAST));
  await aiAdaptDietFromText('Más pescado. Nada frito', null, { profile: { dietStyle: 'keto' } });
  const [first, second] = questions(sent);
  expect(first).toContain('Tipo de dieta: cetogénica (keto).');
  expect(first).toContain('Ingredientes que tengo o quiero usar: Más pescado. Nada frito.');
  expect(second).not.toContain('Ingredientes que tengo');
  expect(second).toContain('Gustos/preferencias: Más pescado. Nada frito.');
});

test('only targets that are known are in the prompt', () => {
  expect(_hardTargetsBlock({ fiberG: 30, addedSugarG: 20, sodiumMg: 2300, kcal: '2000' })).toBe('');
  expect(_hardTargetsBlock({ proteinG: 120.4, carbG: 0, fiberG: 30 })).toMatch(/proteína ≈ 120 g\..*30 g/s);
});

test('the only meal of a day may have all of its carbohydrate', () => {
  expect(_perMealNetCarbCap(20, 'lunch')).toBeCloseTo(8.8);
  expect(_perMealNetCarbCap(20, 'lunch', ['lunch'])).toBeCloseTo(22);
  expect(_perMealNetCarbCap(20, 'snack')).toBeNull();
});

test('for two, the day’s energy is the least, not a limit', () => {
  expect(_hardTargetsBlock({ kcal: 1907 })).toContain('exactamente 1907 kcal');
  expect(_hardTargetsBlock({ kcal: 1907, isLeast: 'carrying' })).toContain('al menos 1907 kcal.');
  expect(_hardTargetsBlock({ kcal: 1907, isLeast: 'nursing' })).toContain('al menos 1907 kcal, mejor');
});
