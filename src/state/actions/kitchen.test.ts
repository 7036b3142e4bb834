import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { settings } from '#/platform/settings';
import { typedDish } from '#/rules/meals/dish';
import { readMealPlan } from '#/rules/meals/eaten';
import { normalizePrep, readMealPrep } from '#/rules/meals/prep';
import { fmtQty } from '#/rules/meals/quantity';
import type { MealPlanCell } from '#/rules/meals/record';
import { readShoppingItem } from '#/rules/meals/shopping';
import { dishIn } from '#/rules/plan/saved';
import { readTrip } from '#/rules/travel/record';
import { purchaseHistory } from '#/services/meals/purchases';
import { toastSlot } from '#/services/toast';
import { vault } from '#/storage/vault';
import { newApp } from '../newApp.fixture';
import { toggleMeal } from './food';
import {
  adjustWeek,
  estimateWeekEnergy,
  fillWeek,
  logPhrase,
  makeWeek,
  prepToShopping,
  removeRecipe,
  rewordPrep,
  saveRecipe,
  tickPrepStep,
} from './kitchen';
import { mealPlanToSavedPlan, mealPlanToShopping, setDish } from './meals';
import { emptyPantryItem, removePantryItem, savePantryItem } from './pantry';
import { addToShopping, addTypedToShopping, clearBought, toggleBought } from './shopping';

const said: (string | undefined)[] = [];
toastSlot.host(({ message }, answer) => {
  said.push(message);
  answer(true);
});

beforeEach(() => {
  settings.proxyUrl = 'https://proxy.test';
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});

const NAMES = { diet: 'Equilibrada', goal: 'Mantener' };

test('a cooking session keeps its length under another name, and a step left out shortens it', () => {
  const app = newApp().state;
  const steps = [
    { order: 1, task: 'Cocer arroz', minutes: 20, done: true },
    { order: 2, task: 'Asar verduras', minutes: 30, done: false },
  ];
  app.setMealPrep([normalizePrep({ id: 'p', title: 'Domingo', totalMinutes: 35, steps })]);
  const now = () => [app.mealPrep[0]?.title, app.mealPrep[0]?.totalMinutes, app.mealPrep[0]?.done];
  rewordPrep(app, 'p', 'Sábado', ['Cocer arroz', 'Asar verduras']);
  expect(now()).toEqual(['Sábado', 35, false]);
  rewordPrep(app, 'p', 'Sábado', ['Cocer arroz', '']);
  expect(now()).toEqual(['Sábado', 5, true]);
});

test('a week that is kept among the saved plans keeps its snacks', () => {
  const app = newApp().state;
  mealPlanToSavedPlan(app, readMealPlan({ lun: { lunch: 'Sopa', snack2: 'Manzana' } }));
  const dishes = app.savedPlans[0]!.sections.flatMap(({ items }) => items.map(dishIn));
  expect(dishes.map((dish) => [dish?.slot, dish?.name])).toEqual([
    ['Almuerzo', 'Sopa'],
    ['Merienda', 'Manzana'],
  ]);
});

test('without a connection the week stays as it is, and the toast says so', async () => {
  const offline = 'Sin conexión con el servidor.';
  const fetch = vi.fn().mockRejectedValue(new TypeError('Failed to fetch'));
  vi.stubGlobal('fetch', fetch);
  const app = newApp().state;
  app.setMeals(() => readMealPlan({ lun: { lunch: 'Sopa', dinner: 'Tortilla' } }));
  const before = app.meals;
  for (const ask of [
    () => makeWeek(app, {}, NAMES),
    () => adjustWeek(app, 'más pescado'),
    () => fillWeek(app),
  ]) {
    expect(await ask()).toBeNull();
    expect(said.pop()).toBe(offline);
  }
  fetch.mockClear();
  expect(await estimateWeekEnergy(app)).toBeNull();
  expect([said.pop(), fetch.mock.calls.length], 'the other dishes are not asked about').toEqual([offline, 1]);
  expect(app.meals).toBe(before);
  await expect(logPhrase(app, 'dos huevos')).rejects.toThrow(offline);
});

test('a week that arrives after erasing everything is dropped', async () => {
  const week = Object.fromEntries(WEEKDAYS.map((day) => [day, { lunch: { name: 'Sopa' } }]));
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  vi.stubGlobal('fetch', async () => {
    await answered;
    return Response.json({ text: JSON.stringify(week) });
  });
  const app = newApp().state;
  const asked = makeWeek(app, {}, NAMES);
  await vault.rewrite(async () => undefined);
  answer();
  expect(await asked).toBeNull();
  expect(app.meals).toEqual({});
  expect(await makeWeek(app, {}, NAMES)).toBe(true);
  expect(app.meals.lun?.lunch?.name).toBe('Sopa');
});

