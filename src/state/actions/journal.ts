import { type DayKey, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { GOOD_LINES, hasContent, pageOn, withJournalText, withPage } from '#/rules/mood/journal';
import type { JournalEntry } from '#/rules/mood/record';
import type { Live } from '../store';
import { logActivity } from './activity';
import { tickAsked } from './planned';

/** A line more on the page of a day, below what stands there. */
export function addToJournal(app: Live, text: string, day: DayKey = dayKey()): void {
  if (!text.trim()) return;
  app.setJournal((journal) => withJournalText(journal, day, text));
  tickAsked(app, 'journal', day);
  logActivity(app, {
    module: 'journal',
    kind: 'journal.add',
    day,
    title: { es: 'Entrada de diario', en: 'Journal entry' },
  });
}

/** Something said elsewhere, kept as a paragraph of its own. A second tap adds nothing. */
export function keepInJournal(app: Live, text: string, day: DayKey = dayKey()): void {
  if (!text.trim()) return;
  app.setJournal((journal) =>
    pageOn(journal, day)?.note.includes(text.trim())
      ? journal
      : withJournalText(journal, day, text, {}, '\n\n'),
  );
  tickAsked(app, 'journal', day);
}

const filled = (good: readonly string[] = []) => good.filter((line) => line.trim());

/** The whole page of a day as its writer sees it. Left blank, the day has none. */
export function writePage(
  app: Live,
  page: Pick<JournalEntry, 'good' | 'note'>,
  day: DayKey = dayKey(),
): void {
  const before = filled(pageOn(app.journal, day)?.good).length;
  app.setJournal((journal) => withPage(journal, day, page));
  if (hasContent(page)) tickAsked(app, 'journal', day);
  const lines = filled(page.good);
  if (lines.length < GOOD_LINES || before >= GOOD_LINES) return;
  const note = page.note.trim();
  logActivity(app, () => ({
    module: 'journal',
    kind: 'journal.complete',
    day,
    title: { es: t('journal.complete', { lng: 'es' }), en: t('journal.complete', { lng: 'en' }) },
    subtitle: t('journal.progress', { count: lines.length, total: GOOD_LINES }),
    detail: {
      [t('journal.good')]: lines.join(' · '),
      ...(note && { [t('journal.note')]: note }),
    },
    source: 'user',
  }));
}
