import { medications, nextPeriod } from '#/services/reminders/health';
import { type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['meds', 'cycle'],
  sources: (app) => ({
    meds: remindOfEach(app, 'meds', medications),
    cycle: remindOfOne(app, 'cycle', nextPeriod),
  }),
};
