/*
 * Checks the fasting rules against fixed moments of March 2026, from daily eating windows and
 * logged fasts to phases, protocols and foods. Small helpers build dates and log events, which go
 * through the real functions and are compared with literal results. Wherever the current time
 * matters to a result, it is passed in or follows from the data, so no fake clock is needed. The
 * clock format is the one setting changed outside the arguments.
 */
import { describe, expect, test } from 'vitest';
import { HOUR } from '#/core/days';
import { FASTING_PROTOCOLS, PROTOCOLS } from '#/data/fasting/protocols';
import { hasText } from '#/i18n/t';
import { setClockPref } from '#/i18n/time';
import { breakSuggestions, breakTier, countInPantry } from './breakFast';
import { computeEpisodes, episodeRank, fastingStats, fastStartWithin } from './log';
import {
  FAST_PHASES,
  hoursIntoFast,
  hoursToNextPhase,
  nextPhase,
  phaseAtHours,
  protocolByCode,
} from './phases';
import { type FastingLogEvent, readFasting } from './record';
import { runningFast, toldEnd } from './running';
import {
  currentPhase,
  formatHHMM24,
  formatRemaining,
  hoursFasted,
  parseHHMM,
  progressOf,
  windowFor,
} from './window';

/**
 * Months count from zero, so 2 is March. The date is built in local time, which keeps the expected
 * wall-clock hours the same in whatever zone the tests run.
 */
const at = (day: number, hour: number, minute = 0, second = 0) =>
  new Date(2026, 2, day, hour, minute, second);
const event = (type: 'fast' | 'eat', when: Date): FastingLogEvent => ({
  id: `${type}${when.getTime()}`,
  type,
  atISO: when.toISOString(),
  dateISO: '',
});
/** Fasts of so many hours that ended at noon of these days of March 2026; the 2nd is a Monday. */
const fasts = (hours: number, ...days: number[]) =>
  days.flatMap((day) => [
    event('fast', new Date(at(day, 12).getTime() - hours * HOUR)),
    event('eat', at(day, 12)),
  ]);

