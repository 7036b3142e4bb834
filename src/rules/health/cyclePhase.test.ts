/*
 * Checks which phase a day gets in cycles that `readCycle` builds from short lists of periods. The
 * noted, logged or learned length of a period decides where the menstrual days end, and the
 * learned length of the cycle moves ovulation. `cyclePhase`, the calendar and the ring must agree
 * on the last day of a period, and `cyclePhase` must agree with `predictCycle` on ovulation.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { NO_LIMITS } from '#/rules/profile/safety';
import { readCycle } from './cycle';
import { calendarOf } from './cycleCalendar';
import { cyclePhase } from './cyclePhase';
import { cycleRing, cycleToday } from './cycleToday';
import { predictCycle } from './prediction';

// With nothing set a period lasts 5 days, yet a noted end wins both ways: 13 May is day 4 but
// over, 16 May is day 7 and still menstrual.
test('a period that has ended is over, and one that goes on isn’t', () => {
  const phaseOn = (endISO: string, day: string) =>
    cyclePhase(readCycle({ periods: [{ startISO: '2026-05-10', endISO }] }), day);
  expect(phaseOn('2026-05-12', '2026-05-13')).toBe('follicular');
  expect(phaseOn('2026-05-17', '2026-05-16')).toBe('menstrual');
});

type Noted = { logs?: object; endISO?: string; periods?: object[] };
const bled = (flow: string, ...days: number[]) =>
  Object.fromEntries(days.map((day) => [addDays('2026-05-12', day), { flow }]));
const lasting = (...lengths: number[]) =>
  lengths.map((days, at) => {
    const startISO = addDays('2026-04-14', -28 * at);
    return { startISO, endISO: addDays(startISO, days - 1) };
  });

// Light bleeding on offsets 8 to 10 stretches the period to offset 9, the last one looked at; the
// unlogged days before it don't matter.
test.each([
  ['as long as set', {}, 5],
  ['as long as bleeding is logged', { logs: bled('medium', 0, 1, 2, 3, 4, 5, 6) }, 7],
  ['ten days at most', { logs: bled('light', 8, 9, 10) }, 10],
  ['no longer for spotting', { logs: bled('spotting', 5, 6) }, 5],
  ['as long as the ones before', { periods: lasting(6, 7) }, 7],
  ['as long as set, while one end is known', { periods: lasting(7) }, 5],
  ['until its noted end', { endISO: '2026-05-14', logs: bled('medium', 5), periods: lasting(6, 7) }, 3],
])('a period lasts %s', (_, { logs, endISO, periods = [] }: Noted, days) => {
  const cycle = readCycle({ periods: [{ startISO: '2026-05-12', endISO }, ...periods], logs });
  const today = addDays('2026-05-12', 11);
  const now = cycleToday(cycle, today, NO_LIMITS);
  const markOf = calendarOf(cycle, now);
  const beads = cycleRing(cycle, now, today);
  // Both sides of the edge: of 7 days, offset 6 still belongs and 7 doesn't. The ring starts on
  // the first day of the period, so an offset is also its index.
  for (const [at, isPeriod] of [[days - 1, true] as const, [days, false] as const]) {
    const day = addDays('2026-05-12', at);
    expect([
      cyclePhase(cycle, day) === 'menstrual',
      markOf(day)?.phase === 'menstrual',
      beads[at]!.kind === 'period',
    ]).toEqual([isPeriod, isPeriod, isPeriod]);
  }
});

test('the days of a cycle of 28 fall into four phases, before the first period too', () => {
  // The clocks change in this cycle: a day of 23 hours is still one day.
  const cycle = readCycle({ periods: ['2026-03-20'] });
  const phaseOn = (day: number) => cyclePhase(cycle, addDays('2026-03-20', day));
  const lastDays = { menstrual: 4, follicular: 12, ovulation: 15, luteal: 27 };
  let day = 0;
  // `day` lives outside both loops, so a phase goes on where the one before it ended. Before the
  // first period the count wraps round: offset -1 reads as 27, which is luteal.
  for (const [phase, last] of Object.entries(lastDays))
    for (; day <= last; day++) expect([day, phaseOn(day), phaseOn(day - 28)]).toEqual([day, phase, phase]);
  expect(cyclePhase(readCycle(null))).toBeNull();
});

test.each([21, 24, 35])('with cycles of %i days the phase agrees with the prediction', (length) => {
  // The settings still say 28.
  const cycle = readCycle({ periods: [0, 1, 2].map((at) => addDays('2026-01-01', at * length)) });
  const start = cycle.periods[0]!.startISO;
  // Asked as of the newest start, so that the ovulation foreseen lies in the cycle whose phases
  // are checked.
  const ovulation = predictCycle(cycle.periods, {}, start).ovulationISO!;
  expect(cyclePhase(cycle, ovulation)).toBe('ovulation');
  expect(cyclePhase(cycle, addDays(ovulation, 1))).toBe('luteal');
  expect(cyclePhase(cycle, addDays(start, length - 1))).toBe('luteal');
});
