/*
 * Checks the wording of household reminders: chores over the coming days, and a bill that the
 * couple may have noted as well. Both tests hand plain records and a fixed `now` to the code, and
 * look at the wishes it answers; nothing is scheduled.
 */
import { expect, test } from 'vitest';
import { readPayment } from '#/rules/household/payments';
import type { CleaningTask } from '#/rules/household/record';
import type { CoupleRecurringBill } from '#/rules/money/record';
import { choreReminders, payments } from './household';
import type { Want } from './owners';

// A Tuesday.
const now = new Date(2026, 4, 12, 12);
const clock = { hour: 9, minute: 30 };
const said = (wants: Want[]) => wants.slice(0, 3).map(({ part, request }) => `${part} ${request.body}`);

test('a chore that is not done is in the next day’s reminder too', () => {
  const chore = (fields: object) =>
    ({ id: 'a', title: 'Platos', frequency: 'daily', ...fields }) as CleaningTask;
  const weekly = chore({ id: 'b', title: 'Baño', frequency: 'weekly', day: 'mie' });
  // The daily chore is done on the 12th and the weekly one falls on Wednesday: the 12th has no
  // names and so no notice, and the list begins with the 13th.
  expect(said(choreReminders([chore({ done_at: now.toISOString() }), weekly], clock, now))).toEqual([
    '2026-05-13 Platos, Baño',
    '2026-05-14 Platos',
    '2026-05-15 Platos',
  ]);
});

test.each([
  ['one on its last day', 'Multa', 0, 'Multa 100\u00a0€ — vence hoy'],
  [
    'one that both have, days before',
    'Alquiler',
    3,
    'Alquiler 100\u00a0€ · Paga tu pareja — vence en 3 días',
  ],
  // On the day, the couple's own notice comes.
  ['one that both have, on its day', 'Alquiler', 0, undefined],
])('a bill is announced: %s', (_, name, remindDaysBefore, body) => {
  // Found for `Alquiler`, as the folded names and the 20th agree; `Multa` has no such bill and
  // keeps its notice on the day.
  const rent = {
    id: 'r',
    label: 'alquiler',
    amount: 100,
    dueDay: 20,
    paidBy: 'partner',
  } as CoupleRecurringBill;
  const bill = readPayment({
    id: 'p',
    name,
    amount: 100,
    currency: '€',
    dueISO: '2026-05-20',
    remindDaysBefore,
  })!;
  expect(payments(() => [rent]).wants(bill, now)[0]?.request.body).toBe(body);
});
