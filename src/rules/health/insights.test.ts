import { expect, test } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import type { WeightEntry } from '#/rules/body/record';
import type { FastingState } from '#/rules/fasting/record';
import type { Habit } from '#/rules/habits/record';
import type { MoodEntry } from '#/rules/mood/record';
import { NO_LIMITS } from '#/rules/profile/safety';
import { gentleAlerts } from './alerts';
import { bestDayProfile } from './bestDay';
import { readCycle } from './cycle';
import { cyclePhase } from './cyclePhase';
import { daysUntil, sortEvents, upcoming } from './events';
import { metabolicBrain } from './metabolic';
import type { HealthDay, HealthDays, HealthEvent } from './record';
import { trendChip } from './trends';
import { buildWellnessState } from './wellnessState';

const TODAY = '2026-05-12';
/** The days up to today, oldest first. */
const daysWith = (days: readonly HealthDay[]): HealthDays =>
  Object.fromEntries(lastDays(TODAY, days.length).map((day, at) => [day, days[at]!]));
const week = (usual: HealthDay) => Array<HealthDay>(7).fill(usual);

test.each<[string, HealthDay[], object[]]>([
  [
    'two short nights after a steady week',
    [...week({ sleepMin: 480 }), { sleepMin: 440 }, {}, { sleepMin: 430 }],
    [{ key: 'sleep', severity: 'watch', streak: 2 }],
  ],
  ['longer nights', [...week({ sleepMin: 480 }), ...Array(3).fill({ sleepMin: 540 })], []],
  [
    'a pulse that nobody took at rest',
    [
      ...week({ restHR: 55, restHRSource: 'real' }),
      ...Array(3).fill({ restHRProxy: 80, restHRSource: 'proxy' }),
    ],
    [],
  ],
  ['a day that has just begun', [...week({ steps: 8000 }), {}, { steps: 8000 }, { steps: 900 }], []],
])('gentle alerts: %s', (_, days, alerts) => {
  expect(gentleAlerts({ healthDaily: daysWith(days), today: TODAY })).toMatchObject(alerts);
});

test.each([
  ['a change of 5 %', [400, 420], { dir: 'up', pct: 5 }],
  ['less than that', [400, 416], { dir: 'flat', pct: 4 }],
  ['gaps in the first half', [null, 420], { trend: 'insufficient', count: 15 }],
])('a trend of a month: %s', (_, [before, now], chip) => {
  const month = [...Array(15).fill(before), ...Array(15).fill(now)].map((value) => ({ value }));
  expect(trendChip(month)).toMatchObject(chip);
});

test('nobody is told to walk who must not, or has walked enough today', () => {
  const days = [...week({ steps: 8000 }), { steps: 3000 }, { steps: 3000 }, { steps: 900 }];
  const keysOf = (steps: number, mayWalk: boolean) =>
    gentleAlerts({ healthDaily: daysWith([...days.slice(0, -1), { steps }]), today: TODAY, mayWalk }).map(
      ({ key }) => key,
    );
  expect([keysOf(900, true), keysOf(900, false), keysOf(24_800, true)]).toEqual([['steps'], [], []]);
});

test('the best days have more sleep and a page in the diary', () => {
  const days = lastDays(TODAY, 12);
  const isGood = (at: number) => at % 2 === 0;
  const mood = days.map((date, at) => ({ date, score: isGood(at) ? 5 : 2 }) as MoodEntry);
  const healthDaily = daysWith(days.map((_, at) => ({ sleepMin: isGood(at) ? 480 : 420 })));
  const journal = days.filter((_, at) => isGood(at)).map((dateISO) => ({ dateISO, good: [], note: '' }));
  const { factors, ...rest } = bestDayProfile({ mood, healthDaily, journal }, NO_LIMITS, true);
  expect(rest).toEqual({ available: true, topDays: 6 });
  expect(factors.map(({ phrase, lift }) => [phrase, lift])).toEqual([
    ['You tend to journal', 100],
    ['You sleep ~1 h more', 14],
  ]);

  const fasting = { log: journal.map(({ dateISO }) => ({ dateISO })) } as FastingState;
  const keysOf = (mustNotFast: boolean) =>
    bestDayProfile({ mood, fasting }, { mustNotFast }).factors.map(({ key }) => key);
  expect([keysOf(false), keysOf(true)]).toEqual([['fasted'], []]);
  expect(bestDayProfile({ mood: mood.slice(0, 8), healthDaily }, NO_LIMITS).available).toBe(false);
});

