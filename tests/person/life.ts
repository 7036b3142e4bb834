import { at, type DayKey, lastDays, twoDigits, weekdayIndex } from '#/core/days';
import { djb2 } from '#/core/ids';

/** The period for which all areas generate data. */
export type Life = {
  today: DayKey;
  /** All days of the period. The last one is today. */
  days: DayKey[];
  /** Chooses the text in the person's language. */
  say: (es: string, en: string) => string;
};

export const newLife = (today: DayKey, years: number, language: 'es' | 'en' = 'es'): Life => ({
  today,
  days: lastDays(today, Math.max(1, Math.round(years * 365.25))),
  say: (es, en) => (language === 'en' ? en : es),
});

/**
 * A random number from 0 to 1 that is always the same for the same name. So each day has the same data, whatever the
 * length of the period, and pictures can be compared with older ones.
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

/** A day and a time as a timestamp. */
export const instant = (day: DayKey, time: string): string => at(day, time)!.toISOString();

/** A time close to the given hour, as people don't do things at exactly the same time every day. */
export function around(name: string, hour: number, spread = 25): string {
  const minutes = Math.round(hour * 60 + between(name, -spread, spread));
  return `${twoDigits(Math.floor(minutes / 60) % 24)}:${twoDigits(minutes % 60)}`;
}

export const isWeekend = (day: DayKey): boolean => weekdayIndex(day) > 4;
