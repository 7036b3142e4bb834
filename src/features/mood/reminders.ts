import { moodReminder } from '#/services/reminders/mood';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['mood'],
  sources: ({ store, state }) => ({
    mood: moodReminder(() => (store.isLoaded('mood') ? state.mood : null)),
  }),
};
