import { expect, test } from 'vitest';
import { addQty, fmtQty, parseQty, stepOf } from './quantity';
import type { ShoppingItem } from './record';
import { categorize, cleanShoppingList, groceryName, mergeIntoList, readShoppingItem } from './shopping';

test.each([
  ['2 kg arroz', 2, 'kg', 'arroz'],
  ['500g pollo', 500, 'g', 'pollo'],
  ['1,5 kg papas', 1.5, 'kg', 'papas'],
  ['1 / 2 taza leche', 0.5, 'taza', 'leche'],
  ['1 1/2 taza harina', 1.5, 'taza', 'harina'],
  ['1/0 taza leche', 1, 'taza', 'leche'],
  ['2 Kg. Arroz', 2, 'kg', 'Arroz'],
  ['200 g de queso', 200, 'g', 'queso'],
  ['2 tazas de leche', 2, 'taza', 'leche'],
  ['2 litros de leche', 2, 'l', 'leche'],
  ['2 kilos de papas', 2, 'kg', 'papas'],
  ['500 gramos de arroz', 500, 'g', 'arroz'],
  ['2 pounds of potatoes', 2, 'lb', 'potatoes'],
  ['2 ud. leche', 2, 'u', 'leche'],
  ['1.000 g harina', 1000, 'g', 'harina'],
  ['1½ cups flour', 1.5, 'cup', 'flour'],
  ['1,500 kg papas', 1.5, 'kg', 'papas'],
  ['12 huevos de campo', 12, 'u', 'huevos de campo'],
  ['3 Ajos grandes', 3, 'u', 'ajos grandes'],
  ['2 de leche', 2, 'u', 'leche'],
  ['2. leche', 2, 'u', 'leche'],
  ['2 kg', 2, 'u', 'kg'],
  ['2kg', null, null, '2kg'],
  ['0 manzanas', null, null, '0 manzanas'],
  ['1.5.2 kg x', null, null, '1.5.2 kg x'],
  [' leche ', null, null, 'leche'],
])('"%s" is %s %s of %s', (line, qty, unit, name) => {
  expect(parseQty(line)).toEqual({ qty, unit, name });
});

test.each([
  [500, 'g', 1, 'kg', '1,5 kg'],
  [600, 'ml', 2, 'taza', '1,08 L'],
  [1, 'lb', 1, 'kg', '1,45 kg'],
  [2, 'u', 3, 'u', '5'],
  [2, 'u', 3, 'kg', null],
  [2, 'cubo', 3, 'cubo', null],
])('%d %s and %d %s are %s', (a, unitA, b, unitB, sum) => {
  const total = addQty({ qty: a, unit: unitA }, { qty: b, unit: unitB });
  expect(total && fmtQty(total)).toBe(sum);
});

test('one tap changes an amount as a shop would: by 100 g, one kilo, one piece', () => {
  expect(['g', 'ml', 'kg', 'L', 'ud', 'paq', 'u', null].map(stepOf)).toEqual([100, 100, 1, 1, 1, 1, 1, 1]);
});

test('a quantity that is none is not written', () => {
  const written = [{ qty: 0.333, unit: 'taza' }, { qty: 2 }, { qty: 0 }, { qty: null }].map(fmtQty);
  expect(written).toEqual(['0,33 taza', '2', '', '']);
});

const line = (
  name: string,
  qty: number | null = null,
  unit: string | null = null,
  done = false,
): ShoppingItem => ({
  id: name,
  name,
  qty,
  unit,
  done,
  category: 'otros',
});

test('what comes in joins the open line of its product, and leaves what is in the cart alone', () => {
  const list = [line('Manzanas', 2, 'u'), line('Leche', 1, 'l'), line('Pan', null, null, true), line('Té')];
  const { next, added, merged } = mergeIntoList(
    list,
    [
      { name: 'manzana', qty: 3, unit: 'u' },
      { name: 'leche', qty: 2, unit: 'u' },
      { name: 'Milk', qty: 1, unit: 'l' },
      { name: 'pan' },
      { name: 'te', qty: 2, unit: 'taza' },
      { name: 'arroz', qty: 200, unit: 'g', fromMeals: true },
      { name: 'Arroz ', qty: 1, unit: 'kg' },
      { name: '  ' },
    ],
    (n) => `new${n}`,
  );
  expect(next.map((item) => [item.name, fmtQty(item), item.done])).toEqual([
    ['Manzanas', '5', false],
    ['Leche', '2 L', false],
    ['Pan', '', true],
    ['Té', '2 tazas', false],
    ['leche', '2', false],
    ['pan', '', false],
    ['arroz', '1,2 kg', false],
  ]);
  expect([added, merged]).toEqual([['new0', 'new1', 'new2'], 4]);
  expect(list[0]).toEqual(line('Manzanas', 2, 'u'));
});

test.each([
  ['Manzanas', 'frutas'],
  ['pan de ajo', 'verduras'],
  ['pan integral', 'panaderia'],
  ['salmón', 'carnes'],
  ['agua', 'otros'],
  ['cerveza', 'otros'],
  ['Refresco', 'otros'],
  ['Semi-skimmed milk', 'lacteos'],
  ['Eggplant', 'verduras'],
  ['Pepino', 'verduras'],
  ['Verduras', 'verduras'],
  ['vegetables', 'verduras'],
  ['verduras congeladas', 'congelados'],
  ['fruta', 'frutas'],
  ['Fruit', 'frutas'],
  ['yogur de frutas', 'lacteos'],
  ['Cucumbers', 'verduras'],
  ['Lentejas', 'despensa'],
  ['Turkey', 'carnes'],
  ['Salchichas', 'carnes'],
  ['Panceta', 'carnes'],
  ['Pañales', 'otros'],
  ['Panela', 'despensa'],
  ['Panecillos', 'panaderia'],
  ['Yogures', 'lacteos'],
  ['', 'otros'],
])('%s is found in %s', (name, aisle) => {
  expect(categorize(name)).toBe(aisle);
});

test.each([
  ['Pollo a la plancha', 'Pollo'],
  ['Salmón en aceite de oliva', 'Salmón'],
  ['huevos fritos en spray de oliva', 'huevos'],
  ['chicken grilled in olive oil', 'chicken'],
  ['pollo al  horno', 'pollo'],
  ['pan tostado', 'pan'],
  ['fried eggs', 'eggs'],
  ['tostadas de maíz', 'tostadas de maíz'],
  ['Tomate frito', 'Tomate frito'],
])('"%s" is bought as "%s"', (dish, product) => {
  expect(groceryName(dish)).toBe(product);
});

test('a list is cleaned only where a name changes', () => {
  const list = [line('Pollo asado'), line('Pan')];
  expect(cleanShoppingList(list)).toMatchObject({
    list: [{ name: 'Pollo' }, { name: 'Pan' }],
    changed: true,
  });
  const clean = [line('Pan')];
  expect(cleanShoppingList(clean).list).toBe(clean);
});

test('a line that a model wrote has a quantity like any other', () => {
  expect(readShoppingItem({ name: 'Arroz', qty: '500 g' })).toMatchObject({
    qty: 500,
    unit: 'g',
    done: false,
  });
  expect(readShoppingItem({ id: 'a', name: 'Pan', qty: 'al gusto', unit: 'kg' })).toMatchObject({
    qty: null,
    unit: null,
  });
  expect(readShoppingItem({ qty: 2 })).toBeNull();
});
