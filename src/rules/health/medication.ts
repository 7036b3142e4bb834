import { addDays, DAY_MINUTES, type DayKey, daysBetween, readClock } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor } from '#/core/remember';
import { COMBINED_PILLS, isAnyOf, LATER_MINIPILLS, MINIPILLS } from '#/data/health/medicines';
import { localText } from '#/rules/agenda/record';
import { isTaken } from './medicationTaken';
import { daysApart, timeKey } from './medicationTimes';
import type { EarlierTimes, Medication } from './record';

/** From it the days are counted where nobody knows the first one. */
const SOME_DAY = '2024-01-01';

export const isSupplement = ({ category }: Pick<Medication, 'category'>): boolean =>
  category === 'supplement';

/** What holds on a day: for days gone by, as it was then. */
export const rhythmAt = ({ times, everyHours, earlierTimes }: Medication, day: DayKey) =>
  earlierTimes?.find(({ until }) => day <= until) ?? { times: times.map(timeKey), everyHours };

const NO_TIMES: readonly string[] = [];

/** Whether one of its days is this one: the first day tells which ones those are. */
function isDayOf({ startDate }: Medication, everyHours: number | null | undefined, day: DayKey): boolean {
  const days = daysApart(everyHours);
  return days === 1 || daysBetween(startDate ?? SOME_DAY, day) % days === 0;
}

/** What a medicine was until another first day was chosen. */
const earlierOf = rememberFor(({ earlier, takenLog, takenBefore }: Medication) =>
  earlier ? { ...earlier, takenLog, takenBefore } : null,
);
const isBeforeFirst = ({ startDate }: Medication, day: DayKey): boolean =>
  startDate !== null && day < startDate;

/** When a medicine was noted, "2026-05-12T20:00"; null where nobody knows. */
const notedAt = rememberFor(({ id, notedAt }: Pick<Medication, 'id' | 'notedAt'>): string | null => {
  const ms = uidTime(id);
  return notedAt ?? (ms === null ? null : localText(new Date(ms)));
});

/** The hours that held until a day on which others were chosen. */
function movedOn({ earlierTimes }: Medication, day: DayKey): EarlierTimes | undefined {
  const dayBefore = earlierTimes && addDays(day, -1);
  return earlierTimes?.find(({ until }) => until === dayBefore);
}

/**
 * Whether a dose was due before its medicine was noted, or before its hour was chosen: nobody has missed that one. An id
 * that doesn't tell when it was made excuses the whole first day.
 */
export function wasBeforeAdded(medication: Medication, day: DayKey, time: string): boolean {
  const earlier = isBeforeFirst(medication, day) && earlierOf(medication);
  if (earlier) return wasBeforeAdded(earlier, day, time);
  const noted = notedAt(medication);
  if (noted ? `${day}T${time}` < noted : day === medication.startDate) return true;
  return wasBeforeMoved(medication, day, time, movedOn(medication, day));
}

/** Whether its hour was over when it was chosen that day, and no dose was due that it stands for. */
function wasBeforeMoved(medication: Medication, day: DayKey, time: string, moved?: EarlierTimes): boolean {
  if (!moved?.movedAt || time >= moved.movedAt || moved.times.includes(time)) return false;
  return !isInPlaceOfDue(medication, day, time, moved);
}

/** Moved by so many minutes, a dose is still the same one, also across midnight. */
export const SAME_DOSE = 3 * 60;

/** The minutes between two hours on the clock: 30 from 23:45 to 0:15. */
export function minutesApart(one: string, other: string): number {
  const apart = Math.abs((readClock(one) ?? 0) - (readClock(other) ?? 0));
  return Math.min(apart, DAY_MINUTES - apart);
}

/** By how many days a dose moves with its hour: from 23:30 to 0:00 it becomes the next day's, and the other way round. */
export function daysMoved(from: string, to: string): -1 | 0 | 1 {
  const later = (readClock(to) ?? 0) - (readClock(from) ?? 0);
  if (DAY_MINUTES - Math.abs(later) > SAME_DOSE) return 0;
  return later < 0 ? 1 : -1;
}

/** Whether an hour just after midnight stands for a dose of the evening before, on the day on which it was chosen. */
function isOfLastNight(moved: EarlierTimes, time: string): boolean {
  const isNew = moved.movedAt !== undefined && !moved.times.includes(time);
  return isNew && daysApart(moved.everyHours) === 1 && moved.times.some((last) => daysMoved(last, time) > 0);
}

/** Who moves a dose by half an hour still has to take it, whether it was due already or is only now. */
function isInPlaceOfDue(medication: Medication, day: DayKey, time: string, before: EarlierTimes): boolean {
  if (!isDayOf(medication, before.everyHours, day)) return false;
  const { times } = rhythmAt(medication, day);
  const added = times.filter((other) => other < before.movedAt! && !before.times.includes(other));
  const isOfToday = (due: string) => {
    const days = daysMoved(due, time);
    return days < 0 || (!days && (due < before.movedAt! || minutesApart(due, time) <= SAME_DOSE));
  };
  return before.times
    .filter((due) => !times.includes(due) && isOfToday(due))
    .some((due) => added.every((other) => minutesApart(time, due) <= minutesApart(other, due)));
}

