import { expect, test } from 'vitest';
import { dayKey, HOUR } from '#/core/days';
import { readFasting } from '#/rules/fasting/record';
import { NO_LIMITS } from '#/rules/profile/safety';
import { todayConnections } from './connections';
import { stateWith } from './state.fixture';

const now = new Date(2026, 4, 12, 14);
const today = '2026-05-12';
const at = (hours: number) => new Date(now.getTime() - hours * HOUR);
const event = (type: 'fast' | 'eat', when: Date) => ({
  type,
  atISO: when.toISOString(),
  dateISO: dayKey(when),
});
const fast = (hours: number, best = 0) =>
  readFasting({
    log: [...(best ? [event('fast', at(200)), event('eat', at(200 - best))] : []), event('fast', at(hours))],
    startedAt: at(hours).toISOString(),
  });
const told = (given: Parameters<typeof stateWith>[0], steps = 0) => {
  const state = { ...stateWith(given, now), dailyTargets: null, todayFoodTotals: { kcal: 0 }, foodLog: {} };
  return todayConnections(state as never, { steps }, now).map(({ text }) => text);
};

test('what was done today is told with what it feeds, and before that an invitation', () => {
  expect(told({})[0]).toMatch(/^Haz algo en cualquier sección/);
  const habits = [{ id: 'h', name: 'Leer', recurrence: 'daily', dates: [today] }];
  expect(told({ habits: habits as never }, 12_345)).toEqual([
    '«Leer» sumó a tu racha y a tu progreso del día.',
    expect.stringMatching(/^Tus pasos de hoy/),
  ]);
  // Two glasses feed nothing else yet, but nobody has to be told to drink one.
  expect(told({ water: { [today]: 2 } } as never)).toEqual([]);
});

test.each([
  ['past the best', fast(14.26, 13), /14,3 h de ayuno — ya superaste tu mejor marca \(13 h\)/],
  ['short of the best', fast(14.3, 15), /a 0,7 h de tu mejor marca \(15 h\)/],
  ['as long as planned', fast(17, 18), /^Llevas 17 h de ayuno — tus horas reales/],
  ['barely begun', fast(0.6), /se refleja en Mi Plan/],
  ['whose end was taken out of the log', { ...fast(5), startedAt: null }, /^Haz algo/],
])('a fast: %s', (_, fasting, text) => expect(told({ fasting })[0]).toMatch(text));

test('a fast as long as every day is no new best', () => {
  const daily = readFasting({
    log: [event('fast', at(43)), event('eat', at(25)), event('fast', at(19)), event('eat', at(1))],
  });
  expect(told({ fasting: daily })[0]).toMatch(/^Tu ayuno de 18 h quedó en tu historial/);
});

test('whoever must not fast isn’t spurred on', () => {
  const limits = { ...NO_LIMITS, mustNotFast: true };
  expect(told({ fasting: fast(17.3, 18), limits })[0]).toMatch(/^Haz algo/);
});
