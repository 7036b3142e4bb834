import { addDays, type DayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import { readFlag, readMap } from '#/core/read';
import { moodsOn } from './day';
import type { JournalEntry, MoodEntry } from './record';

/**
 * Whether a note of these days tells hard news in words that no list has, by a short name of its text. Finding out takes more
 * than the start has time for. Of another text nothing is known, also if it is the same note with a word more.
 */
export type ToldNews = Readonly<Record<string, boolean>>;

export const readToldNews = (stored: unknown): ToldNews => readMap(stored, readFlag);

export const isToldNews = (told: ToldNews, { note }: { note: string }): boolean => told[djb2(note)] === true;

type Records = { journal: readonly JournalEntry[]; mood: readonly MoodEntry[]; toldNews: ToldNews };

/** The notes in the diary and beside moods, of today and of yesterday: what was told before that no longer weighs. */
const notesOf = ({ journal, mood }: Records, today: DayKey): string[] =>
  [addDays(today, -1), today]
    .flatMap((day) => [...journal.filter(({ dateISO }) => dateISO === day), ...moodsOn(mood, day)])
    .map(({ note }) => note)
    .filter((note) => note.trim());

/** Whether there is a note that wasn't looked at yet. */
export const hasNewNotes = (records: Records, today: DayKey): boolean =>
  notesOf(records, today).some((note) => !(djb2(note) in records.toldNews));

/** What the notes tell now. Nothing is kept of those that were changed or deleted, or are older. */
export function newsInNotes(records: Records, tells: (note: string) => boolean, today: DayKey): ToldNews {
  const { toldNews } = records;
  const told = Object.fromEntries(
    notesOf(records, today).map((note) => [djb2(note), toldNews[djb2(note)] ?? tells(note)]),
  );
  return Object.keys(told).join() === Object.keys(toldNews).join() ? toldNews : told;
}
