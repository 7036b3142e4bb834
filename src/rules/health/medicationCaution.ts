import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { plain } from '#/core/text';
import { HEAD_BLOW, NO_HEAD_BLOW, NOT_SEEN, WAS_SEEN } from '#/data/health/headBlow';
import {
  ANTIPLATELETS,
  ASPIRINS,
  BLOOD_THINNERS,
  HARMS_UNBORN,
  HARMS_UNBORN_BUT_NEEDED,
  isAnyOf,
  MAKES_SLEEPY,
  NEVER_WITH_ALCOHOL,
  PAUSED_WHEN_ILL,
} from '#/data/health/medicines';
import { type NoFoodRecords, waitsForVisitAt, waitsToEatAt } from '#/rules/fasting/noFood';
import { tellsDrink } from '#/rules/habits/lapse';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isFinished } from './medication';
import { lowersSugar, needsMeal } from './medicationDay';
import type { MedsAndNotes } from './medicationStopped';
import type { Medication } from './record';

// What any pharmacist would say before handing it over: not in a pregnancy, not after a drink, not in the middle of a shift.

export const isNeverWithAlcohol = isAnyOf(NEVER_WITH_ALCOHOL);
export const makesSleepy = isAnyOf(MAKES_SLEEPY);
/** Whether somebody who vomits, or has a fever, asks before they go on with it: Forxiga, metformin. */
export const isPausedWhenIll = isAnyOf(PAUSED_WHEN_ILL);
const thinners = [BLOOD_THINNERS, ANTIPLATELETS].map(isAnyOf);
export const isAspirin = isAnyOf(ASPIRINS);
/** Whether it keeps the blood from clotting. Aspirin alone doesn’t count. */
export const letsBleed = (name: string): boolean => thinners.some((isOne) => isOne(name));
/** Whether whoever operates says when it is taken, and when not. */
export const isTimedByOperation = (name: string): boolean => letsBleed(name) || isAspirin(name);
const harmsUnborn = isAnyOf(HARMS_UNBORN);
/** Whether nobody leaves it out before a doctor has put another in its place: valproate, warfarin. */
export const isNeeded = isAnyOf(HARMS_UNBORN_BUT_NEEDED);

/**
 * What is said with a dose at an hour at which nothing is eaten. For a month of fasting a doctor changes the hours of what lowers the
 * sugar; what is only for a meal says so each time anyway.
 */
export function cautionWithoutFood(
  { name, withFood }: Pick<Medication, 'name' | 'withFood'>,
  records: NoFoodRecords,
  when: Date,
): 'noFood' | 'fasting' | null {
  const isForSugar = lowersSugar(name) || isPausedWhenIll(name);
  if (!(isForSugar || needsMeal(name) || withFood) || !waitsToEatAt(records, when)) return null;
  if (waitsForVisitAt(records, when)) return needsMeal(name) || withFood ? 'noFood' : null;
  if (isForSugar) return 'fasting';
  return withFood && !needsMeal(name) ? 'noFood' : null;
}

const NONE: readonly Medication[] = [];
/** The same list while there are none: what is worked out from it is remembered. */
const orNone = (meds: readonly Medication[]) => (meds.length ? meds : NONE);

const PREGNANCY_DAYS = 280;

/** The user's own medicines that can harm a child to come, until they say that their doctor knows. */
export const harmingUnborn = rememberNamed(
  ({ meds, day, ...known }: KnownByName & Pick<MedsAndNotes, 'meds' | 'day'>) =>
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

/** Those that make somebody ill who drank today or yesterday, until they say that it was long enough ago. */
export const notAfterDrink = rememberNamed(({ meds, day, ...notes }: MedsAndNotes): readonly Medication[] => {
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

const blowsIn = (text: string): readonly string[] =>
  text
    .split(/[.!?;\n]+/)
    .filter((sentence) => HEAD_BLOW.test(plain(sentence)) && !NO_HEAD_BLOW.test(plain(sentence)));
const tellsBlow = rememberFor((written: Written) => textsOf(written).flatMap(blowsIn));
const wasSeen = rememberFor((written: Written): boolean =>
  textsOf(written).some((text) => WAS_SEEN.test(plain(text).replace(NOT_SEEN, ' '))),
);

/** Whether a note tells of a blow to somebody's head. */
export const tellsHeadBlow = (text: string): boolean => blowsIn(text).length > 0;

/**
 * Those with which a blow to the head, written of today or yesterday, can bleed inside for hours without a sign: a doctor looks
 * at it, until they say that one has.
 */
export const bleedsAfterBlow = rememberNamed(
  ({ meds, day, ...notes }: MedsAndNotes): readonly Medication[] => {
    const own = meds.filter(
      (med) =>
        letsBleed(med.name) &&
        (med.goesOnSince ?? '') < day &&
        !isFinished(med, day) &&
        whoseMedicine(med.name, notes) === 'mine',
    );
    if (!own.length) return NONE;
    const told = lastDays(day, 2).flatMap((on) => toldOn(notes, on));
    const isHit = told.some((written) => tellsBlow(written).some((said) => whoseIs(said, notes) === 'mine'));
    return isHit && !told.some(wasSeen) ? own : NONE;
  },
);
