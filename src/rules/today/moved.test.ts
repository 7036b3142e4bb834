/*
 * Runs `hasMoved` over a table of told things at one fixed moment, 14:00 on one fixed day, so that
 * no row depends on the real clock. Each row lays its own records over empty ones and names the
 * expected answer.
 */
import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { hasMoved } from './moved';

const TODAY = '2026-05-12';
const NOTHING = { habits: [], agenda: [], exercise: {}, mood: [] };
const wrote = (note: string) => ({ journal: [{ dateISO: TODAY, good: [], note }] });
const ticked = (name: string) => ({ habits: [readHabit({ id: 'h', name, dates: [TODAY] })!] });
const event = (title: string, time: string, more = {}) => ({
  agenda: [normalizeEvent({ id: 'e', title, date: `${TODAY}T${time}`, ...more })!],
});

// At 14:00 the marathon is over, since 07:00 plus 300 minutes is 12:00; the match at 20:00 is
// still to come.
test.each<[string, Partial<Parameters<typeof hasMoved>[0]>, boolean]>([
  ['nothing', {}, false],
  ['a ticked run', ticked('Correr 5 km'), true],
  ['two minutes of stretching', ticked('Estirar la espalda'), false],
  ['a page read', ticked('Leer'), false],
  ['a marathon that is over', event('Melbourne marathon', '07:00', { durationMin: 300 }), true],
  ['a match tonight', event('Pádel', '20:00'), false],
  ['a child’s match', event('Partido de Leo', '10:00', { childId: 'leo' }), false],
  ['a walk in the diary', wrote('Por fin sol. Paseo de 12 km por la playa con Pili'), true],
  ['a day without one', wrote('No he salido ni a andar, mañana corro'), false],
])('whether somebody has moved who tells of %s: %s', (_, told, expected) => {
  // `told` is spread last, so it replaces just the empty areas that it fills.
  expect(hasMoved({ ...NOTHING, ...told }, new Date(`${TODAY}T14:00`))).toBe(expected);
});
