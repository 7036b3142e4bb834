import { addDays, type DayKey } from '#/core/days';
import { djb2 } from '#/core/ids';
import { readFlag, readMap } from '#/core/read';
import { moodsOn } from './day';
import type { JournalEntry, MoodEntry } from './record';

/**
 * Whether a note of these days tells hard news in words that no list has, by a short name of its text. Finding out takes more
 * than the start has time for. Of another text nothing is known, also if it is the same note with a word more. Of what was
 * told in a talk only the day is kept.
 */
export type ToldNews = Readonly<Record<string, boolean>>;

export const readToldNews = (stored: unknown): ToldNews => readMap(stored, readFlag);

export const isToldNews = (told: ToldNews, { note }: { note: string }): boolean => told[djb2(note)] === true;

const talkOf = (day: DayKey): string => `talk ${day}`;

export const wasToldInTalk = (told: ToldNews, day: DayKey): boolean => told[talkOf(day)] === true;

export const withTalk = (told: ToldNews, day: DayKey): ToldNews =>
  wasToldInTalk(told, day) ? told : { ...told, [talkOf(day)]: true };

type Records = { journal: readonly JournalEntry[]; mood: readonly MoodEntry[]; toldNews: ToldNews };

/** What was told before yesterday no longer weighs. */
const daysUntil = (today: DayKey): DayKey[] => [addDays(today, -1), today];

/** The notes in the diary and beside moods, of today and of yesterday. */
const notesOf = ({ journal, mood }: Records, today: DayKey): string[] =>
  daysUntil(today)
    .flatMap((day) => [...journal.filter(({ dateISO }) => dateISO === day), ...moodsOn(mood, day)])
    .map(({ note }) => note)
    .filter((note) => note.trim());

/** Whether there is a note that wasn't looked at yet. */
export const hasNewNotes = (records: Records, today: DayKey): boolean =>
  notesOf(records, today).some((note) => !(djb2(note) in records.toldNews));

/** What the notes tell now. Nothing is kept of those that were changed or deleted, or are older. */
export function newsInNotes(records: Records, tells: (note: string) => boolean, today: DayKey): ToldNews {
  const { toldNews } = records;
  const notes = notesOf(records, today).map((note) => [djb2(note), toldNews[djb2(note)] ?? tells(note)]);
  const talks = daysUntil(today).filter((day) => wasToldInTalk(toldNews, day));
  const told = talks.reduce(withTalk, Object.fromEntries(notes) as ToldNews);
  return Object.keys(told).join() === Object.keys(toldNews).join() ? toldNews : told;
}