type Course = {
  first: DayKey;
  /** The day of its last dose. */
  last: DayKey;
  /** How many doses that day has, where it isn't a whole one. */
  onLast: number | null;
  /** The day on which it begins again, as a new pack of the contraceptive pill does. */
  again: DayKey | null;
};

const CONTRACEPTIVES = [COMBINED_PILLS, MINIPILLS, LATER_MINIPILLS].map(isAnyOf);
export const isContraceptive = (name: string): boolean => CONTRACEPTIVES.some((is) => is(name));
/** So many pills a pack has. The next one begins after four weeks, whether or not there were days without a pill. */
const [PACKS, NEXT_PACK] = [[21, 24, 28], 28];

/**
 * How many doses fewer a day has than usual, as its medicine was noted that day, or other hours were chosen; below 0 for
 * one more. Moved from 23:30 to midnight the evening's is the next day's, and a course would end without its last one.
 */
function missingOn(medication: Medication, day: DayKey): number {
  const [moved, noted] = [movedOn(medication, day), notedAt(medication)];
  const { times, everyHours } = rhythmAt(medication, day);
  const isDaily = daysApart(everyHours) === 1 && daysApart(moved?.everyHours) === 1;
  const isMoved = moved && isDaily && times.length === moved.times.length;
  // Noted on a later day, nobody knows what was taken until then.
  const isNoted = (time: string) =>
    day !== medication.startDate || !noted?.startsWith(day) || `${day}T${time}` >= noted;
  const isDue = (time: string) =>
    isTaken(medication, day, time) ||
    (isNoted(time) && !(isMoved && wasBeforeMoved(medication, day, time, moved)));
  const due = times.filter((time) => isDue(time) && !(isMoved && isOfLastNight(moved, time)));
  // That of 0:30 was last night's, and the one of 23:30 in its place comes on the same day.
  const before = isMoved
    ? moved.times.filter((time) => !times.includes(time) && isTaken(medication, day, time))
    : [];
  return times.length - due.length - before.length;
}

/**
 * From when to when a medicine is taken; null where that has no end. What was over on the first day, before the medicine
 * was noted, comes on the day after the last: an antibiotic for a week that is begun in the evening ends in an evening. So
 * does what a day has lost because the hours were changed.
 */
const wholeCourse = rememberFor((medication: Medication): Course | null => {
  const { startDate: first, durationDays } = medication;
  if (!first || !durationDays) return null;
  const end = { last: addDays(first, durationDays - 1), onLast: null, again: null };
  if (PACKS.includes(durationDays) && isContraceptive(medication.name))
    return { first, ...end, again: addDays(first, NEXT_PACK) };
  const { times, everyHours } = rhythmAt(medication, first);
  const apart = daysApart(everyHours);
  /** Its end, with so many doses on the days after the last. */
  const endWith = (more: number) => {
    const days = Math.ceil(more / times.length);
    const last = addDays(first, (Math.ceil(durationDays / apart) + days - 1) * apart);
    return more ? { last, onLast: more - (days - 1) * times.length } : end;
  };
  let missing = missingOn(medication, first);
  for (const { until } of medication.earlierTimes ?? []) {
    const day = addDays(until, 1);
    if (day > first && day <= endWith(missing).last) missing += missingOn(medication, day);
  }
  return { first, ...end, ...endWith(missing) };
});

/** The course that runs on a day, or the last one before it; null where a medicine is taken without an end. */
export function courseOn(medication: Medication, day: DayKey): Course | null {
  const course = wholeCourse(medication);
  if (!course?.again || day < course.again) return course;
  const passed = Math.floor(daysBetween(course.first, day) / NEXT_PACK) * NEXT_PACK;
  const [first, last, again] = [course.first, course.last, course.again].map((on) => addDays(on, passed));
  return { ...course, first: first!, last: last!, again: again! };
}

/** Whole days left in a medicine's course on a day, 0 on its last; null when it has no end, or begins again. */
export function medDaysRemainingOn(medication: Medication, day: DayKey): number | null {
  const course = courseOn(medication, day);
  return course && !course.again ? daysBetween(day, course.last) : null;
}

/** Whether its course has ended. */
export const isFinished = (medication: Medication, day: DayKey): boolean =>
  (medDaysRemainingOn(medication, day) ?? 0) < 0;

/**
 * The clock times of the doses of a day; none outside of its course, nor on the days between the doses of a medicine that
 * isn't taken daily. Its first day tells which ones those are.
 */
export function timesOn(medication: Medication, day: DayKey): readonly string[] {
  if (isBeforeFirst(medication, day)) {
    const earlier = earlierOf(medication);
    if (!earlier) return NO_TIMES;
    const wasDue = (time: string) => `${day}T${time}` < earlier.until || isTaken(medication, day, time);
    return timesOn(earlier, day).filter(wasDue);
  }
  const course = courseOn(medication, day);
  if (course && day > course.last) return NO_TIMES;
  const { times, everyHours } = rhythmAt(medication, day);
  if (!isDayOf(medication, everyHours, day)) return NO_TIMES;
  const moved = movedOn(medication, day);
  const own = moved ? times.filter((time) => !isOfLastNight(moved, time)) : times;
  return course?.onLast && day === course.last ? [...own].sort().slice(0, course.onLast) : own;
}
