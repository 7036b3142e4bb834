/** An amount that a sentence begins with: "1.150 € al mes, antes del día 5". */
export type Figure = { amount: string; unit: string; note: string };

const BEGINS_WITH = /^(?<amount>\d[\d.,]*)\s?(?<unit>€|\$|£|%|EUR|USD)\s*(?<note>[^.,;:]*)/;

/** The amounts among some sentences, in their order. */
export const figuresIn = (sentences: readonly string[]): Figure[] =>
  sentences.flatMap((sentence) => {
    const { amount = '', unit = '', note = '' } = BEGINS_WITH.exec(sentence.trim())?.groups ?? {};
    return amount ? { amount, unit, note: note.trim() } : [];
  });

/** The first sentence of a text, and the rest of it. */
export function firstSentence(text: string): [first: string, rest: string] {
  const end = /[.!?…](?=\s)/.exec(text);
  return end ? [text.slice(0, end.index), text.slice(end.index + 1).trim()] : [text.replace(/\.$/, ''), ''];
}
