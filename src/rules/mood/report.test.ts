/*
 * Feeds the weekly report one kind of record at a time and checks which metrics appear and how
 * they compare with the week before. The helpers place records by their distance from a fixed day:
 * 0 to 6 days ago is this week, 7 to 13 the one before.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readBudget } from '#/rules/money/record';
import { readMoodEntry } from './record';
import { type ReportInput, weeklyReport } from './report';

const TODAY = '2026-05-12';
const ago = (days: number) => addDays(TODAY, -days);
/**
 * Everything not given is empty, so a metric in the result comes from the part under test. The
 * cast lets a test pass records with only the fields it needs.
 */
const report = (part: object) =>
  weeklyReport(
    {
      sleep: [],
      mood: [],
      healthDaily: {},
      healthLive: null,
      activityLog: [],
      profile: null,
      budget: readBudget({}),
      ...part,
    } as ReportInput,
    TODAY,
  );
const moods = (...felt: [days: number, score: number][]) =>
  felt.map(([days, score]) => readMoodEntry({ date: ago(days), score }));
const nights = (from: number, hours: number) =>
  Array.from({ length: 7 }, (_, at) => ({ dateISO: ago(from + at), hours, quality: 3 }));
/**
 * All of them fall on one day, and the `id` keeps them apart.
 */
const spent = (from: number, count: number, category: string, amount = 10) =>
  Array.from({ length: count }, (_, at) => ({ id: `${from}-${at}`, amount, category, date: ago(from) }));

test('nothing is said of a week without records', () => {
  expect(report({})).toMatchObject({
    hasData: false,
    focus: null,
    missing: { nights: 3, moods: 3, calibration: 14, hasSpending: false },
  });
});

test('a mood is compared only with a week that has enough of them', () => {
  // Two moods share today, and 3.7 comes out only if the later one stands for the day: 4, 4 and 3
  // average 3.67.
  const week = moods([0, 2], [0, 4], [1, 4], [2, 3]);
  const few = report({ mood: [...week, ...moods([8, 1], [9, 1])] });
  expect(few.metrics).toEqual([
    expect.objectContaining({ key: 'mood', current: 3.7, previous: null, dir: 'flat' }),
  ]);
  // Three moods of 5 are enough to compare with: 3.7 - 5 is -1.3, or -26% of 5.
  const { metrics, focus } = report({ mood: [...week, ...moods([8, 5], [9, 5], [10, 5])] });
  expect(metrics[0]).toMatchObject({ delta: -1.3, deltaPct: -26, dir: 'down', better: false });
  expect(focus).toBe('mood');
});

// Seven nights that are an hour shorter add up to the 420 minutes of the week before.
test('less sleep debt is better', () => {
  const { metrics } = report({ sleep: [...nights(0, 7), ...nights(7, 6)] });
  expect(metrics.find(({ key }) => key === 'sleepDebt')).toMatchObject({
    current: 0,
    previous: 420,
    dir: 'down',
    better: true,
  });
});

// Three entries are the least a week needs. In the first case all categories are known, so only 30
// of the 60 counts; in the second none is, so the whole sum is given and marked as approximate.
test.each([
  ['what could have been kept', [...spent(1, 3, 'Comer fuera'), ...spent(1, 3, 'Niños')], 30, undefined],
  ['all of it where little is known', spent(1, 3, 'otros'), 30, true],
  ['no transfers', spent(1, 3, 'ocio').map((one) => ({ ...one, flow: 'transfer' })), undefined, undefined],
])('spending is %s', (_, expenses, current, approx) => {
  const [metric] = report({ budget: readBudget({ expenses }) }).metrics;
  expect([metric?.current, metric?.approx]).toEqual([current, approx]);
});

// Five deeds spread over three days, since `at % 3` puts the fourth and fifth on days already
// used. Experience is never a focus, so that stays null although there is a metric.
test('experience counts deeds, their days, and some deeds more', () => {
  const kinds = ['debt.cleared', 'a', 'b', 'c', 'd'];
  const activityLog = kinds.map((kind, at) => ({ kind, createdAt: `${ago(at % 3)}T10:00:00.000Z` }));
  const { metrics, focus } = report({ activityLog });
  expect(metrics.map(({ key, current }) => [key, current])).toEqual([['vazuXp', 48]]);
  expect(focus).toBeNull();
});
