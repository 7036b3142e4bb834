import { rememberText } from '#/core/remember';
import { fold, plain, wordsOf } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { FAMILY, isRelative, kinInOneWord, RELATIVES } from './kin';

/** What else stands beside a name: "Cumple de mi tía Ana", "Dan’s birthday", "Su pastilla". */
export const NO_NAMES = wordsOf(
  'cumple cumpleaños santo aniversario de del la el los las mi mis tu y a al con birthday anniversary of the my our and s to with un una su sus tus his her your para por en for in on at no',
);

/** A word as it is written, and without the ending of "jamies gone", "Bens birthday". */
export const bothOf = (word: string): string[] => [...new Set([word, word.replace(/s$/, '')])];

export const WITH = / (?:con|with|w\/?) (.+)/;
/** "Mi pastilla" is for nobody called "Mi", whatever "Mi marido ha muerto" tells. */
const isNoMereWord = (word: string): boolean => !NO_NAMES.includes(word);
const isName = (word = ''): boolean => /^\p{Lu}/u.test(word) && isNoMereWord(fold(word));
/** Who is named: by a capital letter, or as a relative, "tía", "tía carmen". */
const peopleIn = (words: readonly string[]): string[] =>
  words.flatMap((word, at) => {
    const called = bothOf(fold(word));
    const next = words[at + 1];
    if (!called.some(isRelative)) return isName(word) ? called.filter(isNoMereWord) : [];
    return isName(next) && !isRelative(next!) ? called.map((one) => `${one} ${fold(next)}`) : called;
  });
export const isKin = (person: string): boolean => isRelative(person.split(' ')[0]!);
/**
 * "Llamar al padre de Ana", "Ring Ana’s mum": it is Ana who is named. "Running partner", "baile en pareja", "vestido de novia": no
 * love. "MA thesis", "the DJ"
 */
const OF_OTHERS = new RegExp(
  `(?<=\\b(?:el|la|al|del) )(?:${FAMILY.join('|')}) (?=de (?:la |el |mi )?\\p{Lu})|(?<=\\p{Lu}\\p{Ll}+['’]s )(?:${FAMILY.join('|')})\\b|(?<!\\b(?:[Mm]y|[Mm]i|[Oo]ur) )\\b(?:partner|pareja)\\b|(?<=\\b(?:vestido|traje|zapatos|ramo|velo|tocado) de )novi[oa]\\b|\\bMA\\b|(?<=\\b(?:el|the|[Ww]edding) )DJ\\b`,
  'gu',
);
const titleWords = (title: string): string[] =>
  kinInOneWord(title)
    .replace(OF_OTHERS, '')
    .match(/[\p{L}\p{N}]+/gu) ?? [];
/** "Tomar la pastilla con mamá": whoever is with them, it is their own. */
const isOwnMedicine = (title: string): boolean => WITH.test(title) && isMedicine(title.replace(WITH, ''));
/** "Call vikram", "comida con jorge": many write without capitals. "Call phone company" names nobody, nor does "Run with phone". */
const WITHOUT_CAPITAL =
  /(?<=^(?:call|ring|text|phone|message|llamar a|escribir a) |^\P{Lu}{2,} (?:con|with) )(?!(?:phone|laptop|watch|bike|car|m[oó]vil|port[aá]til|reloj|bici|coche)\b)\p{Ll}{3,}(?= *$)/u;
const withCapital = (title: string): string =>
  (title.slice(0, 1).toLowerCase() + title.slice(1)).replace(WITHOUT_CAPITAL, (name) =>
    isNoMereWord(fold(name)) ? name.slice(0, 1).toUpperCase() + name.slice(1) : name,
  );
/** With whom something is done: "Comida con Nora". */
export const companionsIn = rememberText((title: string): readonly string[] =>
  isOwnMedicine(title) ? [] : peopleIn(titleWords(WITH.exec(withCapital(title))?.[1] ?? '')),
);

/** For whom a habit is. After each tick all of them are asked. */
export const meantBy = rememberText((title: string) => {
  const [first = '', ...others] = titleWords(
    isOwnMedicine(title) ? title.replace(WITH, '') : withCapital(title),
  );
  // Every title begins with a capital letter.
  const people = peopleIn([first.toLowerCase(), ...others]);
  return {
    people,
    /** It may be a name, too: "Ben for dinner". */
    first: bothOf(fold(first)).filter(isNoMereWord),
  };
});

/** What stands on a list, and since when. */
export type Listed = { title: string; createdAt?: string };

const THEIR_WORDS = new RegExp(
  `(?:\\b(?:mi|my|our|nuestr[oa]|la|el|the) )?(?:\\b(?:${RELATIVES.join('|')}) )?@(?: @)*`,
  'g',
);
/** A plain title with "@" for somebody, whatever stands before: "Llamar a mi hermana Pilar", "Ring my nan", "Llamar a la abuela". */
export const withThem = (title: string, names: readonly string[]): string =>
  names
    .reduce(
      (text, name) => text.replace(new RegExp(`\\b${name}(?=s?\\b)`, 'g'), '@'),
      kinInOneWord(plain(title)),
    )
    .replace(/\b(a|de)l (?=@)/g, '$1 ')
    .replace(THEIR_WORDS, '@');
