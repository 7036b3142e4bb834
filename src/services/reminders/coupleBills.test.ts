import { expect, test } from 'vitest';
import type { CoupleRecurringBill } from '#/rules/money/record';
import { billEntryId, dueToShow, EMPTY_BUDGET, isBooked } from '#/rules/money/withOthers/coupleSpace';
import { coupleBillReminders } from './coupleBills';

const bill = (dueDay: number, more: Partial<CoupleRecurringBill> = {}): CoupleRecurringBill => ({
  id: 'rent',
  label: 'Alquiler',
  amount: 950,
  dueDay,
  paidBy: 'me',
  splitMode: 'equal',
  category: 'alquiler',
  ...more,
});

const never = () => false;

test.each([
  ['soon', 15, '2026-05-12', '2026-05-15'],
  ['late', 1, '2026-05-12', '2026-05-01'],
  ['late since last month', 28, '2026-05-02', '2026-04-28'],
  ['soon, in the next month', 1, '2026-12-24', '2027-01-01'],
  ['on a day that February lacks', 31, '2026-02-27', '2026-02-28'],
])('a shared bill that is due %s', (_, dueDay, today, due) => {
  expect(dueToShow(bill(dueDay), today, never)).toBe(due);
});

test.each([
  ['was due before it was noted', 28, '2026-05-11', '2026-05-28', never],
  ['is due on the day it is noted', 11, '2026-05-11', '2026-05-11', never],
  ['nobody has paid', 28, '2026-06-19', '2026-05-28', never],
  ['nobody has paid until the next one came', 28, '2026-06-28', '2026-06-28', never],
  ['was paid', 28, '2026-06-19', '2026-06-28', () => true],
])('a bill that %s', (_, dueDay, today, due, isBookedOn) => {
  expect(dueToShow(bill(dueDay, { since: '2026-05-11' }), today, isBookedOn)).toBe(due);
});

const entry = (id: string, amount: number, date = '2026-05-15', label = 'Alquiler') => ({
  id,
  label,
  amount,
  paidBy: 'me' as const,
  split: { me: 0, partner: 0 },
  category: null,
  date,
  settled: false,
});

test('of two bills with the same name and day each is booked for itself', () => {
  const [first, second] = [bill(15), bill(15, { id: 'garage', amount: 60 })];
  const day = '2026-05-15';
  const booked = (entries: ReturnType<typeof entry>[], bills: CoupleRecurringBill[]) =>
    bills.map((one) => isBooked(entries, 'home', one, day, bills));
  expect(booked([entry(billEntryId('home', first, day), 60)], [first, second])).toEqual([true, false]);
  expect(booked([entry('by hand', 60)], [first, second])).toEqual([false, true]);
  expect(booked([entry('by hand', 71)], [second])).toEqual([true]);
});

test.each([
  ['a day late', '2026-05-16', [false, true, false]],
  ['the day before', '2026-05-14', [false, true, false]],
  ['17 days late', '2026-06-01', [false, true, false]],
  ['ten days early', '2026-06-05', [false, false, true]],
])('a bill that was noted by hand %s, with another sum, is paid for one month', (_, date, paid) => {
  const own = bill(15, { label: 'Luz', amount: 64.4 });
  const isPaid = (due: string) => isBooked([entry('by hand', 60.2, date, 'luz')], 'home', own, due, [own]);
  expect(['2026-04-15', '2026-05-15', '2026-06-15'].map(isPaid)).toEqual(paid);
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
