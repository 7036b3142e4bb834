/** Lower case, without accents, blanks run together: what two people mean by "the same word". */
export const fold = (value: unknown): string => {
  const text = String(value ?? '');
  const bare = ACCENTED.test(text) ? text.normalize('NFD').replace(/\p{Diacritic}/gu, '') : text;
  return bare.toLowerCase().replace(/\s+/g, ' ').trim();
};
/** Most words have no accent, and the start folds tens of thousands. */
const ACCENTED = /[^ -\]_a-~]/;

/** The words of a text, folded. */
export const wordsOf = (value: unknown): string[] => fold(value).match(/[\p{L}\p{N}]+/gu) ?? [];

/** Whether a text holds a word or phrase as whole words: "fast" is not in "breakfast". */
export function hasWord(text: unknown, phrase: string): boolean {
  const wanted = wordsOf(phrase).join(' ');
  return wanted !== '' && ` ${wordsOf(text).join(' ')} `.includes(` ${wanted} `);
}

export const hasAnyWord = (text: unknown, phrases: readonly string[]): boolean => {
  const words = ` ${wordsOf(text).join(' ')} `;
  return phrases.some((phrase) => {
    const wanted = wordsOf(phrase).join(' ');
    return wanted !== '' && words.includes(` ${wanted} `);
  });
};

/** A pattern that finds any of these in a folded text, as whole words: "funeral(es)?", "vacun\\w*". */
export const anyWord = (...patterns: readonly string[]): RegExp =>
  new RegExp(`\\b(${patterns.join('|')})\\b`);

/** What stands between the commas of a list, which may have several lines. */
export const listed = (text: string): string[] => text.replace(/\s+/g, ' ').trim().split(/ ?, ?/);

export const slug = (value: unknown): string => wordsOf(value).join('-');

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const escapeHtml = (value: unknown): string =>
  String(value ?? '').replace(/[&<>"']/g, (mark) => ENTITIES[mark]!);

/** What is known of a thing, on one line: "Leche · 200 ml". */
export const facts = (...parts: readonly (string | number | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ');

/** The beginning of a text. An emoji that goes over the end is left out: no server takes half of one. */
export const cut = (text: string, most: number): string =>
  text.slice(0, most).replace(/[\uD800-\uDBFF]$/, '');

export const capitalise = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** What somebody has typed on while a text was being sent: "pan" of "leche, pan". Empty if they have waited. */
export const typedSince = (sent: string, now: string): string =>
  now.startsWith(sent) ? now.slice(sent.length).replace(/^[\s,;]+/, '') : now;

/** A name in the middle of a sentence: "Leer un rato" becomes "leer un rato", "IKEA" stays. */
export const withinSentence = (name: string): string =>
  /^\p{Lu}\p{Ll}/u.test(name) ? name.charAt(0).toLowerCase() + name.slice(1) : name;