describe('the eating window', () => {
  // Windows are minutes since midnight and wrap at 1440: 20:00 plus 8 hours is 1680, hence 240. An
  // unknown protocol gets the 16:8 window, and a custom one with a single bound is given 8 hours.
  test.each([
    ['16:8', undefined, undefined, [720, 1200]],
    ['16:8', '20:00', undefined, [1200, 240]],
    ['OMAD', '18:00', undefined, [1080, 1140]],
    ['nobody knows', undefined, undefined, [720, 1200]],
    ['custom', undefined, '20:00', [720, 1200]],
    ['custom', '10:00', undefined, [600, 1080]],
    ['custom', '23:00', '06:30', [1380, 390]],
    ['custom', '25:00', undefined, null],
  ])('of %s from %s to %s', (protocol, start, end, window) => {
    // An unreadable time gives null, which cannot be destructured, hence the empty object. The
    // check is for undefined because a start of 0 is a real midnight.
    const { eatStart, eatEnd } = windowFor(protocol, start, end) ?? {};
    expect(eatStart === undefined ? null : [eatStart, eatEnd]).toEqual(window);
  });

  // Whole minutes are expected beside exact milliseconds: 7,160,000 ms is 119 minutes and 20
  // seconds, reported as 119. The row for the 28th needs a zone that skips an hour that night,
  // since 22:00 to noon is then 13 hours, or 780 minutes, instead of 14.
  test.each([
    [at(3, 12), 'eating', 480, 28_800_000, '20:00'],
    [at(3, 10, 0, 40), 'fasting', 119, 7_160_000, '12:00'],
    [at(3, 2), 'fasting', 600, 36_000_000, '12:00'],
    [at(3, 19, 59, 59), 'fasting', 960, 57_601_000, '12:00'],
    // The clocks go forward in this night.
    [at(28, 22), 'fasting', 780, 46_800_000, '12:00'],
  ])('at %s one is %s', (moment, phase, minRemaining, msRemaining, nextHHMM) => {
    setClockPref('24h');
    const status = currentPhase(windowFor('16:8'), moment);
    expect(status).toEqual({ phase, minRemaining, msRemaining, nextHHMM });
  });

  test('may run over midnight', () => {
    const late = windowFor('16:8', '20:00')!;
    // The window runs from 20:00 to 04:00 and its end is exclusive, so 04:00 sharp is already
    // fasting.
    expect([at(3, 23), at(3, 3), at(3, 4)].map((moment) => currentPhase(late, moment).phase)).toEqual([
      'eating',
      'eating',
      'fasting',
    ]);
    // Midnight is 4 hours into the 8 of eating, and noon is 8 hours into the 16 of fasting.
    expect([progressOf('eating', late, at(3, 0)), progressOf('fasting', late, at(3, 12))]).toEqual([
      0.5, 0.5,
    ]);
    expect([hoursIntoFast(late, at(3, 6)), hoursIntoFast(late, at(3, 23)), hoursIntoFast(null)]).toEqual([
      2, 0, 0,
    ]);
  });

  test('its times are read and written', () => {
    expect([parseHHMM(' 20:00 '), parseHHMM('24:00'), parseHHMM(7)]).toEqual([1200, null, null]);
    // Minutes outside a day wrap round, so -15 becomes 1425, or 23:45. Because map also passes the
    // index, a second parameter added to this function would receive it here.
    expect([-15, 1440, Number.NaN].map(formatHHMM24)).toEqual(['23:45', '00:00', '00:00']);
    expect([0, -5, HOUR, 1.5 * HOUR].map(formatRemaining)).toEqual(['0m', '0m', '1h', '1h 30m']);
    expect([hoursFasted(at(3, 8), at(3, 9, 30)), hoursFasted(at(3, 8), at(3, 7)), hoursFasted('x')]).toEqual([
      1.5, 0, 0,
    ]);
  });
});

