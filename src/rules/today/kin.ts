import { rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { FAMILY_CALLED, HALVES_CALLED, IN_ONE_WORD } from '#/data/profile/relatives';

const CALLED = [...FAMILY_CALLED, ...HALVES_CALLED];

export const RELATIVES = CALLED.flat();
/** With them no love is over. */
export const FAMILY = FAMILY_CALLED.flat();
/** The other half of a couple. */
export const HALVES = HALVES_CALLED.flat();

/** "My old man died", "Ring my mother-in-law", with one word for each. */
export const kinInOneWord = (text: string): string =>
  /old man|[ -]in[ -]law/i.test(text)
    ? IN_ONE_WORD.reduce((said, [words, word]) => said.replace(words, word), text)
    : text;

/** All that somebody is called: "mum" and "mamá" are the same. */
export const alsoCalled = rememberText(
  (word: string): readonly string[] => CALLED.find((same) => same.includes(fold(word))) ?? [fold(word)],
);
export const isRelative = (word: string): boolean => RELATIVES.includes(fold(word));
