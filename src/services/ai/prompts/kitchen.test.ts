import { readMealPlan } from '#/rules/meals/eaten';
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { readPantryItem } from '#/rules/meals/pantry';
import { readProfile } from '#/rules/profile/record';
import { recipesFromExpiring } from '#/services/meals/pantryRecipes';
import { STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';
import { questions, scriptProxy } from '../proxy.fixture';
import { storedProfile } from '../storedPerson';
import {
  aiEstimateGroceryCost,
  aiLeftovers,
  aiLogMealFromText,
  aiMealSteps,
  aiModifyMealIngredients,
} from './kitchen';
import { aiMealPrepPlan, aiShoppingFromMealPlan, aiWeekMealPrep, summarizeWeekMeals } from './weekKitchen';

const week = readMealPlan({
  lun: { lunch: { name: 'Lentejas', ingredients: 'lentejas, zanahoria' }, snack: { name: 'Manzana' } },
  mie: { dinner: 'Sopa' },
});

test('every prompt that proposes food names what the user must not eat', async () => {
  await storage.set(STORAGE_KEYS.PROFILE, {
    restrictions: ['vegetarian'],
    sectionIntake: { food: { restrictions: ['shellfish'] } },
  });
  await storage.set(STORAGE_KEYS.MIPLAN_INTAKE, { allergies: ['none', 'eggs'] });
  const sent = scriptProxy(...Array(5).fill({}));
  await aiMealSteps({ name: 'Paella' });
  await aiModifyMealIngredients({ name: 'Paella', request: 'más barata' });
  await aiLeftovers('arroz', { restrictions: 'sin picante' });
  await aiMealPrepPlan({ minutes: 90 });
  await aiWeekMealPrep(week);
  expect(questions(sent).map((question) => /\w*estricciones: ([^.]+)\./.exec(question)?.[1])).toEqual([
    'dieta vegetariana, huevo, mariscos',
    'dieta vegetariana, huevo, mariscos',
    'sin picante, dieta vegetariana, huevo, mariscos',
    'dieta vegetariana, huevo, mariscos',
    'dieta vegetariana, huevo, mariscos',
  ]);
});

test('dishes are proposed in the diet that the user follows', async () => {
  await storedProfile.set(readProfile({ dietStyle: 'keto' }));
  const sent = scriptProxy(...Array(3).fill({}));
  await aiLeftovers('arroz');
  await aiMealPrepPlan({ minutes: 90 });
  await recipesFromExpiring([readPantryItem({ name: 'Huevos' })!]);
  for (const question of questions(sent))
    expect(question).toContain('Dieta: cetogénica (keto): evita cereales');
});

test('the prompts name the week’s meals, and the one for batch cooking their days', async () => {
  expect(summarizeWeekMeals(week)).toBe('Lentejas (lentejas, zanahoria); Sopa');
  const sent = scriptProxy({ steps: [] }, 'no', 'no');
  expect(await aiWeekMealPrep(week)).toEqual({ steps: [] });
  expect(questions(sent)[0]).toMatch(/lunes: Lentejas \(lentejas, zanahoria\)\. miércoles: Sopa\./);
  expect(await aiShoppingFromMealPlan(week)).toEqual({ items: [] });
  const onlySnacks = readMealPlan({ lun: { snack: 'Manzana' } });
  expect([await aiWeekMealPrep(onlySnacks), await aiShoppingFromMealPlan(onlySnacks)]).toEqual([
    null,
    { items: [] },
  ]);
  expect(sent).toHaveLength(3);
});

test('a changed dish keeps its name unless it got another, and says what a serving holds', async () => {
  scriptProxy({ ingredients: ['tofu ', '', 'arroz'], kcal: '390 kcal' }, [], {
    status: 429,
    body: { error: 'Espera' },
  });
  const ask = () => aiModifyMealIngredients({ name: 'Curry' });
  expect(await ask()).toEqual({ name: 'Curry', ingredients: 'tofu, arroz', calories: 390 });
  expect(await ask()).toBeNull();
  await expect(ask()).rejects.toThrow('Espera');
});

test('an answer that was cut off still gives its complete recipes and foods', async () => {
  scriptProxy('{"recipes":[{"name":"Tortilla","minutes":"15","steps":["Bate"]},{"name":"Arr');
  expect(await aiLeftovers('huevos')).toEqual([{ name: 'Tortilla', minutes: 15, steps: ['Bate'] }]);
  scriptProxy({ items: [{ name: 'Pan', kcal: '250', fat_g: -30, carbs_g: 0.4 }, { kcal: 90 }] });
  const nothing = { protein_g: 0, carbs_g: 0, fat_g: 0, fiber_g: 0 };
  expect(await aiLogMealFromText(' pan ')).toEqual({
    items: [{ name: 'Pan', qty: '', kcal: 250, ...nothing, raw: 'pan' }],
  });
});

test('only what has no price is estimated', async () => {
  const items = [{ name: 'Leche' }, { name: 'Pan', price: 1 }];
  const perItem = [
    { name: 'Leche', price: 1.1 },
    { name: 'Queso', price: 2.2 },
    { name: 'Té', price: '3' },
  ];
  const sent = scriptProxy({ perItem });
  expect(await aiEstimateGroceryCost(items)).toMatchObject({
    total: 3.3,
    currency: 'USD',
    perItem: [{}, {}],
  });
  expect(questions(sent)[0]).toContain('["Leche"]');
  await expect(aiEstimateGroceryCost(items), 'nobody answers').rejects.toThrow();
  expect((await aiEstimateGroceryCost([items[1]], { country: 'España' })).currency).toBe('');
});
