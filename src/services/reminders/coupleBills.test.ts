import { expect, test } from 'vitest';
import type { CoupleRecurringBill } from '#/rules/money/record';
import { billEntryId, EMPTY_BUDGET, nearestDue } from '#/rules/money/withOthers/coupleSpace';
import { coupleBillReminders } from './coupleBills';

const bill = (dueDay: number): CoupleRecurringBill => ({
  id: 'rent',
  label: 'Alquiler',
  amount: 950,
  dueDay,
  paidBy: 'me',
  splitMode: 'equal',
  category: 'alquiler',
});

test.each([
  ['soon', 15, '2026-05-12', '2026-05-15'],
  ['late', 1, '2026-05-12', '2026-05-01'],
  ['late since last month', 28, '2026-05-02', '2026-04-28'],
  ['soon, in the next month', 1, '2026-12-24', '2027-01-01'],
  ['on a day that February lacks', 31, '2026-02-27', '2026-02-28'],
])('a shared bill that is due %s', (_, dueDay, today, due) => {
  expect(nearestDue(bill(dueDay), today)).toBe(due);
});

test('a shared bill is announced on its day, unless one of the two has booked it', () => {
  const budget = { ...EMPTY_BUDGET, recurring: [bill(15)], currency: 'EUR' };
  const now = new Date(2026, 4, 12, 9);
  const [wish] = coupleBillReminders(budget, [], 'home', now);
  expect([wish?.when, wish?.request.title]).toEqual([new Date(2026, 4, 15, 10), 'Alquiler vence hoy']);
  const booked = {
    id: billEntryId('home', bill(15), '2026-05-15'),
    label: 'Renta',
    amount: 950,
    paidBy: 'me' as const,
    split: { me: 475, partner: 475 },
    category: null,
    date: '2026-05-12',
    settled: true,
  };
  expect(coupleBillReminders(budget, [booked], 'home', now)).toEqual([]);
});
