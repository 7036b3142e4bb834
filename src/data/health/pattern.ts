/** Where a part of a pattern ends: at the sign that closes its bracket, or the next "|" outside of brackets. */
function endOf(source: string, from: number, closing: ')' | '|'): number {
  let depth = 0;
  for (let at = from; at < source.length; at++) {
    const sign = source[at];
    if (sign === '\\') at++;
    else if (sign === '[') at = source.indexOf(']', at);
    else if (depth === 0 && sign === closing) return at;
    else if (sign === '(') depth++;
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

const isLetter = (sign: string) =>
  (sign >= 'a' && sign <= 'z') || sign === ' ' || (sign >= '0' && sign <= '9');
const mayBeMissing = (next: string | undefined) => next === '?' || next === '*' || next === '{';
/** So many letters are rare enough. */
const ENOUGH = 4;

/**
 * Letters of which some stand in every text that one alternative finds: "insuf\w* (renal|cardiac)" needs "insuf". Null if
 * there are none.
 */
function neededBy(alternative: string): string[] | null {
  let best = '';
  let from = 0;
  const groups: string[] = [];
  const end = (at: number) => {
    if (at - from > best.length) best = alternative.slice(from, at);
  };
  for (let at = 0; at < alternative.length; at++) {
    const sign = alternative[at]!;
    if (isLetter(sign) && !mayBeMissing(alternative[at + 1])) continue;
    end(at);
    if (sign === '\\') at++;
    else if (sign === '[') at = alternative.indexOf(']', at);
    else if (sign === '{') at = alternative.indexOf('}', at);
    else if (sign === '(') {
      const close = endOf(alternative, at + 1, ')');
      if (alternative[at + 1] !== '?' && !mayBeMissing(alternative[close + 1]))
        groups.push(alternative.slice(at + 1, close));
      at = close;
    }
    from = at + 1;
  }
  end(alternative.length);
  if (best.length >= ENOUGH) return [best];
  for (const group of groups) {
    const each = alternatives(group).map(neededBy);
    if (each.every((letters) => letters?.every(({ length }) => length > best.length)))
      return each.flat() as string[];
  }
  return best ? [best] : null;
}

type Part = { source: string; needs: string[] | null; made: RegExp | null };

/**
 * A pattern of hundreds of alternatives. Browsers take long to translate such a one, so each is a pattern of its own, and is
 * only made for a text that has letters which it needs. Nothing happens before the first text comes.
 */
export class Pattern {
  private readonly given: readonly RegExp[];
  private parts: Part[] | null = null;

  constructor(...given: readonly RegExp[]) {
    this.given = given;
  }

  /** Those of its alternatives that the text may match. */
  private *forText(text: string): Iterable<RegExp> {
    this.parts ??= this.given
      .flatMap(({ source }) => alternatives(source))
      .map((source) => ({ source, needs: neededBy(source), made: null }));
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
