import { rememberText } from '#/core/remember';
import * as en from './en';
import * as es from './es';
import { figure } from './figure';
import { getLang, type Lang } from './language';

type Leaves<T, Path extends string = ''> = {
  [K in keyof T & string]: T[K] extends string | readonly string[]
    ? `${Path}${K extends `${infer Base}_${'zero' | 'one' | 'other'}` ? Base : K}`
    : Leaves<T[K], `${Path}${K}.`>;
}[keyof T & string];

/** All keys of the Spanish texts, so that the compiler finds misspelt ones. */
export type TextKey = Leaves<typeof es>;

/** If an English text is missing, the compiler reports an error here that contains its key. */
export type EnglishLacks<None extends never = Exclude<TextKey, Leaves<typeof en>>> = None;

export type TextOptions = {
  /** Returns the text in this language instead of the current one. */
  lng?: Lang;
  /** Returned if neither language has the text. */
  defaultValue?: string;
  /** Fills in {{count}}, and chooses between "key_zero", "key_one" and "key_other" where they exist. */
  count?: number;
  /** Pass amounts as numbers, so that they get the separators of the user's region. */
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

/** Remembers each text by its full key, because a screen reads hundreds of texts on each render. */
const leaves = {
  es: rememberText((key) => findLeaf(es, key)),
  en: rememberText((key) => findLeaf(en, key)),
};
const leaf = (lang: Lang, key: string): unknown => leaves[lang](key);

function find(lang: Lang, key: string, count: unknown): unknown {
  if (typeof count !== 'number') return leaf(lang, key);
  return (
    (count === 0 ? leaf(lang, `${key}_zero`) : undefined) ??
    leaf(lang, `${key}_${Math.abs(count) === 1 ? 'one' : 'other'}`) ??
    leaf(lang, key)
  );
}

const lookUp = (key: string, options?: TextOptions) => {
  const lang = options?.lng ?? getLang();
  return find(lang, key, options?.count) ?? find('es', key, options?.count);
};

/** Values that are identifiers, not amounts, and get no thousands separator: the year 2026 must not become "2,026". */
const NAMES = ['year', 'number', 'version', 'code'];

function written(name: string, { [name]: value, lng }: TextOptions): string {
  if (typeof value === 'number' && !NAMES.includes(name)) return figure(value, undefined, lng);
  return String(value ?? (name === 'brand' ? (leaf('es', 'brand.name') ?? 'TOLVEX') : ''));
}

const ONE_O_CLOCK = /^0?1:\d/;
/** "1", "1 €", "$1.00", but neither "1,5" nor "1.000" */
const ONE = /^\D{0,4}1([.,]0{1,2})?(?![\d.,:]|\s\d)/;

/**
 * In Spanish one is singular, without its last letter: "a las 13:00", but "a la 1:00"; "quedan 2 g", but "queda 1 g". A value that
 * ends with a full stop, as "8:00 p. m.", ends the sentence, too.
 */
const fill = (text: string, values: TextOptions = {}) =>
  text.replace(
    /(\b(?:las|[QqFfSs](?:ued|alt|obr)(?:an|arán)) )?\{\{\s*(\w+)\s*\}\}(\.?)/g,
    (_, before = '', name: string, stop: string) => {
      const value = written(name, values);
      const isOne = before && (before === 'las ' ? ONE_O_CLOCK : ONE).test(value);
      return (isOne ? `${before.slice(0, -2)} ` : before) + value + (value.endsWith('.') ? '' : stop);
    },
  );

/**
 * The text of a key in the current language. If it is missing: the Spanish text, then `defaultValue`, then the key
 * itself. Use `tx` for keys that are built at run time.
 */
export function t(key: TextKey, options?: TextOptions): string {
  return tx(key, options);
}

/** `t` for keys that are built at run time from a prefix and a value. */
export function tx(key: string, options?: TextOptions): string {
  const text = lookUp(key, options);
  return fill(typeof text === 'string' ? text : (options?.defaultValue ?? key), options);
}

/** A list of texts; empty if the key doesn't exist. */
export function tList(key: string, options?: TextOptions): readonly string[] {
  const texts = lookUp(key, options);
  return Array.isArray(texts) ? texts : [];
}

export const hasText = (key: string): boolean => lookUp(key) !== undefined;

/** The text of a key, or the given texts if the key doesn't exist. */
export const txf = (key: string, spanish: string, english?: string | null): string =>
  tx(key, { defaultValue: '' }) || (english != null && getLang() === 'en' ? english : spanish);

/** The names of the weekdays, starting with Sunday like `Date.getDay()`. */
export const weekdays = (kind: 'short' | 'long' | 'narrow' = 'short') => tList(`date.weekdays.${kind}`);

/** The names of the months, starting with January. */
export const months = (kind: 'long' | 'short' = 'long') => tList(`date.months.${kind}`);
