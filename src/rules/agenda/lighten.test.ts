import { expect, test } from 'vitest';
import { canWait } from './lighten';

test.each([
  ['Lavar el coche', {}, true],
  ['Wash the car', {}, true],
  ['Compra semanal en Mercadona', {}, true],
  ['Errands', {}, true],
  ['Recado de compras', { category: 'activity' }, true],
  ['Leer', { category: 'activity', source: 'habit:read' }, true],
  // Somebody or something waits there.
  ['Cena de la abuela', {}, false],
  ['Llevar la cena a la abuela', {}, false],
  ['Take dinner to grandma', {}, false],
  ['Bus a Toledo', {}, false],
  ['AVE 19:30', {}, false],
  ['Pádel', { category: 'activity' }, false],
  ['Partido de Leo', {}, false],
  ['ITV', {}, false],
  ['Plumber', {}, false],
  ['Peluquería', {}, false],
  // More than an errand
  ['Compra de medicamentos de mamá', {}, false],
  ['Compra de la casa', {}, false],
  ['Shopping for Mrs Smith', {}, false],
  ['Limpiar la casa de Marta', {}, false],
  ['Compras', { source: 'travel' }, false],
  ['Ordenar la casa', { childId: 'leo' }, false],
  ['Compra', { category: 'school' }, false],
] as const)('«%s» %o can wait without asking: %s', (title, fields, expected) => {
  expect(canWait({ title, category: 'other', ...fields })).toBe(expected);
});
