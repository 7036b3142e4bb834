import { cut } from './text';
/** Readers for values of unknown origin: old records, another phone's file, an AI's answer. None throws. */

/**
 * A number, or text that holds one. One mark is the decimal mark, comma or point; with several marks the last
 * kind is. Where amounts are typed with their thousands ("1.000 g", "1,200 kcal"), `thousands` reads one mark
 * before exactly three digits as a separator.
 */
export function readNumber(value: unknown, { thousands = false } = {}): number | null {
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  if (typeof value !== 'string') return null;
  const text = value.trim().replace(/[\s\u00a0\u202f'’](?=\d)/g, '');
  if (!/^[+-]?(\d[\d.,]*|[.,]\d+)$/.test(text)) return null;
  const marks = text.match(/[.,]/g) ?? [];
  const last = marks.at(-1);
  const isSeparator =
    marks.length > 1
      ? marks.every((mark) => mark === last)
      : thousands && /^[+-]?[1-9]\d{0,2}[.,]\d{3}$/.test(text);
  const cut = isSeparator || !last ? text.length : text.lastIndexOf(last);
  const digits = (part: string) => part.replace(/[.,]/g, '');
  const number = Number(`${digits(text.slice(0, cut)) || '0'}.${digits(text.slice(cut)) || '0'}`);
  return Number.isFinite(number) ? number : null;
}

const FRACTIONS: Readonly<Record<string, number>> = { '¼': 0.25, '⅓': 0.33, '½': 0.5, '⅔': 0.67, '¾': 0.75 };

/** "1½ cups" as "1.5 cups", for whoever looks for numbers in a text. */
export const inDecimals = (text: string): string =>
  text.replace(/(?:(\d+) ?)?([¼⅓½⅔¾])/g, (_, whole = 0, part) => `${Number(whole) + FRACTIONS[part]!}`);

/** The number that a text begins with, whatever its unit: "260 kcal", "72,5 kg". */
export const readMeasure = (value: unknown, options?: { thousands?: boolean }): number | null =>
  readNumber(typeof value === 'string' ? /^[\s~≈]*([+-]?[\d.,]*\d)/.exec(value)?.[1] : value, options);

export const numberOr = (value: unknown, fallback: number): number => readNumber(value) ?? fallback;

/** A number of at least 0, else null. */
export function readAmount(value: unknown): number | null {
  const number = readNumber(value);
  return number !== null && number >= 0 ? number : null;
}

/** A number of at least 0, else 0: what is missing or makes no sense counts for nothing. */
export const amountOr0 = (value: unknown): number => readAmount(value) ?? 0;

/** A number above 0, else null. */
export function readAbove0(value: unknown): number | null {
  const number = readNumber(value);
  return number !== null && number > 0 ? number : null;
}

export const clamp = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value));

/** Rounded with halves upwards, without the slip of binary fractions (1.005 becomes 1.01). */
export function round(value: number, decimals = 0): number {
  if (!Number.isFinite(value)) return 0;
  const shift = 10 ** decimals;
  const scaled = value * shift;
  // So large a number has no room for these decimals.
  if (Math.abs(scaled) > 2 ** 51) return value;
  const rounded = Math.floor(scaled + 0.5 + Math.abs(scaled) * Number.EPSILON) / shift;
  return rounded === 0 ? 0 : rounded;
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const recordOr = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});

export const listOr = <T = unknown>(value: unknown): T[] => (Array.isArray(value) ? (value as T[]) : []);

/** The records of a list; whatever else stands in it is left out. */
export const recordsOf = <T = Record<string, unknown>>(value: unknown): T[] =>
  listOr(value).filter(isRecord) as T[];

/** The entry of a table under a name from outside. "constructor" and the like, which every object has, give nothing. */
export const own = <T>(table: Readonly<Record<string, T>>, key: unknown): T | undefined =>
  typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;

/** Whether somebody has said something: 0 and false are answers too. */
export const isGiven = (value: unknown): boolean => value !== undefined && value !== null && value !== '';

/**
 * Trimmed text, cut to `most` characters; null when there is none.
 */
export function readText(value: unknown, most = Number.POSITIVE_INFINITY): string | null {
  if (typeof value !== 'string' && typeof value !== 'number') return null;
  const text = String(value).trim();
  return (text.length > most ? cut(text, most).trim() : text) || null;
}

export const textOr = (value: unknown, fallback = '', most?: number): string =>
  readText(value, most) ?? fallback;

/** The texts of a list, trimmed, without blanks. Whatever isn't a text is left out, as a number among an AI's tips. */
export const textList = (value: unknown, most = Number.POSITIVE_INFINITY): string[] =>
  listOr(value)
    .map((item) => (typeof item === 'string' ? readText(item) : null))
    .filter((item) => item !== null)
    .slice(0, most);

/** The records of a list, each read by the same rule; those it can't use are left out. */
export function readList<T>(
  value: unknown,
  read: (record: Record<string, unknown>) => T | null,
  most = Number.POSITIVE_INFINITY,
): T[] {
  return listOr(value)
    .map((item) => (isRecord(item) ? read(item) : null))
    .filter((item) => item !== null)
    .slice(0, most);
}

/** The value when it is one of those allowed, else the fallback. */
export const oneOf = <T, F = T>(value: unknown, allowed: readonly T[], fallback: F): T | F =>
  allowed.includes(value as T) ? (value as T) : fallback;

/** The answer of `first`, or of `second` where the first throws. */
export function attempt<T>(first: () => T, second: (error: unknown) => T): T {
  try {
    return first();
  } catch (error) {
    return second(error);
  }
}

/** Yes or no; null for what is neither. */
export const readFlag = (value: unknown): boolean | null => (typeof value === 'boolean' ? value : null);

/** The record itself, or null. */
export const readRecord = (value: unknown): Record<string, unknown> | null =>
  isRecord(value) ? value : null;

/** A map whose entries are all read by one rule, without those of which nothing is left. */
export function readMap<T>(value: unknown, read: (entry: unknown) => T | null): Record<string, T> {
  const map = recordOr(value);
  const entries = Object.entries(map).map(([key, entry]) => [key, read(entry)] as const);
  return entries.every(([key, entry]) => entry !== null && entry === map[key])
    ? (map as Record<string, T>)
    : (Object.fromEntries(entries.filter(([, entry]) => entry !== null)) as Record<string, T>);
}

type Fields<T> = { [Field in keyof T]?: (value: unknown) => T[Field] | null };

/**
 * Reads the fields that a record may have. One whose value makes no sense is left out, as if it had never been given;
 * fields that aren't named stay. Where nothing has to be mended, it answers the very same record.
 */
export function fieldsOf<T extends object>(fields: Fields<T>): (raw: Record<string, unknown>) => T {
  const readers = Object.entries<Fields<T>[keyof T]>(fields);
  return (raw) => {
    let mended: Record<string, unknown> | null = null;
    for (const [field, read] of readers) {
      const given = raw[field];
      if (given === undefined) continue;
      const value = read?.(given) ?? null;
      if (value !== null && Object.is(value, given)) continue;
      mended ??= { ...raw };
      if (value === null) delete mended[field];
      else mended[field] = value;
    }
    return (mended ?? raw) as T;
  };
}