test('a recipe saved again from the week still says how much to buy', () => {
  const app = newApp().state;
  const recipe = {
    ...{ id: 'r', name: 'Arroz con pollo', ingredients: 'Arroz, Pollo', steps: [], createdAt: '' },
    ...{ calories: 0, carbs_g: 0, protein_g: 0, fat_g: 0 },
  };
  saveRecipe(app, { ...recipe, measures: ['1.2 kg', '2 kg'], servings: 4 });
  saveRecipe(app, recipe);
  app.setMeals(() =>
    readMealPlan({ mar: { dinner: { name: recipe.name, ingredients: recipe.ingredients } } }),
  );
  mealPlanToShopping(app, app.meals);
  expect(app.shopping.map(({ qty, unit }) => [qty, unit])).toEqual([
    [300, 'g'],
    [500, 'g'],
  ]);
  saveRecipe(app, { ...recipe, ingredients: 'Arroz, Pavo' });
  expect(app.savedRecipes.map(({ measures }) => measures)).toEqual([undefined]);
});

test.each([
  [{}, 120],
  [{ relationship: 'couple', kids: { has: true, count: 3 } }, null],
  [{ relationship: 'coupleDistance', kids: { has: false } }, 120],
] as const)('the week’s list of somebody with %j says %s g of chicken', (home, grams) => {
  const app = newApp().state;
  app.setProfile((profile) => ({ ...profile, ...home }) as never);
  const ingredientsDetailed = [{ name: 'Pollo', grams: 120 }];
  app.setMeals(() => readMealPlan({ mar: { dinner: { name: 'Pollo asado', ingredientsDetailed } } }));
  mealPlanToShopping(app, app.meals);
  expect(app.shopping.map(({ name, qty }) => [name, qty ?? null])).toEqual([['Pollo', grams]]);
});

test.each([
  ['1', false, 'bajar', 80],
  ['2', true, 'mantener', undefined],
])('a week to lose weight for %s, pregnant: %s, is written to %s', async (people, pregnant, goal, grams) => {
  const soup = { name: 'Arroz', ingredients: [{ name: 'arroz', grams: 80, carbs_g: 62 }] };
  const week = Object.fromEntries(WEEKDAYS.map((day) => [day, { lunch: soup }]));
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    asked.push(body);
    return Response.json({ text: JSON.stringify(week) });
  });
  const app = newApp().state;
  const body = { sex: 'f', age: 30, heightCm: 165, weightKg: 75, dietStyle: 'keto' } as const;
  app.setProfile((profile) => ({ ...profile, ...body, pregnant }));
  const { maintenanceKcal } = app.usualTargets!;
  await makeWeek(app, { goal: 'bajar', people }, { diet: 'equilibrada', goal: 'bajar de peso' });
  const [prompt = ''] = asked;
  expect(prompt).toContain(`Objetivo: ${goal}`);
  const kcal = Number(/(?:exactamente|al menos) (\d+) kcal/.exec(prompt)?.[1]);
  expect(pregnant ? kcal === maintenanceKcal : kcal < maintenanceKcal && kcal >= 1200).toBe(true);
  expect(prompt, 'the limit of keto belongs to keto').not.toContain('Carbohidratos netos');
  expect(app.savedPlans[0]?.meta?.goal).toBe(pregnant ? 'mantenerme' : 'bajar de peso');
  expect(app.meals.lun?.lunch?.ingredientsDetailed?.[0]?.grams).toBe(grams);
});

test.each([
  ['Saturday', 16],
  ['Sunday', 17],
])('what was bought on a %s for the new week isn’t bought again, in the cart or not', async (_, day) => {
  await purchaseHistory.set({});
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, day, 11) });
  onTestFinished(() => void vi.useRealTimers());
  const app = newApp().state;
  const lentils = { name: 'Lentejas', ingredients: '500 g lentejas, chorizo' };
  app.setMeals(() => readMealPlan({ lun: { lunch: lentils } }));
  const buy = () => {
    mealPlanToShopping(app, app.meals);
    const open = app.shopping.filter(({ done }) => !done);
    for (const { id } of open) toggleBought(app, id);
    return open.map((item) => `${fmtQty(item)} ${item.name}`.trim());
  };
  expect(buy()).toEqual(['500 g lentejas', 'chorizo']);
  vi.setSystemTime(new Date(2026, 4, 18, 9));
  expect(buy()).toEqual([]);
  clearBought(app);
  const stew = { name: 'Cocido', ingredients: '200 g lentejas, chorizo, patatas' };
  app.setMeals((week) => ({ ...week, vie: { lunch: stew } }));
  expect(buy(), 'of what grows, the rest').toEqual(['200 g lentejas', 'patatas']);
  clearBought(app);
  vi.setSystemTime(new Date(2026, 4, day + 7, 11));
  expect(buy()).toHaveLength(3);
});

