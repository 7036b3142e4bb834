import { preparePatterns } from '#/core/patterns';
import { rememberFor, rememberText } from '#/core/remember';

/** Each character folded on its own, so that positions in the folded text are positions in the text. */
export const foldInPlace = (text: string): string =>
  Array.from({ length: text.length }, (_, at) => {
    const letter = text.charAt(at);
    const folded = letter.normalize('NFD').charAt(0).toLowerCase();
    return folded.length === 1 ? folded : letter;
  }).join('');

/** All that were made until now. */
const patterns: RegExp[] = [];

/** Letters and digits of folded words. `\p{L}` would say the same, but makes each pattern ten times as slow to build. */
const WORD = '[a-z0-9_\\u00df-\\u1fff\\u3040-\\ud7ff]';

/**
 * A pattern over folded words: it begins and ends where words do. A blank in it is a single one. A phrase that was read
 * leaves more of them, so that the words on both sides of it aren't taken for a phrase.
 */
export const phrase = rememberText((source) => {
  const pattern = new RegExp(`(?<!${WORD})(?:${source})(?!${WORD})`);
  patterns.push(pattern);
  return pattern;
});

/** The same phrase behind a word: "until" before "the end of June". */
export const behind = (words: string, { source }: RegExp): RegExp =>
  new RegExp(`${phrase(words).source}\\s+${source}`);

/** Any of the words, the longest first. */
export const anyOf = (words: readonly string[]): string =>
  `(?:${[...words].sort((a, b) => b.length - a.length).join('|')})`;

export type Found = Readonly<Record<string, string | undefined>> & { readonly said: string };

type Reads = <T>(
  pattern: RegExp,
  read: (found: Found) => T | null,
  /** Which of these phrases stay in the title all the same. */
  stays?: (found: Found) => boolean,
) => T | null;

/** A text out of which phrases are read. What was read can't be read again, and isn't part of the title. */
export type PhraseReader = {
  /** Reads the first phrase of this pattern that `read` can make sense of. */
  take: Reads;
  /** The same, but the phrase stays in the title: "the first Monday of each month". */
  keep: Reads;
  /** Whether there is such a phrase. It can still be read. */
  has: (pattern: RegExp) => boolean;
  /** What hasn't been read yet. */
  rest: () => string;
  title: () => string;
};

const EDGE = '[\\s,;:.–—-]+';
/** "Mañana a comprar pan", "tomorrow: buy bread": what joined the words to a phrase at the beginning. */
const JOINT = new RegExp(`^(?:${EDGE})?(?:(?:de|del|a|to|of)\\s+)?`, 'iu');

/** Patterns that go on behind their last match. */
const everywhere = rememberFor((pattern: RegExp) => new RegExp(pattern, `${pattern.flags}g`));

/** For screens on which a sentence is about to be typed. Otherwise its first letter waits until all patterns are ready. */
export const prepareToRead = (): Promise<void> => preparePatterns(patterns.map(everywhere));

export function readPhrases(input: string): PhraseReader {
  const text = input.normalize('NFC').replace(/\s+/g, ' ').trim();
  let folded = foldInPlace(text);
  const isTaken = new Array<boolean>(text.length).fill(false);

  const reads =
    (isTitled: boolean): Reads =>
    (pattern, read, stays) => {
      // `matchAll` would copy the pattern each time, which takes longer than to search with it.
      const search = everywhere(pattern);
      let from = 0;
      while (from <= folded.length) {
        search.lastIndex = from;
        const match = search.exec(folded);
        if (!match) return null;
        const end = match.index + match[0].length;
        from = Math.max(end, match.index + 1);
        const found = { ...match.groups, said: match[0] };
        const result = read(found);
        if (result === null) continue;
        if (!isTitled && !stays?.(found)) isTaken.fill(true, match.index, end);
        folded = folded.slice(0, match.index) + ' '.repeat(match[0].length) + folded.slice(end);
        return result;
      }
      return null;
    };

  const title = () => {
    const left = Array.from(isTaken, (taken, at) => (taken ? ' ' : text.charAt(at))).join('');
    const begins = isTaken[text.search(/\S/)] ? left.replace(/^\s+/, '').replace(JOINT, '') : left;
    // Of "Pagar el IBI (vence: 31 de julio)" only "(vence: )" is left, of "Cena (viernes, en casa)" the comma.
    const filled = begins
      .replace(/\((?:[^()]*:\s)?[\s,;]*\)|\[\s*\]/g, ' ')
      .replace(/\([\s,;]+/g, '(')
      .replace(/\s+\)/g, ')');
    const closed = filled.replace(/\s+/g, ' ').replace(/ (?=[,;.!?](?: |$))/g, '');
    return closed.replace(new RegExp(`^${EDGE}|${EDGE}$`, 'g'), '');
  };

  return {
    take: reads(false),
    keep: reads(true),
    has: (pattern) => pattern.test(folded),
    rest: () => folded,
    title,
  };
}
