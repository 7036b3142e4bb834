import { expect, test } from 'vitest';
import { DAY } from '#/core/days';
import { readRecords } from '#/rules/readOnce';
import { readActivity } from '#/rules/today/record';
import { buildSavedFact, VALUE_SOURCES, valueDelivered } from './saved';

const source = VALUE_SOURCES.SUBSCRIPTION_CANCELLED;
const now = new Date('2026-05-12T10:00:00Z');

test('a cancelled subscription becomes a fact of the log', () => {
  expect(buildSavedFact({ source, monthly: 9.999, label: ' Music ', at: now.toISOString() })).toMatchObject({
    kind: 'money-saved',
    title: '+10/mes · Music',
    createdAt: '2026-05-12T10:00:00.000Z',
    detail: { valueSource: source, monthlyCents: 1000, label: 'Music' },
  });
  expect(buildSavedFact({ source, monthly: 0.004 })).toBeNull();
});

test('what is saved a month, and what whole months have made of it', () => {
  const fact = (monthly: number, days: number) =>
    buildSavedFact({ source, monthly, at: new Date(now.getTime() - days * DAY).toISOString() });
  const entries = [fact(10, 76), fact(25, 0), fact(40, 400), fact(5, -1), { kind: 'budget.expense.add' }];
  const log = readRecords(entries, readActivity);
  expect(valueDelivered(log, { now })).toMatchObject({
    monthlySaved: 35,
    annualSaved: 20,
    count: 2,
    items: [{ monthly: 25 }, { monthly: 10 }],
  });
  expect(valueDelivered(log, { now, months: 0 })).toMatchObject({ count: 3, monthlySaved: 75 });
  expect(valueDelivered([], { now }).hasValue).toBe(false);
});