/** A kitchen without anything in it, on Sunday, 17 May. */
async function emptyKitchen() {
  await purchaseHistory.set({});
  onTestFinished(() => void vi.useRealTimers());
  const wakeOn = (day: number) =>
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, day, 11, 0, 1) });
  wakeOn(17);
  const app = newApp().state;
  return {
    app,
    wakeOn,
    plan: (day: WeekdayKey, ingredients: string) =>
      setDish(app, day, 'dinner', { name: `Cena de ${day}`, ingredients }),
    toBuy() {
      mealPlanToShopping(app, app.meals);
      return app.shopping.filter(({ done }) => !done).map((item) => `${fmtQty(item)} ${item.name}`.trim());
    },
    /** Each line is ticked, unticked by mistake, and ticked again. */
    buy() {
      const open = app.shopping.filter(({ done }) => !done);
      for (const { id } of [...open, ...open, ...open]) toggleBought(app, id);
    },
    store: (qty: number, id?: string) =>
      savePantryItem(app, { id, name: 'Patatas', qty, unit: 'g', category: 'otros', lowAt: 0 })!,
  };
}

test.each(['in the pantry', 'in its bag'])(
  'food for Friday that is %s isn’t there for Wednesday',
  async (where) => {
    const { wakeOn, plan, toBuy, buy, store } = await emptyKitchen();
    plan('vie', '500 g patatas');
    expect(toBuy()).toEqual(['500 g patatas']);
    buy();
    if (where === 'in the pantry') store(500);
    wakeOn(18);
    plan('mie', '600 g patatas');
    expect([toBuy(), toBuy()], 'asked twice, it is the same').toEqual([['600 g patatas'], ['600 g patatas']]);
  },
);

test('who shops twice, clears the cart and doesn’t keep the pantry has bought both', async () => {
  const { app, wakeOn, plan, toBuy, buy } = await emptyKitchen();
  for (const [today, dinner] of [
    [17, 'vie'],
    [18, 'mar'],
  ] as const) {
    wakeOn(today);
    plan(dinner, '4 calabacines, leche');
    expect(toBuy()).toContain('4 calabacines');
    buy();
    clearBought(app);
  }
  wakeOn(21);
  expect(toBuy()).toEqual([]);
});

test('a line that is unticked days later was bought all the same, and is wanted once more', async () => {
  const { app, wakeOn, plan, toBuy, buy } = await emptyKitchen();
  plan('vie', '1 l leche');
  toBuy();
  buy();
  wakeOn(19);
  toggleBought(app, app.shopping[0]!.id);
  expect(toBuy()).toEqual(['1 L leche']);
});

test.each(['used up', 'deleted'])(
  'what was put into the pantry and is %s there is bought again',
  async (how) => {
    const { app, wakeOn, plan, toBuy, buy, store } = await emptyKitchen();
    plan('lun', '200 g patatas, pan');
    plan('vie', '500 g patatas');
    toBuy();
    buy();
    const { id } = store(700);
    expect(
      app.boughtForWeek.map(({ name }) => name),
      'the home asks the pantry as well',
    ).toEqual(['pan']);
    wakeOn(20);
    if (how === 'deleted') removePantryItem(app, id);
    else emptyPantryItem(app, id);
    expect(toBuy()).toEqual(['500 g patatas']);
  },
);

test('after dinner its food isn’t bought again', async () => {
  const { app, wakeOn, plan, toBuy, buy, store } = await emptyKitchen();
  plan('lun', '500 g patatas');
  plan('vie', '300 g patatas');
  toBuy();
  buy();
  const { id } = store(800);
  wakeOn(18);
  store(300, id);
  toggleMeal(app, 'dinner');
  expect(toBuy()).toEqual([]);
});

test('who shops on a Thursday buys for next Monday, and on Friday nothing again', async () => {
  const { wakeOn, plan, toBuy, buy, store } = await emptyKitchen();
  wakeOn(21);
  const { id } = store(100);
  plan('lun', '600 g patatas');
  plan('jue', '300 g patatas');
  expect(toBuy()).toEqual(['800 g patatas']);
  buy();
  store(900, id);
  wakeOn(22);
  store(600, id);
  expect(toBuy()).toEqual([]);
});

test.each([
  ['all', 2, ['arroz', 'pasta', 'huevos', 'pollo']],
  ['one of two', 1, ['arroz', 'pasta', 'huevos', 'merluza', 'lentejas', 'pollo']],
])(
  'when %s are away from Wednesday to Saturday, what is eaten at home is bought',
  async (_, travelers, food) => {
    const { app, plan, toBuy } = await emptyKitchen();
    app.setProfile((profile) => ({ ...profile, relationship: 'couple' }) as never);
    const trip = { id: 't', dest: 'Lisboa', startISO: '2026-05-20', endISO: '2026-05-23', travelers };
    app.setTrips(() => [readTrip(trip)!]);
    const dinners = ['arroz', 'pasta', 'huevos', 'merluza', 'lentejas', 'pollo'];
    for (const [at, dinner] of dinners.entries()) plan(WEEKDAYS[at]!, dinner);
    expect(toBuy()).toEqual(food);
  },
);

