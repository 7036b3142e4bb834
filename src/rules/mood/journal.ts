import type { DayKey } from '#/core/days';
import { textOr } from '#/core/read';
import type { JournalEntry } from './record';

/** A text added to the page of a day, once. A day without a page gets one. */
export function withJournalText(journal: readonly JournalEntry[], day: DayKey, text: string): JournalEntry[] {
  const added = text.trim();
  const page = journal.find(({ dateISO }) => dateISO === day);
  if (!page) return [{ dateISO: day, good: ['', '', ''], note: added, mood: null }, ...journal];
  const note = textOr(page.note).trim();
  if (!added || note.includes(added)) return [...journal];
  return journal.map((entry) =>
    entry === page ? { ...entry, note: [note, added].filter(Boolean).join('\n\n') } : entry,
  );
}
