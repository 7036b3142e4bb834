import { expect, test } from 'vitest';
import { applyOverrides, estimateGroceryCost, inCurrency, isGuess, placeOf, withAiPrices } from './cost';
import { expiringFirst } from './expiring';
import { readPantryItem, usable } from './pantry';
import { dishesFromPlan, filterShoppingByDish, frequentSuggestions, recordPurchase } from './purchases';
import { compareWithPantry, notAtHome } from './recipes';
import type { ShoppingItem } from './record';

const DAY = 86_400_000;
const NOW = 1_780_000_000_000;

test.each([
  ['half a kilo, not five hundred pieces', { name: 'pollo', qty: 500, unit: 'g' }, null, 2],
  ['a quantity written in front', { name: '500 g pollo' }, null, 2],
  ['two litres in Spain', { name: 'Leche', qty: 2, unit: 'l' }, { countryCode: 'es' }, 2.04],
  ['a country by its name', { name: 'pollo' }, { country: 'México' }, 2.75],
  ['something nobody knows', { name: 'caviar' }, { region: 'Puerto Rico' }, 2.38],
])('a price for %s', (_, item, region, price) => {
  expect(estimateGroceryCost([item], region).total).toBe(price);
});

test.each([
  ['Manzanas', 1, 'kg', 2.55],
  ['Manzanas', 1, null, 0.6],
  ['Yogures', 16, null, 6.8],
  ['Merluza', 1, 'kg', 11.05],
])('in Spain, %s (%d %s) cost %d', (name, qty, unit, price) => {
  expect(estimateGroceryCost([{ name, qty, unit }], { countryCode: 'ES' }).total).toBe(price);
});

test('a list costs the same in both languages', () => {
  const spanish = ['Caldo de pollo', 'Pan de ajo', '2 kg papas', '14 huevos', 'Leche', 'Fresas', 'Salmón'];
  const english = [
    'Chicken broth',
    'Garlic bread',
    '2 kg potatoes',
    '14 eggs',
    'Milk',
    'Strawberries',
    'Salmon',
  ];
  const pricesOf = (names: string[]) =>
    estimateGroceryCost(
      names.map((name) => ({ name })),
      { countryCode: 'US' },
    ).perItem.map(({ price }) => price);
  expect(pricesOf(spanish)).toEqual([1.5, 2.5, 1.6, 6, 1.2, 3.5, 11]);
  expect(pricesOf(english)).toEqual(pricesOf(spanish));
  expect(pricesOf(['Chocolate', 'Steak', 'Agua', 'Water'])).toEqual([2.5, 8, 1, 1]);
});

test('what the user typed outlasts the AI, whose prices fill only the gaps', () => {
  const list = [{ name: 'Café' }, { name: 'caviar' }];
  const asked = withAiPrices(estimateGroceryCost(list), [{ name: 'CAVIAR', price: 30 }]);
  expect(applyOverrides(asked, { cafe: 4 })).toMatchObject({
    total: 34,
    perItem: [{ edited: true }, { aiPriced: true, estimated: false }],
  });
});

test.each([
  [['Cuna', 'Cochecito', 'Pañales', 'Leche'], true],
  [['Arroz', 'Leche', 'Pollo', 'Cuna'], false],
])('whether the sum of %j is a guess: %s', (names, guess) =>
  expect(isGuess(estimateGroceryCost(names.map((name) => ({ name }))))).toBe(guess),
);

test('a price holds for another amount, and in another currency', () => {
  const double = (amount: number, from: string) => (from === 'USD' ? amount * 2 : amount);
  const own = { leche: { price: 1.1, currency: '€' }, cafe: 4 };
  const costs = (qty: number) => {
    const list = [{ name: 'Leche', qty, unit: 'l' }, { name: 'Café' }, { name: 'caviar', qty: 3 }];
    const asked = withAiPrices(estimateGroceryCost(list), [{ name: 'caviar', price: 40 }]);
    return applyOverrides(inCurrency(asked, '€', double), own, double).perItem.map(({ price }) => price);
  };
  expect([costs(6), costs(1)]).toEqual([
    [6.6, 8, 240],
    [1.1, 8, 240],
  ]);
});

test.each([
  ['Suiza', { city: '', country: 'Suiza' }],
  ['Zúrich, Suiza', { city: 'Zúrich', country: 'Suiza' }],
  ['Zúrich', { city: 'Zúrich', country: '' }],
])('the country of "%s" tells the prices', (typed, place) => {
  expect(placeOf(typed)).toMatchObject(place);
});

