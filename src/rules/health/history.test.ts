import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readHealthReading } from './day';
import { mergeHistory, readingFromLive, upsertDay } from './history';
import { mergeHealthWeight, newHCSessions, resolveHCSessions, sessionFromHCExercise } from './imports';
import { daysOfStore, sleepOf } from './nights';
import type { HCExerciseSession, HealthDay, HealthDays, HealthReading } from './record';

const DAY = '2026-03-10';
const on = (days: HealthDays, added: HealthDay) => upsertDay(days, DAY, added);
const live = (reading: Partial<HealthReading>) => readingFromLive(readHealthReading(reading)!);

test('a day keeps its largest count of steps and its latest night', () => {
  const days = on({}, { steps: 6000, sleepMin: 420 });
  expect(on(days, { steps: 4000, sleepMin: 300 })).toEqual({ [DAY]: { steps: 6000, sleepMin: 300 } });
  expect(on(days, { steps: 6000 }), 'nothing new').toBe(days);
  expect(on(days, live({ steps: 0 })), 'nothing measured').toBe(days);
});

test('a heart rate at rest replaces the one that stood in for it, and stays', () => {
  let days = on({}, live({ restHR: 0, heartRate: 72 }));
  expect(days[DAY]).toEqual({ restHRProxy: 72, restHRSource: 'proxy' });
  days = on(days, live({ restHR: 58.4, heartRate: 90 }));
  expect(days[DAY]).toEqual({ restHR: 58, restHRSource: 'real' });
  days = on(days, live({ heartRate: 75 }));
  expect(days[DAY]).toEqual({ restHR: 58, restHRProxy: 75, restHRSource: 'real' });
  const remembered: HealthDays = { [DAY]: { restHR: 55, restHRSource: 'real' } };
  expect(mergeHistory({ [DAY]: { restHRProxy: 70, restHRSource: 'proxy' } }, remembered)).toEqual(remembered);
});

test('half a year is kept: the oldest day goes, and none older comes in', () => {
  const days = Object.fromEntries(Array.from({ length: 180 }, (_, at) => [addDays(DAY, at), { steps: 1 }]));
  const next = upsertDay(days, addDays(DAY, 180), { steps: 5 });
  expect(Object.keys(next)).toHaveLength(180);
  expect(next[DAY]).toBeUndefined();
  expect(upsertDay(days, addDays(DAY, -1), { steps: 5 })).toBe(days);
});

const HOUR = 3_600_000;
const start = Date.parse('2026-03-10T10:00:00Z');
const exercise = (id: string, exerciseType: number, from: number, to: number, title = '') => ({
  id,
  exerciseType,
  title,
  source: '',
  durationMin: 0,
  kcal: 0,
  startMs: start + from * HOUR,
  endMs: start + to * HOUR,
});

test.each([
  ['a ride with a title of its own', 8, ' Al mar ', ['Al mar', 'Al mar', 'cycling']],
  ['an unknown code', 99, '', ['Entrenamiento', 'Workout', 'workout']],
])('%s is filed under its name', (_, type, title, names) => {
  const session = sessionFromHCExercise(exercise('a', type, 0, 1, title));
  expect([session.focus, session.focusEn, session.focusKey]).toEqual(names);
  expect(session).toMatchObject({ id: 'hc_a', durationMin: 60, date: '2026-03-10T10:00:00.000Z' });
});

test('a session comes into the log once', () => {
  const [a, b] = ['a', 'b'].map((id) => exercise(id, 8, 0, 30)) as [HCExerciseSession, HCExerciseSession];
  const known = newHCSessions([], [a, a]);
  expect(known.map(({ durationMin }) => durationMin)).toEqual([1440]);
  expect(newHCSessions(known, [a, b]).map(({ id }) => id)).toEqual(['hc_b']);
});

test('a run that two apps recorded is one, with the energy that was burned in it', () => {
  const energy = [
    { startMs: start, endMs: start + HOUR / 2, kcal: 200.4 },
    { startMs: start + HOUR / 2, endMs: start + 2 * HOUR, kcal: 90 },
  ];
  const all = [exercise('watch', 56, 0, 1), exercise('phone', 56, 0.3, 0.8), exercise('bike', 8, 0, 1)];
  expect(resolveHCSessions(all, energy).sessions.map(({ id, kcal }) => [id, kcal])).toEqual([
    ['watch', 200],
    ['bike', 0],
  ]);
  expect(resolveHCSessions([exercise('a', 56, 0, 1), exercise('b', 56, 0.7, 1.7)]).sessions).toHaveLength(2);
});

test('the store weighs only on days on which nobody did', () => {
  // Half past midnight in Madrid is still the day before in UTC.
  const log = [{ dateISO: '2026-03-09T23:30:00.000Z', kg: 70 }];
  const atMs = Date.parse('2026-03-10T20:00:00Z');
  expect(mergeHealthWeight(log, 71, atMs)).toBe(log);
  expect(mergeHealthWeight(log, 71.26, atMs - 48 * HOUR).map(({ kg }) => kg)).toEqual([71.3, 70]);
  expect(mergeHealthWeight(log, 0, atMs - 48 * HOUR)).toBe(log);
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
