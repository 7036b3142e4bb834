import { expect, test } from 'vitest';
import { readBody } from './record';
import {
  applyWeightEntry,
  buildWeightProgress,
  latestWeightKg,
  leftToGoal,
  suddenGain,
  weightSyncPatch,
} from './weight';

const weighed = (kg: number, dateISO: string, source?: string) => ({
  kg,
  dateISO,
  ...(source && { source }),
});

test('a day has one weight, the last that was typed', () => {
  const imported = [weighed(81, '2026-03-02T06:00:00.000Z', 'healthConnect')];
  const first = applyWeightEntry(imported, 80.04, '2026-03-02T07:00:00.000Z');
  const second = applyWeightEntry(first, 79.996, '2026-03-02T20:00:00.000Z');
  expect(second).toEqual([weighed(80, '2026-03-02T20:00:00.000Z')]);
});

test('154 pounds are still that when the log is read again, at the end of a month, too', () => {
  const log = applyWeightEntry([], 69.853, '2026-03-31T07:00:00.000Z');
  expect(readBody({ weightLog: structuredClone(log) }).weightLog).toEqual(log);
});

test('midnight is the one of the person, not of Greenwich', () => {
  const evening = new Date(2026, 5, 1, 23, 59).toISOString();
  const night = new Date(2026, 5, 2, 0, 1).toISOString();
  const log = applyWeightEntry(applyWeightEntry([], 80, night), 79, evening);
  expect(log.map(({ kg }) => kg)).toEqual([79, 80]);
});

test.each([0, -3, Number.NaN])('%s is no weight and changes nothing', (kg) => {
  const log = [weighed(80, '2026-03-02')];
  expect(applyWeightEntry(log, kg, '2026-03-03')).toBe(log);
});

test('the profile follows the log, and rests when both agree', () => {
  const body = readBody({ weightLog: [weighed(80, '2026-03-02'), weighed(0, '2026-03-03')] });
  expect(latestWeightKg(body.weightLog)).toBe(80);
  expect(weightSyncPatch({ weightKg: 75 }, body)).toEqual({ weightKg: 80 });
  expect([
    weightSyncPatch({ weightKg: 80 }, body),
    weightSyncPatch({}, readBody(null)),
    weightSyncPatch(null, body),
  ]).toEqual([null, null, null]);
});

test('the line holds the last weighings, with room to draw a flat one', () => {
  const log = Array.from({ length: 20 }, (_, at) =>
    weighed(90 - at, `2026-03-${String(at + 1).padStart(2, '0')}`),
  );
  expect(buildWeightProgress(log, { goalKg: 70 })).toMatchObject({
    current: 71,
    startKg: 82,
    deltaKg: -11,
    toGoalKg: 1,
    min: 71,
    max: 82,
  });
  expect(buildWeightProgress(log.slice(0, 1))).toMatchObject({ min: 89, max: 91, goalKg: null });
  expect(buildWeightProgress([])).toMatchObject({ hasData: false, series: [], toGoalKg: null });
});

test.each([
  ['loseFat', 61, 0],
  ['loseFat', 64, 2],
  ['gainMuscle', 64, 0],
  ['gainMuscle', 60, 2],
  ['recomp', 60, 2],
] as const)('who wants %s, aims at 62 kg and weighs %i has %i kg left', (wish, kg, left) =>
  expect(leftToGoal(kg, 62, wish)).toBe(left),
);

test.each([
  ['two and a half kilos in twelve days', ['2026-04-30', 81.5], ['2026-05-12', 84], 2.5],
  ['the same in a month', ['2026-04-10', 81.5], ['2026-05-12', 84], null],
  ['a kilo in a week', ['2026-05-05', 83], ['2026-05-12', 84], null],
  ['a weighing of last month', ['2026-04-01', 81], ['2026-04-03', 84], null],
] as const)('%s: so much is gained at once', (_, [before, from], [day, to], gained) => {
  const log = [
    { dateISO: before, kg: from },
    { dateISO: day, kg: to },
  ];
  expect(suddenGain(log, '2026-05-12')).toBe(gained);
});
