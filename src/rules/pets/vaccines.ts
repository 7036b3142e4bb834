import { DAY, type DayKey, dayKey, dayOf, daysBetween, readDate } from '#/core/days';
import { round } from '#/core/read';
import { type PetVaccineEntry, VACCINE_SCHEDULE } from '#/data/pets/vaccines';
import { pick, pickText } from '#/i18n/pick';
import type { Pet } from './record';

/** Ages are counted in months of equal length. */
const DAYS_A_MONTH = 30.4375;
/** A dose that was due longer ago has been given, or never will be. */
const STILL_ASKED_DAYS = 30;

/** Whole months of age; null for a pet whose birthday nobody knows. */
export function ageMonths(birthdateISO: string, today: DayKey = dayKey()): number | null {
  const born = dayOf(birthdateISO);
  return born === null || born > today ? null : Math.floor(daysBetween(born, today) / DAYS_A_MONTH);
}

export const scheduleFor = (species: string): readonly PetVaccineEntry[] =>
  species === 'dog' || species === 'cat' ? VACCINE_SCHEDULE[species] : [];

/** The age at which a dose is due next; null for a single one whose time is over. */
export function dueMonth({ startMonth, everyMonths }: PetVaccineEntry, age: number): number | null {
  if (age <= startMonth) return startMonth;
  return everyMonths ? startMonth + Math.ceil((age - startMonth) / everyMonths) * everyMonths : null;
}

export type PetVaccineDue = PetVaccineEntry & {
  /** By age alone: nobody writes down which doses were given. */
  status: 'due' | 'soon' | 'fine';
  /** "Toca ahora (por edad)" */
  when: string;
};

const months = (count: number) =>
  count === 1 ? pick('1 mes', '1 month') : pick(`${count} meses`, `${count} months`);

/** For a pet whose birthday nobody knows: "A los 3 meses", "Desde el año, cada 12 meses". */
function atAge({ startMonth, everyMonths }: PetVaccineEntry): string {
  const weeks = round(startMonth * 4.345);
  const isYoung = startMonth < 3;
  const age = isYoung
    ? pick(`las ${weeks} semanas`, `${weeks} weeks`)
    : startMonth < 12
      ? pick(`los ${months(startMonth)}`, months(startMonth))
      : pick('el año', '1 year');
  if (!everyMonths) return pick(`A ${age}`, `At ${age}`);
  return pick(`Desde ${age}, cada ${months(everyMonths)}`, `From ${age}, every ${months(everyMonths)}`);
}

/** The whole schedule of a dog or cat, and what of it is due at its age. */
export function dueVaccines(
  { species, birthdateISO }: Pick<Pet, 'species' | 'birthdateISO'>,
  today: DayKey = dayKey(),
): PetVaccineDue[] {
  const age = ageMonths(birthdateISO, today);
  return scheduleFor(species).map((entry) => {
    if (age === null) return { ...entry, status: 'soon', when: atAge(entry) };
    const month = dueMonth(entry, age);
    const left = month === null ? Number.POSITIVE_INFINITY : month - age;
    if (left > 1) return { ...entry, status: 'fine', when: pick('Al día por edad', 'Up to date by age') };
    if (left <= 0)
      return { ...entry, status: 'due', when: pick('Toca ahora (por edad)', 'Due now (by age)') };
    const at = months(month!);
    return {
      ...entry,
      status: 'soon',
      when: pick(`Hacia los ${at} de edad (en ~${months(1)})`, `Around ${at} of age (in ~${months(1)})`),
    };
  });
}

export type PetVaccineReminder = {
  id: string;
  /** "Rabia · Luna" */
  title: string;
  name: string;
  kind: PetVaccineEntry['kind'];
  dueMs: number;
};

/** The next dose of each kind for each dog and cat, by their age: nobody writes down which ones were given. */
export const vaccineReminderItems = (pets: readonly Pet[], today: DayKey = dayKey()): PetVaccineReminder[] =>
  pets.flatMap((pet) => {
    const age = ageMonths(pet.birthdateISO, today);
    if (age === null) return [];
    const born = readDate(pet.birthdateISO)!.getTime();
    return scheduleFor(pet.species).flatMap((entry) => {
      const month = dueMonth(entry, age);
      const dueMs = month === null ? 0 : round(born + month * DAYS_A_MONTH * DAY);
      if (daysBetween(dayKey(dueMs), today) > STILL_ASKED_DAYS) return [];
      const name = pickText(entry.name);
      const title = `${name} · ${pet.name || pick('tu mascota', 'your pet')}`;
      return [{ id: `petvac:${pet.id}:${entry.key}`, title, name, kind: entry.kind, dueMs }];
    });
  });
