import { expect, test } from 'vitest';
import { lastDays } from '#/core/days';
import type { MoodEntry } from '#/rules/mood/record';
import { dayOfLastNight } from './lastNight';
import { clampHours, isDoubted, qualityOfHours, readinessSign, sleepDebt, withNight } from './night';
import type { SleepNight } from './record';
import { sleepNeed } from './sleepNeed';
import { sleepScore } from './sleepScore';
import { bestWorstNight, lacksSleep, sleepEnergyLink, sleepStats } from './sleepStats';

const TODAY = '2026-05-12';
const slept = (...hours: number[]): SleepNight[] =>
  lastDays(TODAY, hours.length).map((dateISO, at) => ({ dateISO, hours: hours[at]!, quality: 3 }));

test.each<[string, SleepNight[], object]>([
  ['nobody slept yet', [], { label: 'empty', avg7: 0, idealMin: 450 }],
  ['two nights', slept(8, 8), { label: 'building', count7: 2 }],
  ['just long enough', slept(6.9, 6.9, 6.9), { label: 'solid', debtH: 1.8 }],
  ['short ones', slept(6, 6.5, 6.5), { label: 'shortNights', usualH: 6.5, debtMin: 210 }],
  ['no rhythm', slept(5, 10, 6, 9.5, 8, 11), { label: 'irregular' }],
])('a week of sleep: %s', (_, sleep, expected) => {
  expect(sleepStats({ sleep, today: TODAY })).toMatchObject(expected);
});

test.each([
  [[7.1, 7.2, 7.1, 7.2, 7.1], false],
  [[6.9, 6.9, 7, 6.9, 6.9, 6.9, 6.9], true],
])('nights of %j hours are alike, and lack too much sleep for praise: %s', (hours, isLacking) => {
  const stats = sleepStats({ sleep: slept(...hours), today: TODAY });
  expect([stats.label, lacksSleep(stats)]).toEqual(['solid', isLacking]);
});

test('the statistics take the night as it was written, over what the phone measured', () => {
  const healthDaily = { [TODAY]: { sleepMin: 420 } };
  expect(sleepStats({ healthDaily, sleep: slept(8), today: TODAY }).avg7).toBe(480);
  expect(bestWorstNight({ healthDaily, sleep: slept(7, 9, 9, 6), today: TODAY })).toMatchObject({
    best: { dateISO: '2026-05-10', hours: 9 },
    worst: { dateISO: TODAY, hours: 6 },
    spreadMin: 180,
  });
});

test('better moods after longer nights are a link from fourteen days on', () => {
  const sleep = slept(...Array.from({ length: 14 }, (_, at) => 6 + at / 5));
  const mood = sleep.map(
    ({ dateISO }, at) => ({ date: dateISO, score: 1 + Math.floor(at / 3) }) as MoodEntry,
  );
  expect(sleepEnergyLink({ sleep, mood, today: TODAY })).toMatchObject({ available: true, dir: 'up', n: 14 });
  expect(sleepEnergyLink({ sleep: sleep.slice(1), mood, today: TODAY })).toMatchObject({
    available: false,
    n: 13,
  });
});

test.each([
  ['its length alone', { sleepMin: 480 }, { score: 100, label: 'excelente', hasStages: false }],
  ['too little deep sleep', { sleepMin: 450, deepMin: 18, remMin: 100 }, { score: 88, hasStages: true }],
  ['the same at seventy', { sleepMin: 450, deepMin: 18, remMin: 80, profile: { age: 70 } }, { score: 100 }],
  ['6.8 hours at fifteen', { sleepMin: 408, profile: { age: 15 } }, { score: 51, label: 'regular' }],
  [
    'against fourteen nights of their own',
    { sleepMin: 450, deepMin: 45, deepPctBaseline: Array<number>(14).fill(10) },
    { score: 100, personalBands: true },
  ],
])('a night is judged by %s', (_, night, expected) => {
  expect(sleepScore(night)).toMatchObject(expected);
});

const nightsOf = (hours: number, count = 40) => slept(...Array<number>(count).fill(hours));

test.each<[string, number, SleepNight[], object]>([
  ['a goal of seven hours', 7, nightsOf(8), { sectionIntake: { wellness: { sleepGoal: 7 } } }],
  ['their usual nights', 7.5, nightsOf(7.5), {}],
  ['what is healthy at least', 7, nightsOf(5), {}],
  ['eight hours, while little is known', 8, nightsOf(6, 3), {}],
])('somebody needs %s', (_, hours, sleep, profile) => {
  const need = sleepNeed({ sleep, profile } as never, TODAY);
  expect(need / 60).toBe(hours);
  const debt =
    Math.round(
      10 *
        sleepDebt(
          sleep.slice(-7).map((night) => night.hours),
          hours,
        ),
    ) / 10;
  expect(sleepStats({ sleep, today: TODAY, idealMin: need }).debtH).toBe(debt);
});

test('a night that its sleeper calls bad isn’t praised, whatever the watch says', () => {
  const said = (hours: number, quality: number, watched: number | null = 7.5) =>
    isDoubted({ dateISO: TODAY, hours, quality }, watched, 8);
  expect([said(7.5, 1), said(6.5, 3), said(8.5, 5), said(7.5, 4), said(7.5, 0, null)]).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
});

test('a night that moves to another day takes the place of the one there', () => {
  const moved = { dateISO: '2026-05-12', hours: 6, quality: 2 };
  expect(withNight(slept(7, 8), moved, '2026-05-11')).toEqual([moved]);
});

test('hours are kept to a tenth, and tell something of the morning', () => {
  expect([7.3, 10.74, 30].map(clampHours)).toEqual([7.3, 10.7, 24]);
  expect([8.2, 7.7, 6, 5, 2].map(qualityOfHours)).toEqual([5, 4, 3, 2, 1]);
  const night = (hours: number, quality: number) => [{ dateISO: TODAY, hours, quality }];
  expect([readinessSign('normal', []), readinessSign(undefined, [])]).toEqual(['ok', null]);
  expect([night(9, 5), night(4, 1)].map((nights) => readinessSign(undefined, nights))).toEqual([
    'ready',
    'tired',
  ]);
});

test.each([
  ['after midnight', '2026-05-13T00:25', [], '2026-05-12'],
  [
    'who has slept already',
    '2026-05-13T03:10',
    [{ dateISO: '2026-05-13', hours: 6, quality: 4 }],
    '2026-05-13',
  ],
  ['in the morning', '2026-05-13T06:00', [], '2026-05-13'],
])('last night, %s', (_, now, sleep, day) => {
  expect(dayOfLastNight({ sleep }, new Date(now))).toBe(day);
});