describe('the log of fasts', () => {
  test('pairs each start with the meal that ended it, by their instants', () => {
    // The events are out of order on purpose. Sorted, the start at 20:00 replaces the one at
    // 18:00, giving 16 hours until noon, and the meal at 14:00 finds no fast to end.
    const log = [
      event('eat', at(3, 12)),
      event('fast', at(2, 18)),
      event('fast', at(2, 20)),
      event('eat', at(3, 14)),
      event('fast', at(3, 21)),
    ];
    const episodes = computeEpisodes(log, at(3, 22));
    // An episode is dated by the day it ended, so the first belongs to the 3rd. The running one
    // has no end and is measured up to the given now.
    expect(episodes).toMatchObject([
      { hours: 16, dateISO: '2026-03-03', endISO: at(3, 12).toISOString() },
      { hours: 1, dateISO: '2026-03-03', endISO: null },
    ]);
  });

  test('forgets a fast that nobody could have kept, and one of no length', () => {
    expect(computeEpisodes(fasts(336, 20))).toEqual([]);
    expect(computeEpisodes(fasts(0, 20))).toEqual([]);
    expect(computeEpisodes([event('fast', at(1, 0))], at(20, 0))).toEqual([]);
  });

  test('ranks a fast as long as the longest first', () => {
    const log = [...fasts(16, 2, 3), ...fasts(18, 5)];
    // The rank is one more than the number of longer fasts: 17 hours has only the 18 above it,
    // while 12 has all three.
    expect([18, 17, 12].map((hours) => episodeRank(log, hours))).toEqual([1, 2, 4]);
  });

  const streakOn = (day: number, log: FastingLogEvent[], options = {}) => {
    const { streak, graceUsed } = fastingStats(log, { now: at(day, 20), ...options });
    return [streak, graceUsed];
  };

  // Weeks start on Monday, and a forgiven day counts towards the streak: 11 to 15 with the 13th
  // missing gives 5. With the 12th and 14th both missing, the second gap ends it at 3. The gaps on
  // the 8th and 10th fall in different weeks, so both are forgiven. With no fast today or
  // yesterday the streak is 0, even with a grace day unspent.
  test.each([
    ['a day is forgiven once a week', 15, [11, 12, 14, 15], {}, [5, 1]],
    ['unless nothing is forgiven', 15, [11, 12, 14, 15], { graceDays: 0 }, [2, 0]],
    ['two gaps in one week are one too many', 15, [10, 11, 13, 15], {}, [3, 1]],
    ['in two weeks they are not', 11, [5, 6, 7, 9, 11], {}, [7, 2]],
    ['today is still open', 16, [14, 15], {}, [2, 0]],
    ['yesterday is not', 17, [14, 15], {}, [0, 0]],
    ['where the clocks change', 30, [28, 29, 30], {}, [3, 0]],
  ])('counts a streak: %s', (_, today, days, options, expected) => {
    expect(streakOn(today, fasts(16, ...days), options)).toEqual(expected);
  });

  test('sums up what was fasted', () => {
    const log = [...fasts(16, 2), ...fasts(11.9, 3), event('fast', at(4, 9))];
    // The running fast stays out of the totals and the average, where 27.9 / 2 comes out as 14.
    // The 11.9 hours count there too, but fall short of the 12 a streak day needs.
    expect(fastingStats(log, { now: at(4, 12) })).toMatchObject({
      best: 16,
      avg7d: 14,
      totalHours: 27.9,
      completedCount: 2,
      minHours: 12,
      streak: 0,
      active: { hours: 3 },
    });
    // The hours a day needs follow the goal, held between 8 and 12.
    expect([20, 10, 6].map((goalHours) => fastingStats([], { goalHours }).minHours)).toEqual([12, 10, 8]);
  });

  test('a fast begins neither in the future nor before the last meal', () => {
    const log = fasts(16, 3);
    const begin = (wanted: Date) => fastStartWithin(log, wanted, at(3, 20));
    // 22:00 is pulled back to now, 09:00 is pushed on to the meal at noon, and 15:00 lies between
    // them and stays.
    expect([at(3, 22), at(3, 9), at(3, 15)].map(begin)).toEqual([at(3, 20), at(3, 12), at(3, 15)]);
  });
});

// A bare hour has to be given a day between the start at 20:50 on the 2nd and now, 18:00 on the
// 3rd. 12:34 fits only on the 3rd; 19:00 is too early on the 2nd and still ahead on the 3rd, hence
// null.
test.each([
  ['today’s lunch, after last night’s dinner was noted late', at(2, 22, 20), '12:34', at(3, 12, 34)],
  ['the same, after it was noted at midnight', at(3, 0, 15), '12:34', at(3, 12, 34)],
  ['earlier than the dinner was noted', at(2, 22, 20), '21:30', at(2, 21, 30)],
  ['after it was noted', at(2, 22, 20), '23:00', null],
  ['still ahead', at(2, 22, 20), '19:00', null],
  ['later than the goal, of a fast that seemed forgotten', at(3, 12, 50), '14:00', at(3, 14)],
])('somebody says at which hour they ate: %s', (_, ateAt, clock, end) => {
  const state = { log: [], startedAt: at(2, 20, 50).toISOString(), ateISO: ateAt.toISOString() };
  const now = at(3, 18);
  expect(toldEnd(runningFast(state, now)!, clock, now)).toEqual(end);
});

