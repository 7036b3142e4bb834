import { type DayKey, dayKey } from '#/core/days';
import { withoutId } from '#/core/lists';
import { t } from '#/i18n/t';
import { GOOD_LINES, hasContent, pageOn, withJournalText, withPage } from '#/rules/mood/journal';
import type { JournalEntry } from '#/rules/mood/record';
import { dayOfActivity } from '#/rules/today/record';
import type { Live } from '../store';
import { logActivity } from './activity';
import { tickAsked } from './planned';

const ENTRY = {
  module: 'journal',
  kind: 'journal.add',
  title: { es: 'Entrada de diario', en: 'Journal entry' },
};

/** A line more on the page of a day, below what stands there. */
export function addToJournal(app: Live, text: string, day: DayKey = dayKey()): void {
  if (!text.trim()) return;
  app.setJournal((journal) => withJournalText(journal, day, text));
  tickAsked(app, 'journal', day);
  logActivity(app, { ...ENTRY, day });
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

/** The whole page of a day as its writer sees it. Left blank, the day has none. The history has one line for it. */
export function writePage(
  app: Live,
  page: Pick<JournalEntry, 'good' | 'note'>,
  day: DayKey = dayKey(),
): void {
  const earlier = pageOn(app.journal, day);
  const before = filled(earlier?.good).length;
  app.setJournal((journal) => withPage(journal, day, page));
  const id = `journal.page:${day}`;
  if (!hasContent(page)) {
    app.setActivityLog((log) => withoutId(log, id));
    // A reminder that was ticked by hand stays ticked when a blank page is closed.
    if (earlier && hasContent(earlier)) tickAsked(app, 'journal', day, false);
    return;
  }
  tickAsked(app, 'journal', day);
  const lines = filled(page.good);
  if (lines.length < GOOD_LINES || before >= GOOD_LINES) {
    const isTold = app.activityLog.some(
      (entry) => entry.module === 'journal' && dayOfActivity(entry) === day,
    );
    if (!isTold) logActivity(app, { ...ENTRY, id, day });
    return;
  }
  const note = page.note.trim();
  logActivity(app, () => ({
    module: 'journal',
    kind: 'journal.complete',
    id,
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
