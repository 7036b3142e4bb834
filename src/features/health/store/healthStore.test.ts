/*
 * Tests the health store through its public functions, with a fake client in place of the phone's
 * store. storeWith takes the records by kind, serves them in pages of two and lets a test replace
 * single client functions. The clock stands at 9:00 on 12 May 2026, and the records and expected
 * values are laid out around that moment. The tests cover last night's sleep, the history,
 * workouts, the permission dialog and failures.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { twoDigits } from '#/core/days';
import { HEALTH_READ_TYPES } from '#/data/health/store';
import type { HealthClient } from '#/platform/healthStore';
import { optionSheetSlot } from '#/services/optionSheet';
import { createHealthStore } from './healthStore';

type Rows = Record<string, object[]>;
type Asked = {
  timeRangeFilter: { startTime: string; endTime: string };
  pageToken?: string;
  ascendingOrder?: boolean;
  pageSize?: number;
};
/**
 * The time is read as local and turned into UTC, so the tests don't depend on the time zone of the
 * machine.
 */
const at = (day: number, time: string) => new Date(`2026-05-${twoDigits(day)}T${time}:00`).toISOString();
const session = (from: string, to: string, dataOrigin = 'com.ouraring.oura') => ({
  startTime: from,
  endTime: to,
  metadata: { id: from, dataOrigin },
});

/** A fake health store that returns two records per page. */
function storeWith(rows: Rows, client: object = {}) {
  // ISO strings in UTC sort as text in the order of time, so no parsing is needed. Only the start
  // of a record counts: one that began before the span is left out even if it ends inside it.
  const inSpan = (record: object, { startTime, endTime }: Asked['timeRangeFilter']) => {
    const { startTime: began, time } = record as { startTime?: string; time?: string };
    const moment = began ?? time ?? '';
    return moment >= startTime && moment < endTime;
  };
  const fake = {
    getSdkStatus: async () => 3,
    initialize: async () => true,
    getGrantedPermissions: async () => [{ accessType: 'read', recordType: 'Steps' }],
    requestPermission: vi.fn(async () => []),
    readRecords: async (
      type: string,
      { timeRangeFilter, pageToken = '0', ascendingOrder = true, pageSize = 2 }: Asked,
    ) => {
      const found = (rows[type] ?? []).filter((record) => inSpan(record, timeRangeFilter));
      // filter has made a new array, so reversing it leaves the rows of the test untouched.
      if (!ascendingOrder) found.reverse();
      // The page token is the index of the next record. Five records give the tokens "2" and "4"
      // and then none, which ends the reading.
      const end = Number(pageToken) + pageSize;
      return {
        records: found.slice(Number(pageToken), end),
        pageToken: end < found.length ? String(end) : undefined,
      };
    },
    aggregateRecord: async () => ({ COUNT_TOTAL: 6000 }),
    aggregateGroupByPeriod: async () => [{ startTime: '2026-05-11T00:00', result: { COUNT_TOTAL: 9000 } }],
    ...client,
  };
  return { fake, store: createHealthStore(async () => fake as unknown as HealthClient) };
}

beforeEach(() => {
  // Only Date is faked. Real timers keep running, so nothing that waits on one gets stuck.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-12T09:00:00') });
});
afterEach(() => {
  vi.useRealTimers();
  optionSheetSlot.host(() => undefined)();
});

const pulse = (time: string, ...rates: number[]) => ({
  startTime: time,
  samples: rates.map((beatsPerMinute) => ({ time, beatsPerMinute })),
});

test('last night is the sleep that ended today; from watch and phone it counts once, with its resting pulse', async () => {
  const { store } = storeWith({
    SleepSession: [
      session(at(11, '07:30'), at(11, '08:30')),
      session(at(11, '23:30'), at(12, '07:00')),
      session(at(11, '23:30'), at(12, '07:00'), 'com.fitbit.FitbitMobile'),
    ],
    HeartRate: [
      pulse(at(11, '20:00'), 40),
      pulse(at(12, '02:00'), 52, 50),
      pulse(at(12, '03:00'), 58, 61, 70),
      pulse(at(12, '08:50'), 88),
    ],
    Weight: [{ time: at(1, '08:00'), weight: { inKilograms: 70.44 } }],
  });
  expect(await store.readToday()).toMatchObject({
    steps: 6000,
    sleepMin: 450,
    heartRate: 88,
    restHR: 50,
    weightKg: 70.4,
    weightAt: Date.parse(at(1, '08:00')),
  });
});

test('the history has the totals of the store and the nights of all pages', async () => {
  // Five nights of seven hours need three pages, so a reader that stops after the first page would
  // find only two of them.
  const nights = [7, 8, 9, 10, 11].map((day) => session(at(day, '23:00'), at(day + 1, '06:00')));
  const { store } = storeWith({ SleepSession: nights.map((night) => ({ ...night })) });
  const days = await store.readHistory();
  expect(Object.values(days).filter(({ sleepMin }) => sleepMin === 420)).toHaveLength(5);
  expect(days['2026-05-11']).toMatchObject({ steps: 9000, sleepMin: 420 });
});

// Only the 300 kilocalories burned wholly within the run count. The record from 18:55 to 19:05
// reaches beyond its end and adds nothing.
test('a run has the energy burned during it', async () => {
  const { store } = storeWith({
    ExerciseSession: [{ ...session(at(11, '18:00'), at(11, '19:00')), exerciseType: 56 }],
    ActiveCaloriesBurned: [
      { startTime: at(11, '18:10'), endTime: at(11, '18:50'), energy: { inKilocalories: 300 } },
      { startTime: at(11, '18:55'), endTime: at(11, '19:05'), energy: { inKilocalories: 50 } },
    ],
  });
  expect(await store.readSessions()).toMatchObject([{ exerciseType: 56, durationMin: 60, kcal: 300 }]);
});

test('the system asks for permission only after the user agreed to the explanation', async () => {
  const { fake, store } = storeWith({});
  // The host below reads this variable at each call, so the same host first cancels and then
  // agrees. The fake grants only Steps, so there is still something to ask for.
  let answer: 'cancelled' | 'yes' = 'cancelled';
  const leave = optionSheetSlot.host(({ options }, reply) =>
    reply(answer === 'yes' ? options![0]! : 'cancelled'),
  );
  await store.requestPermissions();
  expect(fake.requestPermission).not.toHaveBeenCalled();
  answer = 'yes';
  await store.requestPermissions();
  expect(fake.requestPermission).toHaveBeenCalledWith(
    HEALTH_READ_TYPES.map((recordType) => ({ accessType: 'read', recordType })),
  );
  leave();
});

test('a missing or failing store gives no data and no error', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const none = createHealthStore(async () => null);
  expect([await none.available(), await none.readToday(), await none.readHistory()]).toEqual([
    false,
    null,
    {},
  ]);
  const broken = async () => {
    throw new Error('The store is busy');
  };
  // The records and both kinds of totals fail, but the status and the permissions still answer.
  // That is why the diagnostics report an available store with one granted kind.
  const { store } = storeWith(
    {},
    { readRecords: broken, aggregateRecord: broken, aggregateGroupByPeriod: broken },
  );
  expect([await store.readToday(), await store.readHistory()]).toMatchObject([
    { steps: 0, sleepMin: null },
    {},
  ]);
  expect(await store.diagnostics()).toMatchObject({ available: true, granted: 1, total: 11 });
});
