import { focusBlock } from '#/services/reminders/focus';
import { type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['focusRun'],
  sources: (app) => ({ focusRun: remindOfOne(app, 'focusRun', focusBlock) }),
};
