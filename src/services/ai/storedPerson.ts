import { readList } from '#/core/read';
import { readBody } from '#/rules/body/record';
import { readHealthEvent } from '#/rules/health/event';
import { readMedication } from '#/rules/health/medication';
import { type MiPlanIntake, readMiPlanIntake } from '#/rules/plan/record';
import { readProfile, type UserProfile } from '#/rules/profile/record';
import type { ToldOfHealth } from '#/rules/profile/safety';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

// What is known of the user, read from the store: a prompt must know of an allergy or a pregnancy also when the screen
// doesn't pass it on.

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

// Made when they are first asked for: by then the app state has them, with readers that also mend old lists.
const storedMeds = () =>
  createStored({
    key: keyOf(STORAGE_KEYS.MEDS),
    initial: [],
    read: (stored) => readList(stored, readMedication),
  });
const storedHealthEvents = () =>
  createStored({
    key: keyOf(STORAGE_KEYS.HEALTH_EVENTS),
    initial: [],
    read: (stored) => readList(stored, readHealthEvent),
  });
const storedBody = () =>
  createStored({
    key: keyOf(STORAGE_KEYS.BODY),
    initial: readBody(null),
    read: (stored) => readBody(stored),
  });

/** All in which somebody has told of their health. */
export async function toldOfHealth(): Promise<ToldOfHealth> {
  const [profile, miplanIntake, meds, { weightLog }, care, program, healthEvents] = await Promise.all([
    storedProfile.get(),
    storedPlanAnswers.get(),
    storedMeds().get(),
    storedBody().get(),
    bodyCare.get(),
    therapyProgram.get(),
    storedHealthEvents().get(),
  ]);
  return { profile, miplanIntake, meds, weightLog, care, program, healthEvents };
}
