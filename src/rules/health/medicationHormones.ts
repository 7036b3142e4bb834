import { type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { fold } from '#/core/text';
import { HORMONES, isAnyOf } from '#/data/health/medicines';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { whoseIs } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isContraceptive, isFinished } from './medication';
import type { MedsAndNotes } from './medicationStopped';
import type { Medication } from './record';

// The pill, or hormones for the menopause, beside a breast cancer that may grow by them.

const isReplacement = isAnyOf(HORMONES);
const isHormonal = (name: string): boolean => isContraceptive(name) || isReplacement(name);

const BREAST = '(?:mama|pecho|seno|breast)';
const CANCER = '(?:cancer|carcinoma|tumou?r)';
const BREAST_CANCER = new RegExp(
  `\\b(?:${CANCER} (?:\\w+ ){0,3}(?:de|en|in) (?:el |la |my |the )?${BREAST}|breast (?:cancer|carcinoma|tumou?r)|dcis)\\b`,
);
/** "No es cáncer de mama", "Run for breast cancer" */
const NOT_SO =
  /\b(?:no|not|isnt|wasnt|sin|without|descart\w+|ruled out|benign\w*|miedo|afraid|scared|screening|cribado|carrera|run|ran|research|charity|fundrais\w*|awareness|lazo|campan\w+|dia (?:del?|contra)|if|si)\b/;

const tellsBreastCancer = rememberFor((written: Written) =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .filter((said) => {
      const text = fold(said).replace(/['’]/g, '');
      return BREAST_CANCER.test(text) && !NOT_SO.test(text);
    }),
);

const YEAR = 365;
const NONE: readonly Medication[] = [];

/** The user's own hormones, once they have written of a breast cancer, until they say that their doctor wants them to go on. */
export const feedsCancer = rememberNamed(({ meds, day, ...notes }: MedsAndNotes): readonly Medication[] => {
  const own = meds.filter(
    ({ name, ...med }) =>
      isHormonal(name) && !isFinished({ name, ...med }, day) && whoseMedicine(name, notes) === 'mine',
  );
  // Few take any: only then a year of notes is read.
  if (!own.length) return NONE;
  const isTold = (on: DayKey) =>
    toldOn(notes, on).some((written) =>
      tellsBreastCancer(written).some((said) => whoseIs(said, notes) === 'mine'),
    );
  const told = lastDays(day, YEAR).findLast(isTold);
  const found = told ? own.filter(({ goesOnSince }) => (goesOnSince ?? '') < told) : NONE;
  return found.length ? found : NONE;
});
