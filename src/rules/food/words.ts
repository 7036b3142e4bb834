import { readText } from '#/core/read';
import { fold } from '#/core/text';

/** Letters and digits with single blanks between, so that "en:gluten-free" reads as "Gluten free" does. */
export const normalizeIngredientText = (value: string | null | undefined): string =>
  fold(value)
    .replace(/&/g, ' and ')
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();

/** Finds any of these in such a text as whole words, one or several: "huevo" is in "huevos", "pan" not in "empanada". */
export const termRe = (terms: readonly string[], flags = ''): RegExp =>
  new RegExp(`\\b(?:${terms.join('|')})(?:e?s)?\\b`, flags);

/** One or several of a thing, as `termRe` takes it: "cherries" is "cherry", "nueces" is "nuez", "habitas" are "habas". */
const termOf = (thing: string): string =>
  normalizeIngredientText(thing)
    .replace(/(?:ies|y)$/, '(?:y|ies?)')
    .replace(/(?:ces|z)$/, '(?:z|ces?)')
    // "Res" is one.
    .replace(/(?<=\w\w)(?:(?<=[lnr])es|(?<=\w{3})s)$/, '')
    .replace(/(?<=\w{3})[aeo]$/, '(?:$&|it[ao])');

const NEVER = /(?!)/;

/** Finds any of these things in a text without accents. "-" and "🥝" name none. */
export function thingsRe(things: readonly string[]): RegExp {
  const terms = things.map(termOf).filter(Boolean);
  return terms.length ? termRe(terms) : NEVER;
}

/** Whether a text names a thing, one or several of it. */
export const isNamed = (text: string, thing: string): boolean =>
  thingsRe([thing]).test(normalizeIngredientText(text));

const PRESSURE = termRe([
  'bp',
  'blood pressure',
  'high pressure',
  'hypertension',
  'hypertensive',
  'antihypertensive',
  'presion',
  'tension',
  'hipertension',
  'hipertenso',
  'hipertensivo',
  'antihipertensivo',
  'heart',
  'cardiac',
  'corazon',
  'cardiaco',
]);

/** Whether something taken or suffered, a text or a record, has to do with blood pressure or the heart. */
export function concernsPressure(item: unknown): boolean {
  if (typeof item !== 'object' || item === null)
    return PRESSURE.test(normalizeIngredientText(readText(item)));
  const { bp, tag, type, category } = item as Record<string, unknown>;
  return bp === true || PRESSURE.test(normalizeIngredientText(readText(tag || type || category)));
}
