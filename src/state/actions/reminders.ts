import { withPatch } from '#/core/lists';
import type { Live } from '../store';

export const toggleReminder = (app: Live, id: string): void =>
  app.setReminders((reminders) => withPatch(reminders, id, ({ done }) => ({ done: !done })));
