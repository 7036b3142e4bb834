import { type DayKey, dayKey } from '#/core/days';
import type { CoachJournalEntry } from './record';

/** What the coach said itself can be heard; what the user wrote and what was done can only be read. */
const SPOKEN: readonly CoachJournalEntry['kind'][] = ['reflection', 'story', 'chat-coach', 'nudge'];
export const isSpoken = ({ kind }: CoachJournalEntry): boolean => SPOKEN.includes(kind);

export type DiaryCell = { day: DayKey; entry?: undefined } | { day: DayKey; entry: CoachJournalEntry };

const dayOfEntry = ({ ts }: CoachJournalEntry) => dayKey(ts);

/** The journal as pages: each day, then what was said on it, the newest first. */
export function diaryCells(entries: readonly CoachJournalEntry[]): DiaryCell[] {
  let last: DayKey | null = null;
  return entries.flatMap((entry): DiaryCell[] => {
    const day = dayOfEntry(entry);
    const isNew = day !== last;
    last = day;
    return isNew ? [{ day }, { day, entry }] : [{ day, entry }];
  });
}

/** All entries that have a text, the newest first. */
export const readableEntries = (journal: readonly CoachJournalEntry[]): CoachJournalEntry[] =>
  journal.filter(({ text }) => text.trim()).sort((a, b) => b.ts - a.ts);
