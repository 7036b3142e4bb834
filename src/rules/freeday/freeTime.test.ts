import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import {
  freeDaySignal,
  freeDaysThisWeek,
  isFreeDay,
  needsInitialAsk,
  needsWeeklyAsk,
  nextFreeBlock,
  nextWeeklyAskAt,
  setFixedDays,
  setMode,
  setWeekDays,
} from './freeTime';
import { normalizeFreeTime } from './record';

const unasked = normalizeFreeTime(null);
const fixed = (days: number[]) => setFixedDays(setMode(unasked, 'fixed'), days);
const friday = '2026-03-27';

test('the same days off every week', () => {
  const weekend = fixed([6, 0, 6, 7, 2.5, -1]);
  expect(weekend.fixedDays).toEqual([0, 6]);
  expect(freeDaysThisWeek(weekend, { today: friday })).toEqual(['2026-03-28', '2026-03-29']);
  expect(nextFreeBlock(weekend, { today: friday })).toEqual({
    startISO: '2026-03-28',
    endISO: '2026-03-29',
    days: 2,
    includesToday: false,
  });
  expect(nextFreeBlock(weekend, { today: '2026-03-29' })).toMatchObject({ days: 1, includesToday: true });
  expect(nextFreeBlock(fixed([0, 1, 2, 3, 4, 5, 6]), { today: friday })).toMatchObject({
    days: 15,
    endISO: '2026-04-10',
  });
  expect(nextFreeBlock(fixed([]), { today: friday })).toBeNull();
  // On Saturday evening what can be planned is Sunday.
  expect(freeDaySignal(weekend, { now: new Date('2026-03-28T20:00') })).toMatchObject({
    todayFree: false,
    nextBlock: { startISO: '2026-03-29', days: 1, includesToday: false },
  });
  // Who works on Saturday is free on Sunday.
  const isBooked = (day: string) => day === '2026-03-28';
  expect(freeDaySignal(weekend, { now: new Date('2026-03-28T09:00'), isBooked })).toMatchObject({
    todayFree: false,
    nextBlock: { startISO: '2026-03-29', days: 1 },
  });
});

test('days off that change are asked for each week, and none is an answer', () => {
  const asked = setMode(fixed([6]), 'varies');
  expect([needsInitialAsk(unasked), needsInitialAsk(asked), needsWeeklyAsk(asked, friday)]).toEqual([
    true,
    false,
    true,
  ]);
  const none = setWeekDays(asked, '2026-03-23', []);
  expect([needsWeeklyAsk(none, friday), isFreeDay('2026-03-28', none)]).toEqual([false, false]);
  const thursday = setWeekDays(none, '2026-03-23', [4]);
  expect([isFreeDay('2026-03-26', thursday), isFreeDay('2026-04-02', thursday)]).toEqual([true, false]);
  expect(setMode(thursday, 'fixed').fixedDays).toEqual([6]);
  // In a week of which nothing was told the usual days are off.
  expect([isFreeDay('2026-04-04', thursday), isFreeDay('2026-04-05', thursday)]).toEqual([true, false]);
  expect(['2026-04-03', '2026-04-04', '2026-04-05'].map((day) => isFreeDay(day, unasked))).toEqual([
    false,
    true,
    true,
  ]);
  expect(isFreeDay('2026-04-04', fixed([]))).toBe(false);

  const weeks = Array.from({ length: 9 }, (_, week) => addDays('2026-05-04', 7 * week));
  const full = weeks.reduceRight((known, week) => setWeekDays(known, week, [1]), thursday);
  expect(Object.keys(full.weekOverrides)).toEqual(weeks.slice(1));
});

test('public holidays are days off for whoever asks with a country', () => {
  expect(isFreeDay('2026-12-25')).toBe(false);
  expect(isFreeDay('2026-12-25', unasked, { country: 'US' })).toBe(true);
  expect(freeDaysThisWeek(fixed([6]), { country: 'US', today: '2026-12-23' })).toEqual([
    '2026-12-25',
    '2026-12-26',
  ]);
});

test.each([
  ['2026-03-23T07:59', '2026-03-23T08:00'],
  ['2026-03-23T08:00', '2026-03-30T08:00'],
  ['2026-03-25T12:00', '2026-03-30T08:00'],
  ['2026-03-29T23:00', '2026-03-30T08:00'],
])('asked on %s, the next question comes on %s', (now, next) => {
  expect(nextWeeklyAskAt(unasked, new Date(now))).toEqual(new Date(next));
});

test('whatever else is kept with the days off stays', () => {
  const kept = { ...unasked, weeklyReminderOn: true, weeklyReminderId: 'n', dismissedUntilMs: 5, other: 1 };
  expect(setFixedDays(kept, [1])).toMatchObject({
    weeklyReminderOn: true,
    weeklyReminderId: 'n',
    dismissedUntilMs: 5,
    other: 1,
  });
  expect(normalizeFreeTime(7)).toMatchObject({ mode: null, fixedDays: [], weekOverrides: {} });
});
