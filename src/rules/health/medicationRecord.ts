/*
 * Turns a stored medicine of unknown shape into a Medication with known fields, or into null if it
 * has neither a name nor a readable dose time. readMedication is the way in: it settles the id
 * first, because the log keys are built from it, then reads the times and then the rest. An
 * earlier medicine inside it goes back through the same function. Clock times pass through minutes
 * after midnight, so different spellings of one time compare as equal.
 */
import { clockText, dayOf, isDayKey, readClock, twoDigits } from '#/core/days';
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
import { takenKey, withoutLog } from './medicationTaken';
import {
  type EarlierMedication,
  type EarlierTimes,
  MED_CATEGORIES,
  type Medication,
  type MedTime,
} from './record';

// Each start reads the stored medicines, so nothing here may need the long lists of their names.

/** "9:5" and "09:05:00" name a time as well. */
function readLooseClock(time: unknown): number | null {
  // "9:5" becomes "9:05", and the seconds of "09:05:00" are dropped. A minute that is no number
  // counts as 0, but without a colon there is no time at all.
  const [hour, minute] = textOr(time).split(':');
  return minute === undefined ? null : readClock(`${hour}:${twoDigits(Number(minute) || 0)}`);
}

/** Minutes after midnight of a dose time: a clock time, or an hour with its minute. */
function minuteOf(time: unknown): number | null {
  if (!isRecord(time)) return readLooseClock(time);
  const [hour, minute] = [readNumber(time.hour), readNumber(time.minute)];
  if (hour === null || minute === null) return readLooseClock(time.time);
  // A fraction such as 8.5 hours gives null instead of being rounded to a dose time that nobody
  // set.
  return Number.isInteger(hour) && Number.isInteger(minute)
    ? readClock(`${hour}:${twoDigits(minute)}`)
    : null;
}

/** The times of the doses, each once. */
export function readTimes(value: unknown): MedTime[] {
  const times = new Map<number, MedTime>();
  for (const time of listOr(value)) {
    const at = minuteOf(time);
    // The first of two equal times wins with its notifId, and the order of the list is kept, not
    // sorted. 485 minutes become hour 8, minute 5.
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
  // An empty log passes as well, so it isn't rebuilt either.
  for (const key in log) if (log[key] !== true) return false;
  return true;
}

/** Old logs hold a list of times under each day. A log in today's form is returned as it is, without a copy. */
function readTaken(value: unknown, medId: string): Record<string, true> {
  const log = recordOr(value);
  if (isRecord(value) && isAllTrue(log)) return log;
  const keys = Object.entries(log).flatMap(([key, taken]) => {
    // An entry that is no list keeps its key if its value is truthy, and then becomes true.
    if (!Array.isArray(taken)) return taken ? [key] : [];
    const minutes = isDayKey(key) ? taken.map(readClock).filter((minute) => minute !== null) : [];
    return minutes.map((minute) => takenKey(medId, key, clockText(minute)));
  });
  return Object.fromEntries(keys.map((key) => [key, true]));
}

/** Times that held until a day, the oldest first. */
const readEarlier = (value: unknown): EarlierTimes[] =>
  recordsOf(value)
    .map(({ until, times, everyHours, movedAt }) => {
      // An entry without a readable day gets an empty `until` here and is filtered out below; day
      // keys sort as text.
      const [hours, clock] = [atLeast1(everyHours), readText(movedAt)];
      return {
        until: dayOf(until) ?? '',
        times: textList(times),
        ...(hours && { everyHours: hours }),
        ...(clock && { movedAt: clock }),
      };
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

/**
 * Zero, negative and unreadable numbers become null, which stands for "not set"; 40,000 becomes
 * 36,500.
 */
const atLeast1 = (value: unknown): number | null => {
  const number = round(readNumber(value) ?? 0);
  return number >= 1 ? Math.min(number, 36_500) : null;
};

function readEarlierMedication(value: unknown): EarlierMedication | null {
  const until = readText(recordOr(value).until);
  // Without `until` nothing is read. The log is left out of what is kept.
  const med = until && readMedication(recordOr(value));
  return med ? { ...withoutLog(med), until } : null;
}

/** A medication from whatever holds one; fields that belong to nobody here stay. */
export const readMedication: (med: Record<string, unknown>) => Medication | null = readOnce((med) => {
  const id = readText(med.id) ?? uid();
  const name = textOr(med.name);
  const times = readTimes(med.times);
  if (!name && !times.length) return null;
  // These optional fields are taken out of the rest, so an unreadable value can't slip through the
  // spread below. They return only if they could be read. A field not named here, such as
  // goesOnSince, passes through unchecked.
  const { source: _source, earlierTimes: _times, takenBefore: _before, notedAt: _noted, ...others } = med;
  const { earlier: _earlier, ...rest } = others;
  const [source, notedAt] = [readText(med.source), readText(med.notedAt)];
  const earlierTimes = readEarlier(med.earlierTimes);
  const earlier = readEarlierMedication(med.earlier);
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
    ...(notedAt && { notedAt }),
    ...(earlierTimes.length && { earlierTimes }),
    ...(earlier && { earlier }),
    ...(isRecord(med.takenBefore) && { takenBefore: readBefore(med.takenBefore) }),
  };
});
