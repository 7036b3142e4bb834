import { expect, test } from 'vitest';
import { parseDay } from '#/core/days';
import { changeLang } from '#/i18n/language';
import {
  daysUntilExpiry,
  isExpired,
  isExpiringSoon,
  isLow,
  readPantryItem,
  runningLow,
  spoilingSoon,
  toShoppingItems,
} from './pantry';
import { estimateExpiry, expiryPhrase, matchFoodKeeper } from './shelfLife';

// The day before the clocks change to summer time.
const today = '2026-03-28';

test.each([
  ['2026-03-28', 0, false, true],
  ['2026-03-29', 1, false, true],
  ['2026-03-29T23:30:00Z', 1, false, true],
  ['2026-02-29', -27, true, true],
  ['2026-04-03', 6, false, false],
  ['pronto', null, false, false],
  [undefined, null, false, false],
])('what expires on %s has %s days left', (expiresISO, days, expired, soon) => {
  const item = readPantryItem({ name: 'Leche', expiresISO })!;
  expect([daysUntilExpiry(item, today), isExpired(item, today), isExpiringSoon(item, today)]).toEqual([
    days,
    expired,
    soon,
  ]);
});

test('what has run out can’t spoil', () => {
  const item = (name: string, qty: number, expiresISO: string) => readPantryItem({ name, qty, expiresISO })!;
  const pantry = [
    item('Yogur', 2, '2026-03-30'),
    item('Leche', 0, '2026-03-29'),
    item('Pan', 1, '2026-03-28'),
    item('Queso', 1, '2026-05-01'),
  ];
  expect(spoilingSoon(pantry, today).map(({ name }) => name)).toEqual(['Pan', 'Yogur']);
});

test.each([
  [{ qty: 0, lowAt: 0 }, true],
  [{ qty: 2, lowAt: 2 }, true],
  [{ qty: '1,5', lowAt: 2 }, true],
  [{ qty: 2.5, lowAt: 2 }, false],
  [{ qty: 3 }, false],
  [{}, true],
])('%o is low: %s', (item, low) => {
  expect(isLow(readPantryItem({ name: 'Leche', ...item })!)).toBe(low);
});

test.each([
  ['a full pack beside it', { qty: 12, expiresISO: '2026-04-20' }, false],
  ['less beside it than one wants to have', { qty: 2 }, true],
  ['a pack that is past its date', { qty: 12, expiresISO: '2026-03-20' }, true],
])('eggs are used up, with %s: they run low: %s', (_, other, isLow) => {
  const packs = [{ qty: 0 }, other].map((pack) => readPantryItem({ name: 'Huevos', lowAt: 2, ...pack })!);
  expect(runningLow(packs, today)).toHaveLength(isLow ? 1 : 0);
});

test('quantities are read as they are typed', () => {
  const read = (qty: string | number) => readPantryItem({ name: 'Leche', qty })?.qty;
  expect(['2kg', '1,5', '.5', -1, 'x', 1.005].map(read)).toEqual([2, 1.5, 0.5, 0, 0, 1.01]);
});

test('each product goes to the list once, without how much', () => {
  const items = ['Leche', ' leche ', 'LECHÉ'].map((name) => readPantryItem({ name, category: 'snacks' })!);
  expect(toShoppingItems(items)).toMatchObject([
    { name: 'Leche', qty: null, category: 'otros', fromPantry: true },
  ]);
});

test('a food is known by its longest name, in one or in several, and by whole words', () => {
  const known = [
    'Leche condensada La Vaca',
    '6 huevos',
    'Eggplant',
    'Limones',
    'Strawberries',
    'Sobre misterioso',
  ];
  expect(known.map((name) => matchFoodKeeper(name)?.keyword)).toEqual([
    'leche condensada',
    'huevos',
    'berenjena',
    'limón',
    'fresas',
    undefined,
  ]);
});

test.each<[number, string[]]>([
  [1, ['Arroz cocido', 'Fried rice', 'Arroz con pollo', 'Paella', 'Leftover rice', 'Homemade mayo', 'Sushi']],
  [2, ['Sardinas frescas', 'Mussels', 'Pollo marinado', 'Marinated chicken']],
  [
    3,
    [
      'Lentejas guisadas',
      'Pollo asado',
      'Pasta with tomato',
      'Caldo casero',
      'Fresh peas',
      'Lentejas de ayer',
      'Spaghetti bolognese',
      'Pasta al pesto',
    ],
  ],
  [4, ['Ajo en aceite', 'Homemade garlic oil']],
  [7, ['Huevos cocidos']],
  [90, ['Patatas fritas']],
  [180, ['Roasted almonds', 'Cacahuetes fritos']],
  [365, ['Tomate frito', 'Caldo', 'Garbanzos cocidos en bote', 'Curry powder']],
  [730, ['Sardinas en lata', 'Baked beans', 'Arroz para paella']],
])('for %d days keep %j', (days, names) => {
  expect(names.map((name) => [name, estimateExpiry(name)?.days])).toEqual(names.map((name) => [name, days]));
});

test('whatever lies on the shelf for frozen food is frozen', () => {
  expect(estimateExpiry('Pollo', { category: 'congelados' })).toMatchObject({ days: 270, where: 'freezer' });
});

test.each([
  ['Tortilla de patatas', 3],
  ['Zumo de naranja natural', 7],
  ['Hard-boiled eggs', 7],
  ['Pollo con almendras', 2],
  ['Sopa de lentejas', 3],
  ['Beef stew', 3],
  ['Pollo en aceite', 2],
  ['Mermelada de fresa', 365],
  ['Strawberry jam', 365],
  ['Pollo congelado', 270],
  ['Merluza congelada', 120],
  ['Leche en polvo', 365],
  ['Olive oil', 540],
  ['Corn flakes', 180],
])('%s keeps for %d days', (name, days) => {
  expect(estimateExpiry(name)?.days).toBe(days);
});

test('an expiry is guessed from the name, else from the shelf', () => {
  expect(estimateExpiry('Leche', { since: parseDay(today)! })).toMatchObject({
    days: 7,
    expiresISO: '2026-04-04',
    source: 'name',
  });
  expect(estimateExpiry('Cosa', { since: new Date(2024, 1, 28), category: 'carnes' })).toMatchObject({
    expiresISO: '2024-03-01',
    source: 'category',
    whereLabel: 'Nevera',
    label: '≈ ~2 días',
  });
  expect(estimateExpiry('Cosa')).toBeNull();
  changeLang('en');
  expect(estimateExpiry('Leche')?.label).toBe('≈ ~7 days');
});

test.each([
  [0.4, '≈ expires today'],
  [1, '≈ ~1 day'],
  [13, '≈ ~13 days'],
  [14, '≈ ~2 weeks'],
  [59, '≈ ~8 weeks'],
  [75, '≈ ~3 months'],
  [364, '≈ ~12 months'],
  [365, '≈ ~1 year'],
  [548, '≈ ~1.5 years'],
])('%d days are said as "%s"', (days, phrase) => {
  expect(expiryPhrase(days, true)).toBe(phrase);
});
