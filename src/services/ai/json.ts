const CLOSER: Record<string, string> = { '{': '}', '[': ']' };

/** Closes the strings, lists and records that a cut-off answer left open, and drops what it had only begun. */
export function closeOpen(text: string): string {
  const open: string[] = [];
  let inString = false;
  let escaped = false;
  for (const mark of text) {
    if (inString) {
      if (escaped) escaped = false;
      else if (mark === '\\') escaped = true;
      else if (mark === '"') inString = false;
    } else if (mark === '"') inString = true;
    else if (CLOSER[mark]) open.push(CLOSER[mark]);
    else if (mark === '}' || mark === ']') open.pop();
  }
  return (
    (inString ? `${text}"` : text)
      .replace(/,\s*$/, '')
      .replace(/"[^"]*"\s*:\s*$/, '')
      .replace(/,\s*$/, '') + open.reverse().join('')
  );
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
  const whole = parse(candidate);
  if (whole !== null) return whole;
  const start = candidate.search(/[{[]/);
  if (start < 0) return null;
  const tail = candidate.slice(start);
  const mended = parse(closeOpen(tail));
  if (mended !== null) return mended;
  for (let end = tail.length; end > 1; end--) {
    if (tail[end - 1] !== '}' && tail[end - 1] !== ']') continue;
    const part = parse(closeOpen(tail.slice(0, end)));
    if (part !== null) return part;
  }
  return null;
}
