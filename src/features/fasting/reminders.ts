import { runningFast } from '#/services/reminders/fasting';
import { type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['fasting'],
  sources: (app) => ({ fasting: remindOfOne(app, 'fasting', runningFast) }),
};
