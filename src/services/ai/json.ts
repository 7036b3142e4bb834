const CLOSER: Record<string, string> = { '{': '}', '[': ']' };

type Cut = { end: number; closing: string };

/**
 * Finds which brackets and quotes are still open at the end of a text, and behind each closing bracket where it could
 * be cut. In a single pass, since answers can be long.
 */
function openIn(text: string): { closing: string; cuts: Cut[] } {
  const cuts: Cut[] = [];
  let open = '';
  let inString = false;
  const closing = () => (inString ? `"${open}` : open);
  for (let at = 0; at < text.length; at++) {
    const mark = text[at]!;
    if (inString && mark === '\\') at++;
    else if (mark === '"') inString = !inString;
    else if (!inString && CLOSER[mark]) open = CLOSER[mark] + open;
    else if (mark === '}' || mark === ']') {
      if (!inString) open = open.slice(1);
      cuts.push({ end: at + 1, closing: closing() });
    }
  }
  return { closing: closing(), cuts };
}

/** Drops an unfinished end: a figure that may go on (12 of 125.50), a comma, a name without its value. */
const withoutLooseEnd = (text: string) =>
  text
    .replace(/([:,[]\s*)-?\d[\d.eE+-]*$/, '$1')
    .replace(/,\s*$/, '')
    .replace(/"[^"]*"\s*:\s*$/, '')
    .replace(/,\s*$/, '');

/** Closes the strings, lists and records that a cut-off answer left open. */
export function closeOpen(text: string): string {
  const { closing } = openIn(text);
  return closing.startsWith('"') ? text + closing : withoutLooseEnd(text) + closing;
}

/** Stands in a list for an entry that could not be read. */
const UNREADABLE = '\uffff';

/** Asked for "text or null", some models write "null" as a text. */
const asMeant = (_: string, value: unknown) => {
  if (Array.isArray(value)) return value.filter((entry) => entry !== UNREADABLE);
  return value === 'null' ? null : value;
};

function parse(text: string): unknown {
  try {
    return JSON.parse(text, asMeant);
  } catch {
    return null;
  }
}

/** A string. It ends at the quote that a comma, colon, bracket or the end follows; other quotes belong to its text. */
const TEXT = /"[^"\\]*(?:(?:\\[\s\S]|"(?!\s*(?:[,:}\]]|$)))[^"\\]*)*"?/;
const TEXT_OR_COMMA = new RegExp(`${TEXT.source}|,(?=\\s*[}\\]])`, 'g');
const escaped = (mark: string) => JSON.stringify(mark).slice(1, -1);

/** Mends what JSON doesn't allow: line breaks and quotes within a string, a comma behind the last entry. */
const tidied = (text: string) =>
  text.replace(TEXT_OR_COMMA, (part) =>
    part === ',' ? '' : part.replace(/[\n\r\t]|(?<=[^\\])"(?=[\s\S])/g, escaped),
  );

const MARKS = /"(?:[^"\\]|\\[\s\S])*"?|[[\]{}]|[^"[\]{}]+/g;

/** One broken line must not take those behind it along: records in a list that are no JSON are left out. */
function withoutBroken(text: string): string {
  const open = [''];
  let kept = 0;
  for (const [mark] of text.matchAll(MARKS)) {
    if (CLOSER[mark]) {
      open.push(mark);
      continue;
    }
    const isEnd = (mark === '}' || mark === ']') && open.length > 1;
    let part = isEnd ? open.pop() + mark : mark;
    if (isEnd && open.at(-1)!.startsWith('[')) {
      if (parse(part) === null) part = JSON.stringify(UNREADABLE);
      else kept++;
    }
    open[open.length - 1] += part;
  }
  return kept ? open.join('') : text;
}

/**
 * The JSON value in a model's answer: bare, fenced, with words around it, or cut off in the middle.
 * Of an answer that can't be mended whole, the longest part that can. Null when there is none.
 */
export function extractJSON(answer: unknown): unknown {
  if (typeof answer !== 'string' || !answer) return null;
  const text = answer.trim();
  const candidate = (/```(?:json)?([\s\S]*?)```/i.exec(text)?.[1] ?? text).trim();
  // A fence may also stand inside a text of the answer.
  const whole = parse(text) ?? parse(candidate);
  if (whole !== null) return whole;
  const start = candidate.search(/[{[]/);
  if (start < 0) return null;
  const tail = tidied(candidate.slice(start));
  const closed = closeOpen(tail);
  const mended = parse(closed) ?? parse(withoutBroken(closed));
  if (mended !== null) return mended;
  const { cuts } = openIn(tail);
  // Cut behind the first whole value: some models give the same answer twice.
  const first = cuts.findIndex(({ closing }) => !closing);
  const parts = first < 0 ? cuts : cuts.slice(0, first + 1);
  for (const { end, closing } of parts.reverse()) {
    const part = parse(tail.slice(0, end) + closing);
    if (part !== null) return part;
  }
  return null;
}
