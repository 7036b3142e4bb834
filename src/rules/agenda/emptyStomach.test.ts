import { expect, test } from 'vitest';
import { emptyStomachAt, fastsByFaith, mayEatAt } from './emptyStomach';
import { normalizeEvent } from './record';

const at = (time: string) => new Date(`2026-05-12T${time}`);
const event = (title: string, more: object = {}) =>
  normalizeEvent({ id: 'e', title, date: '2026-05-12T09:30', durationMin: 60, ...more })!;
const home = { children: [{ name: 'Leo' }], pets: [{ name: 'Luna' }] };

test.each([
  ['Operación de rodilla, en ayunas', {}, true],
  ['Análisis de sangre', { notes: 'Ir sin desayunar' }, true],
  ['Fasting blood test', {}, true],
  ['Operación de rodilla', {}, true],
  ['My C-section', {}, true],
  ['Knee surgery', {}, true],
  ['Gastroscopia', {}, true],
  ['Operación de mamá', {}, false],
  ['Operación de rodilla: revisión', {}, false],
  ['Gastroscopy results', {}, false],
  ['Operación salida', {}, false],
  ['Análisis de sangre', {}, false],
  ['Fin del ayuno', {}, false],
  ['Análisis de Leo en ayunas', {}, false],
  ['Análisis en ayunas', { childId: 'c1' }, false],
  ['Castración de Luna, en ayunas', {}, false],
  ['Análisis en ayunas', { done: true }, false],
])('before «%s» %j nobody proposes breakfast: %s', (title, more, expected) => {
  expect(emptyStomachAt([event(title, more)], at('08:10'), home) !== null).toBe(expected);
});

test.each([
  ['Ramadán', true],
  ['Ayuno de Yom Kippur', true],
  ['Ramadan fast', true],
  ['Cena de Ramadán en casa de Karim', false],
  ['End of Ramadan', false],
])('«%s» is a day without water: %s', (title, expected) => {
  expect(fastsByFaith([event(title)], '2026-05-12')).toBe(expected);
});

test('lunch stays, and breakfast comes back when the appointment is over', () => {
  const agenda = [event('Análisis en ayunas')];
  const empty = emptyStomachAt(agenda, at('08:10'));
  expect([mayEatAt(8, empty), mayEatAt(13, empty)]).toEqual([false, true]);
  expect(emptyStomachAt(agenda, at('10:30'))).toBeNull();
});
