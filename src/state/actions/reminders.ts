import { withPatch } from '#/core/lists';
import { toggleReminderOn } from '#/rules/agenda/reminder';
import type { Live } from '../store';

export const toggleReminder = (app: Live, id: string): void =>
  app.setReminders((reminders) => withPatch(reminders, id, (reminder) => toggleReminderOn(reminder)));
