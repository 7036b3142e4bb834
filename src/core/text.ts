import { rememberAwhile } from './remember';

/** Most words have no accent. */
const ACCENTED = /[^ -\]_a-~]/;

/** The start asks this tens of thousands of times, but only of some thousand notes and titles. */
const folded = rememberAwhile((text) => {
  const bare = ACCENTED.test(text) ? text.normalize('NFD').replace(/\p{Diacritic}/gu, '') : text;
  return bare.toLowerCase().replace(/\s+/g, ' ').trim();
});
/** Lower case, without accents, blanks run together: what two people mean by "the same word". */
export const fold = (value: unknown): string => folded(String(value ?? ''));

const PARTICIPLE = '(?:\\w*[ai]do|\\w+ao|muerto|roto|dicho|hecho|puesto|vuelto)\\b';
/** "Fuimos a mercado", "an avocado" */
const NO_PARTICIPLE = '(?!(?:lado|nado|mercado|grado|pescado|helado|marido|sabado|avocado|tornado)\\b)';
const WITHOUT_H = new RegExp(`\\b(a|an|e|emos) (?=${NO_PARTICIPLE}${PARTICIPLE})`, 'g');
const RUN_TOGETHER = new RegExp(`\\b([ms])a (?=${NO_PARTICIPLE}${PARTICIPLE})`, 'g');

/** Few texts have any of it, and the start reads a year of notes. */
const MAY_BE_MISSPELT = /\b(?:an?|e|emos|[ms]a) \w+o\b|ao\b|do x /;

/** "Me a dejado x otra", "ma dejao", "e perdido": as people type, with the "ha" and "he" that are meant. In folded text. */
export const wellSpelt = (folded: string): string =>
  MAY_BE_MISSPELT.test(folded)
    ? folded
        .replace(RUN_TOGETHER, '$1e ha ')
        .replace(WITHOUT_H, 'h$1 ')
        .replace(/(?<=do )x (?=[a-z]{2})/g, 'por ')
        .replace(/\b(h(?:an?|e|emos) \w+a)o\b/g, '$1do')
    : folded;

const MARKS = /[¡¿"“”„«»]/g;
const EMOJI = /(?:[\u2600-\u27BF\u2B00-\u2BFF\u{1F000}-\u{1FAFF}]|\u200D|\uFE0F)+/gu;

/**
 * Without what only stands around words, so that they begin where they are looked for: "😍 ¡Estoy embarazada!". What ends a
 * sentence stays. In folded text.
 */
export const unadorned = (folded: string): string =>
  ACCENTED.test(folded) || folded.includes('"')
    ? folded.replace(MARKS, '').replace(EMOJI, ' ').replace(/ +/g, ' ').trim()
    : folded;

/** Folded, with "don't" as "dont" and "a muerto" as "ha muerto": what the patterns for diaries look at. */
export const plain = rememberAwhile((text) => wellSpelt(unadorned(fold(text)).replace(/['’]/g, '')));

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
