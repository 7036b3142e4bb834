import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { fold } from '#/core/text';

const DAY_WORDS: Record<string, WeekdayKey> = Object.fromEntries(
  [
    ['lun', 'mon'],
    ['mar', 'tue'],
    ['mie', 'wed'],
    ['jue', 'thu'],
    ['vie', 'fri'],
    ['sab', 'sat'],
    ['dom', 'sun'],
  ].flatMap((words, at) => words.map((word) => [word, WEEKDAYS[at]!])),
);

/** Days of training spread over the week, with rest between them. */
const SPREAD: Record<number, readonly number[]> = {
  1: [0],
  2: [0, 3],
  3: [0, 2, 4],
  4: [0, 1, 3, 4],
  5: [0, 1, 2, 4, 5],
  6: [0, 1, 2, 3, 4, 5],
};

/** The weekday that each training day names, else the next free one. */
export function weekdaysFor(labels: readonly string[]): WeekdayKey[] {
  const taken = new Set<WeekdayKey>();
  const named = labels.map((label) => DAY_WORDS[fold(label).slice(0, 3)]);
  const free = [...(SPREAD[labels.length] ?? []), ...WEEKDAYS.keys()].map((at) => WEEKDAYS[at]!);
  return named.map((day) => {
    const chosen = day && !taken.has(day) ? day : free.find((one) => !taken.has(one) && !named.includes(one));
    const place = chosen ?? WEEKDAYS.find((one) => !taken.has(one))!;
    taken.add(place);
    return place;
  });
}

/** The seven weekdays from this one on. */
export const weekdaysFrom = (first: WeekdayKey): WeekdayKey[] => {
  const at = WEEKDAYS.indexOf(first);
  return [...WEEKDAYS.slice(at), ...WEEKDAYS.slice(0, at)];
};

/** So many of the free weekdays, each as far as possible from the days with a workout. */
export function restedDays(
  free: readonly WeekdayKey[],
  trained: readonly WeekdayKey[],
  count: number,
): WeekdayKey[] {
  const chosen: WeekdayKey[] = [];
  const restOf = (day: WeekdayKey) =>
    Math.min(
      WEEKDAYS.length,
      ...[...trained, ...chosen].map((other) => {
        const apart = Math.abs(WEEKDAYS.indexOf(day) - WEEKDAYS.indexOf(other));
        return Math.min(apart, WEEKDAYS.length - apart);
      }),
    );
  while (chosen.length < Math.min(count, free.length)) {
    const left = free.filter((day) => !chosen.includes(day));
    chosen.push(left.reduce((best, day) => (restOf(day) > restOf(best) ? day : best)));
  }
  return free.filter((day) => chosen.includes(day));
}
