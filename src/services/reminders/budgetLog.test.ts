import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { alreadyLoggedToday, entryDayKey } from './budgetLog';

test.each([
  [' 2026-02-30 ', '2026-02-30'],
  ['2026-05-12T23:30:00Z', '2026-05-13'],
  [new Date('2026-05-12T23:30').getTime(), '2026-05-12'],
  ['', null],
  ['soon', null],
  [true, null],
])('%j was written on %s', (value, day) => {
  expect(entryDayKey(value)).toBe(day);
});

const nowMs = new Date('2026-05-12T21:00').getTime();

test.each([
  ['an expense of today', { budget: { expenses: [null, { date: '2026-05-12' }] } }, true],
  ['an income of today', { budget: { incomes: [{ date: nowMs }] } }, true],
  ['money in the activity log', { activityLog: [{ kind: 'budget.income.add', createdAt: nowMs }] }, true],
  ['something else there', { activityLog: [{ kind: 'water.glass.add', createdAt: nowMs }] }, false],
  ['money of yesterday', { budget: { expenses: [{ date: '2026-05-11' }] } }, false],
  ['nothing at all', { budget: 7, activityLog: null }, false],
])('%s', (_, state, isLogged) => {
  expect(alreadyLoggedToday({ ...state, today: '2026-05-12' })).toBe(isLogged);
});
