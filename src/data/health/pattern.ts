import { rememberFor } from '#/core/remember';

const BRACKETS = /\\.|\[[^\]]*\]|[()|]/g;

/** Where a part of a pattern ends: at the sign that closes its bracket, or the next "|" outside of brackets. */
function endOf(source: string, from: number, closing: ')' | '|'): number {
  let depth = 0;
  BRACKETS.lastIndex = from;
  for (let found = BRACKETS.exec(source); found; found = BRACKETS.exec(source)) {
    const [sign] = found;
    if (depth === 0 && sign === closing) return found.index;
    if (sign === '(') depth++;
    else if (sign === ')') depth--;
  }
  return source.length;
}

/** The alternatives of a pattern, without those within brackets: "a|b(c|d)" has two. */
function alternatives(source: string): string[] {
  const found: string[] = [];
  for (let from = 0; from <= source.length; ) {
    const end = endOf(source, from, '|');
    found.push(source.slice(from, end));
    from = end + 1;
  }
  return found;
}

/** Letters that follow each other, or the beginning of anything else. */
const PARTS = /[a-z0-9 ]+|\\.|\[[^\]]*\]|\{[^}]*\}|\(/g;
const mayBeMissing = (next: string | undefined) => next === '?' || next === '*' || next === '{';
/** So many letters are rare enough. */
const ENOUGH = 4;

const lengthOf = (letters: string) => letters.trim().length;
const shortest = (needed: readonly string[] | null): number =>
  needed ? Math.min(...needed.map(lengthOf)) : 0;

/** Each word of "se nos ha", with the blanks beside it. */
const wordsOf = (letters: string): string[] =>
  letters.split(' ').map((word, at, all) => `${at ? ' ' : ''}${word}${at < all.length - 1 ? ' ' : ''}`);

/**
 * Letters of which some stand in every text that one alternative finds: "insuf\w* (renal|cardiac)" needs "insuf". Null if
 * there are none. `split`: into which parts of them, where other words may come between.
 */
function neededBy(alternative: string, split?: (letters: string) => string[]): string[] | null {
  let best = '';
  const groups: { inside: string; before: string; after: string }[] = [];
  PARTS.lastIndex = 0;
  for (let found = PARTS.exec(alternative); found; found = PARTS.exec(alternative)) {
    const [part] = found;
    if (part === '(') {
      const start = alternative.startsWith('?:', PARTS.lastIndex) ? PARTS.lastIndex + 2 : PARTS.lastIndex;
      const close = endOf(alternative, start, ')');
      PARTS.lastIndex = close + 1;
      const isNeeded = alternative[start] !== '?' && !mayBeMissing(alternative[close + 1]);
      if (!isNeeded || lengthOf(best) >= ENOUGH) continue;
      const before = alternative[found.index - 1] === ' ' ? ' ' : '';
      const after = alternative[close + 1] === ' ' && !mayBeMissing(alternative[close + 2]) ? ' ' : '';
      groups.push({ inside: alternative.slice(start, close), before, after });
    } else if (part.length > lengthOf(best) && !'\\[{'.includes(part[0]!)) {
      const letters = mayBeMissing(alternative[PARTS.lastIndex]) ? part.slice(0, -1) : part;
      for (const one of split?.(letters) ?? [letters]) if (lengthOf(one) > lengthOf(best)) best = one;
    }
  }
  let needed = lengthOf(best) ? [best] : null;
  for (const { inside, before, after } of groups) {
    if (shortest(needed) >= ENOUGH) break;
    const each = alternatives(inside).map((one) => neededBy(before + one + after, split));
    const all = each.includes(null) ? null : (each.flat() as string[]);
    if (shortest(all) > shortest(needed)) needed = all;
  }
  return needed;
}

/** A pattern, or the ways to say something of which it is made. */
type Ways = RegExp | readonly string[];

/** A word of each way to say it; null if something may be found in any text. */
const hintsOf = rememberFor((ways: Ways): RegExp | null => {
  const source = ways instanceof RegExp ? ways.source : ways.join('|');
  const needed = neededBy(`(${source.replaceAll('\\b', ' ')})`, wordsOf);
  // "Nos" also stands in "menos". Longer ones are found sooner without their limits.
  const hints = needed?.map((word) => (lengthOf(word) < ENOUGH ? word.replaceAll(' ', '\\b') : word.trim()));
  return hints ? new RegExp([...new Set(hints)].join('|')) : null;
});

/**
 * Whether a folded text has any of the words that a pattern needs, wherever they stand. Browsers take long to translate a large
 * pattern, and most notes have no word of it.
 */
export const mayFind = (ways: Ways, text: string): boolean => hintsOf(ways)?.test(text) ?? true;

/** The same as `pattern.test`, for a large one that most texts have nothing of. */
export const finds = (pattern: RegExp, text: string): boolean => mayFind(pattern, text) && pattern.test(text);

type Part = { source: string; needs: string[] | null; made: RegExp | null };

/**
 * A pattern of hundreds of alternatives. Browsers take long to translate such a one, so each is a pattern of its own, and is
 * only made for a text that has letters which it needs. Nothing happens before the first text comes.
 */
export class Pattern {
  private readonly given: readonly RegExp[];
  private parts: Part[] | null = null;
  /** All letters that its alternatives need. Most texts have none of them. */
  private hints: RegExp | null = null;

  constructor(...given: readonly RegExp[]) {
    this.given = given;
  }

  private prepare(): Part[] {
    const parts = this.given
      .flatMap(({ source }) => alternatives(source))
      .map((source) => ({ source, needs: neededBy(source), made: null }));
    if (parts.every(({ needs }) => needs))
      this.hints = new RegExp([...new Set(parts.flatMap(({ needs }) => needs!))].join('|'));
    return parts;
  }

  /** Those of its alternatives that the text may match. */
  private *forText(text: string): Iterable<RegExp> {
    this.parts ??= this.prepare();
    if (this.hints && !this.hints.test(text)) return;
    for (const part of this.parts) {
      if (part.needs && !part.needs.some((letters) => text.includes(letters))) continue;
      part.made ??= new RegExp(part.source, 'g');
      yield part.made;
    }
  }

  test(text: string): boolean {
    for (const pattern of this.forText(text)) if (text.search(pattern) >= 0) return true;
    return false;
  }

  /** Where it is found, and what. */
  *all(text: string): Iterable<{ index: number; 0: string }> {
    for (const pattern of this.forText(text)) yield* text.matchAll(pattern);
  }
}
