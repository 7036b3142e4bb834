import { dayKey } from '#/core/days';
import { hasAnyWord } from '#/core/text';
import { t } from '#/i18n/t';
import { eventDay } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import { isRecurring } from '#/rules/agenda/recurrence';
import { isReminderDone } from '#/rules/agenda/reminder';
import { chooseOption } from '#/services/optionSheet';
import type { Live } from '../store';
import { removeHabit } from './habits';
import { removeChore } from './household';
import { isOf } from './planned';
import { removeReminder } from './reminders';
import { removeFromShopping } from './shopping';

// "Cepillar a Luna" was typed by somebody, and only its name tells that it is Luna's.

/** A record that is about to be deleted. `source` is that of what the app has planned for it. */
type Gone = { names: readonly string[]; source: string; events?: readonly string[] };

/** What is still open under its name, as ways to delete it. What goes along anyway isn't among it, nor are bills. */
function openUnder(app: Live, { names, source, events = [] }: Gone): (() => void)[] {
  const today = dayKey();
  const isIts = (title: string | undefined, made: { source?: string } = {}) =>
    hasAnyWord(title, names) && !isOf(source, made);
  return [
    ...app.agenda
      .filter((event) => isIts(event.title, event) && !event.paymentId && !events.includes(event.id))
      .filter(
        (event) => statusOf(event) !== 'done' && (isRecurring(event) || (eventDay(event) ?? today) >= today),
      )
      .map(
        ({ id }) =>
          () =>
            app.setAgenda((all) => all.filter((event) => event.id !== id)),
      ),
    ...app.reminders
      .filter((reminder) => isIts(reminder.title) && !isReminderDone(reminder, today))
      .map(
        ({ id }) =>
          () =>
            removeReminder(app, id),
      ),
    ...app.cleaning
      .filter((chore) => isIts(chore.title))
      .map(
        ({ id }) =>
          () =>
            removeChore(app, id),
      ),
    ...app.habits
      .filter((habit) => isIts(habit.name))
      .map(
        ({ id }) =>
          () =>
            removeHabit(app, id),
      ),
    ...app.shopping
      .filter((item) => isIts(item.name, item) && !item.done)
      .map(
        ({ id }) =>
          () =>
            removeFromShopping(app, id),
      ),
  ];
}

/**
 * Asks whether what is still open under a name goes, too. Answers how to delete that, which may be nothing; null where
 * nothing at all is to be deleted.
 */
export async function askForNamed(app: Live, name: string, gone: Gone): Promise<(() => void) | null> {
  const open = openUnder(app, gone);
  if (!open.length) return () => undefined;
  const isAll = await chooseOption({
    title: name,
    options: [
      {
        label: t('common.removeNamed', { count: open.length }),
        icon: 'trash-outline',
        tone: 'destructive',
        value: true,
      },
      { label: t('common.removeOnly', { name }), icon: 'remove-circle-outline', value: false },
    ],
  });
  if (isAll === null) return null;
  return () => {
    if (isAll) for (const remove of open) remove();
  };
}
