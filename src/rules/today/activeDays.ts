import { addDays, type DayKey, dayKey, daysBetween } from '#/core/days';
import { listOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { type ActivityLogEntry, dayOfActivity } from './record';

/** The days on which the app was used, newest first, each once. */
export type ActiveDays = DayKey[];

export const ACTIVE_DAYS_MAX = 3660;

/** Checks the form only, not the calendar: hundreds of days are read whenever the app opens. */
const isDayText = (value: unknown): value is DayKey =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value);

export const normalizeActiveDays = (list: unknown): ActiveDays =>
  [...new Set(listOr(list).filter(isDayText))].sort().reverse().slice(0, ACTIVE_DAYS_MAX);

/** The days with today among them; `changed` says whether today is new. */
export function noteActiveDay(
  known: ActiveDays,
  today: DayKey = dayKey(),
): { days: ActiveDays; changed: boolean } {
  if (known.includes(today)) return { days: known, changed: false };
  return { days: normalizeActiveDays([today, ...known]), changed: true };
}

/** The days with those of the log: what was done before the app kept this list. */
export function seedActiveDays(
  known: ActiveDays,
  log: readonly ActivityLogEntry[],
): { days: ActiveDays; changed: boolean } {
  const seeded = normalizeActiveDays([...known, ...log.map(dayOfActivity)]);
  return { days: seeded, changed: seeded.some((day, at) => day !== known[at]) };
}

/** Fewer days without the app are an ordinary week: who only opens it at weekends still owes Tuesday's bill. */
const PAUSE_DAYS = 14;
/** Whoever ticks their pills opens the app each day. After three days in hospital nobody knows what they took there. */
const PAUSE_OF_DOSES = 3;

type Pause = { from: DayKey; until: DayKey };

/** The days between two visits, where there are enough of them. */
const between = (before: DayKey, after: DayKey, least: number): Pause[] =>
  daysBetween(before, after) > least ? [{ from: addDays(before, 1), until: addDays(after, -1) }] : [];

/** All pauses of so many days up to today, the newest first. */
function pauses(least: number) {
  // Kept: ten years of days are looked through once, not for each bill.
  const past = rememberFor((days: readonly DayKey[]): readonly Pause[] =>
    days.slice(1).flatMap((before, at) => between(before, days[at]!, least)),
  );
  return (days: readonly DayKey[], today: DayKey): readonly Pause[] => {
    const [newest] = days;
    return [...(newest && newest < today ? between(newest, today, least) : []), ...past(days)];
  };
}
const pausesUntil = pauses(PAUSE_DAYS);
const pausesOfDoses = pauses(PAUSE_OF_DOSES);

const isWithin = (all: readonly Pause[], day: DayKey): boolean =>
  all.some(({ from, until }) => day >= from && day <= until);

/**
 * Whether a day lies in a pause: two weeks or more in a row without the app. Nothing was ticked then, and that doesn't
 * mean that nothing was done. Before the first day, and as long as the days haven't been read, there is no pause.
 */
export const pauseOn = (activeDays: readonly DayKey[], day: DayKey, today: DayKey = dayKey()): boolean =>
  isWithin(pausesUntil(activeDays, today), day);

/** The same for what is ticked several times a day: a dose that nobody ticked in such days may have been taken. */
export const dosePauseOn = (activeDays: readonly DayKey[], day: DayKey, today: DayKey = dayKey()): boolean =>
  isWithin(pausesOfDoses(activeDays, today), day);

/** How many days have passed since a day on which the app may have heard of something: without those of pauses. */
export const daysHeard = (activeDays: readonly DayKey[], since: DayKey, today: DayKey = dayKey()): number =>
  daysBetween(since, today) -
  sum(
    pausesUntil(activeDays, today).map(({ from, until }) =>
      Math.max(0, daysBetween(from > since ? from : addDays(since, 1), until) + 1),
    ),
  );
