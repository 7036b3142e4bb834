import { afterEach, expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { facts } from '#/core/text';
import { LENSES } from '#/data/coach/lenses';
import { TRADITIONS } from '#/data/coach/reflection';
import { changeLang } from '#/i18n/language';
import { setClockPref } from '#/i18n/time';
import { lensOfTheDay, readWeather, realTimeOfDay } from './moment';
import {
  composeDay,
  describeDay,
  lengthPlan,
  type ReflectionPlanEntry,
  reflectionDirective,
  withDay,
} from './reflection';

afterEach(() => changeLang('es'));

const first = '2026-06-10';

function liveThrough(days: number): ReflectionPlanEntry[] {
  let history: ReflectionPlanEntry[] = [];
  for (let at = 0; at < days; at++) history = withDay(history, composeDay(history, addDays(first, at)));
  return history;
}

test('no day is made of what the days before it were made of', () => {
  const history = liveThrough(40);
  expect(history).toHaveLength(30);
  expect(history.at(-1)?.day).toBe(addDays(first, 39));
  for (const [axis, rest] of [
    ['t', 13],
    ['r', 11],
    ['f', 6],
    ['o', 4],
  ] as const) {
    const run = history.slice(-rest).map((entry) => entry[axis]);
    expect(new Set(run).size).toBe(rest);
  }
});

test('a day keeps its composition; only its length follows the hour', () => {
  const history = liveThrough(9);
  const today = composeDay(history, history[8]!.day);
  expect(today).toBe(history[8]);
  expect(withDay(history, today)).toBe(history);
  const at = (hour: number) => describeDay(history, today, new Date(2026, 5, 18, hour));
  expect(at(8)).toMatchObject({ tradition: TRADITIONS[today.r], words: '550-700', maxTokens: 1400 });
  expect(at(15)).toEqual({ ...at(8), words: '220-320', maxTokens: 700 });
  expect(at(8).avoidTraditions).toEqual(history.slice(1, 7).map(({ r }) => TRADITIONS[r]));
  expect([4, 5, 10, 11, 18, 19, 23].map((hour) => lengthPlan(hour).maxTokens)).toEqual([
    1300, 1400, 1400, 700, 700, 1300, 1300,
  ]);
});

test('the directive forbids only what was used', () => {
  const plan = describeDay([], composeDay([], first), new Date(2026, 5, 10, 8));
  expect(reflectionDirective(plan, true)).toMatch(/^ TODAY'S UNIQUE COMPOSITION.*LENGTH: 550-700 words/);
  expect(reflectionDirective(plan)).not.toContain('PROHIBIDO');
  expect(reflectionDirective({ ...plan, avoidTraditions: ['Rumi', 'Buda'] })).toContain(
    'hace poco: Rumi; Buda.',
  );
  expect(reflectionDirective(null)).toBe('');
});

test('the clock names the part of the day', () => {
  setClockPref('24h');
  const times = [
    [4, 59],
    [5, 0],
    [11, 59],
    [12, 0],
    [18, 59],
    [19, 0],
    [22, 59],
    [23, 0],
  ] as const;
  const parts = times.map(([hour, minute]) => realTimeOfDay(new Date(2026, 5, 10, hour, minute)));
  expect(parts.map(({ phase }) => phase)).toEqual([
    'night',
    'morning',
    'morning',
    'afternoon',
    'afternoon',
    'evening',
    'evening',
    'night',
  ]);
  expect(parts[0]).toMatchObject({ label: 'la madrugada', timeStr: '04:59' });
});

test.each([
  [{ weather: { condition: 'Cloudy', tempC: 18.4 } }, 'c', 'Cloudy · 18°C'],
  [{ summary: 'Cloudy', tempC: 20 }, 'f', 'Cloudy · 68°F'],
  [{ tempC: 18 }, 'c', '18°C'],
  [' soleado ', 'c', 'soleado'],
  [' ', 'c', null],
  [{ weather: null }, 'c', null],
] as const)('the weather %j is said as %3$s', (weather, unit, phrase) => {
  const known = readWeather(weather, unit);
  expect(known && facts(known.condition, known.temperature)).toBe(phrase);
});

test('every date has its own principle, from midnight to midnight', () => {
  const lens = (day: number, hour: number) =>
    LENSES.findIndex(({ es }) => es === lensOfTheDay(dayKey(new Date(2026, 9, day, hour))));
  // The clocks change on the 25th.
  expect([lens(25, 23), lens(26, 0)]).toEqual([lens(25, 0), (lens(25, 0) + 1) % LENSES.length]);
});
