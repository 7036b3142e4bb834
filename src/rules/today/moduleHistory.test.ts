/*
 * Checks how logged activity is put together and worded for the reader: the merged history of an
 * area, the label of an entry, its readable details and how long ago it was. The clock is fixed,
 * because entries and relative times are measured against it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setClockPref } from '#/i18n/time';
import { flattenDetail, resolveBiText } from './activity';
import { activityLabel, historyOf, relTime } from './moduleHistory';
import { type ActivityLogEntry, normalizeActivity } from './record';

const now = new Date(2026, 2, 10, 18);
// Only Date is faked, so real timers go on running.
beforeEach(() => void vi.useFakeTimers({ now, toFake: ['Date'] }));
const entry = (fields: object): ActivityLogEntry => normalizeActivity({ kind: 'x', ...fields }, now)!;

test('the history of an area holds its entries and those it brings, each once, the newest first', () => {
  const log = [
    entry({ id: 'b', module: 'pets', title: 'Paseo', createdAt: '2026-03-09T10:00:00.000Z' }),
    entry({ id: 'a', module: 'water' }),
  ];
  // "b" is in the log as well, and there the logged title "Paseo" wins over "Otro". "c" is only
  // brought along and takes the module that was asked for.
  const items = [
    { id: 'b', title: 'Otro' },
    { id: 'c', title: 'Baño', createdAt: '2026-03-10T10:00:00.000Z' },
  ];
  const history = historyOf(log, ['pets'], items);
  expect(history.map(({ id, title, module }) => [id, title, module])).toEqual([
    ['c', 'Baño', 'pets'],
    ['b', 'Paseo', 'pets'],
  ]);
  // With no areas given nothing is filtered out, so the entry of "water" counts too.
  expect(historyOf(log, [])).toHaveLength(2);
});

test('an action of the assistant is told in its own words where it has some', () => {
  const log = entry({ title: 'addExpense', detail: { toolId: 'addExpense', params: { amount: 12 } } });
  const describe = (id: string, params: object) => `${id} ${JSON.stringify(params)}`;
  expect(activityLabel(log, describe)).toBe('addExpense {"amount":12}');
  // A describer that returns null makes the label fall back to the title.
  expect(activityLabel(log, () => null)).toBe('addExpense');
  expect(activityLabel(entry({ kind: 'fasting.eat', title: 'Comí' }))).toBe('Comiste');
});

test('the facts of an entry are what a person can read, with dates in words', () => {
  const action = { toolId: 'x', params: { amount: 12 }, message: { es: 'Hecho', en: 'Done' } };
  const detail = {
    ...action,
    fileName: 'a.pdf',
    day: '2026-03-12',
    topics: ['x'],
    deep: { a: 1 },
    none: null,
  };
  // Lists, nested objects, nulls and the fields of the action itself are left out.
  expect(flattenDetail(detail)).toEqual([
    { key: 'fileName', value: 'a.pdf' },
    { key: 'day', value: 'jue, 12 mar' },
  ]);
  expect(flattenDetail(' hola ')).toEqual([{ key: '', value: 'hola' }]);
  // The clock preference is set first, as the written time depends on it.
  setClockPref('24h');
  expect(resolveBiText('2026-03-12T09:30')).toBe('jue, 12 mar · 09:30');
});

// Units are rounded down, so 1.5 minutes gives "1 min", and a moment in the future reads as now.
// Eight days back is shown as a date.
test.each([
  [-5, 'Ahora'],
  [0.5, 'Ahora'],
  [1.5, '1 min'],
  [180, '3 h'],
  [3 * 1440, '3 d'],
  [8 * 1440, '2 mar'],
])('%s minutes ago is "%s"', (minutes, text) => {
  const moment = new Date(now.getTime() - minutes * 60_000).toISOString();
  expect(relTime(moment, now)).toBe(text);
});
