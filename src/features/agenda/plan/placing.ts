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

/** Events that have no date yet, and those that were put off. */
export const undated = (agenda: readonly AgendaEvent[]): AgendaEvent[] => agenda.filter(waitsForPlace);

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
  const [first] = placed;
  const note = unplaced.length
    ? t('agenda.plan.placeSomeBody', { placed: placed.length, unplaced: unplaced.length })
    : t('agenda.plan.placeDoneBody', {
        count: placed.length,
        name: first!.title,
        when: whenOf(first!.dateISO),
      });
  withUndo(app, note, () => {
    for (const { id, dateISO, durationMin } of placed)
      changeEvent(app, { id, date: '' }, { date: dateISO, durationMin, placedBy: 'coach' }, 'all');
  });
  return true;
}
