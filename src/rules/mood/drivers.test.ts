import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import type { HealthDays } from '#/rules/health/record';
import { withWrittenNights } from '#/rules/health/sleepStats';
import { wellbeingCorrelations, wellbeingDrivers } from './drivers';
import { type MoodEntry, readMoodEntry } from './record';

const day = (at: number) => addDays('2026-01-01', at);
const moods = (count: number, scoreOf: (at: number) => number): MoodEntry[] =>
  Array.from({ length: count }, (_, at) => readMoodEntry({ date: day(at), score: scoreOf(at) })!);
const health = (count: number, of: (at: number) => object): HealthDays =>
  Object.fromEntries(Array.from({ length: count }, (_, at) => [day(at), of(at)]));
const felt = (at: number) => 1 + (at % 5);

test('three weeks are needed, and a signal that goes with the mood is named', () => {
  const mood = moods(30, felt);
  const healthDaily = health(30, (at) => ({
    steps: 4000 + felt(at) * 1000,
    restHR: 80 - felt(at),
    sleepMin: 450,
  }));
  const { available, pairs, drivers } = wellbeingDrivers({ healthDaily, mood, en: true });
  expect({ available, pairs }).toEqual({ available: true, pairs: 30 });
  // Equally strong: what may be the cause comes first, and sleep that never changes explains nothing.
  expect(drivers.map(({ key, dir, strength, rho }) => [key, dir, strength, rho])).toEqual([
    ['steps', 'up', 1, 1],
    ['restHR', 'down', 1, -1],
  ]);
  const few = { healthDaily, mood: mood.slice(0, 20), minDays: 10 };
  expect(wellbeingDrivers(few)).toEqual({ available: false, pairs: 0, drivers: [] });
  expect(wellbeingDrivers({ healthDaily, mood, minDays: 31 }).available).toBe(false);
});

test('nights that were typed count like those of a watch, and before them', () => {
  const sleep = Array.from({ length: 30 }, (_, at) => ({
    dateISO: day(at),
    hours: 4 + felt(at),
    quality: 3,
  }));
  const watched = health(30, () => ({ sleepMin: 450, steps: 5000 }));
  const drivers = (healthDaily: HealthDays) =>
    wellbeingDrivers({ healthDaily, mood: moods(30, felt) }).drivers.map(({ key, dir }) => [key, dir]);
  expect(drivers(watched)).toEqual([]);
  expect(drivers(withWrittenNights({}, sleep))).toEqual([['sleepMin', 'up']]);
  expect(drivers(withWrittenNights(watched, sleep))).toEqual([['sleepMin', 'up']]);
  expect(withWrittenNights(watched, [])).toEqual(watched);
});

test('two signals are linked once, in words with the days’ own threshold', () => {
  const healthDaily = health(40, (at) => ({
    steps: at % 2 ? 12_000 : 4000,
    sleepMin: at % 2 ? 420 : 480,
  }));
  const { links } = wellbeingCorrelations({
    healthDaily,
    mood: moods(40, (at) => (at % 2 ? 4 : 3)),
    en: true,
  });
  // A value at the median is among the low ones, so half of the days stand on each side.
  expect(links.map(({ phrase, strength }) => [phrase, strength])).toEqual([
    ['The days you walk >8k steps, your mood tends to rise', 0.33],
    ['The nights you sleep >7.5h, your mood tends to dip', 0.25],
    ['The nights you sleep >7.5h, you move less', 0.67],
  ]);
  expect(wellbeingCorrelations({})).toEqual({ available: false, days: 0, links: [] });
});
