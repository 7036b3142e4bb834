import { addDays, type DayKey } from '#/core/days';
import type { CycleDayLog } from '#/rules/health/record';
import type { Area } from '.';

const LENGTHS = [28, 31, 26, 26, 30, 27];
const LAST = 21;

/** The symptoms during a cycle, counted from its first day. */
const FELT: ({ from: number; to: number } & Omit<CycleDayLog, 'note'>)[] = [
  { from: 0, to: 2, symptoms: ['cramps', 'backache'], flow: 'medium', mood: 3, energy: 'low' },
  { from: 8, to: 10, symptoms: [], flow: null, mood: 5, energy: 'high' },
  { from: 20, to: 25, symptoms: ['fatigue', 'cravings'], flow: null, mood: 3, energy: 'medium' },
];

/** A period about every 28 days, and half a year of symptoms. */
export const cycle: Area = ({ days, today }) => {
  const starts: DayKey[] = [addDays(today, -LAST)];
  for (let at = 0; starts[at]! > (days[0] ?? today); at++) {
    starts.push(addDays(starts[at]!, -LENGTHS[at % LENGTHS.length]!));
  }
  const logs = starts.slice(0, 7).flatMap((start) =>
    FELT.flatMap(({ from, to, ...log }) =>
      Array.from({ length: to - from + 1 }, (_, at) => addDays(start, from + at))
        .filter((day) => day < today)
        .map((day): [DayKey, CycleDayLog] => [day, { ...log, note: '' }]),
    ),
  );
  return {
    cycle: {
      periods: starts.map((startISO) => ({ startISO, endISO: addDays(startISO, 4) })),
      avgCycle: 28,
      avgPeriod: 5,
      logs: Object.fromEntries(logs),
      remind: { period: false, notifId: null, scheduledFor: null },
    },
  };
};
