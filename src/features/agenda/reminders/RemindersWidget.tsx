import { addDays, type DayKey, dayKey } from '#/core/days';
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
/** For so many days, a missed reminder is more urgent than the next ones. */
const DAYS_MISSED = 7;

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
        day: when ? dayKey(when) : '',
        done: isReminderDone(reminder, today),
        toggle: () => toggleReminder(app, reminder.id),
      };
    });
  const waiting = rows.filter(({ done }) => !done);
  const between = (from: DayKey, to: DayKey) =>
    waiting.filter(({ day }) => day >= from && day < to).sort((a, b) => a.at - b.at);
  const [lastWeek, tomorrow] = [addDays(today, -DAYS_MISSED), addDays(today, 1)];
  // What was missed lately comes before birthdays months away, and what was forgotten years ago after them.
  const open = [
    ...between(today, tomorrow),
    ...between(lastWeek, today).reverse(),
    ...between(tomorrow, '9999'),
    ...between('', lastWeek).reverse(),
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
