import { closingWindow } from '#/rules/fasting/changes';
import { mustNotFast } from '#/rules/profile/safety';
import { eatingWindow, runningFast } from '#/services/reminders/fasting';
import { type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['fasting', 'profile', 'miplanIntake'],
  sources: (app) => ({
    fasting: remindOfOne(
      app,
      'fasting',
      runningFast(() => !mustNotFast(app.state.profile, app.state.miplanIntake)),
      { also: ['profile', 'miplanIntake'] },
    ),
    eatingWindow: remindOfOne(
      app,
      'fasting',
      eatingWindow((fasting) => closingWindow(fasting, app.state.profile, app.state.miplanIntake)),
      { also: ['profile', 'miplanIntake'] },
    ),
  }),
};
