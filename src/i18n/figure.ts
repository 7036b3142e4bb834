import { readNumber, round } from '#/core/read';
import { deviceLocales } from '#/platform/locale';
import { deviceRegion } from './countryLines';
import { getLang, type Lang } from './language';

/** Stored, because the region doesn't change while the app runs and asking the system for it is slow. */
let region: string | null | undefined;

const formats = new Map<string, Intl.NumberFormat>();

function write(value: number, least: number, most: number, lang: Lang): string {
  // An English invoice from a Spanish app is read elsewhere: it asks for "€1,250".
  const isForOthers = lang === 'en' && getLang() !== 'en';
  const key = `${lang}${isForOthers}${least}${most}`;
  try {
    let format = formats.get(key);
    if (!format) {
      // Without a country there may be a larger area: "419" is Latin America.
      region ??= deviceRegion() ?? deviceLocales()[0]?.region ?? null;
      format = new Intl.NumberFormat(region && !isForOthers ? `${lang}-${region}` : lang, {
        minimumFractionDigits: least,
        maximumFractionDigits: most,
      });
      formats.set(key, format);
    }
    return format.format(value);
  } catch {
    return value.toFixed(least);
  }
}

/**
 * How all amounts are written. The separators follow the language of the app and the region of the phone: 1,428.5 in
 * Mexico, 1428,5 in Spain. There are at most `decimals` decimals, without zeros at the end: `figure(2.50, 2)` is "2,5"
 * and `figure(2, 1)` is "2". Not for years, versions or ticket numbers, which need no separators.
 */
export function figure(value: number, decimals = 2, lang: Lang = getLang()): string {
  const rounded = round(value, decimals);
  // The most frequent case, without the slower formatter.
  if (Number.isInteger(rounded) && Math.abs(rounded) < 1000) return String(rounded);
  return write(rounded, 0, decimals, lang);
}

/** "12,5 %", in English "12.5%". */
export const percentText = (percent: number | string): string =>
  `${typeof percent === 'number' ? figure(percent, 1) : percent}${getLang() === 'en' ? '' : ' '}%`;

/** A change, with its sign: "−0,2", "+1". */
export function signed(change: number, decimals = 1): string {
  const rounded = round(change, decimals);
  return `${rounded < 0 ? '−' : rounded > 0 ? '+' : ''}${figure(Math.abs(rounded), decimals)}`;
}

/** A number with a minus as wide as a digit, like that of a calculator's keys. */
export const withMinus = (number: string): string => number.replace('-', '−');

/** Always with this many decimals, as prices are written: "12,50". */
export const fixedFigure = (value: number, decimals: number, lang: Lang = getLang()): string =>
  write(round(value, decimals), decimals, decimals, lang);

/** The decimal separator, for the keys of a number pad. */
export const decimalMark = (): string => write(0.5, 1, 1, getLang()).charAt(1);

/** A number as the user would type it: with their decimal separator, and without thousands separators. */
export const typedForm = (value: number): string => String(value).replace('.', decimalMark());

/**
 * Reads a number that the user has typed or that `figure` has written. "1.200" is 1200 in Spain and 1.2 in Mexico;
 * "72.5" and "72,5" are the same everywhere. With `thousands`, for amounts that never have three decimals (energy,
 * money), "1.200" is always 1200; with `thousands: false`, for amounts that never reach a thousand (kilograms, litres),
 * it is always 1.2. Null if it isn't a number.
 */
export const readFigure = (typed: string, { thousands }: { thousands?: boolean } = {}): number | null =>
  readNumber(typed, { thousands: thousands ?? !typed.includes(decimalMark()) });
