/*
 * Declares which collections the health reminders read, and builds the sources "meds" and "cycle"
 * from the app.
 */
import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { LIMITING, type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...LIMITING],
  // Both rules get functions instead of values, so the state is looked up when they are called.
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
      { also: LIMITING },
    ),
  }),
};
