/*
 * Checks how a stored date and its rule unfold into occurrences, and how raw rules are read. The
 * table sends raw rules through readRule and compares wall-clock texts; the later tests hand over
 * finished rules to try time zones, very long series and the search for the next time. Clock
 * changes are part of it, so results depend on the zone in which the tests run.
 */
import { expect, test } from 'vitest';
import { localText, readRule } from './record';
import { nextOccurrence, occurrencesBetween, occursOnDay } from './recurrence';

/**
 * A rule that readRule turns down becomes null here, and the event then has its single date, as in
 * the row with an hourly frequency.
 */
const dates = (date: string, recur: object | null, from: string, to: string) =>
  occurrencesBetween({ date, recur: readRule(recur) }, from, to).map(localText);

// Each row holds a name, the anchor, the raw rule, the first and last day asked about, and the
// expected times. The skipped hour needs a zone that has no 02:30 on 29 March 2026, such as
// Europe/Madrid. For Mondays and Fridays from Wednesday 11 March, the places in the week are 0 and
// 4; Monday the 9th lies before the anchor and is passed over, so position 0 is the 13th, 1 the
// 16th and 2 the 20th. Asked from the 17th, the search starts at position 1 and moves to 2, so the
// count of 3 still ends on the 20th.
test.each([
  [
    'the 31st comes back after shorter months',
    '2026-01-31T10:00',
    { freq: 'monthly' },
    '2026-02-01',
    '2026-05-31',
    ['2026-02-28T10:00', '2026-03-31T10:00', '2026-04-30T10:00', '2026-05-31T10:00'],
  ],
  [
    '29 February in common and leap years',
    '2024-02-29T08:00',
    { freq: 'yearly' },
    '2025-01-01',
    '2028-12-31',
    ['2025-02-28T08:00', '2026-02-28T08:00', '2027-02-28T08:00', '2028-02-29T08:00'],
  ],
  [
    'nine o’clock stays nine o’clock when summer time begins',
    '2026-03-27T09:00',
    { freq: 'daily' },
    '2026-03-28',
    '2026-03-30',
    ['2026-03-28T09:00', '2026-03-29T09:00', '2026-03-30T09:00'],
  ],
  [
    'and when it ends, late in the evening',
    '2026-10-24T23:30',
    { freq: 'daily' },
    '2026-10-24',
    '2026-10-26',
    ['2026-10-24T23:30', '2026-10-25T23:30', '2026-10-26T23:30'],
  ],
  [
    'an hour that is skipped is held later that day',
    '2026-03-28T02:30',
    { freq: 'daily' },
    '2026-03-28',
    '2026-03-30',
    ['2026-03-28T02:30', '2026-03-29T03:30', '2026-03-30T02:30'],
  ],
  [
    'three times in all',
    '2026-03-10T09:00',
    { freq: 'daily', count: 3 },
    '2026-03-01',
    '2026-04-01',
    ['2026-03-10T09:00', '2026-03-11T09:00', '2026-03-12T09:00'],
  ],
  [
    'the whole last day belongs to it',
    '2026-03-09T21:00',
    { freq: 'daily', until: '2026-03-10T08:00' },
    '2026-03-01',
    '2026-04-01',
    ['2026-03-09T21:00', '2026-03-10T21:00'],
  ],
  [
    'whichever end comes first',
    '2026-03-09T21:00',
    { freq: 'daily', until: '2026-03-12', count: 2 },
    '2026-03-01',
    '2026-04-01',
    ['2026-03-09T21:00', '2026-03-10T21:00'],
  ],
  [
    'Mondays and Fridays from a Wednesday on',
    '2026-03-11T18:00',
    { freq: 'weekly', byweekday: [5, 1], count: 3 },
    '2026-03-01',
    '2026-04-01',
    ['2026-03-13T18:00', '2026-03-16T18:00', '2026-03-20T18:00'],
  ],
  [
    'the same, asked about its end alone',
    '2026-03-11T18:00',
    { freq: 'weekly', byweekday: [5, 1], count: 3 },
    '2026-03-17',
    '2026-04-01',
    ['2026-03-20T18:00'],
  ],
  [
    'every second Tuesday',
    '2026-03-10T18:00',
    { freq: 'weekly', interval: 2, byweekday: [2] },
    '2026-03-10',
    '2026-04-10',
    ['2026-03-10T18:00', '2026-03-24T18:00', '2026-04-07T18:00'],
  ],
  [
    'every other weekend',
    '2026-05-16T10:00',
    { freq: 'weekly', interval: 2, byweekday: [0, 6] },
    '2026-05-01',
    '2026-06-10',
    ['2026-05-16T10:00', '2026-05-17T10:00', '2026-05-30T10:00', '2026-05-31T10:00'],
  ],
  [
    'an end before its beginning',
    '2026-03-10T18:00',
    { freq: 'daily', until: '2026-03-09' },
    '2026-01-01',
    '2027-01-01',
    [],
  ],
  [
    'no known frequency',
    '2026-03-10T18:00',
    { freq: 'hourly' },
    '2026-01-01',
    '2027-01-01',
    ['2026-03-10T18:00'],
  ],
  ['no date', '', { freq: 'daily' }, '2026-01-01', '2027-01-01', []],
])('%s', (_, date, recur, from, to, expected) => {
  expect(dates(date, recur, from, to)).toEqual(expected);
});

