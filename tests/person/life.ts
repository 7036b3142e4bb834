import { at, type DayKey, lastDays, twoDigits, weekdayIndex } from '#/core/days';
import { djb2 } from '#/core/ids';

/** The life that every area tells its part of. */
export type Life = {
  today: DayKey;
  /** Every day of it, today last. */
  days: DayKey[];
  /** The user's own words are in the language they speak. */
  say: (es: string, en: string) => string;
};

export const newLife = (today: DayKey, years: number, language: 'es' | 'en' = 'es'): Life => ({
  today,
  days: lastDays(today, Math.max(1, Math.round(years * 365.25))),
  say: (es, en) => (language === 'en' ? en : es),
});

/**
 * Chance that always falls the same way: 0 to 1 for a name. A day looks the same in a life of one year and of ten,
 * so a picture taken today can be compared with one of last week.
 */
export function chance(name: string): number {
  let bits = Number.parseInt(djb2(name), 36);
  bits = Math.imul(bits ^ (bits >>> 15), 0x2c1b3c6d);
  bits = Math.imul(bits ^ (bits >>> 12), 0x297a2d39);
  return ((bits ^ (bits >>> 15)) >>> 0) / 2 ** 32;
}

export const between = (name: string, least: number, most: number): number =>
  least + chance(name) * (most - least);
export const whole = (name: string, least: number, most: number): number =>
  Math.floor(between(name, least, most + 1));
export const pick = <T>(name: string, items: readonly T[]): T => items[whole(name, 0, items.length - 1)]!;

/** An instant of a day, as records hold it. */
export const instant = (day: DayKey, time: string): string => at(day, time)!.toISOString();

/** A clock time some minutes around another, as people keep their hours. */
export function around(name: string, hour: number, spread = 25): string {
  const minutes = Math.round(hour * 60 + between(name, -spread, spread));
  return `${twoDigits(Math.floor(minutes / 60) % 24)}:${twoDigits(minutes % 60)}`;
}

export const isWeekend = (day: DayKey): boolean => weekdayIndex(day) > 4;