const MAN = { sex: 'm', age: 54, heightCm: 172, weightKg: 79, jobActivity: 'light' } as const;

test('what is eaten and what the scales say tell the real metabolism', () => {
  const weightLog = [
    [13, 80],
    [6, 79.5],
    [0, 79],
  ].map(([back, kg]) => ({ dateISO: addDays(TODAY, -back!), kg }) as WeightEntry);
  const intakeByDay = Object.fromEntries(lastDays(TODAY, 10).map((day) => [day, 1800]));
  const profile = { ...MAN, primaryGoal: 'loseFat' } as const;
  const told = { profile, weightLog, intakeByDay, today: TODAY, isEN: true };
  expect(metabolicBrain(told)).toMatchObject({
    method: 'empirical',
    confidence: 0.6,
    tdee: 2315,
    todayBudget: 1968,
    weightTrendKgPerWeek: -0.54,
    note: expect.stringContaining('You are trending 0.5 kg/week down.'),
  });
  expect(metabolicBrain({ ...told, readinessScore: 35 })).toMatchObject({
    todayBudget: 2086,
    signalsUsed: ['weight', 'intake', 'readiness'],
  });
  // Less than the body needs at rest: only some meals were written down.
  const someMeals = Object.fromEntries(lastDays(TODAY, 10).map((day) => [day, 900]));
  expect(metabolicBrain({ ...told, intakeByDay: someMeals })).toMatchObject({ method: 'formula' });
  expect(metabolicBrain({ ...told, weightLog: weightLog.slice(1, 2) })).toMatchObject({ method: 'formula' });
  expect(metabolicBrain({ today: TODAY })).toMatchObject({ available: false, todayBudget: 0 });
});

test('events are told by their day, the undated ones last', () => {
  const event = (id: string, whenISO: string) => ({ id, whenISO }) as HealthEvent;
  const events = [event('some day', ''), event('dentist', '2026-06-11'), event('early', '2026-05-12T08:00')];
  expect(sortEvents(events).map(({ id }) => id)).toEqual(['early', 'dentist', 'some day']);
  expect(events.map((one) => daysUntil(one, TODAY))).toEqual([null, 30, 0]);
  expect(upcoming(events, undefined, TODAY).length).toBe(2);
  expect(upcoming(events, 29, TODAY).map(({ id }) => id)).toEqual(['early']);
});

test('the assistant hears what was done today, and what still waits', () => {
  const [yesterday, tomorrow] = [addDays(TODAY, -1), addDays(TODAY, 1)];
  const habit = (dates: string[], days?: number[]) =>
    ({
      id: dates.join(),
      dates,
      recurrence: days ? 'weekly' : 'daily',
      days: days ?? [],
    }) as unknown as Habit;
  const state = buildWellnessState({
    today: TODAY,
    profile: { units: 'imperial' },
    body: { weightLog: [{ dateISO: yesterday, kg: 80 }], measurements: [] },
    healthEvents: [{ id: 'a', type: 'appt', title: 'Dentista', whenISO: tomorrow } as HealthEvent],
    habits: [habit([addDays(TODAY, -2), yesterday]), habit([], [0])],
    journal: [{ dateISO: TODAY, good: [' '], note: '' }],
    sleep: [{ dateISO: TODAY, hours: 7, quality: 3 }],
  });
  expect(state).toMatchObject({
    health: { upcomingCount: 1, nextTitle: 'Dentista', nextDays: 1 },
    body: { weightDisplay: 176.4, weightUnit: 'lb' },
    // The habit of Sundays isn't missing on a Tuesday.
    habits: { total: 2, dueToday: 1, pendingToday: 1, bestStreak: 2 },
    journal: { count: 1, loggedToday: false },
    sleep: { loggedToday: true, calibrating: true, calibMissing: 13 },
    cycle: { hasData: false, phase: '' },
  });
});

test('while a period is late, nobody is told that they have it', () => {
  const cycle = readCycle({ periods: [addDays(TODAY, -33)] });
  expect(buildWellnessState({ today: TODAY, cycle }).cycle).toMatchObject({
    phase: 'cycle',
    dayInCycle: 34,
    daysToNext: null,
    isLate: true,
    daysLate: 5,
  });
  expect(cyclePhase(cycle, TODAY)).toBeNull();
});
