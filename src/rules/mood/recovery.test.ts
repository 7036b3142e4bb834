/*
 * Checks the two slow signals of recovery, resilience and blood oxygen, at the edges where their
 * verdict changes. Both get the same fixed day, and the helpers lay plain numbers out as days that
 * end on it or lead back from it.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { spo2Alert } from './oxygen';
import { resilience } from './resilience';

const TODAY = '2026-05-12';
const before = (days: number) => addDays(TODAY, -days);
/**
 * The last value falls on `TODAY` and the first lies furthest back.
 */
const series = (...values: number[]) =>
  values.map((value, at) => ({ dateKey: before(values.length - 1 - at), value }));

// In the last case the slice keeps the oldest fifteen of thirty days. They end fifteen days before
// `TODAY`, and all ten needed days are still missing.
test.each([
  ['nine days', series(...Array(9).fill(0.5)), { learning: true, missing: 1, level: null }],
  ['a bound itself belongs to the next level', series(...Array(10).fill(0.3)), { level: 'recuperando' }],
  ['values beyond the scale', series(...Array(10).fill(1.4)), { level: 'muy_resiliente', score01: 1 }],
  ['halves that differ', series(...Array(5).fill(0.4), 0, ...Array(5).fill(0.6)), { trend: 'up' }],
  ['days of long ago', series(...Array(30).fill(0.5)).slice(0, 15), { learning: true, missing: 10 }],
])('resilience: %s', (_, days, expected) => {
  expect(resilience(days, { today: TODAY })).toMatchObject(expected);
});

/**
 * Unlike `series`, this counts backwards: the first recent value is today's. The base starts five
 * days back, just outside the recent part, and its median is 96.
 */
const nights = (recent: number[], base = [96, 96.5, 95.5, 96, 97, 95, 96, 96, 96.5, 95.5, 96, 96]) =>
  Object.fromEntries([
    ...recent.map((spo2, at) => [before(at), { spo2 }]),
    ...base.map((spo2, at) => [before(5 + at), { spo2 }]),
  ]);

// Two recent nights and twelve others reach the fourteen in all, yet three recent ones are
// required. The reading of 101 is discarded, which leaves the same two.
test.each([
  ['no readings', {}, [], 'no-data'],
  ['two recent nights', nights([94, 94]), [], 'learning'],
  ['a reading that can be none', nights([94, 94, 101]), [], 'learning'],
  ['a drop that lasts', nights([94, 94, 94]), [], 'sustained-drop'],
  ['the same with a known condition', nights([94, 94, 94]), ['asthma', ' COPD '], 'within-tolerance'],
  ['a rise', nights([98, 98, 98]), [], 'above'],
  ['hardly a change', nights([95.6, 95.6, 95.6]), [], 'stable'],
])('oxygen: %s', (_, records, respCondition, reason) => {
  const found = spo2Alert(records, { today: TODAY, respCondition });
  expect(found).toMatchObject({ reason, alert: reason === 'sustained-drop' });
});
