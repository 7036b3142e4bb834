import { expect, test } from 'vitest';
import { normalizePayment } from '#/rules/household/payments';
import type { SchoolPayment } from '#/rules/household/record';
import { duesOf, monthOfDues } from './dues';

const TODAY = '2026-05-12';
const bill = (id: string, dueISO: string, more: object = {}) =>
  normalizePayment({
    id,
    name: id,
    amount: 100,
    dueISO,
    recurrence: 'monthly',
    createdAtISO: '2026-01-02T10:00:00Z',
    ...more,
  });
const school = (id: string, dueDate: string, paid = false) =>
  ({ id, title: id, amount: 40, dueDate, paid }) as SchoolPayment;

test('what is late comes first, what has no day last, and the bill of next year is there too', () => {
  const payments = [
    bill('insurance', '2027-04-10', { recurrence: 'yearly' }),
    bill('in time', '2026-09-09'),
    bill('late', '2025-05-01'),
    bill('paid', '2026-05-13', { recurrence: 'once', status: 'paid' }),
  ];
  const list = duesOf(payments, [school('some day', ''), school('trip', '2028-05-01')], TODAY);
  expect(list.map(({ name }) => name)).toEqual(['late', 'in time', 'insurance', 'trip', 'some day']);
  expect(list.map(({ left }) => left)).toEqual([-376, 120, 333, 720, null]);
});

test('a paid bill leaves its mark on the day it was due, if it existed then', () => {
  const { days, open, all } = monthOfDues(
    [
      bill('open', '2026-05-20'),
      bill('paid, of the 31st', '2026-06-30', { dueAnchor: 31 }),
      bill('new, first due in June', '2026-06-08', { createdAtISO: '2026-05-10T10:00:00Z' }),
      bill('paid each week', '2026-05-18', {
        recurrence: 'weekly',
        createdAtISO: '2026-05-03T10:00:00Z',
        paidISO: '2026-05-11T09:00:00Z',
      }),
      bill('made today for next week', '2026-05-19', {
        recurrence: 'weekly',
        createdAtISO: '2026-05-12T10:00:00Z',
      }),
      bill('once', '2026-05-02', { recurrence: 'once', status: 'paid' }),
      bill('late since April', '2026-04-20'),
    ],
    [school('lunch', '2026-05-20')],
    TODAY,
  );
  expect(Object.fromEntries(days)).toEqual({
    '2026-05-20': { open: 140, paid: 0 },
    '2026-05-31': { open: 0, paid: 100 },
    '2026-05-18': { open: 100, paid: 0 },
    '2026-05-19': { open: 100, paid: 0 },
    '2026-05-11': { open: 0, paid: 100 },
    '2026-05-04': { open: 0, paid: 100 },
    '2026-05-02': { open: 0, paid: 100 },
  });
  expect([open, all]).toEqual([340, 740]);
});
