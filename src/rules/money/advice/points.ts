/** A piece of a text; figures and what the writer stressed are strong. */
export type TextPiece = { text: string; strong: boolean };

const HEADING = /^\s*#{1,6}\s+/gm;
const END_OF_SENTENCE = /([.!?])\s+/g;
const LIST_MARK = /^(?:[•*-]+|\d+[.)])\s+/;
const NOTHING_SAID = /^[\s\d.)*_-]*$/;

/** Prose as a model writes it, cut into its sentences: the first says the most. */
export const pointsOf = (text: string): string[] =>
  text
    .replace(/`/g, '')
    .replace(HEADING, '')
    .replace(/\r/g, ' ')
    .replace(END_OF_SENTENCE, '$1\n')
    .split(/\n+/)
    .map((point) => point.trim().replace(LIST_MARK, '').trim())
    .filter((point) => !NOTHING_SAID.test(point));

const STRESSED = /\*\*([^*]+)\*\*|__([^_]+)__/;
const FIGURE = /(\$?\s?\d[\d.,]*\s?[%€]?)/;

export function piecesOf(text: string): TextPiece[] {
  const [before = '', starred, underlined, ...after] = text.split(STRESSED);
  const plain = before
    .replace(/[*_]/g, '')
    .split(FIGURE)
    .filter(Boolean)
    .map((piece) => ({ text: piece, strong: /\d/.test(piece) }));
  const stressed = starred ?? underlined;
  if (stressed === undefined) return plain;
  const rest = text.slice(text.search(STRESSED) + stressed.length + 4);
  return [...plain, { text: stressed, strong: true }, ...(after.length ? piecesOf(rest) : [])];
}
