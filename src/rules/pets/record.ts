import { clockText, readClock } from '#/core/days';
import { uid } from '#/core/ids';
import { clamp, listOr, oneOf, readNumber, readText, recordOr, round, textList, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import { inOrder } from '#/rules/body/record';
import { momentText } from '#/rules/moment';
import { readOnce, readRecords } from '#/rules/readOnce';

export const PET_KINDS = ['dog', 'cat', 'other'] as const;
export type PetSpecies = (typeof PET_KINDS)[number];

/** The bag of food that is open. What is left of it is worked out from the day it was opened. */
export type PetFoodSupply = { bagGrams: number; gramsPerDay: number; openedISO: string };

/** To the gram: a canary weighs thirty, and ten pounds should still be ten tomorrow. */
export type PetWeightEntry = { dateISO: string; kg: number };

export type Pet = {
  id: string;
  name: string;
  species: PetSpecies;
  breed: string;
  /** A day or an instant; empty while nobody knows it. */
  birthdateISO: string;
  microchip: string;
  allergies: string[];
  food?: PetFoodSupply;
  /** Oldest first. */
  weightLog: PetWeightEntry[];
};

export const SEVERITIES = ['mild', 'moderate', 'critical'] as const;
export type Severity = (typeof SEVERITIES)[number];

export type PetSymptom = { id: string; petId: string; dateISO: string; note: string; severity: Severity };

export const PET_MED_UNITS = ['mg', 'ml', 'g', 'pastilla', 'gota'] as const;
export type PetMedUnit = (typeof PET_MED_UNITS)[number];

export type PetMedication = {
  id: string;
  petId: string;
  name: string;
  dose: string;
  unit: PetMedUnit;
  /** How often, in the language in which it was saved. */
  freq: string;
  /** 1 to 4 */
  timesPerDay: number;
  /** "HH:MM" */
  times: string[];
  withFood: boolean;
  /** A paused one keeps its times and rings no alarm. */
  active: boolean;
  /** The latest doses that somebody has ticked as given: "2026-05-12 09:00". */
  given?: string[];
  notifIds: string[];
};

export type PetAppointment = {
  id: string;
  petId: string | null;
  reason: string;
  doctor: string;
  clinic: string;
  /** Local date and time; null until it is known. */
  whenISO: string | null;
  /** When its day and hour were noted. */
  filedISO?: string | null;
  code: string;
  status: 'confirmed' | 'draft';
  agendaId: string | null;
  notificationId: string | null;
};

// Reading them. Unknown fields are kept.

const above0 = (value: unknown, decimals: number): number =>
  Math.max(0, round(readNumber(value) ?? 0, decimals));

const readWeight = readOnce((entry): PetWeightEntry | null => {
  const dateISO = momentText(entry.dateISO);
  const kg = above0(entry.kg, 3);
  return dateISO && kg ? { dateISO, kg } : null;
});

function readFood(value: unknown): PetFoodSupply | null {
  const food = recordOr(value);
  const [bagGrams, gramsPerDay] = [above0(food.bagGrams, 0), above0(food.gramsPerDay, 1)];
  return bagGrams && gramsPerDay
    ? { bagGrams, gramsPerDay, openedISO: momentText(food.openedISO) ?? '' }
    : null;
}

const NONE = [
  '',
  'no',
  'no tiene',
  'ninguna',
  'ninguno',
  'ninguna conocida',
  'nada',
  'sin alergias',
  'none',
  'none known',
  'no allergies',
  '-',
];
/** Who writes "ninguna" into the field names no food. */
export const isAllergy = (words: string): boolean => !NONE.includes(fold(words));

export const readPet = readOnce(({ food: supply, ...pet }): Pet | null => {
  const food = readFood(supply);
  const species = oneOf(pet.species, PET_KINDS, 'other');
  const weightLog = inOrder(readRecords(pet.weightLog, readWeight));
  // One that has lost its name still has its weights, its visits and its medicines.
  const name =
    textOr(pet.name) || textOr(pet.breed) || (weightLog.length ? t(`pets.species.${species}`) : '');
  if (!name) return null;
  return {
    ...pet,
    id: readText(pet.id) ?? uid(),
    name,
    species,
    breed: textOr(pet.breed),
    birthdateISO: momentText(pet.birthdateISO) ?? '',
    microchip: textOr(pet.microchip),
    allergies: textList(pet.allergies).filter(isAllergy),
    ...(food && { food }),
    weightLog,
  };
});

export const readPetSymptom = readOnce((symptom): PetSymptom | null => {
  const note = textOr(symptom.note);
  if (!note) return null;
  return {
    ...symptom,
    id: readText(symptom.id) ?? uid(),
    petId: textOr(symptom.petId),
    dateISO: momentText(symptom.dateISO) ?? '',
    note,
    severity: oneOf(symptom.severity, SEVERITIES, 'mild'),
  };
});

export const readPetMedication = readOnce((med): PetMedication | null => {
  const name = textOr(med.name);
  if (!name) return null;
  const minutes = listOr(med.times)
    .map(readClock)
    .filter((minute) => minute !== null);
  const times = [...new Set(minutes)].map(clockText);
  return {
    ...med,
    id: readText(med.id) ?? uid(),
    petId: textOr(med.petId),
    name,
    dose: textOr(med.dose),
    unit: oneOf(med.unit, PET_MED_UNITS, 'mg'),
    freq: textOr(med.freq),
    timesPerDay: clamp(times.length || round(readNumber(med.timesPerDay) ?? 1), 1, 4),
    times,
    withFood: med.withFood === true,
    active: med.active !== false,
    given: textList(med.given),
    notifIds: textList(med.notifIds),
  };
});

export const readPetAppointment = readOnce(
  (visit): PetAppointment => ({
    ...visit,
    id: readText(visit.id) ?? uid(),
    petId: readText(visit.petId),
    reason: textOr(visit.reason),
    doctor: textOr(visit.doctor),
    clinic: textOr(visit.clinic),
    whenISO: momentText(visit.whenISO),
    filedISO: momentText(visit.filedISO),
    code: textOr(visit.code),
    status: visit.status === 'confirmed' ? 'confirmed' : 'draft',
    agendaId: readText(visit.agendaId),
    notificationId: readText(visit.notificationId),
  }),
);
