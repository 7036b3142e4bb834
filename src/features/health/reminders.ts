import { dayKey } from '#/core/days';
import { withoutChildVitamins } from '#/rules/health/medicationDay';
import { hasLostChild } from '#/rules/today/lost';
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
        (med, when) =>
          !withoutChildVitamins(app.state.meds).includes(med) &&
          (hardAt(app)(when) || hasLostChild(app.state, dayKey(when))),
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
