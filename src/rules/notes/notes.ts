import { isRecord, readNumber, textOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { cut, fold } from '#/core/text';
import type { Note } from './record';

const LONGEST_TITLE = 200;
const EXCERPT = 120;

const text = (value: unknown): string => (typeof value === 'string' ? value : textOr(value));

/** As much of a text as a title holds, without half a word. */
function titleOf(typed: string): string {
  const title = cut(typed, LONGEST_TITLE);
  return title === typed || /^\s/.test(typed.slice(title.length)) ? title : title.replace(/\s+\S*$/, '');
}

const isWhole = (raw: Record<string, unknown>): boolean =>
  typeof raw.id === 'string' &&
  typeof raw.title === 'string' &&
  raw.title.length <= LONGEST_TITLE &&
  typeof raw.body === 'string' &&
  typeof raw.pinned === 'boolean' &&
  (raw.color === null || (typeof raw.color === 'string' && raw.color !== '')) &&
  Number.isFinite(raw.createdAt) &&
  Number.isFinite(raw.updatedAt);

/** A note with all its fields; one without mistakes stays the same object. `now` stands in where it has no time. */
export function normalizeNote(raw: unknown, now: Date = new Date()): Note {
  const note = isRecord(raw) ? raw : {};
  if (isWhole(note)) return note as Note;
  const createdAt = readNumber(note.createdAt) ?? now.getTime();
  const [typed, body] = [text(note.title), text(note.body)];
  const title = titleOf(typed);
  return {
    id: text(note.id),
    title,
    // What was pasted into the title and doesn't fit there goes on in the note.
    body: title === typed ? body : [typed.slice(title.length).trim(), body].filter(Boolean).join('\n\n'),
    pinned: note.pinned === true,
    color: typeof note.color === 'string' && note.color ? note.color : null,
    createdAt,
    updatedAt: readNumber(note.updatedAt) ?? createdAt,
  };
}

export const isEmptyNote = ({ title, body }: Pick<Note, 'title' | 'body'>): boolean =>
  !title.trim() && !body.trim();

/** Pinned notes first, then those changed last. */
export const sortNotes = (notes: readonly Note[]): Note[] =>
  [...notes].sort((a, b) => Number(b.pinned) - Number(a.pinned) || b.updatedAt - a.updatedAt);

/** The notes with this one in the place of the one with its id, or added. */
export function upsertNote(notes: readonly Note[], edited: Note): Note[] {
  const note = normalizeNote(edited);
  const isKnown = notes.some(({ id }) => id === note.id);
  return sortNotes(isKnown ? notes.map((one) => (one.id === note.id ? note : one)) : [...notes, note]);
}

/** What was typed in a note that said `before`, with the lines that were written in it elsewhere since. */
export function withLinesOf(now: string, typed: string, before: string): string {
  const known = new Set(`${before}\n${typed}`.split('\n'));
  return [typed, ...now.split('\n').filter((line) => !known.has(line))].join('\n');
}

export const removeNote = (notes: readonly Note[], id: string): Note[] =>
  sortNotes(notes).filter((note) => note.id !== id);

/** Pinning counts as a change: the note moves to the top of those like it. */
export const togglePin = (notes: readonly Note[], id: string, updatedAt = Date.now()): Note[] =>
  sortNotes(notes.map((note) => (note.id === id ? { ...note, pinned: !note.pinned, updatedAt } : note)));

/** "Wi-Fi" and "wifi", "O’Neill" and "oneill", "2.300" and "2300" are the same. */
const withoutPoints = (text: string): string => text.replace(/[\p{P}´`]/gu, '');

const folded = rememberFor(({ title, body }: Note) => {
  const whole = fold(`${title} ${body}`);
  const plain = withoutPoints(whole);
  return { whole, plain, joined: plain.replace(/\s/g, '') };
});

/** A phone number, an IBAN, a number plate: each is written with blanks or without. */
const isNumber = (word: string): boolean => word.length >= 5 && /\d/.test(word);

/** The notes that hold every word of the query, or a part of a word: "caf" finds "Café". */
export function searchNotes(notes: readonly Note[], query: string): Note[] {
  const words = fold(query).split(/\s+/).filter(Boolean);
  const isIn = (note: Note) => {
    const { whole, plain, joined } = folded(note);
    return words.every((word) => {
      const bare = withoutPoints(word);
      return (
        whole.includes(word) ||
        (bare !== '' && (plain.includes(bare) || (isNumber(bare) && joined.includes(bare))))
      );
    });
  };
  return sortNotes(notes).filter(isIn);
}

/** A text on one line, cut to `max` characters. */
export function noteExcerpt(text: string, max = EXCERPT): string {
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length <= max ? line : `${line.slice(0, max - 1).trimEnd()}…`;
}

export const wordCount = (text: string): number => text.split(/\s+/).filter(Boolean).length;
