import { t } from '#/i18n/t';
import type { EventScope } from '#/rules/agenda/change';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isRecurring } from '#/rules/agenda/recurrence';
import { chooseOption } from '#/services/optionSheet';
import { nameOf } from '../looks';

/** Asks whether to change only one date of a repeating event or all of them. Null if the user cancels. */
export async function askScope(event: AgendaEvent, deed: 'change' | 'delete'): Promise<EventScope | null> {
  if (!isRecurring(event)) return 'all';
  const tone = deed === 'delete' ? { tone: 'destructive' as const } : {};
  return chooseOption<EventScope>({
    title: nameOf(event),
    message: t(`agenda.scope.${deed}`),
    options: [
      { label: t('agenda.scope.day'), icon: 'today-outline', value: 'day', ...tone },
      { label: t('agenda.scope.all'), icon: 'repeat', value: 'all', ...tone },
    ],
  });
}
