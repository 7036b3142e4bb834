import { DAY, dayKey, MINUTE } from '#/core/days';
import { isRecord, readMap, readNumber, readText } from '#/core/read';
import { localText } from '#/rules/agenda/record';
import { type TakenBefore, takenBefore } from '#/rules/health/medicationZone';
import { createStored } from '#/storage/stored';
import type { RunningApp } from '../running';

type Clock = { offset: number | null; taken: TakenBefore };

/** The offset from UTC that the phone had when the app was last open, and what was taken before it changed. */
export const clock = createStored<Clock>({
  key: '@gavro:clock',
  initial: { offset: null, taken: {} },
  read: (value) =>
    isRecord(value)
      ? {
          offset: readNumber(value.offset),
          taken: readMap(value.taken, (last) => {
            const [dose, at] = isRecord(last) ? [readText(last.dose), readNumber(last.at)] : [];
            return dose && at ? { dose, at } : null;
          }),
        }
      : undefined,
});

/** Twice a year the clocks change by an hour: that is no flight. */
const LEAST_MINUTES = 120;

const RECENT = 62 * DAY;

/**
 * Dinner on 30 June in Mexico was no dinner of July, also once its user is back in Madrid: what lay in another day by the
 * old clock keeps the hour that the clock on the wall had.
 */
function withDays<F extends 'date' | 'createdAt', T extends Record<F, string>>(
  records: T[],
  field: F,
  movedBy: number,
  now: Date,
): T[] {
  const lived = ({ [field]: moment }: T): string | null => {
    const at = moment.endsWith('Z') ? Date.parse(moment) : Number.NaN;
    const then = new Date(at - movedBy * MINUTE);
    return now.getTime() - at < RECENT && dayKey(then) !== dayKey(at) ? localText(then) : null;
  };
  return records.some(lived)
    ? records.map((record) => {
        const own = lived(record);
        return own ? { ...record, [field]: own } : record;
      })
    : records;
}

/** Whenever the phone has the clock of another place: notes what was taken by the old one, and keeps the days lived by it. */
export async function followClock({ store, state }: RunningApp, now: Date = new Date()): Promise<void> {
  const offset = -now.getTimezoneOffset();
  const { offset: before, taken } = await clock.get();
  if (before === offset) return;
  const by = before === null ? 0 : offset - before;
  if (Math.abs(by) < LEAST_MINUTES) {
    await clock.set({ offset, taken });
    return;
  }
  await store.load('meds', 'budget', 'workoutLog', 'activityLog');
  await clock.set({ offset, taken: takenBefore(state.meds, by, now, taken) });
  state.setWorkoutLog((log) => withDays(log, 'date', by, now));
  // A streak would break where all that was done on a day was done late in the evening.
  state.setActivityLog((log) => withDays(log, 'createdAt', by, now));
  state.setBudget((budget) => {
    const expenses = withDays(budget.expenses, 'date', by, now);
    return expenses === budget.expenses ? budget : { ...budget, expenses };
  });
}
