import { moodReminder } from '#/services/reminders/mood';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: [],
  sources: () => ({ mood: moodReminder }),
};
