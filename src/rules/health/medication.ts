import { clockText, type DayKey, dayOf, isDayKey, readClock, two } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, listOr, oneOf, readNumber, readText, recordOr, round, textOr } from '#/core/read';
import { readOnce } from '#/rules/readOnce';
import { MED_CATEGORIES, type Medication, type MedTime } from './record';

/** The name under which a medication remembers that a dose was taken. */
export const takenKey = (medId: string, day: DayKey, time: string): string => `${medId}:${day}:${time}`;

/** Minutes after midnight of a dose time: a clock time, or an hour with its minute. */
function minuteOf(time: unknown): number | null {
  if (!isRecord(time)) return readClock(time);
  const [hour, minute] = [readNumber(time.hour), readNumber(time.minute)];
  if (hour === null || minute === null) return readClock(time.time);
  return Number.isInteger(hour) && Number.isInteger(minute) ? readClock(`${hour}:${two(minute)}`) : null;
}

function readTimes(value: unknown): MedTime[] {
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

/** Old logs hold a list of times under each day. A log of ten years that is whole is answered itself. */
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

const atLeast1 = (value: unknown): number | null => {
  const number = round(readNumber(value) ?? 0);
  return number >= 1 ? number : null;
};

const readMed = readOnce((med): Medication | null => {
  const id = readText(med.id) ?? uid();
  const name = textOr(med.name);
  const times = readTimes(med.times);
  if (!name && !times.length) return null;
  const source = readText(med.source);
  return {
    ...med,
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
  };
});

/** A medication from whatever holds one; fields that belong to nobody here stay. */
export const readMedication = (value: unknown): Medication | null =>
  isRecord(value) ? readMed(value) : null;
