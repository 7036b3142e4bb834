import { dayKey } from '#/core/days';
import { withoutId } from '#/core/lists';
import { sum } from '#/core/stats';
import { hasAnyWord } from '#/core/text';
import { t } from '#/i18n/t';
import { eventDay } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isRecurring } from '#/rules/agenda/recurrence';
import { isReminderDone } from '#/rules/agenda/reminder';
import { chooseOption } from '#/services/optionSheet';
import type { Live } from '../store';
import { forgetAdded } from './activity';
import { removeHabit } from './habits';
import { removeChore } from './household';
import { isOf } from './planned';
import { removeReminder } from './reminders';
import { removeFromShopping } from './shopping';

// "Cepillar a Luna" was typed by somebody, and only its name tells that it is Luna's.

/** A record that is about to be deleted. `source` is that of what the app has planned for it. */
type Gone = { names: readonly string[]; source: string; events?: readonly string[] };

/** Records that are still open under its name, each kind with what deletes one of them. */
type Open = [remove: (app: Live, id: string) => void, records: readonly { id: string }[]][];

function removeEvent(app: Live, id: string): void {
  app.setAgenda((events) => withoutId(events, id));
  forgetAdded(app, id);
}

/** What goes along anyway isn't among it, nor are bills. */
function openUnder(app: Live, { names, source, events = [] }: Gone): Open {
  const today = dayKey();
  const isIts = (title: string | undefined, made: { source?: string } = {}) =>
    hasAnyWord(title, names) && !isOf(source, made);
  const isToCome = (event: AgendaEvent) =>
    statusOf(event) !== 'done' && (isRecurring(event) || (eventDay(event) ?? today) >= today);
  return [
    [
      removeEvent,
      app.agenda.filter(
        (event) =>
          isIts(event.title, event) && !event.paymentId && !events.includes(event.id) && isToCome(event),
      ),
    ],
    [
      removeReminder,
      app.reminders.filter((reminder) => isIts(reminder.title) && !isReminderDone(reminder, today)),
    ],
    [removeChore, app.cleaning.filter((chore) => isIts(chore.title))],
    [removeHabit, app.habits.filter((habit) => isIts(habit.name))],
    [removeFromShopping, app.shopping.filter((item) => isIts(item.name, item) && !item.done)],
  ];
}

/**
 * Asks whether what is still open under a name goes, too. Answers how to delete that, which may be nothing; null where
 * nothing at all is to be deleted.
 */
export async function askForNamed(app: Live, name: string, gone: Gone): Promise<(() => void) | null> {
  const open = openUnder(app, gone);
  const count = sum(open.map(([, records]) => records.length));
  if (!count) return () => undefined;
  const isAll = await chooseOption({
    title: name,
    options: [
      {
        label: t('common.removeNamed', { count }),
        icon: 'trash-outline',
        tone: 'destructive',
        value: true,
      },
      { label: t('common.removeOnly', { name }), icon: 'remove-circle-outline', value: false },
    ],
  });
  if (isAll === null) return null;
  return () => {
    if (isAll) for (const [remove, records] of open) for (const { id } of records) remove(app, id);
  };
}
