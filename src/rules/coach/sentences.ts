import { sum } from '#/core/stats';

/** The text without its markdown marks. */
export const withoutMarks = (text: string): string =>
  text
    .replace(/^\s*(?:#{1,6}|[-•*])\s+/gm, '')
    .replace(/\*+|__+|`/g, '')
    .trim();

/** "Dra." and the number of a step in a list end no sentence. */
const NO_END = String.raw`(?<!(?<!\p{L})(?:Dra?|Sra?|Mrs?|Ms)\.)(?<!(?:^|[.!?…]["»”)]?\s)\s*\d{1,2}\.)`;
const BREAK = new RegExp(String.raw`(?<=[.!?…]["»”)]?)${NO_END}\s+(?=["«“(¿¡]*\p{Lu}|\d{1,2}\.\s)|\n+`, 'mu');

/** A text as it is said: one sentence after the other. "10.30" and "p. ej." end none. */
export const sentencesOf = (text: string): string[] =>
  withoutMarks(text)
    .split(BREAK)
    .map((sentence) => sentence.trim())
    .filter(Boolean);

const MOST_SENTENCES = 8;

/** Whether a text is too long to be shown one sentence at a time. */
export const isPage = (text: string): boolean => sentencesOf(text).length > MOST_SENTENCES;

/** Which sentence a voice is at that has said this share of them. */
export function sentenceAt(sentences: readonly string[], share: number): number {
  const all = sum(sentences.map(({ length }) => length));
  let said = 0;
  const at = sentences.findIndex(({ length }) => {
    said += length;
    return said > share * all;
  });
  return at < 0 ? sentences.length - 1 : at;
}
