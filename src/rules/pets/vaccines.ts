import { addDays, DAY, type DayKey, dayKey, dayOf, daysBetween, parseDay, readDate } from '#/core/days';
import { round } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { fold, hasWord } from '#/core/text';
import { type PetVaccineEntry, VACCINE_SCHEDULE } from '#/data/pets/vaccines';
import { pick, pickText } from '#/i18n/pick';
import { eventDay } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isRecurring, occurrencesBetween } from '#/rules/agenda/recurrence';
import { LEADS_UP } from '#/rules/agenda/titles';
import { whoseIs } from '#/rules/profile/whose';
import type { Pet } from './record';
import { dayWord } from './words';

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
  /** By age, where the agenda doesn't know when the last one was given. */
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

/** The whole schedule of a dog or cat, and what of it is due at its age and not in the agenda. */
export function dueVaccines(pet: Pet, today: DayKey = dayKey(), doses?: PetDoses): PetVaccineDue[] {
  const age = ageMonths(pet.birthdateISO, today);
  return scheduleFor(pet.species).map((entry) => {
    if (doses && hasOwnDose(doses, pet, entry, today, today))
      return { ...entry, status: 'fine', when: pick('En tu agenda', 'In your agenda') };
    const again = doses && dueAgain(doses, pet, entry, today);
    if (again) {
      const days = daysBetween(today, again);
      if (days <= 0) return { ...entry, status: 'due', when: pick('Toca ahora', 'Due now') };
      return { ...entry, status: days > DAYS_A_MONTH ? 'fine' : 'soon', when: dayWord(again, today) };
    }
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

/** The records that tell which doses come. The app state will do as it is. */
export type PetDoses = { pets: readonly Pet[]; agenda: readonly AgendaEvent[] };

const DEWORM = /\b(desparasit\w*|antiparasitari\w*|lombri\w*|(de)?worm\w*)\b/;
export const VACCINE = /\b(vacun\w*|refuerzo|vaccin\w*|booster|shots|jabs?)\b/;
/** With the yearly visit comes the yearly dose; not with the yearly bill. */
const YEARLY_VISIT =
  /^(?=.*\b(anual|annual|yearly)\b).*\b(revision|chequeo|visita|veterinari\w*|vet|check-?up|visit)\b/;

/** The folded title of what may be a dose. Each event is read once: an agenda of ten years changes with every tick. */
const doseTitle = rememberFor(({ title }: AgendaEvent): string | null => {
  const said = fold(title);
  const isDose = DEWORM.test(said) || VACCINE.test(said) || YEARLY_VISIT.test(said);
  return isDose && !LEADS_UP.test(said) ? said : null;
});

/** What the agenda has of this kind within a year, and until a yearly one is no longer asked for. */
const dosesIn = remember((agenda: readonly AgendaEvent[], today: DayKey) => {
  const [first, last] = [addDays(today, -365 - STILL_ASKED_DAYS), addDays(today, 365)];
  return agenda.filter(
    (event) => (event.recur || (event.date > first && event.date < last)) && doseTitle(event) !== null,
  );
});

/** The owner's own appointments for a dose. */
function ownDoses(
  { pets, agenda }: PetDoses,
  pet: Pick<Pet, 'name'>,
  { kind, everyMonths }: PetVaccineEntry,
  today: DayKey,
): AgendaEvent[] {
  const isMeant = (title: string) =>
    (kind === 'deworm'
      ? DEWORM.test(title)
      : VACCINE.test(title) || (everyMonths === 12 && YEARLY_VISIT.test(title))) &&
    // "Vacuna de la gripe" is that of the owner.
    (hasWord(title, pet.name) ||
      (pets.length === 1 && (kind === 'deworm' || whoseIs(title, { pets }) === 'pet')));
  return dosesIn(agenda, today).filter((event) => isMeant(doseTitle(event)!));
}

/**
 * Whether the agenda has the owner's own appointment for a dose: open, ticked, or one that comes again. It may be half an
 * interval before or after the day on which it is due.
 */
function hasOwnDose(
  doses: PetDoses,
  pet: Pick<Pet, 'name'>,
  entry: PetVaccineEntry,
  day: DayKey,
  today: DayKey,
): boolean {
  const half = Math.floor(((entry.everyMonths ?? 1) * DAYS_A_MONTH) / 2);
  return ownDoses(doses, pet, entry, today).some((event) => {
    const [when] = occurrencesBetween(event, addDays(day, -half), addDays(day, half), 1);
    if (!when || event.deferred) return false;
    return isRecurring(event) || statusOf(event) === 'done' || dayKey(when) >= today;
  });
}

/**
 * The day on which a dose is due again, an interval after the last one that was ticked in the agenda. Null where none
 * was, or where that day is long over: then only the age tells.
 */
function dueAgain(
  doses: PetDoses,
  pet: Pick<Pet, 'name'>,
  entry: PetVaccineEntry,
  today: DayKey,
): DayKey | null {
  if (!entry.everyMonths) return null;
  const last = ownDoses(doses, pet, entry, today)
    .flatMap((event) => (statusOf(event) === 'done' ? (eventDay(event) ?? []) : []))
    .sort()
    .at(-1);
  const due = last && addDays(last, round(entry.everyMonths * DAYS_A_MONTH));
  return due && daysBetween(due, today) <= STILL_ASKED_DAYS ? due : null;
}

export type PetVaccineReminder = {
  id: string;
  /** "Rabia · Luna" */
  title: string;
  name: string;
  kind: PetVaccineEntry['kind'];
  dueMs: number;
};

/**
 * The next dose of each kind for each dog and cat: an interval after the last one that was ticked, else by their age.
 * What the agenda has is left out.
 */
export const vaccineReminderItems = (doses: PetDoses, today: DayKey = dayKey()): PetVaccineReminder[] =>
  doses.pets.flatMap((pet) => {
    const age = ageMonths(pet.birthdateISO, today);
    if (age === null) return [];
    const born = readDate(pet.birthdateISO)!.getTime();
    return scheduleFor(pet.species).flatMap((entry) => {
      const month = dueMonth(entry, age);
      const byAge = month === null ? 0 : round(born + month * DAYS_A_MONTH * DAY);
      const dueMs = parseDay(dueAgain(doses, pet, entry, today))?.getTime() ?? byAge;
      const due = dayKey(dueMs);
      if (daysBetween(due, today) > STILL_ASKED_DAYS || hasOwnDose(doses, pet, entry, due, today)) return [];
      const name = pickText(entry.name);
      const title = `${name} · ${pet.name || pick('tu mascota', 'your pet')}`;
      return [{ id: `petvac:${pet.id}:${entry.key}`, title, name, kind: entry.kind, dueMs }];
    });
  });
