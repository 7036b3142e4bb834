import {
  addDays,
  clockText,
  DAY_MINUTES,
  type DayKey,
  dayKey,
  daysBetween,
  minuteOfDay,
  NIGHT_ENDS,
  readClock,
} from '#/core/days';
import { localText } from '#/rules/agenda/record';
import { courseOn, daysMoved, isFinished, isSupplement, minutesApart, rhythmAt, timesOn } from './medication';
import { readMedication } from './medicationRecord';
import { isTaken, wasTakenBefore, withDose, withoutLog } from './medicationTaken';
import { type ClockTime, daysApart, finalizeTimes, timeKey } from './medicationTimes';
import type { Medication, MedTime } from './record';

/** Compared with the time between two doses until now, this is long. */
export const MUCH_LONGER = 1.5;

const [NIGHT_OVER, NOON] = [clockText(NIGHT_ENDS * 60), '12:00'];

/** The fields that can be edited. A time is `custom` where the user has set it by hand. */
export type MedicationEdit = Partial<
  Pick<
    Medication,
    | 'name'
    | 'dose'
    | 'category'
    | 'withFood'
    | 'everyHours'
    | 'timesPerDay'
    | 'durationDays'
    | 'startDate'
    | 'notes'
  >
> & { times?: readonly (ClockTime & { custom?: true })[] };

const timesOf = ({ times }: MedicationEdit) =>
  times && finalizeTimes(times.map((time) => ({ ...time, notifId: null })));

/**
 * A new medicine as it is stored; null without a name and hours. When it was noted stays by the clock of that place: an
 * antibiotic would end a dose sooner after a flight.
 */
export const notedMedication = (id: string, edit: MedicationEdit, now: Date): Medication | null =>
  readMedication({
    startDate: dayKey(now),
    ...edit,
    id,
    times: timesOf(edit) ?? [],
    notedAt: localText(now),
  });

/** What an edit changes in a medicine. Its ticks and other fields stay. */
export function changesOf(medication: Medication, edit: MedicationEdit, now: Date): Partial<Medication> {
  const today = dayKey(now);
  const { times: _, ...fields } = edit;
  const times = timesOf(edit);
  const { durationDays, everyHours } = { ...medication, ...fields };
  const wasOver = isFinished(medication, today);
  const needsFirstDay = Boolean(durationDays) || daysApart(everyHours) > 1;
  const startDate =
    (wasOver && !durationDays ? today : (edit.startDate ?? medication.startDate)) ??
    (needsFirstDay ? today : null);
  return {
    ...fields,
    startDate,
    // What was finished and is taken up again begins anew: nobody has missed the time between.
    ...(wasOver && startDate !== medication.startDate && { notedAt: localText(now) }),
    // Nobody has missed a treatment that was put off before its first dose.
    ...(startDate &&
      wasTakenBefore(medication, startDate) && {
        earlier: { ...withoutLog(medication), until: localText(now) },
      }),
    // Until a first day that is still to come, what was taken today stands under its old hour.
    ...(times &&
      (startDate && startDate > today ? { times } : rescheduled(medication, times, now, everyHours))),
  };
}

/**
 * Other times from today on. What was due on the days before stays known, or moving a dose by half an hour would turn
 * years without a miss into none. What was taken today stays taken, under the time that is nearest.
 */
export function rescheduled(
  medication: Medication,
  times: MedTime[],
  now: Date,
  everyHours: number | null = medication.everyHours,
): Partial<Medication> {
  const today = dayKey(now);
  const { earlierTimes = [] } = medication;
  // Whether or not a dose is due today: else an hour that is moved on another day would turn all weeks behind into misses.
  const [before, after] = [rhythmAt(medication, today).times, times.map(timeKey)];
  const wasDaily = daysApart(medication.everyHours) === 1;
  if (before.join() === after.join() && daysApart(medication.everyHours) === daysApart(everyHours))
    return { times };

  const until = addDays(today, -1);
  // Moved twice on a day, yesterday's hours still are those from before.
  const known = earlierTimes.find((earlier) => earlier.until === until);
  let log: Medication = medication;
  for (const time of new Set([...(known?.times ?? []), ...before])) {
    if (!isTaken(log, today, time) || after.includes(time)) continue;
    const [nearest] = after
      .filter((other) => !isTaken(log, today, other))
      .sort((a, b) => minutesApart(a, time) - minutesApart(b, time));
    // That of 0:30 was last night's, and tonight's is still to come. A weekly one isn't.
    if (!nearest || (wasDaily && time < NIGHT_OVER && nearest >= NOON)) continue;
    for (const [dose, taken] of [
      [time, false],
      [nearest, true],
    ] as const)
      log = { ...log, ...withDose(log, today, dose, taken, today) };
  }
  // Taken at 23:30 and moved to midnight, it would be due again half an hour later.
  for (const time of wasDaily ? before : []) {
    const next = after.find((other) => daysMoved(time, other) > 0);
    if (next && !after.includes(time) && isTaken(medication, today, time))
      log = { ...log, ...withDose(log, addDays(today, 1), next, true, today) };
  }
  const movedAt = clockText(minuteOfDay(now));
  const then = known ?? {
    until,
    times: [...before],
    ...(!wasDaily && { everyHours: medication.everyHours! }),
  };
  return {
    times,
    takenLog: log.takenLog,
    ...(log.takenBefore && { takenBefore: log.takenBefore }),
    earlierTimes: [...earlierTimes.filter((earlier) => earlier !== known), { ...then, movedAt }],
  };
}

/** The minutes of all doses between two days, counted from midnight of `today`. */
function minutesDue(
  medication: Medication,
  today: DayKey,
  from: number,
  to: number,
  isOpen = false,
): number[] {
  const days = Array.from({ length: to - from + 1 }, (_, at) => from + at);
  return days
    .flatMap((days) => {
      const day = addDays(today, days);
      const times = timesOn(medication, day).filter((time) => !isOpen || !isTaken(medication, day, time));
      return times.map((time) => days * DAY_MINUTES + (readClock(time) ?? 0));
    })
    .sort((a, b) => a - b);
}

/** The minutes between each dose and the next, as they are planned. */
export function plannedGaps({ times, everyHours }: Medication): number[] {
  const minutes = times.map(({ hour, minute }) => hour * 60 + minute).sort((a, b) => a - b);
  const next = [...minutes.slice(1), minutes[0]! + daysApart(everyHours) * DAY_MINUTES];
  return next.map((minute, at) => minute - minutes[at]!);
}

/**
 * How many minutes somebody is without their medicine because its hours are changed; null where that isn't much longer
 * than it always was.
 */
export function gapAfter(before: Medication, after: Medication, now: Date): number | null {
  const [today, minute] = [dayKey(now), minuteOfDay(now)];
  const isChanged = before.earlierTimes !== after.earlierTimes || before.startDate !== after.startDate;
  if (!isChanged || isSupplement(after) || isFinished(before, today)) return null;
  if (!before.times.length || !after.times.length) return null;
  const last = minutesDue(before, today, -daysApart(before.everyHours), 0).findLast((due) => due <= minute);
  const end = courseOn(after, today)?.last;
  const ahead = 2 * daysApart(after.everyHours);
  const next = minutesDue(after, today, 0, end ? Math.min(ahead, daysBetween(today, end)) : ahead, true).find(
    (due) => due > minute,
  );
  if (last === undefined || next === undefined) return null;
  const gap = next - last;
  return gap > MUCH_LONGER * Math.max(...plannedGaps(before), ...plannedGaps(after)) ? gap : null;
}
