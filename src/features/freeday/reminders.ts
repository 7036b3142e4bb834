import { weeklyQuestion } from '#/services/reminders/time';
import { type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['freeTime'],
  sources: (app) => ({ freeTime: remindOfOne(app, 'freeTime', weeklyQuestion) }),
};
