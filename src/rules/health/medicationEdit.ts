import { addDays, clockText, dayKey, minuteOfDay, readClock } from '#/core/days';
import { localText } from '#/rules/agenda/record';
import { isFinished, readMedication, rhythmAt } from './medication';
import { isTaken, withDose } from './medicationTaken';
import { type ClockTime, daysApart, finalizeTimes, timeKey } from './medicationTimes';
import type { Medication, MedTime } from './record';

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

/** A new medicine as it is stored; null without a name and hours. */
export const notedMedication = (id: string, edit: MedicationEdit, now: Date): Medication | null =>
  readMedication({ startDate: dayKey(now), ...edit, id, times: timesOf(edit) ?? [] });

/** What an edit changes in a medicine. Its ticks and other fields stay. */
export function changesOf(medication: Medication, edit: MedicationEdit, now: Date): Partial<Medication> {
  const today = dayKey(now);
  const { times: _, ...fields } = edit;
  const times = timesOf(edit);
  const { durationDays, everyHours } = { ...medication, ...fields };
  const wasOver = isFinished(medication, today);
  const startDate = wasOver && !durationDays ? today : (edit.startDate ?? medication.startDate);
  const needsFirstDay = Boolean(durationDays) || daysApart(everyHours) > 1;
  return {
    ...fields,
    startDate: startDate ?? (needsFirstDay ? today : null),
    // What was finished and is taken up again begins anew: nobody has missed the time between.
    ...(wasOver && startDate !== medication.startDate && { notedAt: localText(now) }),
    ...(times && rescheduled(medication, times, now, everyHours)),
  };
}

/**
 * Other times from today on. What was due on the days before stays known, or moving a dose by half an hour would turn
 * years without a miss into none. What was taken today stays taken, under the time that is nearest.
 */
export function rescheduled(
  medication: Medication,
  times: MedTime[],
  moment: Date,
  everyHours: number | null = medication.everyHours,
): Partial<Medication> {
  const today = dayKey(moment);
  const { earlierTimes = [] } = medication;
  // Whether or not a dose is due today: else an hour that is moved on another day would turn all weeks behind into misses.
  const [before, now] = [rhythmAt(medication, today).times, times.map(timeKey)];
  const wasDaily = daysApart(medication.everyHours) === 1;
  if (before.join() === now.join() && daysApart(medication.everyHours) === daysApart(everyHours))
    return { times };

  let log: Medication = medication;
  for (const time of before) {
    if (!isTaken(log, today, time) || now.includes(time)) continue;
    const [nearest] = now
      .filter((other) => !isTaken(log, today, other))
      .sort((a, b) => minutesApart(a, time) - minutesApart(b, time));
    if (!nearest) continue;
    for (const [dose, taken] of [
      [time, false],
      [nearest, true],
    ] as const)
      log = { ...log, ...withDose(log, today, dose, taken, today) };
  }
  const until = addDays(today, -1);
  const movedAt = clockText(minuteOfDay(moment));
  // Moved twice on a day, yesterday's hours still are those from before.
  const known = earlierTimes.find((earlier) => earlier.until === until);
  const then = known ?? {
    until,
    times: [...before],
    ...(!wasDaily && { everyHours: medication.everyHours! }),
  };
  return {
    times,
    takenLog: log.takenLog,
    ...(log.takenBefore && { takenBefore: log.takenBefore }),
    ...(then.times.length > 0 && {
      earlierTimes: [...earlierTimes.filter((earlier) => earlier !== known), { ...then, movedAt }],
    }),
  };
}

function minutesApart(a: string, b: string): number {
  const apart = Math.abs((readClock(a) ?? 0) - (readClock(b) ?? 0));
  return Math.min(apart, 1440 - apart);
}
