import { rememberText } from '#/core/remember';
import * as en from './en';
import * as es from './es';
import { figure } from './figure';
import { getLang, type Lang } from './language';

type Leaves<T, Path extends string = ''> = {
  [K in keyof T & string]: T[K] extends string | readonly string[]
    ? `${Path}${K extends `${infer Base}_${'one' | 'other'}` ? Base : K}`
    : Leaves<T[K], `${Path}${K}.`>;
}[keyof T & string];

/** Every key the Spanish texts hold, so that the compiler finds a misspelt one. */
export type TextKey = Leaves<typeof es>;

/** The compiler stops here and names the texts that English lacks. */
export type EnglishLacks<None extends never = Exclude<TextKey, Leaves<typeof en>>> = None;

export type TextOptions = {
  /** Looks this one text up in that language, whatever is in force. */
  lng?: Lang;
  /** The answer where neither language has the text. */
  defaultValue?: string;
  /** Fills {{count}}, and chooses "key_one" or "key_other" where the texts have both. */
  count?: number;
  /** Amounts are given as numbers: they are written with the marks that belong here. */
  [name: string]: unknown;
};

function findLeaf(texts: object, key: string): unknown {
  let at: unknown = texts;
  for (const part of key.split('.')) {
    if (typeof at !== 'object' || at === null) return undefined;
    at = (at as Record<string, unknown>)[part];
  }
  return at === '' || at === null ? undefined : at;
}

/** A screen asks for hundreds of texts each time it is drawn, and they never change. */
const leaves = {
  es: rememberText((key) => findLeaf(es, key)),
  en: rememberText((key) => findLeaf(en, key)),
};
const leaf = (lang: Lang, key: string): unknown => leaves[lang](key);

function find(lang: Lang, key: string, count: unknown): unknown {
  const form =
    typeof count === 'number' ? leaf(lang, `${key}_${Math.abs(count) === 1 ? 'one' : 'other'}`) : undefined;
  return form ?? leaf(lang, key);
}

const lookUp = (key: string, options?: TextOptions) => {
  const lang = options?.lng ?? getLang();
  return find(lang, key, options?.count) ?? find('es', key, options?.count);
};

/** Numbers that say which one, not how much: 2026 is no "2,026". */
const NAMES = ['year', 'number', 'version', 'code'];

function written(name: string, { [name]: value, lng }: TextOptions): string {
  if (typeof value === 'number' && !NAMES.includes(name)) return figure(value, undefined, lng);
  return String(value ?? (name === 'brand' ? (leaf('es', 'brand.name') ?? 'TOLVEX') : ''));
}

/** One o'clock is singular in Spanish: "a las 13:00", but "a la 1:00". */
const fill = (text: string, values: TextOptions = {}) =>
  text.replace(/(\blas )?\{\{\s*(\w+)\s*\}\}/g, (_, article: string | undefined, name: string) => {
    const value = written(name, values);
    return article ? (/^0?1:\d/.test(value) ? 'la ' : article) + value : value;
  });

/**
 * The text of a key in the language in force, else in Spanish, else `defaultValue`, else the key itself.
 * Keys put together at run time are passed to `tx`.
 */
export function t(key: TextKey, options?: TextOptions): string {
  return tx(key, options);
}

/** `t` for a key that is put together at run time from a prefix and a value. */
export function tx(key: string, options?: TextOptions): string {
  const text = lookUp(key, options);
  return fill(typeof text === 'string' ? text : (options?.defaultValue ?? key), options);
}

/** A list of texts; empty where there is none. */
export function tList(key: string, options?: TextOptions): readonly string[] {
  const texts = lookUp(key, options);
  return Array.isArray(texts) ? texts : [];
}

export const hasText = (key: string): boolean => lookUp(key) !== undefined;

/** The text of a key where there is one, else the inline pair. */
export const txf = (key: string, spanish: string, english?: string | null): string =>
  tx(key, { defaultValue: '' }) || (english != null && getLang() === 'en' ? english : spanish);

/** Weekday names from Sunday on, as a date counts them. */
export const weekdays = (kind: 'short' | 'long' | 'narrow' = 'short') => tList(`date.weekdays.${kind}`);

/** Month names from January on. */
export const months = (kind: 'long' | 'short' = 'long') => tList(`date.months.${kind}`);