test('what is left of a dish feeds like the recipe, unless its ingredients were changed', () => {
  const app = newApp().state;
  const lasagna = { name: 'Lasaña de verduras', ingredients: 'pasta, queso' };
  const held = { calories: 430, carbs_g: 45, protein_g: 19, fat_g: 18 };
  saveRecipe(app, { ...lasagna, ...held, id: 'r', steps: [], createdAt: '' });
  const put = (dish: MealPlanCell) => {
    setDish(app, 'jue', 'lunch', dish);
    return app.meals.jue?.lunch;
  };
  expect(put(typedDish('lasaña de verduras'))).toMatchObject({ name: 'lasaña de verduras', ...held });
  expect(put({ ...lasagna, ingredients: 'pasta' }), 'under another name before').toMatchObject(held);
  removeRecipe(app, 'r');
  setDish(app, 'vie', 'dinner', lasagna);
  expect(app.meals.vie?.dinner, 'as on the other day').toMatchObject({ ...lasagna, ...held });
  const lighter = { ...lasagna, ingredients: 'calabacín' };
  expect(put(lighter)).toEqual(lighter);
});

test('a cooking session puts on the list what is missing there, and asked again nothing more', () => {
  const app = newApp().state;
  const shopping = [
    { name: 'lentejas', qty: '500 g' },
    { name: 'huevos', qty: '6' },
    { name: 'sal', qty: '' },
  ];
  const prep = normalizePrep({ id: 'p', shopping });
  const list = () => app.shopping.map((item) => `${fmtQty(item)} ${item.name}`.trim()).sort();
  const all = ['500 g Lentejas', '6 huevos', 'sal'];
  addToShopping(app, [{ name: 'Lentejas', qty: 200, unit: 'g' }]);
  prepToShopping(app, prep);
  expect(list()).toEqual(all);
  toggleBought(app, app.shopping.find(({ name }) => name === 'huevos')!.id);
  expect(prepToShopping(app, prep).added).toBe(0);
  expect(list()).toEqual(all);
});

test('who only ticks off the shopping list has done something today, unless they take it back', () => {
  const app = newApp().state;
  app.setShopping(() => [readShoppingItem({ id: 'm', name: 'Leche' })!]);
  const done = [1, 2].map(() => {
    toggleBought(app, 'm');
    return app.doneThisWeek.length;
  });
  expect(done).toEqual([1, 0]);
});

test('more of a product at home is added to it, unless it keeps longer', () => {
  const app = newApp().state;
  const put = (name: string, qty: number, expiresISO?: string) =>
    savePantryItem(app, { name, qty, unit: 'ud', category: 'despensa', lowAt: 0, expiresISO });
  put('Garbanzos', 2);
  put('garbanzos', 1);
  put('Garbanzos', 1, '2026-08-01');
  expect(app.pantry.map(({ name, qty }) => [name, qty])).toEqual([
    ['Garbanzos', 1],
    ['Garbanzos', 3],
  ]);
});

test('what is typed goes into the line of the same product, unless that is in the cart', () => {
  const app = newApp().state;
  addTypedToShopping(app, 'Leche, 1 kg de patatas, pan');
  toggleBought(app, app.shopping.find(({ name }) => name === 'pan')!.id);
  const again = addTypedToShopping(app, 'leche, 2 kg de patatas, pan, té');
  expect(app.shopping.map(({ name, qty }) => `${name} ${qty ?? ''}`.trim())).toEqual([
    'pan',
    'té',
    'Leche',
    'patatas 3',
    'pan',
  ]);
  expect(again.map(({ name }) => name)).toEqual(['pan', 'té', 'Leche', 'patatas']);
});

test('what was cooked keeps from the day of the last tick, also after a reload', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 10, 18), toFake: ['Date'] });
  const app = newApp().state;
  const step = (task: string) => ({ task, minutes: 10, done: false });
  app.setMealPrep(() => [normalizePrep({ id: 'p', steps: [step('Cuece'), step('Reparte')] })]);
  tickPrepStep(app, 'p', 0);
  vi.setSystemTime(new Date(2026, 4, 11, 9));
  tickPrepStep(app, 'p', 1);
  vi.setSystemTime(new Date(2026, 4, 13, 9));
  expect(readMealPrep(JSON.parse(JSON.stringify(app.mealPrep[0])))).toMatchObject({
    done: true,
    cookedOn: '2026-05-11',
  });
  vi.useRealTimers();
});
