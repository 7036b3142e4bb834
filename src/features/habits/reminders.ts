import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits'],
  sources: (app) => ({ habits: remindOfEach(app, 'habits', habits), selfCare: selfCareReminder }),
};