test.each([
  ['enough of it', { qty: 2, unit: 'kg' }, { qty: 500, unit: 'g' }, false],
  ['too little', { qty: 1, unit: 'ud' }, { qty: 12, unit: 'u' }, true],
  ['amounts that say nothing of each other', { qty: 1, unit: 'paq' }, { qty: 200, unit: 'g' }, false],
  ['less than the user wants to have', { qty: 1, unit: 'kg', lowAt: 1 }, {}, true],
  ['what should have been eaten', { qty: 9, unit: 'kg', expiresISO: '2020-01-01' }, {}, true],
])('the pantry has %s', (_, stored, need, isBought) => {
  const pantry = [readPantryItem({ name: 'Huevos', ...stored })!];
  expect(notAtHome([{ name: 'huevo', ...need }], pantry)).toHaveLength(isBought ? 1 : 0);
});

test('all packs of a product count, and only the rest is bought', () => {
  const packs = ['Lentejas', 'lenteja'].map((name) => readPantryItem({ name, qty: 500, unit: 'g' })!);
  const need = (qty: number) => notAtHome([{ name: 'Lentejas', qty, unit: 'kg' }], packs);
  expect([need(1), need(1.5)]).toEqual([[], [{ name: 'Lentejas', qty: 500, unit: 'g' }]]);
  const { home, missing } = compareWithPantry(
    {
      ingredients: [
        { name: 'Lentejas', measure: '1.5 kg' },
        { name: 'lenteja', measure: '400 g' },
      ],
    },
    packs,
  );
  expect([home, missing].map((some) => some.map(({ measure }) => measure))).toEqual([['400 g'], ['1.5 kg']]);
});

test.each([
  [2, 'lb', 1, 'lb', 1, 'lb'],
  [1, 'kg', 400, 'g', 600, 'g'],
  [2, 'cup', 0.25, 'l', 230, 'ml'],
])('of %d %s, %d %s are there: %d %s are bought', (qty, unit, has, packed, rest, sold) => {
  const pantry = [readPantryItem({ name: 'Carne picada', qty: has, unit: packed })!];
  expect(notAtHome([{ name: 'Carne picada', qty, unit }], pantry)).toMatchObject([{ qty: rest, unit: sold }]);
});

test('raw chicken without a date is no longer cooked with after weeks, but milk is', () => {
  const pantry = ['Pollo', 'Leche'].map(
    (name) => readPantryItem({ name, qty: 1, addedAt: '2026-03-01T10:00:00.000Z' })!,
  );
  const left = (today: string) => usable(pantry, today).map(({ name }) => name);
  expect([left('2026-03-03'), left('2026-03-28')]).toEqual([['Pollo', 'Leche'], ['Leche']]);
});

test('what is bought again and again is offered, unless it is on the list or was bought just now', () => {
  const buy = (name: string, ago: number) => [{ name, qty: 12 }, new Date(NOW - ago * DAY)] as const;
  const bought = [
    buy('Huevos', 9),
    buy('huevo', 4),
    buy('Leche', 9),
    buy('Leche', 1),
    buy('Pan', 9),
    buy('Sal', 8),
    buy('Sal', 7),
  ];
  const history = bought.reduce((known, [item, at]) => recordPurchase(known, item, at), {});
  expect(frequentSuggestions({ history, list: [{ name: 'sal' }], now: new Date(NOW) })).toMatchObject([
    { name: 'huevo', qty: 12, unit: 'u', count: 2 },
  ]);
});

test('the list is narrowed to what one dish of the week needs', () => {
  const dish = { name: 'Pollo asado', ingredients: '1,5 kg pechuga de pollo a la plancha, sal' };
  const item = (name: string) => ({ name }) as ShoppingItem;
  const [roast] = dishesFromPlan({ lun: { lunch: dish } } as never);
  const list = ['Pechuga de pollo', 'Sal', 'Arroz'].map(item);
  expect(filterShoppingByDish(list, roast).map(({ name }) => name)).toEqual(['Pechuga de pollo', 'Sal']);
});

test('what spoils first is cooked first, also where no date is written', () => {
  const items = [{ name: 'Arroz' }, { name: 'Merluza' }, { name: 'Yogur', expiresISO: '2020-01-01' }].map(
    (one) => readPantryItem(one)!,
  );
  expect(expiringFirst(items).map(({ name }) => name)).toEqual(['Yogur', 'Merluza', 'Arroz']);
});
