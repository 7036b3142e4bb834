import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { cyclePhase } from './cyclePhase';

test('the days of a cycle of 28 fall into four phases, before the first period too', () => {
  // The clocks change in this cycle: a day of 23 hours is still one day.
  const cycle = { periods: [{ startISO: '2026-03-20' }] };
  const phaseOn = (day: number) => cyclePhase(cycle, addDays('2026-03-20', day));
  const lastDays = { menstrual: 4, follicular: 12, ovulation: 15, luteal: 27 };
  let day = 0;
  for (const [phase, last] of Object.entries(lastDays))
    for (; day <= last; day++) expect([day, phaseOn(day), phaseOn(day - 28)]).toEqual([day, phase, phase]);
  expect(cyclePhase({ periods: ['?'] })).toBeNull();
});
