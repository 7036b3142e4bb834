import { addDays, clockText, type DayKey, daysBetween, isDayKey, parseDay } from '#/core/days';
import { isRecord, listOr, readNumber, readText, recordOr } from '#/core/read';

/** One dose of a medication on a day, as it is stored. */
export type Dose = {
  /** "<medication>:<day>:<HH:MM>", also the key under which the medication remembers that it was taken. */
  id: string;
  medId: string;
  name: string;
  /** "HH:MM" on the 24-hour clock. */
  time: string;
  /** Minutes after midnight. */
  sortKey: number;
  done: boolean;
  /** Of the course, 0 on its last day; null while it has no end. */
  daysRemaining: number | null;
  medication: Record<string, unknown>;
};

/** Whole days left in a medication's course on a day; null when it has no end. */
export function medDaysRemainingOn(medication: unknown, day: DayKey): number | null {
  const { durationDays, startDate } = recordOr(medication);
  const length = readNumber(durationDays);
  if (!length || !isDayKey(startDate) || !parseDay(day)) return null;
  return daysBetween(day, addDays(startDate, length - 1));
}

const isActive = (medication: Record<string, unknown>, day: DayKey): boolean =>
  (medDaysRemainingOn(medication, day) ?? 0) >= 0 &&
  !(isDayKey(medication.startDate) && medication.startDate > day);

function minuteOf(time: unknown): number | null {
  const { hour, minute } = recordOr(time);
  const [h, m] = [readNumber(hour), readNumber(minute)];
  return h === null || m === null || h < 0 || h > 23 || m < 0 || m > 59 ? null : h * 60 + m;
}

/** The doses of a day by their time; of the same time in the order of the medications. */
export function dosesOn(medications: unknown, day: DayKey): Dose[] {
  return listOr(medications)
    .filter(isRecord)
    .filter((medication) => isActive(medication, day))
    .flatMap((medication) => {
      const medId = readText(medication.id) ?? '';
      const daysRemaining = medDaysRemainingOn(medication, day);
      return listOr(medication.times)
        .map(minuteOf)
        .filter((minute) => minute !== null)
        .map((sortKey): Dose => {
          const time = clockText(sortKey);
          const id = `${medId}:${day}:${time}`;
          const done = Boolean(recordOr(medication.takenLog)[id]);
          return {
            id,
            medId,
            name: readText(medication.name) ?? '',
            time,
            sortKey,
            done,
            daysRemaining,
            medication,
          };
        });
    })
    .sort((a, b) => a.sortKey - b.sortKey);
}
