import type { OpenRecord } from '#/rules/open';

export type MoodEntry = OpenRecord;
export type JournalEntry = OpenRecord;
