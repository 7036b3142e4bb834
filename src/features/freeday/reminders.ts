import { weeklyQuestion } from '#/services/reminders/time';
import { hardAt } from '#/state/dayAt';
import { OF_THE_DAY, type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['freeTime', ...OF_THE_DAY],
  sources: (app) => ({
    freeTime: remindOfOne(app, 'freeTime', weeklyQuestion(hardAt(app)), { also: OF_THE_DAY }),
  }),
};
