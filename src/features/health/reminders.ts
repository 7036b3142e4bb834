import { dayKey } from '#/core/days';
import { medsInDoubt, medsTakenTwice, medsThatRing } from '#/rules/travel/away';
import { medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { LIMITING, type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...LIMITING],
  sources: (app) => ({
    meds: remindOfEach(
      app,
      'meds',
      medications(() => app.state, {
        isPaused: ({ id }) => medsThatRing(app.state, dayKey()).every((med) => med.id !== id),
        isInDoubt: ({ id }) => medsInDoubt(app.state, dayKey()).some((med) => med.id === id),
        isTakenTwice: ({ id }) => medsTakenTwice(app.state, dayKey()).some((med) => med.id === id),
      }),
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
