/** An amount that a sentence names: "1.150 € al mes, antes del día 5", "La fianza es de 2.300 €". */
export type Figure = { amount: string; unit: string; note: string };

/** "2.300", "1,250.50", and "12 500,50" with a blank in it */
const NUMBER = "(?<![\\d.,])(?:\\d{1,3}(?:[ \\u00a0\\u202f'’]\\d{3})+(?:[.,]\\d+)?|\\d(?:[\\d.,]*\\d)?)";
const FIGURE = new RegExp(
  `(?:(?<sign>[€$£])\\s?(?<signed>${NUMBER})|(?<amount>${NUMBER})\\s?(?<unit>€|\\$|£|EUR|USD))(?![\\p{L}\\d])\\s*(?<after>[^.,;:]*)`,
  'u',
);
const SHARE = /^(?<amount>\d[\d.,]*)\s?(?<unit>%)\s*(?<after>[^.,;:]*)/;

const ARTICLE = /^(?:el|la|los|las|un|una|the|an?)\s+/i;
const VERB = /(?:\s+(?:es|son|is|are|cuesta|costs?))?(?:\s+(?:de|of))?$/i;
const MOST_WORDS = 3;

/** What an amount at the end is about: "La fianza es de" tells of the "fianza". */
function subjectOf(before: string): string {
  const subject = before.trim().replace(VERB, '').replace(ARTICLE, '');
  return subject.split(' ').length <= MOST_WORDS ? subject : '';
}

/** The amounts among some sentences, in their order. */
export const figuresIn = (sentences: readonly string[]): Figure[] =>
  sentences.flatMap((sentence) => {
    const found = SHARE.exec(sentence.trim()) ?? FIGURE.exec(sentence.trim());
    if (!found?.groups) return [];
    const { sign, signed, amount, unit, after } = found.groups;
    return {
      amount: signed ?? amount ?? '',
      unit: sign ?? unit ?? '',
      note: after?.trim() || subjectOf(found.input.slice(0, found.index)),
    };
  });

/** The first sentence of a text, and the rest of it. */
export function firstSentence(text: string): [first: string, rest: string] {
  const end = /[.!?…](?=\s)/.exec(text);
  return end ? [text.slice(0, end.index), text.slice(end.index + 1).trim()] : [text.replace(/\.$/, ''), ''];
}
