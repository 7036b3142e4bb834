import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { mergeHistory, readingFromLive, upsertDay } from './history';
import { mergeHealthWeight, newHCSessions, resolveHCSessions, sessionFromHCExercise } from './imports';
import { daysOfStore, sleepOf } from './nights';
import type { HealthDays } from './record';

const DAY = '2026-03-10';
const on = (days: HealthDays, record: object) => upsertDay(days, record, { dateKey: DAY });

test('a day keeps its largest count of steps and its latest night', () => {
  const days = on({}, { steps: 6000, sleepMin: 420 });
  expect(on(days, { steps: 4000, sleepMin: 300 })).toEqual({ [DAY]: { steps: 6000, sleepMin: 300 } });
  expect(on(days, { steps: 6000 }), 'nothing new').toBe(days);
  expect(on(days, { steps: -1, hrv: 'x', spo2: null }), 'nothing measured').toBe(days);
});

test('a heart rate at rest replaces the one that stood in for it, and stays', () => {
  let days = on({}, readingFromLive({ restHR: 0, heartRate: 72 }));
  expect(days[DAY]).toEqual({ restHRProxy: 72, restHRSource: 'proxy' });
  days = on(days, readingFromLive({ restHR: 58.4, heartRate: 90 }));
  expect(days[DAY]).toEqual({ restHR: 58, restHRSource: 'real' });
  days = on(days, readingFromLive({ heartRate: 75 }));
  expect(days[DAY]).toEqual({ restHR: 58, restHRProxy: 75, restHRSource: 'real' });
  expect(mergeHistory({}, { [DAY]: { restHR: 55 }, '2026-3-1': { restHR: 50 } })).toEqual({
    [DAY]: { restHR: 55, restHRSource: 'real' },
  });
});

test('half a year is kept: the oldest day goes, and none older comes in', () => {
  const days = Object.fromEntries(Array.from({ length: 180 }, (_, at) => [addDays(DAY, at), { steps: 1 }]));
  const next = upsertDay(days, { steps: 5 }, { dateKey: addDays(DAY, 180) });
  expect(Object.keys(next)).toHaveLength(180);
  expect(next[DAY]).toBeUndefined();
  expect(upsertDay(days, { steps: 5 }, { dateKey: addDays(DAY, -1) })).toBe(days);
  expect(Object.keys(upsertDay({}, { steps: 5 }, { dateKey: '2026-3-1' }))).toEqual([dayKey()]);
});

const HOUR = 3_600_000;
const start = Date.parse('2026-03-10T10:00:00Z');

test.each([
  ['a ride with a title of its own', { exerciseType: 8, title: ' Al mar ' }, ['Al mar', 'Al mar', 'cycling']],
  ['an unknown code', { exerciseType: 99 }, ['Entrenamiento', 'Workout', 'workout']],
])('%s is filed under its name', (_, exercise, names) => {
  const session = sessionFromHCExercise({ id: ' a ', startMs: start, endMs: start + HOUR, ...exercise });
  expect([session?.focus, session?.focusEn, session?.focusKey]).toEqual(names);
  expect(session).toMatchObject({ id: 'hc_a', durationMin: 60, date: '2026-03-10T10:00:00.000Z' });
});

test.each([
  ['no start', { startMs: 0, endMs: start }, 0],
  ['an end before its start', { startMs: start, endMs: start - HOUR }, 0],
  ['thirty hours', { startMs: start, endMs: start + 30 * HOUR }, 1440],
])('a session with %s', (_, times, minutes) => {
  expect(sessionFromHCExercise({ id: 'a', ...times })?.durationMin).toBe(minutes);
});

test('a session comes into the log once', () => {
  const session = (id: string) => ({ id, startMs: start, endMs: start + HOUR });
  const [known] = newHCSessions([], [session('a'), session('a'), { id: '' }, { id: 'c' }]);
  expect(newHCSessions([known!], [session('a'), session('b')]).map(({ id }) => id)).toEqual(['hc_b']);
});

test('a run that two apps recorded is one, with the energy that was burned in it', () => {
  const session = (id: string, exerciseType: number, from: number, to: number) => ({
    id,
    exerciseType,
    title: '',
    source: '',
    durationMin: 0,
    kcal: 0,
    startMs: start + from * HOUR,
    endMs: start + to * HOUR,
  });
  const energy = [
    { startMs: start, endMs: start + HOUR / 2, kcal: 200.4 },
    { startMs: start + HOUR / 2, endMs: start + 2 * HOUR, kcal: 90 },
  ];
  const all = [session('watch', 56, 0, 1), session('phone', 56, 0.3, 0.8), session('bike', 8, 0, 1)];
  expect(resolveHCSessions(all, energy).sessions.map(({ id, kcal }) => [id, kcal])).toEqual([
    ['watch', 200],
    ['bike', 0],
  ]);
  expect(resolveHCSessions([session('a', 56, 0, 1), session('b', 56, 0.7, 1.7)]).sessions).toHaveLength(2);
});

test('the store weighs only on days on which nobody did', () => {
  // Half past midnight in Madrid is still the day before in UTC.
  const log = [{ dateISO: '2026-03-09T23:30:00.000Z', kg: 70 }];
  const atMs = Date.parse('2026-03-10T20:00:00Z');
  expect(mergeHealthWeight(log, 71, { atMs })).toEqual({ log, inserted: false });
  const { log: next, inserted } = mergeHealthWeight(log, 71.26, { atMs: atMs - 48 * HOUR });
  expect(inserted).toBe(true);
  expect(next.map(({ kg }) => kg)).toEqual([71.3, 70]);
  expect(mergeHealthWeight(null, 'x')).toEqual({ log: [], inserted: false });
});

const night = (from: string, to: string, stages?: [number, string, string][]) => ({
  startTime: from,
  endTime: to,
  ...(stages && { stages: stages.map(([stage, startTime, endTime]) => ({ stage, startTime, endTime })) }),
});

test('a night that a watch and a phone both recorded counts once, by the one that knows its stages', () => {
  const evening = '2026-03-09T22:00:00Z';
  const watch = night(evening, '2026-03-10T05:00:00Z', [
    [4, evening, '2026-03-10T02:00:00Z'],
    [1, '2026-03-10T02:00:00Z', '2026-03-10T02:30:00Z'],
    [5, '2026-03-10T02:30:00Z', '2026-03-10T05:00:00Z'],
  ]);
  const phone = night('2026-03-09T21:30:00Z', '2026-03-10T05:30:00Z');
  const { minutes, stages } = sleepOf([phone, watch]);
  expect(stages).toEqual({ light: 240, deep: 150, rem: 0, awake: 30 });
  expect(minutes, 'the half hours around it are the phone’s').toBe(240 + 150 + 60);
});

test('the history of the store goes into the days it belongs to', () => {
  const days = daysOfStore({
    totals: { [DAY]: { steps: 8000.4 }, '2026-03-11': {} },
    restingHeartRates: [
      { time: '2026-03-10T05:00:00Z', beatsPerMinute: 60 },
      { time: '2026-03-10T06:00:00Z', beatsPerMinute: 57 },
    ],
    variabilities: [30, 0, 41].map((heartRateVariabilityMillis) => ({
      time: '2026-03-09T23:30:00Z',
      heartRateVariabilityMillis,
    })),
    sleepSessions: [night('2026-03-09T22:30:00Z', '2026-03-10T06:00:00Z')],
  });
  expect(days).toEqual({
    [DAY]: { steps: 8000, restHR: 57, restHRSource: 'real', hrv: 36, sleepMin: 450 },
  });
});
