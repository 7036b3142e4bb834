import { DAY, dayOf, WEEKDAYS } from '#/core/days';
import { isRecord, readMap, readNumber, readText } from '#/core/read';
import { type TakenBefore, takenBefore } from '#/rules/health/medicationZone';
import { createStored } from '#/storage/stored';
import type { RunningApp } from '../running';

type Clock = { offset: number | null; zone?: string; taken: TakenBefore };

/** The time zone that the phone had when the app was last open, and what was taken before its clock moved. */
export const clock = createStored<Clock>({
  key: '@gavro:clock',
  initial: { offset: null, taken: {} },
  read: (value) =>
    isRecord(value)
      ? {
          offset: readNumber(value.offset),
          zone: readText(value.zone) ?? undefined,
          taken: readMap(value.taken, (last) => {
            const [dose, at] = isRecord(last) ? [readText(last.dose), readNumber(last.at)] : [];
            return dose && at ? { dose, at } : null;
          }),
        }
      : undefined,
});

/** Pills don't mind an hour or two. */
const LEAST_MINUTES = 120;

const RECENT = 62 * DAY;

type Moment = string | null | undefined;

/**
 * Dinner on 30 June in Mexico was no dinner of July, also once its user is back in Madrid: what lay in another day by the
 * clocks of that time zone keeps the hour that they showed.
 */
function livedIn(timeZone: string, now: Date): (moment: Moment) => Moment {
  // In Swedish that is "2026-06-30 21:00".
  const wall = new Intl.DateTimeFormat('sv-SE', {
    timeZone,
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
  });
  const since = new Date(now.getTime() - RECENT).toISOString();
  return (moment) => {
    if (!moment?.endsWith('Z') || moment < since) return moment;
    const shown = wall.format(new Date(moment)).replace(' ', 'T');
    return dayOf(shown) === dayOf(moment) ? moment : shown;
  };
}

/** Whenever the phone has the clock of another place: notes what was taken by the old one, and keeps the days lived by it. */
export async function followClock({ store, state }: RunningApp, now: Date = new Date()): Promise<void> {
  const offset = -now.getTimezoneOffset();
  const zone = Intl.DateTimeFormat().resolvedOptions().timeZone;
  const { offset: before, zone: left, taken } = await clock.get();
  if (before === offset && left === zone) return;
  // Twice a year the clocks change where somebody lives: that is no flight.
  if (before === null || !left || left === zone) {
    await clock.set({ offset, zone, taken });
    return;
  }
  await store.load('meds', 'budget', 'workoutLog', 'exercise', 'body', 'cleaning', 'activityLog');
  const by = offset - before;
  const isFar = Math.abs(by) >= LEAST_MINUTES;
  await clock.set({ offset, zone, taken: isFar ? takenBefore(state.meds, by, now, taken) : taken });
  const lived = livedIn(left, now);
  const withDay = <T extends object>(record: T, field: keyof T): T => {
    const moment = lived(record[field] as Moment);
    return moment === record[field] ? record : { ...record, [field]: moment };
  };
  const withDays = <T extends object>(records: T[], field: keyof T): T[] =>
    records.map((record) => withDay(record, field));
  state.setWorkoutLog((log) => withDays(log, 'date'));
  state.setExercise((week) => {
    const planned = WEEKDAYS.filter((weekday) => week[weekday]);
    const days = planned.map((weekday) => [weekday, withDay(week[weekday]!, 'completed_at')]);
    return { ...week, ...Object.fromEntries(days) };
  });
  state.setCleaning((chores) => withDays(chores, 'done_at'));
  // A streak would break where all that was done on a day was done late in the evening.
  state.setActivityLog((log) => withDays(log, 'createdAt'));
  state.setBody((body) => ({ ...body, weightLog: withDays(body.weightLog, 'dateISO') }));
  state.setBudget((budget) => ({
    ...budget,
    expenses: withDays(budget.expenses, 'date'),
    incomes: budget.incomes && withDays(budget.incomes, 'date'),
  }));
}
