import { addDays, dayKey } from '#/core/days';
import { isNearOperation } from '#/rules/fasting/noFood';
import { cautionWithoutFood, isTimedByOperation, makesSleepy } from '#/rules/health/medicationCaution';
import {
  doubtAbout,
  medsAfterBlow,
  medsAfterDrink,
  medsTakenTwice,
  medsThatRing,
  medsWhenDizzy,
  medsWhenIll,
} from '#/rules/health/medicationInDoubt';
import type { Medication } from '#/rules/health/record';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { worksAt } from '#/rules/today/nightShifts';
import { type Caution, medications, nextPeriod } from '#/services/reminders/health';
import type { CollectionName } from '#/state/collections';
import { LIMITING, type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';
import type { RunningApp } from '#/state/running';

const KNOWN_BY_NAME: CollectionName[] = ['children', 'pets', 'user'];

const isIn = (meds: readonly Medication[], { id }: Medication) => meds.some((med) => med.id === id);

/** What has to be known before the dose of this hour. */
function cautionAt({ state }: RunningApp, med: Medication, when: Date): Caution | null {
  if (dayKey(when) === dayKey() && isIn(medsTakenTwice(state, dayKey()), med)) return 'tooMuch';
  if (isIn(medsAfterBlow(state, dayKey(when)), med)) return 'blow';
  if (isIn(medsAfterDrink(state, dayKey(when)), med)) return 'drink';
  const isMine = () => whoseMedicine(med.name, state) === 'mine';
  if (isTimedByOperation(med.name) && isMine() && isNearOperation(state, dayKey(when))) return 'operation';
  const isSoon = dayKey(when) <= addDays(dayKey(), 1);
  if (isSoon && isIn(medsWhenIll(state, dayKey()), med)) return 'ill';
  if (isIn(medsWhenDizzy(state, dayKey(when)), med)) return 'dizzy';
  const unfed = isMine() && cautionWithoutFood(med, state, when);
  if (unfed) return unfed;
  return makesSleepy(med.name) && isMine() && worksAt(state, when) ? 'sleepy' : null;
}

export const reminders: Reminding = {
  reads: ['meds', 'cycle', ...LIMITING],
  sources: (app) => ({
    meds: remindOfEach(
      app,
      'meds',
      medications(() => app.state, {
        isPaused: (med) => !isIn(medsThatRing(app.state, dayKey()), med),
        doubtOf: (med) => doubtAbout(med, app.state, dayKey()),
        cautionAt: (med, when) => cautionAt(app, med, when),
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
