import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

/** Where somebody may have told of a pregnancy. */
const PREGNANCY: CollectionName[] = ['miplanIntake', 'profile', 'healthEvents'];

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...KNOWN_BY_NAME, ...PREGNANCY],
  sources: (app) => ({
    meds: remindOfEach(
      app,
      'meds',
      medications(() => app.state),
      { also: KNOWN_BY_NAME },
    ),
    cycle: remindOfOne(
      app,
      'cycle',
      nextPeriod(() => app.state.limits),
      { also: PREGNANCY },
    ),
  }),
};
