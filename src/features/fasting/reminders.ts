import { closingWindow } from '#/rules/fasting/changes';
import { eatingWindow, runningFast } from '#/services/reminders/fasting';
import { LIMITING, type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['fasting', ...LIMITING],
  sources: (app) => ({
    fasting: remindOfOne(
      app,
      'fasting',
      runningFast(() => !app.state.limits.mustNotFast),
      { also: LIMITING },
    ),
    eatingWindow: remindOfOne(
      app,
      'fasting',
      eatingWindow((fasting) => closingWindow(fasting, app.state.limits)),
      { also: LIMITING },
    ),
  }),
};
