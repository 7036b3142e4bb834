import { expect, test } from 'vitest';
import type { Habit } from '#/rules/habits/record';
import { waitsForReturn } from './leftAtHome';
import { readTrip } from './record';

const TRIP = { id: 't', dest: 'Lisboa', startISO: '2026-05-28', endISO: '2026-05-31' };
const flight = (title: string, date: string) => ({ id: title, title, date, durationMin: 150 });
const FLIGHTS = [flight('Vuelo a Lisboa', '2026-05-28T09:30'), flight('Vuelo de vuelta', '2026-05-31T18:00')];

const waits = (name: string, when: string, { trip = {}, agenda = FLIGHTS, dates = [] as string[] } = {}) =>
  waitsForReturn(
    { id: 'h', name, dates } as unknown as Habit,
    {
      trips: [readTrip({ ...TRIP, ...trip })!],
      agenda,
      pets: [{ name: 'Simón' }],
      children: [{ name: 'Leo' }],
    },
    new Date(when),
  );

test.each([
  ['Pasear a Simón', true],
  ['Walk the dog', true],
  ['Regar el jardín', true],
  ['Water the plants', true],
  ['Yoga en el living', true],
  ['Sacar la basura', true],
  ['Stretch in the living room', true],
  ['Yoga', false],
  ['Beber agua', false],
  ['Pasear', false],
  ['Dar de comer a Simón', false],
  ['Gotas de Simón', false],
  ['Leer con Leo en casa', false],
  ['No picar en casa', false],
  ['Llamar a casa', false],
  ['Insulina en casa', false],
])('in Lisbon «%s» waits: %s', (name, isOff) => expect(waits(name, '2026-05-29T19:00')).toBe(isOff));

test.each([
  ['before the flight', '2026-05-28T07:30', {}, false],
  ['after the flight', '2026-05-28T19:00', {}, true],
  ['on the flight home', '2026-05-31T19:00', {}, true],
  ['back home', '2026-05-31T21:00', {}, false],
  ['on the first day of a trip by car', '2026-05-28T19:00', { agenda: [] }, false],
  ['on a trip by car', '2026-05-29T19:00', { agenda: [] }, false],
  [
    'with a dog that flies, too',
    '2026-05-29T19:00',
    { trip: { packing: [{ label: 'Pienso de Simón' }] } },
    false,
  ],
  ['ticked since then', '2026-05-30T19:00', { dates: ['2026-05-29'] }, false],
])('the dog’s walk waits %s', (_, when, more, isOff) =>
  expect(waits('Pasear a Simón', when, more)).toBe(isOff),
);
