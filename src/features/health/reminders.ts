import { withoutChildVitamins } from '#/rules/health/medicationDay';
import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    meds: remindOfEach(
      app,
      'meds',
      medications(
        () => app.state,
        (med, when) => hardAt(app)(when) && !withoutChildVitamins(app.state.meds).includes(med),
      ),
      // No pill waits for the diary to be read.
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
