/** An element that is never closed goes on to the end. Without that, a page full of open tags would freeze the app. */
const UNSEEN = /<(script|style|noscript)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;
const LINE_ENDS = /<\/(?:p|div|h[1-6]|li|br|section|article|tr)\s*>|<br\s*\/?>/gi;

/** In this order: an escaped "&lt;" is meant to be read as "<". */
const ENTITIES: [RegExp, string][] = [
  [/&nbsp;/gi, ' '],
  [/&amp;/gi, '&'],
  [/&quot;/gi, '"'],
  [/&#39;/gi, "'"],
  [/&euro;/gi, '€'],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
];

/** What a reader sees of a web page. */
export function htmlToText(html: unknown): string {
  if (typeof html !== 'string') return '';
  const text = html
    .replace(UNSEEN, ' ')
    .replace(LINE_ENDS, '\n')
    .replace(/<[^>]*(?:>|$)/g, ' ');
  return ENTITIES.reduce((decoded, [entity, mark]) => decoded.replace(entity, mark), text)
    .replace(/[ \t]+/g, ' ')
    .replace(/\n\s*\n\s*\n+/g, '\n\n')
    .trim();
}
