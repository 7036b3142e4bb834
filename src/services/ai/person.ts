import { listOr, recordOr } from '#/core/read';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { type MiPlanIntake, readMiPlanIntake } from '#/rules/plan/record';
import { readProfile, type UserProfile } from '#/rules/profile/record';
import { screen } from '#/rules/profile/safety';
import { trainingLimitationsText } from '#/rules/therapy/bodyCare';
import { bodyCare } from '#/services/therapy/store';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import { fact } from './facts';

// The user's profile and answers, read from the store: a prompt must know of an allergy or a pregnancy also when the
// screen doesn't pass it on.

export const storedProfile = createStored<UserProfile | null>({
  key: keyOf(STORAGE_KEYS.PROFILE),
  initial: null,
  read: (stored) => readProfile(stored) ?? undefined,
});

export const storedPlanAnswers = createStored<MiPlanIntake | null>({
  key: keyOf(STORAGE_KEYS.MIPLAN_INTAKE),
  initial: null,
  read: (stored) => readMiPlanIntake(stored) ?? undefined,
});

/** What `screen` finds, in words for a model. What only concerns food or fasting is left out. */
const FLAGS: Record<string, () => string> = {
  pregnancy: () => pick('embarazo', 'pregnant'),
  breastfeeding: () => pick('lactancia', 'breastfeeding'),
  minor: () => pick('menor de edad', 'under age'),
  frail_elderly: () => pick('edad avanzada', 'elderly'),
  exercise_clearance: () =>
    pick(
      'ningún ejercicio intenso sin el visto bueno de su médico',
      'no intense exercise without their doctor’s approval',
    ),
};

/** What a workout, a skin routine or any other advice has to heed; null where nothing is known. */
export async function healthFact(): Promise<string | null> {
  const [profile, answers] = [recordOr(await storedProfile.get()), await storedPlanAnswers.get()];
  const { pregnant, breastfeeding, age } = profile;
  const { flags } = screen({
    ...answers,
    ...(typeof age === 'number' && { age }),
    pregnant: pregnant === true || answers?.pregnant,
    breastfeeding: breastfeeding === true || answers?.breastfeeding,
  });
  const injuries = listOr<string>(answers?.injuries).filter((injury) => injury !== 'none');
  const known = fact(pick('Salud', 'Health'), [
    ...flags.flatMap((flag) => FLAGS[flag]?.() ?? []),
    ...(injuries.length ? [`${pick('lesiones', 'injuries')}: ${injuries.join(', ')}`] : []),
  ]);
  const aches = trainingLimitationsText(await bodyCare.get(), isEN());
  return [known, aches].filter(Boolean).join(' ') || null;
}
