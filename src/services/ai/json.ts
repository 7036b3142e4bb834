const CLOSER: Record<string, string> = { '{': '}', '[': ']' };

type Cut = { end: number; closing: string };

/**
 * What would close a text, at its end and behind each of its brackets, found in one walk: an answer may be long,
 * and the phone reads it while somebody waits.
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

/** Drops what a text had only begun: a figure that may go on (12 of 125.50), a comma, a name without its value. */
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

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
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
  const tail = candidate.slice(start);
  const mended = parse(closeOpen(tail));
  if (mended !== null) return mended;
  for (const { end, closing } of openIn(tail).cuts.reverse()) {
    const part = parse(tail.slice(0, end) + closing);
    if (part !== null) return part;
  }
  return null;
}
