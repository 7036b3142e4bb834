import { dayKey } from '#/core/days';
import { withFirst, withoutId, withPatch } from '#/core/lists';
import { dayAndMonth } from '#/i18n/dayName';
import { inBoth } from '#/i18n/pick';
import { localText, normalizeReminder, type Reminder } from '#/rules/agenda/record';
import { isReminderDone, nextTimeOf, toggleReminderOn } from '#/rules/agenda/reminder';
import type { BiText } from '#/rules/today/record';
import type { Live } from '../store';
import { forgetAdded, logActivity, noteTick } from './activity';
import { dropPlanned } from './planned';

/** Far more than anybody looks through; beyond that the oldest are dropped. */
const MOST_REMINDERS = 2000;

/** Only reminders that are over are dropped: a birthday entered ten years ago still comes every year. */
const isOver = ({ done, kind, repeat, dateISO }: Reminder): boolean =>
  done || (kind !== 'birthday' && repeat === 'none' && !(Date.parse(dateISO ?? '') > Date.now()));

const TITLES: Record<Reminder['kind'], BiText> = {
  reminder: { es: 'Recordatorio', en: 'Reminder' },
  birthday: { es: 'Cumpleaños', en: 'Birthday' },
};

/** What comes daily begins at its next hour: set up at nine for half past six, it isn't left open today. */
function fromNextHour(reminder: Reminder, now = new Date()): Reminder {
  const next = reminder.repeat === 'daily' ? nextTimeOf({ ...reminder, doneOn: undefined }, now) : null;
  return next && dayKey(next) > dayKey(now) ? { ...reminder, dateISO: localText(next) } : reminder;
}

export function addReminder(app: Live, reminder: Partial<Reminder>): Reminder | null {
  const read = normalizeReminder(reminder);
  if (!read) return null;
  const whole = fromNextHour(read);
  app.setReminders((reminders) =>
    withFirst(reminders, whole).filter((known, at) => at < MOST_REMINDERS || !isOver(known)),
  );
  const { kind, title, dateISO, month, day, id } = whole;
  logActivity(app, {
    module: 'reminders',
    kind: kind === 'birthday' ? 'reminder.birthday' : 'reminder.add',
    title: title || TITLES[kind],
    subtitle: dateISO ?? (month && day ? inBoth(() => dayAndMonth(new Date(2000, month - 1, day))) : ''),
    ref: id,
    source: 'module',
  });
  return whole;
}

export function updateReminder(app: Live, id: string, patch: Partial<Reminder>): void {
  const now = new Date();
  app.setReminders((reminders) =>
    withPatch(reminders, id, (latest) => {
      const next = { ...latest, ...patch };
      const isMoved = next.dateISO !== latest.dateISO || next.repeat !== latest.repeat;
      return isMoved ? fromNextHour(next, now) : patch;
    }),
  );
}

export function removeReminder(app: Live, id: string): void {
  app.setReminders((reminders) => withoutId(reminders, id));
  dropPlanned(app, `reminder:${id}`);
  forgetAdded(app, id);
}

export function toggleReminder(app: Live, id: string): void {
  const reminder = app.reminders.find((known) => known.id === id);
  if (!reminder) return;
  app.setReminders((reminders) => withPatch(reminders, id, (latest) => toggleReminderOn(latest)));
  const title = reminder.title || TITLES[reminder.kind];
  noteTick(app, !isReminderDone(reminder), `${id}:${dayKey()}`, {
    module: 'reminders',
    kind: 'reminder.done',
    title,
    ref: id,
  });
}
