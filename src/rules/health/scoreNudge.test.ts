import { expect, test } from 'vitest';
import { bandOf, type DayScore } from './dayScore';
import { planScoreBandNudge, readNudgeMemo } from './scoreNudge';

const at = (day: number, hour: number) => new Date(2026, 4, day, hour);
const scored = (
  score: number,
  sleep = 20,
  key: DayScore['breakdown'][number]['key'] = 'activity',
): DayScore => ({
  score,
  label: bandOf(score),
  breakdown: [
    { key: 'sleep', contributo: sleep, note: '~7h sleep' },
    { key, contributo: 20, note: '~8k steps today' },
  ],
});

test('one word an evening, and only when the day has clearly left its band', () => {
  let memo = readNudgeMemo(null);
  const look = (day: number, hour: number, score: DayScore | null) => {
    const plan = planScoreBandNudge({ scoreObj: score, memo, now: at(day, hour) });
    memo = plan.memo;
    return plan;
  };
  const evenings: [number, number, DayScore | null, string][] = [
    [11, 17, scored(60), 'outside-window'],
    [11, 19, scored(60), 'first-band'],
    [12, 18, null, 'no-score'],
    [12, 18, scored(74), 'not-confirmed'],
    [12, 19, scored(76, 30), 'band-changed'],
    [12, 20, scored(77), 'already-pushed'],
    [13, 19, scored(30, 20, 'mood'), 'signals-changed'],
    [14, 19, scored(70, 20, 'mood'), 'band-changed'],
  ];
  const plans = evenings.map(([day, hour, score]) => look(day, hour, score));
  expect(plans.map(({ reason }) => reason)).toEqual(evenings.map(([, , , reason]) => reason));
  expect(plans[4]).toMatchObject({
    dir: 'up',
    why: { key: 'sleep', delta: 10 },
    whenMs: at(12, 19).getTime() + 900_000,
  });
});
