import { type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import type { Meaning } from '#/data/health/conditions';
import {
  BETA_BLOCKERS,
  isAnyOf,
  PAUSED_WHEN_DRY,
  PRESSURE_PILLS,
  WATER_PILLS,
} from '#/data/health/medicines';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { ownBodyOn } from '#/rules/profile/ownBody';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isFinished } from './medication';
import type { MedsAndNotes } from './medicationStopped';
import type { Medication } from './record';

// What lowers the blood pressure lowers it too far where water is missing: by a stomach that keeps nothing, or by the heat.

/** Whether somebody who vomits asks before they go on with it. A cold takes no water. */
export const isPausedWhenDry = isAnyOf(PAUSED_WHEN_DRY);

const DRAINS = anyWord(
  'vomit\\w*|devuelto|devolviendo|diarreas?|descomposicion|gastro\\w*|norovirus|intoxica\\w+|virus (estomacal|de estomago)|(retengo|entra|aguanto|tolero) (nada|ni)|deshidrat\\w*|(vater|inodoro|retrete)',
  'vomit\\w*|(throw\\w*|threw) up|puk\\w+|(being|been) sick|diarrh?oea|diarrhea|(the )?(runs|trots|shits)|(stomach|tummy) (bug|flu|virus)|food poisoning|keep (\\w+ ){0,4}down|dehydrat\\w*|(toilet|loo)',
);
const drains = rememberFor((written: Written) => textsOf(written).some((text) => DRAINS.test(plain(text))));
const DRAINED_DAYS = 3;

type Notes = Omit<MedsAndNotes, 'meds' | 'day'>;

/** Whether whoever is ill these days loses water by it. */
export const losesWater = (notes: Notes, day: DayKey): boolean =>
  lastDays(day, DRAINED_DAYS).some((on) => toldOn(notes, on).some(drains));

const lowersPressure = [PRESSURE_PILLS, WATER_PILLS, BETA_BLOCKERS].map(isAnyOf);
const DIZZY: readonly Meaning[] = ['dizziness', 'fainted'];
const NONE: readonly Medication[] = [];

/** The user's own that lower the blood pressure, if they wrote today or yesterday that they got dizzy. */
export const lowersWhenDizzy = rememberNamed(
  ({ meds, day, ...notes }: MedsAndNotes): readonly Medication[] => {
    const own = meds.filter(
      (med) =>
        lowersPressure.some((isOne) => isOne(med.name)) &&
        (med.goesOnSince ?? '') < day &&
        !isFinished(med, day) &&
        whoseMedicine(med.name, notes) === 'mine',
    );
    return own.length && lastDays(day, 2).some((on) => ownBodyOn(notes, on, DIZZY).size > 0) ? own : NONE;
  },
);