test('a stored state whose start contradicts its log is put right', () => {
  const meal = event('eat', at(3, 12));
  // The fast is listed after the meal but begins an hour before it, so both the start and its log
  // entry move to noon. In the next case the meal is listed after the fast and ends it, leaving no
  // start.
  const moved = readFasting({ startedAt: at(3, 11), log: [meal, event('fast', at(3, 11))] });
  expect(moved).toMatchObject({
    startedAt: meal.atISO,
    log: [{ type: 'eat' }, { type: 'fast', atISO: meal.atISO }],
  });
  expect(
    readFasting({ startedAt: at(3, 9).toISOString(), log: [event('fast', at(3, 9)), meal] }).startedAt,
  ).toBeNull();
  expect(readFasting({ startedAt: at(3, 13).toISOString(), log: [meal] }).startedAt).toBe(
    at(3, 13).toISOString(),
  );
});

test('the body goes through its phases in order', () => {
  expect(FAST_PHASES[0]?.minHours).toBe(0);
  const hours = FAST_PHASES.map(({ minHours }) => minHours);
  // Sorting works in place, so a copy is sorted; otherwise the array would be compared with
  // itself. The comparator is needed because the default order compares numbers as text.
  expect(hours).toEqual([...hours].sort((a, b) => a - b));
  const second = FAST_PHASES[1]!;
  expect(phaseAtHours(second.minHours)).toBe(second);
  expect(phaseAtHours(second.minHours - 0.1)).toBe(FAST_PHASES[0]);
  expect(hoursToNextPhase(second.minHours - 1)).toBe(1);
  expect([nextPhase(300), hoursToNextPhase(300)]).toEqual([null, null]);
});

test('every protocol has its texts and its page in the catalogue', () => {
  for (const { id, i18nKey, fastHours } of PROTOCOLS) {
    expect(hasText(`fasting.protocol.${i18nKey}.desc`), id).toBe(true);
    expect(protocolByCode(id)?.fastHours ?? null, id).toBe(fastHours);
  }
  // The loop visits only PROTOCOLS, so the equal length is what reveals a surplus entry in the
  // other list.
  expect(FASTING_PROTOCOLS).toHaveLength(PROTOCOLS.length);
});

describe('what to end a fast with', () => {
  // Lower bounds are inclusive: 16 is already medium and 24 long. Negative hours fall into the
  // short tier.
  test.each([
    [15.99, 'short', 9],
    [16, 'medium', 10],
    [24, 'long', 7],
    [-3, 'short', 9],
  ])('after %d hours, a %s one, there are %i foods', (hours, tier, count) => {
    expect(breakTier(hours)).toBe(tier);
    expect(breakSuggestions(hours, [])).toHaveLength(count);
  });

  test.each([
    ['vegan', 'bone-broth fermented avocado cooked-veg banana berries oats'],
    ['vegetarian', 'bone-broth yogurt fermented egg avocado cooked-veg banana berries oats'],
    ['keto', 'bone-broth yogurt fermented egg avocado cooked-veg berries fish'],
  ] as const)('a %s diet has only its own foods', (diet, keys) => {
    // Twenty hours is the medium tier, whose ten foods are filtered without changing their order.
    // Vegetarian loses only fish, keto loses banana and oats.
    expect(breakSuggestions(20, [], diet).map(({ key }) => key)).toEqual(keys.split(' '));
  });

  test('what is at home comes first, found by whole words', () => {
    // Eggplant must not pass for egg, and the berries must be found although their two words are
    // swapped.
    const pantry = ['Yogur griego', 'Huevos camperos', 'Rojos frutos', 'Piña', 'Eggplant', 'Té'].map(
      (name) => ({ name }),
    );
    const foods = breakSuggestions(20, pantry);
    expect(foods.slice(0, 4).map(({ key, pantryName }) => [key, pantryName])).toEqual([
      ['yogurt', 'Yogur griego'],
      ['egg', 'Huevos camperos'],
      ['berries', 'Rojos frutos'],
      ['bone-broth', ''],
    ]);
    // Matched foods are counted, not pantry items: three, although six names were given.
    expect(countInPantry(foods)).toBe(3);
  });
});