test('a rule is read whatever its numbers are written as', () => {
  // Both spellings of 1 become one weekday because duplicates go after the numbers are read; 7 is
  // out of range and x is no number.
  expect(readRule({ freq: 'weekly', interval: '3', byweekday: ['1', 1, 7, 'x'] })).toEqual({
    freq: 'weekly',
    interval: 3,
    byweekday: [1],
  });
  // An interval below 1 falls back to 1, while a useless count or end is left out, which leaves
  // the series open.
  expect(readRule({ freq: 'daily', interval: -2, count: 0, until: 'never' })).toEqual({
    freq: 'daily',
    interval: 1,
  });
  expect(readRule({ freq: 'none' })).toBeNull();
});

test('somebody who has travelled finds a series at the same clock time', () => {
  // The same object serves every zone, so whatever seriesOf remembers of it must hold clock parts
  // and day numbers, not instants.
  const yoga = { date: '2026-05-12T19:00', recur: { freq: 'weekly', interval: 1 } } as const;
  const days = ['2026-05-12', '2026-05-19'] as const;
  const home = process.env.TZ;
  for (const zone of ['Europe/Madrid', 'America/Lima', 'Asia/Tokyo']) {
    process.env.TZ = zone;
    expect(occurrencesBetween(yoga, days[0], days[1]).map(localText)).toEqual(
      days.map((day) => `${day}T19:00`),
    );
  }
  process.env.TZ = home;
});

test('the next time is found however far the series has run, and not after its end', () => {
  const daily = { date: '1990-01-01T07:00', recur: { freq: 'daily', interval: 1 } } as const;
  // Months count from 0, so this is 10 March at 07:01, one minute too late for that day's
  // occurrence.
  expect(localText(nextOccurrence(daily, new Date(2026, 2, 10, 7, 1))!)).toBe('2026-03-11T07:00');
  // Nine times from 1 January 1990 end on the 9th, long before the moment asked about.
  expect(nextOccurrence({ ...daily, recur: { ...daily.recur, count: 9 } }, new Date(2026, 2, 10))).toBeNull();
  expect(nextOccurrence({ date: '1990-01-01T07:00' }, new Date(2026, 2, 10))).toBeNull();
  // The window opens at 08:00, after that day's 07:00, and closes before the next one.
  expect(occursOnDay(daily, new Date(2026, 2, 10, 8), new Date(2026, 2, 10, 23))).toBeNull();
  // More than 13,000 days lie in this range; the default limit cuts the list at 400.
  expect(occurrencesBetween(daily, '1990-01-01', '2026-03-10')).toHaveLength(400);
});
