import { wordsOf } from '#/core/text';

/** One thing and several are the same food: the ending that tells them apart goes, in both languages. */
const stem = (word: string) => (word.length > 3 ? word.replace(/(es|e|s)$/, '') : word);

/** The words of a food's name, so that "Huevos camperos" is found as "huevo" and an eggplant is no egg. */
export const foodWords = (name: unknown): string[] => wordsOf(name).map(stem);
