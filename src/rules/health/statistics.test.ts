import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import type { SleepNight } from './record';
import {
  band,
  baselineVsRecent,
  calibrationState,
  clamp01,
  ewma,
  mad,
  mergedSleepDays,
  regimeChanged,
  robustZ,
  seriesOf,
  signalRegime,
} from './statistics';
import { trendsFor } from './trends';

test.each([
  ['one odd day changes nothing', mad([1, 2, 3, 4, 100]), 1],
  ['a steady rate still has a scale', robustZ(6, [5, 5, 5, 5]), 20],
  ['none without any size', robustZ(1, [0, 0, 0]), null],
  ['a half-life of one', ewma([10, 20], { halfLife: 0 }), 15],
  ['a share', [1.7, -3, 0.5].map(clamp01), [1, 0, 0.5]],
  ['a band of two spreads', band([1, 2, 3, 4, 100])?.hi, 3 + 2 * 1.4826],
])('%s', (_, answer, expected) => {
  expect(answer).toEqual(expected);
});

test.each([
  [108, 'up', 8],
  [92.4, 'down', -8],
  [92.5, 'flat', -7],
])('a week at %d after two at 100 is %s', (recent, dir, deltaPct) => {
  const values = [...Array(14).fill(100), ...Array(7).fill(recent)];
  const series = values.map((value, at) => ({ date: addDays('2026-01-01', at), value }));
  expect(baselineVsRecent(series)).toMatchObject({ dir, deltaPct });
  expect(baselineVsRecent(series.slice(1))).toBeNull();
});

test('nights of the store and nights written down are counted together', () => {
  const healthDaily = { '2026-03-10': { sleepMin: 420 } };
  const sleep = [
    { dateISO: '2026-03-10', hours: 8, quality: 3 },
    { dateISO: '2026-03-11', hours: 7.5, quality: 3 },
    { dateISO: '2026-03-12', hours: 0, quality: 3 },
  ];
  const days = mergedSleepDays({ healthDaily, sleep });
  expect(days).toEqual({
    '2026-03-10': { sleepMin: 420, source: 'both' },
    '2026-03-11': { sleepMin: 450, source: 'manual' },
  });
  expect(calibrationState(days)).toEqual({ ready: false, have: 2, missing: 12, need: 14 });
  expect(seriesOf(days, 'sleepMin', 1)).toEqual([{ date: '2026-03-11', value: 450 }]);
});

test('a trend tells the nights as their user wrote them down', () => {
  const day = '2026-03-11';
  const healthDaily = { [day]: { sleepMin: 402 } };
  const hours = (sleep: SleepNight[]) => trendsFor({ healthDaily, sleep }, 1, { today: day })[0]?.series;
  expect(hours([])).toEqual([{ date: day, value: 402 }]);
  expect(hours([{ dateISO: day, hours: 6.5, quality: 3 }])).toEqual([{ date: day, value: 390 }]);
});

test('the signals of a day', () => {
  expect(signalRegime({ activeKcal: 300, steps: 0, sleepMin: 400 })).toBe('sleepMin+activeKcal');
  expect(regimeChanged({ steps: 1 }, { steps: 900 })).toBe(false);
});
