import {
  addDays,
  clockText,
  type DayKey,
  dayOf,
  daysBetween,
  isDayKey,
  readClock,
  twoDigits,
} from '#/core/days';
import { uid } from '#/core/ids';
import {
  isRecord,
  listOr,
  oneOf,
  readNumber,
  readText,
  recordOr,
  recordsOf,
  round,
  textList,
  textOr,
} from '#/core/read';
import { readOnce } from '#/rules/readOnce';
import { isTaken, takenKey, withDose } from './medicationTaken';
import { daysApart, timeKey } from './medicationTimes';
import { type EarlierTimes, MED_CATEGORIES, type Medication, type MedTime } from './record';

/** "9:5" and "09:05:00" name a time as well. */
function readLooseClock(time: unknown): number | null {
  const [hour, minute] = textOr(time).split(':');
  return minute === undefined ? null : readClock(`${hour}:${twoDigits(Number(minute) || 0)}`);
}

/** Minutes after midnight of a dose time: a clock time, or an hour with its minute. */
function minuteOf(time: unknown): number | null {
  if (!isRecord(time)) return readLooseClock(time);
  const [hour, minute] = [readNumber(time.hour), readNumber(time.minute)];
  if (hour === null || minute === null) return readLooseClock(time.time);
  return Number.isInteger(hour) && Number.isInteger(minute)
    ? readClock(`${hour}:${twoDigits(minute)}`)
    : null;
}

/** The times of the doses, each once. */
export function readTimes(value: unknown): MedTime[] {
  const times = new Map<number, MedTime>();
  for (const time of listOr(value)) {
    const at = minuteOf(time);
    if (at === null || times.has(at)) continue;
    const { notifId, custom } = recordOr(time);
    times.set(at, {
      hour: Math.floor(at / 60),
      minute: at % 60,
      notifId: readText(notifId),
      ...(custom === true && { custom }),
    });
  }
  return [...times.values()];
}

function isAllTrue(log: Record<string, unknown>): log is Record<string, true> {
  for (const key in log) if (log[key] !== true) return false;
  return true;
}

/** Old logs hold a list of times under each day. A log in today's form is returned as it is, without a copy. */
function readTaken(value: unknown, medId: string): Record<string, true> {
  const log = recordOr(value);
  if (isRecord(value) && isAllTrue(log)) return log;
  const keys = Object.entries(log).flatMap(([key, taken]) => {
    if (!Array.isArray(taken)) return taken ? [key] : [];
    const minutes = isDayKey(key) ? taken.map(readClock).filter((minute) => minute !== null) : [];
    return minutes.map((minute) => takenKey(medId, key, clockText(minute)));
  });
  return Object.fromEntries(keys.map((key) => [key, true]));
}

/** From it the days are counted where nobody knows the first one. */
const SOME_DAY = '2024-01-01';

/** Times that held until a day, the oldest first. */
const readEarlier = (value: unknown): EarlierTimes[] =>
  recordsOf(value)
    .map(({ until, times, everyHours }) => {
      const hours = atLeast1(everyHours);
      return { until: dayOf(until) ?? '', times: textList(times), ...(hours && { everyHours: hours }) };
    })
    .filter(({ until }) => until)
    .sort((a, b) => (a.until < b.until ? -1 : 1));

const readBefore = (value: unknown): Medication['takenBefore'] =>
  Object.fromEntries(
    Object.entries(recordOr(value)).map(([month, times]) => [
      month,
      Object.fromEntries(
        Object.entries(recordOr(times)).map(([time, days]) => [time, readNumber(days) ?? 0]),
      ),
    ]),
  );

const atLeast1 = (value: unknown): number | null => {
  const number = round(readNumber(value) ?? 0);
  return number >= 1 ? Math.min(number, 36_500) : null;
};

/** A medication from whatever holds one; fields that belong to nobody here stay. */
export const readMedication = readOnce((med): Medication | null => {
  const id = readText(med.id) ?? uid();
  const name = textOr(med.name);
  const times = readTimes(med.times);
  if (!name && !times.length) return null;
  const { source: _source, earlierTimes: _earlier, takenBefore: _before, ...rest } = med;
  const source = readText(med.source);
  const earlierTimes = readEarlier(med.earlierTimes);
  return {
    ...rest,
    id,
    name,
    dose: textOr(med.dose),
    category: oneOf(med.category, MED_CATEGORIES, 'medication'),
    withFood: med.withFood === true,
    everyHours: atLeast1(med.everyHours),
    timesPerDay: atLeast1(med.timesPerDay),
    durationDays: atLeast1(med.durationDays),
    times,
    startDate: dayOf(med.startDate),
    takenLog: readTaken(med.takenLog, id),
    notes: textOr(med.notes),
    refillNotifId: readText(med.refillNotifId),
    ...(source && { source }),
    ...(earlierTimes.length && { earlierTimes }),
    ...(isRecord(med.takenBefore) && { takenBefore: readBefore(med.takenBefore) }),
  };
});

export const isSupplement = ({ category }: Pick<Medication, 'category'>): boolean =>
  category === 'supplement';

/** What holds on a day: for days gone by, as it was then. */
const rhythmAt = ({ times, everyHours, earlierTimes }: Medication, day: DayKey) =>
  earlierTimes?.find(({ until }) => day <= until) ?? { times: times.map(timeKey), everyHours };

const NO_TIMES: readonly string[] = [];

/**
 * The clock times of the doses of a day; none on the days between the doses of a medicine that isn't taken daily. Its
 * first day tells which ones those are.
 */
export function timesOn(medication: Medication, day: DayKey): readonly string[] {
  const { times, everyHours } = rhythmAt(medication, day);
  const days = daysApart(everyHours);
  const isDue = days === 1 || daysBetween(medication.startDate ?? SOME_DAY, day) % days === 0;
  return isDue ? times : NO_TIMES;
}

/**
 * Other times from today on. What was due on the days before stays known, or moving a dose by half an hour would turn
 * years without a miss into none. What was taken today stays taken, under the time that is nearest.
 */
export function rescheduled(
  medication: Medication,
  times: MedTime[],
  today: DayKey,
  everyHours: number | null = medication.everyHours,
): Partial<Medication> {
  const { startDate, earlierTimes = [] } = medication;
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
  const isKnown = earlierTimes.some((known) => known.until === until) || (startDate && startDate > until);
  return {
    times,
    takenLog: log.takenLog,
    ...(log.takenBefore && { takenBefore: log.takenBefore }),
    ...(!isKnown &&
      before.length > 0 && {
        earlierTimes: [
          ...earlierTimes,
          { until, times: [...before], ...(!wasDaily && { everyHours: medication.everyHours! }) },
        ],
      }),
  };
}

function minutesApart(a: string, b: string): number {
  const apart = Math.abs((readClock(a) ?? 0) - (readClock(b) ?? 0));
  return Math.min(apart, 1440 - apart);
}
