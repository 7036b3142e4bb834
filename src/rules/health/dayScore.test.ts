/*
 * Checks the score of one fixed day against made-up days and nights before it: when there is a
 * score at all, which number and notes come out, and what is said to cost the day most.
 * `todayScore` gives the score and its breakdown; `windowsOf` and `bestAndCostliest` turn that
 * into the cost, which may be null even at a score of 60.
 */
import { expect, test } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import type { MoodEntry } from '#/rules/mood/record';
import { type DayScoreInput, todayScore } from './dayScore';
import type { HealthDay, HealthDays, HealthReading, SleepNight } from './record';
import { bestAndCostliest, windowsOf } from './windows';

const TODAY = '2026-05-12';
/**
 * These end yesterday, so a test that needs a night of today has to add it.
 */
const nights = (count: number): SleepNight[] =>
  lastDays(addDays(TODAY, -1), count).map((dateISO) => ({ dateISO, hours: 7.5, quality: 3 }));
/**
 * Thirty days alike set what is usual. A field that `today` leaves out stays missing and isn't
 * filled from them.
 */
const weeks = (usual: HealthDay, today: HealthDay): HealthDays => ({
  ...Object.fromEntries(lastDays(addDays(TODAY, -1), 30).map((day) => [day, usual])),
  [TODAY]: today,
});
/**
 * The cast hides that the other fields are undefined; only steps and active energy start at 0.
 */
const live = (fields: Partial<HealthReading>) => ({ steps: 0, activeKcal: 0, ...fields }) as HealthReading;
const mood = (...scores: number[]) => scores.map((score) => ({ date: TODAY, score }) as MoodEntry);
const USUAL: HealthDay = { sleepMin: 450, steps: 1000, restHR: 55, restHRSource: 'real' };

// 12 nights and today's make 13, one too few; 13 and today's make 14. Even 20 nights give no score
// without one of today.
test('the fourteenth night brings the first score; a night of yesterday is none of today', () => {
  const typed = { dateISO: TODAY, hours: 7.5, quality: 3 };
  expect(todayScore({ sleep: [...nights(12), typed], today: TODAY })).toBeNull();
  expect(todayScore({ sleep: [...nights(13), typed], today: TODAY })).toMatchObject({
    score: 100,
    label: 'genial',
  });
  expect(todayScore({ sleep: nights(20), today: TODAY })).toBeNull();
});

// The whole list of notes is compared, so a part that must stay out is checked as well: 500 steps
// against the usual 1000 leave neither a note nor a loss where moving more is ruled out. Zero
// steps bring the score to 0 after weeks with steps, but cost nothing after weeks that hold sleep
// alone. A typed night of 7 hours leaves the 14 of the measured 4 hours as it is and only changes
// the note.
test.each<[string, DayScoreInput, number, string[]]>([
  ['a short night', { healthDaily: weeks(USUAL, { sleepMin: 240 }) }, 14, ['~4 h sleep']],
  [
    'the last of two moods',
    { healthDaily: weeks(USUAL, { sleepMin: 430 }), mood: mood(5, 3) },
    78,
    ['~7.2 h sleep', 'mood steady'],
  ],
  [
    'a night that its user remembers otherwise',
    { healthDaily: weeks(USUAL, { sleepMin: 240 }), sleep: [{ dateISO: TODAY, hours: 7, quality: 3 }] },
    14,
    ['~4 h sleep, says your watch'],
  ],
  [
    'far more than this person is used to',
    { healthDaily: weeks({ ...USUAL, activeKcal: 125 }, { steps: 12_000, activeKcal: 600 }) },
    85,
    ['~12k steps today'],
  ],
  [
    'a morning in bed',
    { healthDaily: weeks(USUAL, {}), healthLive: live({}) },
    0,
    ['no movement logged yet'],
  ],
  [
    'few steps of somebody whom nobody should urge to more',
    { healthDaily: weeks(USUAL, { sleepMin: 450, steps: 500 }), limits: { mustNotMoveMore: true } },
    100,
    ['~7.5 h sleep'],
  ],
  [
    'a store that tells of sleep alone',
    { healthDaily: weeks({ sleepMin: 450 }, {}), healthLive: live({ sleepMin: 450 }) },
    100,
    ['~7.5 h sleep'],
  ],
  [
    'a pulse far above the usual',
    { healthDaily: weeks(USUAL, { restHR: 62 }) },
    0,
    ['resting pulse elevated'],
  ],
  [
    'the usual pulse, on beta blockers',
    { healthDaily: weeks(USUAL, { restHR: 55 }), medsAffectingHR: ['betaBlocker'] },
    60,
    ['resting pulse slowed by your medicine'],
  ],
])('%s', (_, input, score, notes) => {
  const scored = todayScore({ ...input, today: TODAY, isEN: true });
  expect([scored?.score, scored?.breakdown.map(({ note }) => note)]).toEqual([score, notes]);
});

test.each([
  [4, null],
  [2, 'mood'],
])('with a mood of %i, what the day lacks is %s', (score, costs) => {
  // Sleep is as long as usual, so the mood alone tips the answer.
  const healthDaily = weeks(USUAL, { sleepMin: 450 });
  const scored = todayScore({ healthDaily, mood: mood(score), today: TODAY })!;
  expect(bestAndCostliest(windowsOf(scored)).costs).toBe(costs);
});

// The same day scores 60 in the table above, with a note on the pulse, yet the pulse must not be
// named as a cost.
test('with beta blockers no pulse is said to weigh on the day', () => {
  const input = { healthDaily: weeks(USUAL, { restHR: 55 }), today: TODAY };
  const scored = todayScore({ ...input, medsAffectingHR: ['betaBlocker'] })!;
  expect(bestAndCostliest(windowsOf(scored)).costs).toBeNull();
});

test.each([
  ['a half marathon', { steps: 24_800, activeKcal: 1500 }, null],
  ['a few steps', { steps: 300 }, 'activity'],
])('after %s, %o, what the day lacks is %s', (_, moved, costs) => {
  // Against the usual 8000 steps, 24,800 are no shortfall however far off they lie, while 300 are.
  // Sleep stays at its usual 450 minutes so that it doesn't become the answer.
  const healthDaily = weeks({ ...USUAL, steps: 8000, activeKcal: 250 }, { sleepMin: 450, ...moved });
  expect(bestAndCostliest(windowsOf(todayScore({ healthDaily, today: TODAY })!)).costs).toBe(costs);
});
