import { timerEnd } from '#/services/reminders/timers';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['timers'],
  sources: (app) => ({ timers: remindOfEach(app, 'timers', timerEnd) }),
};
