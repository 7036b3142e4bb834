import { expect, test } from 'vitest';
import { canWait } from './lighten';

test.each([
  ['Cine con Ana', {}, true],
  ['Cena con Ana', { source: 'coach', category: 'activity' }, true],
  ['Compra grande', {}, true],
  ['Clase de guitarra', { category: 'activity' }, true],
  ['Clase de guitarra', { source: 'coach', category: 'activity' }, false],
  ['Dentista', {}, false],
  ['Dentista', { category: 'activity' }, false],
  ['Cita en Hospital Parque', {}, false],
  ['Counselling with Aoife', {}, false],
  ['Parent teacher evening', {}, false],
  ['Oisín comes home', {}, false],
  ['Recoger a Leo en el parque', {}, false],
  ['Pick Leo up from football', {}, false],
  ['Cumpleaños en el parque', { category: 'activity' }, false],
  ['Turno de mañana', {}, false],
  ['Turno en el super', {}, false],
  ['Trabajo en la piscina', { durationMin: 480 }, false],
  ['Comprar la insulina', {}, false],
  ['Compra de medicamentos de mamá', {}, false],
  ['Rehabilitación en la piscina', {}, false],
  ['Comprar pañales y leche', {}, false],
  ['Shopping: Dad’s prescription', {}, false],
  ['Comprar el Sintrom', {}, false],
  ['Comprar un jersey', {}, true],
  ['Buy shoes for the wedding', {}, false],
  ['Buy shoes', {}, true],
  ['Buy a dressing', {}, false],
  ['Parking permit', {}, false],
  ['Pasear al perro en el parque', {}, false],
  ['Torre Eiffel', { source: 'travel', category: 'activity' }, false],
  ['Fútbol', { childId: 'leo', category: 'activity' }, false],
] as const)('«%s» %o can wait: %s', (title, fields, expected) => {
  expect(canWait({ title, category: 'other', ...fields })).toBe(expected);
});
