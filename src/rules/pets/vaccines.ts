import { DAY, readDate } from '#/core/days';
import { round } from '#/core/read';
import { type PetVaccineEntry, VACCINE_SCHEDULE } from '#/data/pets/vaccines';
import { pick, pickText } from '#/i18n/pick';
import type { Pet } from './record';

/** Ages are counted in months of equal length. */
const MONTH = 30.4375 * DAY;
/** A dose that was due longer ago has been given, or never will be. */
const STILL_ASKED = 30 * DAY;

/** Whole months of age; null for a pet whose birthday nobody knows. */
export function ageMonths(birthdateISO: string, nowMs: number = Date.now()): number | null {
  const born = readDate(birthdateISO)?.getTime();
  return born === undefined || born > nowMs ? null : Math.floor((nowMs - born) / MONTH);
}

export const scheduleFor = (species: string): readonly PetVaccineEntry[] =>
  species === 'dog' || species === 'cat' ? VACCINE_SCHEDULE[species] : [];

/** The age at which a dose is due next; null for a single one whose time is over. */
export function dueMonth({ startMonth, everyMonths }: PetVaccineEntry, age: number): number | null {
  if (age <= startMonth) return startMonth;
  return everyMonths ? startMonth + Math.ceil((age - startMonth) / everyMonths) * everyMonths : null;
}

export type PetVaccineReminder = { id: string; title: string; dueMs: number };

/** The next dose of each kind for each dog and cat, by their age: nobody writes down which ones were given. */
export const vaccineReminderItems = (
  pets: readonly Pet[],
  nowMs: number = Date.now(),
): PetVaccineReminder[] =>
  pets.flatMap((pet) => {
    const age = ageMonths(pet.birthdateISO, nowMs);
    if (age === null) return [];
    const born = readDate(pet.birthdateISO)!.getTime();
    return scheduleFor(pet.species).flatMap((entry) => {
      const month = dueMonth(entry, age);
      const dueMs = month === null ? 0 : round(born + month * MONTH);
      if (dueMs < nowMs - STILL_ASKED) return [];
      const name = pet.name || pick('tu mascota', 'your pet');
      return [{ id: `petvac:${pet.id}:${entry.key}`, title: `${pickText(entry.name)} · ${name}`, dueMs }];
    });
  });
