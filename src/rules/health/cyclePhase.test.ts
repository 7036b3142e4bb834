import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readCycle } from './cycle';
import { cyclePhase } from './cyclePhase';
import { predictCycle } from './prediction';

test('a period that has ended is over, and one that goes on isn’t', () => {
  const phaseOn = (endISO: string, day: string) =>
    cyclePhase(readCycle({ periods: [{ startISO: '2026-05-10', endISO }] }), day);
  expect(phaseOn('2026-05-12', '2026-05-13')).toBe('follicular');
  expect(phaseOn('2026-05-17', '2026-05-16')).toBe('menstrual');
});

test('the days of a cycle of 28 fall into four phases, before the first period too', () => {
  // The clocks change in this cycle: a day of 23 hours is still one day.
  const cycle = readCycle({ periods: ['2026-03-20'] });
  const phaseOn = (day: number) => cyclePhase(cycle, addDays('2026-03-20', day));
  const lastDays = { menstrual: 4, follicular: 12, ovulation: 15, luteal: 27 };
  let day = 0;
  for (const [phase, last] of Object.entries(lastDays))
    for (; day <= last; day++) expect([day, phaseOn(day), phaseOn(day - 28)]).toEqual([day, phase, phase]);
  expect(cyclePhase(readCycle(null))).toBeNull();
});

test.each([21, 24, 35])('with cycles of %i days the phase agrees with the prediction', (length) => {
  // The settings still say 28.
  const cycle = readCycle({ periods: [0, 1, 2].map((at) => addDays('2026-01-01', at * length)) });
  const start = cycle.periods[0]!.startISO;
  const ovulation = predictCycle(cycle.periods, {}, start).ovulationISO!;
  expect(cyclePhase(cycle, ovulation)).toBe('ovulation');
  expect(cyclePhase(cycle, addDays(ovulation, 1))).toBe('luteal');
  expect(cyclePhase(cycle, addDays(start, length - 1))).toBe('luteal');
});
