import { t } from '#/i18n/t';
import { eventDay } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { deleteEvent, finishEvent, tickWithUndo, toggleEvent } from '#/state/actions/agenda';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { askScope } from './event/scope';
import { nameOf } from './looks';

/** The actions for an event, used by every view. */
export function useEventActions() {
  const app = useAppNow();
  return {
    toggle(event: AgendaEvent): void {
      tickWithUndo(app, event.id, () => {
        if (statusOf(event) === 'live') finishEvent(app, event);
        else toggleEvent(app, event.id, eventDay(event) ?? undefined);
      });
    },
    /** Returns whether the event was deleted. */
    async remove(event: AgendaEvent): Promise<boolean> {
      const scope = await askScope(event, 'delete');
      if (!scope) return false;
      withUndo(app, t('agenda.removed', { name: nameOf(event) }), () => deleteEvent(app, event, scope));
      return true;
    },
  };
}
