import { closingWindow } from '#/rules/fasting/changes';
import { eatingWindow, runningFast } from '#/services/reminders/fasting';
import type { CollectionName } from '#/state/collections';
import { type Reminding, remindOfOne } from '#/state/reminding';

/** What decides whether somebody may fast at all. */
const LIMITING: CollectionName[] = ['profile', 'miplanIntake', 'meds', 'body', 'healthEvents'];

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
