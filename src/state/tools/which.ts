import { capitalise, fold, wordsOf } from '#/core/text';
import { inBoth, pick } from '#/i18n/pick';

// Which record is meant by a name that was told.

/** Why a deed can't be done, for the log and for the AI; `said` tells the user. Nothing has changed by then. */
export class Refused extends Error {
  constructor(
    why: string,
    readonly said?: string,
  ) {
    super(why);
  }
}

/**
 * Several records could be meant, or something wasn't said that nobody may guess. Each of `choices` holds the parameters of one
 * answer, and `names` what it is called.
 */
export class Unclear extends Refused {
  constructor(
    readonly names: readonly string[],
    readonly choices: readonly Record<string, unknown>[],
  ) {
    const question = questionOf(names);
    super(question, question);
  }
}

/** "¿Dalsy Leo o Dalsy Leonor?" */
function questionOf(names: readonly string[]): string {
  const last = names.at(-1)!;
  const before = names.slice(0, -1).join(', ');
  const or = pick(/^h?o/i.test(last) ? 'u' : 'o', 'or');
  const question = `${before && `${before} ${or} `}${last}?`;
  return pick(`¿${question}`, capitalise(question));
}

/** They say nothing of which one it is: "el Dalsy de Leo" is "Dalsy Leo". */
const SMALL = new Set(
  'a al con de del el en la las lo los mi mis para por su sus tu tus un una y an and for in my of our s the their to with your'.split(
    ' ',
  ),
);

const namingWords = (text: unknown): string[] => wordsOf(text).filter((word) => !SMALL.has(word));

/** "Tomates" and "tomate" are the same thing. */
const singular = (word: string): string => (word.length > 3 ? word.replace(/e?s?$/, '') : word);

/** How well a name fits what was told, from the best down. Letters may be somebody else's: "Leo" in "Leonor". */
export const WHOLE_NAME = 4;
export const ITS_WORDS = 3;
const OTHER_NUMBER = 2;
const LETTERS = 1;
const NOT = 0;

export function fitOf(name: unknown, told: string): number {
  const wanted = fold(told);
  if (!wanted) return NOT;
  if (fold(name) === wanted) return WHOLE_NAME;
  const [words, wantedWords] = [namingWords(name), namingWords(told)];
  if (!wantedWords.length) return NOT;
  if (wantedWords.every((word) => words.includes(word)))
    return words.length === new Set(wantedWords).size ? WHOLE_NAME : ITS_WORDS;
  const roots = words.map(singular);
  if (wantedWords.every((word) => roots.includes(singular(word)))) return OTHER_NUMBER;
  return fold(name).includes(wanted) ? LETTERS : NOT;
}

/**
 * Names records so that no two are called the same: "Visa (300 €)". Who says only "Visa" is then asked which one, and reads
 * on the card which one it is. Those that aren't among `records`, because they are over, keep their plain name.
 */
export function toldApart<T>(
  records: readonly T[],
  nameOf: (record: T) => string,
  detailOf: (record: T) => string,
): (record: T) => string {
  const named = new Map<string, number>();
  const among = new Set(records);
  for (const record of records) {
    const name = fold(nameOf(record));
    named.set(name, (named.get(name) ?? 0) + 1);
  }
  return (record) => {
    const name = nameOf(record);
    const isAlone = !among.has(record) || named.get(fold(name)) === 1;
    const detail = isAlone ? '' : detailOf(record);
    return detail ? `${name} (${detail})` : name;
  };
}

/** More than these aren't offered: then the user has to name it better. */
export const MOST_CHOICES = 4;

/**
 * The record whose name fits best. Of several with the same name, as a goal "Leer 12 libros" every year, one that `isOpen`
 * comes first. Where their full names differ, or only letters fit, the user is asked.
 */
export function bestNamed<T>(
  records: readonly T[],
  told: string,
  nameOf: (record: T) => unknown,
  {
    isOpen = () => true,
    fullName = (record) => String(nameOf(record)),
    asParams,
    least = LETTERS,
  }: {
    isOpen?: (record: T) => boolean;
    /** With what tells it from another one of its name: see `toldApart`. */
    fullName?: (record: T) => string;
    /** The parameters that name this record exactly. */
    asParams: (record: T) => Record<string, unknown>;
    /** What fits worse doesn't count. */
    least?: number;
  },
): T | undefined {
  // A ready-made habit goes by both its names: the talk may have begun before the language was changed.
  const fits = records.map((record) => {
    const { es, en } = inBoth(() => nameOf(record));
    const names = [es, ...(en === es ? [] : [en]), fullName(record)];
    return Math.max(...names.map((name) => fitOf(name, told)));
  });
  const best = Math.max(NOT, ...fits);
  if (best < least) return undefined;
  const fitting = records.filter((_, at) => fits[at] === best);
  const open = fitting.filter(isOpen);
  const byName = new Map<string, T>();
  for (const record of open.length ? open : fitting) {
    const name = fold(fullName(record));
    if (!byName.has(name)) byName.set(name, record);
  }
  const meant = [...byName.values()];
  if (meant.length === 1 && best > LETTERS) return meant[0];
  const offered = meant.slice(0, MOST_CHOICES);
  throw new Unclear(offered.map(fullName), offered.map(asParams));
}
