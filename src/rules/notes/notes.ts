import { isRecord, readNumber } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import type { Note } from './record';

const LONGEST_TITLE = 200;
const EXCERPT = 120;

const text = (value: unknown): string => String(value ?? '');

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
export function normalizeNote(raw: unknown, now: unknown = Date.now()): Note {
  const note = isRecord(raw) ? raw : {};
  if (isWhole(note)) return note as Note;
  const createdAt = readNumber(note.createdAt) ?? readNumber(now) ?? Date.now();
  return {
    id: text(note.id),
    title: text(note.title).slice(0, LONGEST_TITLE),
    body: text(note.body),
    pinned: note.pinned === true,
    color: typeof note.color === 'string' && note.color ? note.color : null,
    createdAt,
    updatedAt: readNumber(note.updatedAt) ?? createdAt,
  };
}

export function isEmptyNote(raw: unknown): boolean {
  const { title, body } = normalizeNote(raw);
  return !title.trim() && !body.trim();
}

const listOf = (list: unknown): Note[] =>
  Array.isArray(list) ? list.map((entry) => normalizeNote(entry)) : [];

/** Pinned notes first, then those changed last. */
export const sortNotes = (list: unknown): Note[] =>
  listOf(list).sort((a, b) => Number(b.pinned) - Number(a.pinned) || b.updatedAt - a.updatedAt);

/** The notes with this one in the place of the one with its id, or added. */
export function upsertNote(list: unknown, raw: unknown): Note[] {
  const note = normalizeNote(raw);
  if (!note.id) return sortNotes(list);
  const notes = listOf(list);
  const isKnown = notes.some(({ id }) => id === note.id);
  return sortNotes(isKnown ? notes.map((one) => (one.id === note.id ? note : one)) : [...notes, note]);
}

export const removeNote = (list: unknown, id: unknown): Note[] =>
  sortNotes(list).filter((note) => note.id !== text(id));

/** Pinning counts as a change: the note moves to the top of those like it. */
export function togglePin(list: unknown, id: unknown, now: unknown = Date.now()): Note[] {
  const updatedAt = readNumber(now) ?? Date.now();
  return sortNotes(
    listOf(list).map((note) => (note.id === text(id) ? { ...note, pinned: !note.pinned, updatedAt } : note)),
  );
}

const folded = rememberFor(({ title, body }: Note) => fold(`${title} ${body}`));

/** The notes that hold every word of the query, or a part of a word: "caf" finds "Café". */
export function searchNotes(list: unknown, query: unknown): Note[] {
  const words = fold(query).split(' ').filter(Boolean);
  return sortNotes(list).filter((note) => words.every((word) => folded(note).includes(word)));
}

/** A text on one line, cut to `max` characters. */
export function noteExcerpt(value: unknown, max?: unknown): string {
  const most = readNumber(max) ?? 0;
  const limit = most > 0 ? most : EXCERPT;
  const line = text(value).replace(/\s+/g, ' ').trim();
  return line.length <= limit ? line : `${line.slice(0, limit - 1).trimEnd()}…`;
}

export const wordCount = (value: unknown): number => text(value).split(/\s+/).filter(Boolean).length;
