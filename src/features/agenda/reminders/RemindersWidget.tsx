import { t } from '#/i18n/t';
import { isReminderDone, shownTimeOf } from '#/rules/agenda/reminder';
import { untilReminder } from '#/rules/agenda/untilText';
import { toggleReminder } from '#/state/actions/reminders';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { ChecklistWidget } from '#/ui/widgets/ChecklistWidget';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';

const screen = createCode(() => import('./RemindersScreen').then((m) => m.RemindersScreen));

/** How many completed reminders stay in the list, so that the user can undo a tick. */
const MOST_DONE = 5;

/** The reminders, the next first. */
export function RemindersWidget() {
  const app = useAppLater();
  const today = useToday();
  const now = useNow();
  const rows = app.reminders
    .filter(({ title, note }) => title || note)
    .map((reminder) => {
      const when = shownTimeOf(reminder, now);
      return {
        id: reminder.id,
        name: reminder.title || reminder.note || '',
        when:
          when && (when > now || reminder.kind === 'birthday')
            ? untilReminder(reminder, when, now)
            : undefined,
        at: when?.getTime() ?? 0,
        done: isReminderDone(reminder, today),
        toggle: () => toggleReminder(app, reminder.id),
      };
    });
  // Coming reminders first, then overdue ones, the latest first, so that one forgotten years ago isn't at the top.
  const midnight = new Date(now).setHours(0, 0, 0, 0);
  const waiting = rows.filter(({ done }) => !done);
  const open = [
    ...waiting.filter(({ at }) => at >= midnight).sort((a, b) => a.at - b.at),
    ...waiting.filter(({ at }) => at < midnight).sort((a, b) => b.at - a.at),
  ];
  const done = rows.filter((row) => row.done).sort((a, b) => b.at - a.at);
  return (
    <ChecklistWidget
      iconName="notifications-outline"
      color={SECTION_ACCENTS.inicio.light}
      title={t('reminders.title')}
      empty={t('reminders.widgetEmpty')}
      rows={[...open, ...done.slice(0, MOST_DONE)]}
      renderExpanded={<ExpandedScreen code={screen} />}
    />
  );
}
