import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare'],
  sources: (app) => ({
    habits: remindOfEach(app, 'habits', habits),
    selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
  }),
};
