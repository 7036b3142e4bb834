import { readList } from '#/core/read';
import { normalizeChild } from '#/rules/agenda/record';
import { readBody } from '#/rules/body/record';
import { readHealthEvent } from '#/rules/health/event';
import { readMedication } from '#/rules/health/medicationRecord';
import { readPet } from '#/rules/pets/record';
import { type MiPlanIntake, readMiPlanIntake } from '#/rules/plan/record';
import type { ToldOfHealth } from '#/rules/profile/health';
import { HEALTH_RECORDS } from '#/rules/profile/healthRecords';
import { readProfile, readUser, type UserProfile } from '#/rules/profile/record';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored, type Stored } from '#/storage/stored';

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

const stored = <T>(key: string, initial: T, read: (stored: unknown) => T | undefined) =>
  createStored<T>({ key: keyOf(key), initial, read });
const storedList = <T>(key: string, read: (entry: Record<string, unknown>) => T | null) =>
  stored<T[]>(key, [], (value) => readList(value, read));

/** Made when they are first asked for: by then the app state has them, with readers that also mend old lists. */
const RECORDS: {
  [name in (typeof HEALTH_RECORDS)[number]]: () => Pick<Stored<ToldOfHealth[name]>, 'get'>;
} = {
  profile: () => storedProfile,
  miplanIntake: () => storedPlanAnswers,
  meds: () => storedList(STORAGE_KEYS.MEDS, readMedication),
  body: () => stored(STORAGE_KEYS.BODY, readBody(null), readBody),
  healthEvents: () => storedList(STORAGE_KEYS.HEALTH_EVENTS, readHealthEvent),
  user: () => stored(STORAGE_KEYS.USER, { name: '' }, (value) => readUser(value) ?? undefined),
  children: () => storedList(STORAGE_KEYS.CHILDREN, normalizeChild),
  pets: () => storedList(STORAGE_KEYS.PETS, readPet),
};

/** All in which somebody has told of their health. */
export async function toldOfHealth(): Promise<ToldOfHealth> {
  const [care, program, ...records] = await Promise.all([
    bodyCare.get(),
    therapyProgram.get(),
    ...HEALTH_RECORDS.map((name) => RECORDS[name]().get()),
  ]);
  const told = Object.fromEntries(HEALTH_RECORDS.map((name, at) => [name, records[at]]));
  return { ...(told as ToldOfHealth), care, program };
}
