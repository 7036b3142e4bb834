import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: [],
  sources: () => ({ deadlines: deadlineReminders }),
};
