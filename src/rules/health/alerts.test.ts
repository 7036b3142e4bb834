/*
 * Runs gentleAlerts on ten made-up days whose latest ones are worse in sleep, steps, pulse and
 * mood, and compares the sorted keys of its alerts with a list.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readMoodEntry } from '#/rules/mood/record';
import { gentleAlerts } from './alerts';

const TODAY = '2026-05-12';

/** A good week, and then so many days on which all of it got worse. */
function worseFor(days: number) {
  // Ten days fill the three recent and seven usual days that gentleAlerts compares; with days = 3
  // the worse ones, 10 to 12 May, are exactly the recent window.
  const past = Array.from({ length: 10 }, (_, ago) => ({
    day: addDays(TODAY, -ago),
    isWorse: ago < days,
    ago,
  }));
  // Adding ago % 3 keeps the usual values from being all equal.
  return {
    today: TODAY,
    healthDaily: Object.fromEntries(
      past.map(({ day, isWorse, ago }) => [
        day,
        {
          sleepMin: (isWorse ? 300 : 470) + (ago % 3),
          steps: (isWorse ? 900 : 8000) + (ago % 3),
          restHR: (isWorse ? 78 : 58) + (ago % 3),
          restHRSource: 'real' as const,
        },
      ]),
    ),
    mood: past.map(
      ({ day, isWorse }) =>
        readMoodEntry({ date: day, score: isWorse ? 1 : 4 + (day > '2026-05-06' ? 1 : 0) })!,
    ),
  };
}

test.each([
  ['an ordinary day', 3, false, ['mood', 'restHR', 'sleep', 'steps']],
  ['a hard day', 2, true, ['restHR']],
  ['a hard day after others', 3, true, ['mood', 'restHR']],
])('on %s only what matters is told', (_, days, isHard, keys) => {
  expect(
    gentleAlerts({ ...worseFor(days), isHard })
      .map(({ key }) => key)
      .sort(),
  ).toEqual(keys);
});
