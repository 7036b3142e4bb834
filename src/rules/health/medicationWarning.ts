import { dayKey } from '#/core/days';
import { remember } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import {
  ANTI_INFLAMMATORIES,
  ANTIPLATELETS,
  ASPIRINS,
  BETA_BLOCKERS,
  BLOOD_THINNERS,
  HARMS_UNBORN,
  HARMS_UNBORN_BUT_NEEDED,
  HORMONES,
  isAnyOf,
  isMedicine,
  ON_RENIN,
  PENICILLINS,
  SUGAR_PILLS,
} from '#/data/health/medicines';
import { t } from '#/i18n/t';
import { toldAllergies } from '#/rules/food/avoided';
import { meaningsOf } from '#/rules/profile/conditionWords';
import type { ToldOfHealth } from '#/rules/profile/health';
import type { Limits } from '#/rules/profile/safety';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { isContraceptive, isFinished } from './medication';
import type { HealthEvent, Medication } from './record';

type Known = KnownByName &
  Pick<ToldOfHealth, 'profile' | 'miplanIntake'> & {
    healthEvents: readonly HealthEvent[];
    meds: readonly Medication[];
    limits: Pick<Limits, 'isPregnant' | 'takesBloodThinners'>;
  };

const isPenicillin = isAnyOf(PENICILLINS);
const isAntiInflammatory = isAnyOf(ANTI_INFLAMMATORIES);
const isAspirin = isAnyOf(ASPIRINS);
const isHormone = isAnyOf(HORMONES);
const harmsUnborn = isAnyOf(HARMS_UNBORN);
const harmsUnbornButNeeded = isAnyOf(HARMS_UNBORN_BUT_NEEDED);

/** Who is allergic to one of these may be to the others. */
const KIN = [isPenicillin, (name: string) => isAntiInflammatory(name) || isAspirin(name)];

/**
 * Two of one of these are mostly one medicine by two names, that of its box and that on a doctor's paper. Ibuprofen beside
 * naproxen harms the stomach.
 */
const ONE_OF_A_KIND = [
  ASPIRINS,
  ANTIPLATELETS,
  BLOOD_THINNERS,
  BETA_BLOCKERS,
  ANTI_INFLAMMATORIES,
  SUGAR_PILLS,
  ON_RENIN,
].map(isAnyOf);

/** What is taken already that does the same. Some note a medicine twice by its own name, once for each amount. */
const takenAlready = (name: string, known: Known): Medication | undefined =>
  known.meds.find(
    (med) =>
      wordsOf(med.name)[0] !== wordsOf(name)[0] &&
      ONE_OF_A_KIND.some((isOfKind) => isOfKind(name) && isOfKind(med.name)) &&
      whoseIs(med.name, known) === 'mine' &&
      !isFinished(med, dayKey()),
  );

/** "Metamizole" is "Metamizol". */
const medicinesIn = (words: string): string[] =>
  wordsOf(words)
    .filter(isMedicine)
    .map((word) => word.replace(/[aeo]$/, ''));

const isAllergicTo = (name: string, allergy: string): boolean =>
  KIN.some((isOfKin) => isOfKin(allergy) && isOfKin(name)) ||
  medicinesIn(name).some((medicine) => medicinesIn(allergy).includes(medicine));

/** What somebody has noted of themselves in Salud: their allergies, and whether they had a breast cancer. */
const notedInSalud = remember((events: readonly HealthEvent[], ...[children, pets, user]: Named) => {
  const own = events.filter(
    ({ type, title }) => type === 'condition' && whoseIs(title, { children, pets, user }) === 'mine',
  );
  return {
    // "Alergias", and below it which ones.
    allergies: own
      .filter(({ title }) => /al+erg/.test(fold(title)))
      .map(({ title, notes }) => (wordsOf(title).length === 1 ? notes : title)),
    hadBreastCancer: own.some(
      ({ title }) => meaningsOf(title).has('cancer') && /\b(mama|pecho|seno|breast)\b/.test(fold(title)),
    ),
  };
});
type Named = [KnownByName['children'], KnownByName['pets'], KnownByName['user']];

/**
 * What a pharmacist would ask before handing a medicine over, by what somebody has told as a fact. It stands on its page; the
 * medicine rings as it was set up.
 */
export function medicationWarning(name: string, known: Known): string | null {
  if (whoseIs(name, known) !== 'mine') return null;
  const { profile, miplanIntake, limits, healthEvents, children, pets, user } = known;
  const { allergies, hadBreastCancer } = notedInSalud(healthEvents, children, pets, user);
  const isAllergic = [...toldAllergies(profile, miplanIntake), ...allergies].some((allergy) =>
    isAllergicTo(name, allergy),
  );
  if (isAllergic) return t('meds.warning.allergy');
  if (limits.isPregnant && harmsUnbornButNeeded(name)) return t('meds.warning.unbornNeeded');
  if (limits.isPregnant && harmsUnborn(name)) return t('meds.warning.unborn');
  if (limits.takesBloodThinners && isAntiInflammatory(name)) return t('meds.warning.bleeds');
  if (hadBreastCancer && (isHormone(name) || isContraceptive(name))) return t('meds.warning.hormones');
  const same = takenAlready(name, known);
  return same ? t('meds.warning.same', { name: same.name }) : null;
}
