import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberNamed } from '#/core/remember';
import {
  HARMS_UNBORN,
  HARMS_UNBORN_BUT_NEEDED,
  isAnyOf,
  MAKES_SLEEPY,
  NEVER_WITH_ALCOHOL,
} from '#/data/health/medicines';
import { tellsDrink } from '#/rules/habits/lapse';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { toldOn } from '#/rules/mood/talks';
import type { ToldNews } from '#/rules/mood/toldNews';
import type { KnownByName } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isFinished } from './medication';
import type { Medication } from './record';

// What any pharmacist would say before handing it over: not in a pregnancy, not after a drink, not in the middle of a shift.

export const isNeverWithAlcohol = isAnyOf(NEVER_WITH_ALCOHOL);
export const makesSleepy = isAnyOf(MAKES_SLEEPY);
const harmsUnborn = isAnyOf(HARMS_UNBORN);
/** Whether nobody leaves it out before a doctor has put another in its place: valproate, warfarin. */
export const isNeeded = isAnyOf(HARMS_UNBORN_BUT_NEEDED);

const NONE: readonly Medication[] = [];
/** The same list while there are none: what is worked out from it is remembered. */
const orNone = (meds: readonly Medication[]) => (meds.length ? meds : NONE);

const PREGNANCY_DAYS = 280;

/** The user's own medicines that can harm a child to come, until they say that their doctor knows. */
export const harmingUnborn = rememberNamed(
  ({ meds, day, ...known }: KnownByName & { meds: readonly Medication[]; day: DayKey }) =>
    orNone(
      meds.filter(
        (med) =>
          (harmsUnborn(med.name) || isNeeded(med.name)) &&
          (med.goesOnCarrying ?? '') <= addDays(day, -PREGNANCY_DAYS) &&
          !isFinished(med, day) &&
          whoseMedicine(med.name, known) === 'mine',
      ),
    ),
);

type Notes = KnownByName & {
  meds: readonly Medication[];
  day: DayKey;
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

/** Those that make somebody ill who drank today or yesterday, until they say that it was long enough ago. */
export const notAfterDrink = rememberNamed(({ meds, day, ...notes }: Notes): readonly Medication[] => {
  const own = meds.filter(
    (med) =>
      isNeverWithAlcohol(med.name) &&
      (med.goesOnSince ?? '') < day &&
      !isFinished(med, day) &&
      whoseMedicine(med.name, notes) === 'mine',
  );
  const drank = (on: DayKey) =>
    toldOn(notes, on).some((written) => tellsDrink(written, notes.toldNews ?? {}, on));
  return own.length && lastDays(day, 2).some(drank) ? own : NONE;
});
