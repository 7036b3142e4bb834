/*
 * Checks that a lost pregnancy noted as a condition, in English or Spanish, takes away the
 * reminder to buy a pram, while a threatened loss or asthma leaves it.
 */
import { expect, test } from 'vitest';
import { normalizeReminder } from '#/rules/agenda/record';
import { readHealthEvent } from '#/rules/health/event';
import { asLived } from '#/rules/travel/away';

test.each([
  ['Miscarriage', 0],
  ['Pérdida gestacional', 0],
  ['Aborto', 0],
  ['Threatened miscarriage', 1],
  ['Asthma', 1],
])('after «%s» in Salud, of a pram to buy %i reminders are left', (title, left) => {
  // The condition falls between the making of the reminder and the day it is due.
  const healthEvents = [readHealthEvent({ id: 'e', type: 'condition', title, whenISO: '2026-05-12' })!];
  const reminders = [
    normalizeReminder({
      id: 'r',
      title: 'Buy the pram',
      createdAt: '2026-05-01',

      dateISO: '2026-05-14T11:00',
    })!,
  ];
  expect(asLived({ healthEvents, reminders, journal: [], mood: [] }, '2026-05-14').reminders).toHaveLength(
    left,
  );
});
