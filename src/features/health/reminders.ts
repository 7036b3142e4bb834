import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

/** Where somebody may have told of a pregnancy. */
const PREGNANCY: CollectionName[] = ['miplanIntake', 'profile', 'healthEvents'];

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...PREGNANCY],
  sources: (app) => ({
    meds: remindOfEach(app, 'meds', medications),
    cycle: remindOfOne(
      app,
      'cycle',
      nextPeriod(() => app.state.limits),
      { also: PREGNANCY },
    ),
  }),
};
