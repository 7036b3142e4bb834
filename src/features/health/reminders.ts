import { dayKey } from '#/core/days';
import { withoutChildVitamins } from '#/rules/health/medicationDay';
import type { Medication } from '#/rules/health/record';
import { asLived } from '#/rules/travel/away';
import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

const holds = (meds: readonly Medication[], { id }: Medication) => meds.some((med) => med.id === id);

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    meds: remindOfEach(
      app,
      'meds',
      medications(
        () => app.state,
        (med, when) =>
          !holds(asLived(app.state, dayKey()).meds, med) ||
          // What sort of day it is takes longest to find out: for most medicines it doesn't matter.
          (!holds(withoutChildVitamins(app.state.meds), med) && hardAt(app)(when)),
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
