import { dayKey } from '#/core/days';
import { facts } from '#/core/text';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { placeWaiting, waitsForPlace } from '#/rules/agenda/placement';
import type { AgendaEvent } from '#/rules/agenda/record';
import { showToast } from '#/services/toast';
import { changeEvent } from '#/state/actions/agenda';
import type { AppState } from '#/state/app';
import { withUndo } from '#/state/undo';

/** Events that have no date yet, and those that were put off or left undone. */
export const undated = (agenda: readonly AgendaEvent[]): AgendaEvent[] =>
  agenda.filter((event) => waitsForPlace(event));

const whenOf = (date: string) => facts(onDay(date.slice(0, 10)), formatTime(date));

/** Finds a free time for each event that waits for one. False if none fits. */
export function placeAll(app: AppState): boolean {
  const { placed, unplaced } = placeWaiting(app);
  if (!placed.length) {
    showToast({
      tone: 'warn',
      title: t('agenda.plan.placeNoneTitle'),
      message: t('agenda.plan.placeNoneBody', { count: unplaced.length }),
    });
    return false;
  }
  // Where one of them got another day than today, that is worth more than how many there are.
  const later = placed.find(({ dateISO }) => !dateISO.startsWith(dayKey()));
  const named = later ?? placed[0]!;
  const found = t('agenda.plan.placeDoneBody', {
    count: later ? 1 : placed.length,
    name: named.title,
    when: whenOf(named.dateISO),
  });
  const others = later ? placed.length - 1 : 0;
  const all = others ? t('agenda.plan.placeMoreBody', { found, count: others }) : found;
  const note = unplaced.length
    ? t('agenda.plan.placeSomeBody', { found: all, unplaced: unplaced.length })
    : all;
  withUndo(app, note, () => {
    for (const { id, dateISO, durationMin } of placed)
      changeEvent(app, { id, date: '' }, { date: dateISO, durationMin, placedBy: 'app' }, 'all');
  });
  return true;
}
