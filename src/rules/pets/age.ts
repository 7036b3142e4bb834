import { type DayKey, dayKey, dayNumber } from '#/core/days';
import { djb2 } from '#/core/ids';
import { clamp } from '#/core/read';
import { CARE_ICONS, PET_CARE, type PetCareEntry } from '#/data/pets/care';
import { LIFE_STAGES, PET_FACTS, type PetFact, type PetLifeStage } from '#/data/pets/facts';
import { pick } from '#/i18n/pick';
import type { Pet } from './record';
import { ageMonths } from './vaccines';

type Aged = Pick<Pet, 'species' | 'birthdateISO'>;

/** There are tables for dogs and cats only. */
const kindOf = (species: string): 'dog' | 'cat' | null =>
  species === 'dog' || species === 'cat' ? species : null;

/** In steps of a month; null for a pet whose birthday nobody knows. */
export function petYearsOf(
  { birthdateISO }: Pick<Pet, 'birthdateISO'>,
  today: DayKey = dayKey(),
): number | null {
  const months = ageMonths(birthdateISO, today);
  return months === null ? null : months / 12;
}

export type DogSize = 'small' | 'medium' | 'large';

export const dogSizeFromKg = (kg: number): DogSize =>
  kg > 25 ? 'large' : kg > 0 && kg < 10 ? 'small' : 'medium';

export const lastWeightKg = ({ weightLog }: Pick<Pet, 'weightLog'>): number | null =>
  weightLog.at(-1)?.kg ?? null;

/** "medium" until a dog has been weighed; null for any other animal. */
export const dogSizeOf = (pet: Pick<Pet, 'species' | 'weightLog'>): DogSize | null =>
  pet.species === 'dog' ? dogSizeFromKg(lastWeightKg(pet) ?? 0) : null;

const YEARS_A_YEAR: Record<DogSize, number> = { small: 4, medium: 5, large: 6 };

/** How old a human of that age would be. The first two years count for most. */
export function humanAge(species: string, years: number, size: DogSize | null = null): number {
  if (years < 1) return years * 15;
  if (years < 2) return 15 + (years - 1) * 9;
  return 24 + (years - 2) * (species === 'cat' ? 4 : YEARS_A_YEAR[size ?? 'medium']);
}

export function lifeStageOf(species: string, years: number | null): PetLifeStage | null {
  const kind = kindOf(species);
  if (!kind || years === null) return null;
  return LIFE_STAGES[kind].find(({ maxYears }) => years < maxYears) ?? LIFE_STAGES[kind].at(-1)!;
}

/** One about the pet's time of life, then others: new ones every day, the same ones all day long. */
export function pickFacts(pet: Aged & { id: string }, { today = dayKey(), count = 2 } = {}): PetFact[] {
  const kind = kindOf(pet.species);
  if (!kind) return [];
  const stage = lifeStageOf(kind, petYearsOf(pet, today))?.key;
  const seed = Number.parseInt(djb2(pet.id), 36) + dayNumber(today);
  const turned = (facts: readonly PetFact[]) => {
    const from = facts.length ? seed % facts.length : 0;
    return [...facts.slice(from), ...facts.slice(0, from)];
  };
  const [first] = turned(PET_FACTS[kind].filter(({ stageKey }) => stageKey && stageKey === stage));
  const others = turned(PET_FACTS[kind].filter(({ stageKey }) => !stageKey));
  return [...(first ? [first] : []), ...others].slice(0, count);
}

const CARE_STATES = ['now', 'soon', 'ongoing', 'upcoming'] as const;

export type PetCareItem = PetCareEntry & { status: (typeof CARE_STATES)[number]; icon: string };

const SOON_YEARS = 0.5;

function careStatus(
  { startAgeYears, endAgeYears }: PetCareEntry,
  years: number | null,
): PetCareItem['status'] | null {
  if (years === null) return 'upcoming';
  if (endAgeYears !== undefined && years > endAgeYears) return null;
  if (years >= startAgeYears) return endAgeYears === undefined ? 'ongoing' : 'now';
  return startAgeYears - years <= SOON_YEARS ? 'soon' : 'upcoming';
}

/** What a dog or cat needs at its age, the most pressing first; what it has outgrown is left out. */
export function dueCareItems(pet: Aged, today: DayKey = dayKey()): PetCareItem[] {
  const kind = kindOf(pet.species);
  const years = petYearsOf(pet, today);
  return (kind ? PET_CARE[kind].items : [])
    .flatMap((entry) => {
      const status = careStatus(entry, years);
      return status ? [{ ...entry, status, icon: CARE_ICONS[entry.category] }] : [];
    })
    .sort(
      (a, b) =>
        CARE_STATES.indexOf(a.status) - CARE_STATES.indexOf(b.status) || a.startAgeYears - b.startAgeYears,
    );
}

/** "3 meses", "1 año": the age from which something is due. */
export function startAgeLabel(years: number): string {
  if (years <= 0) return pick('el nacimiento', 'birth');
  if (years < 1) {
    const months = clamp(Math.round(years * 12), 1, 12);
    return months === 1 ? pick('1 mes', '1 month') : pick(`${months} meses`, `${months} months`);
  }
  const whole = Math.round(years);
  return whole === 1 ? pick('1 año', '1 year') : pick(`${whole} años`, `${whole} years`);
}

/** When an item applies, in words: "Aplica ahora", "Desde ~8 años". */
export function careDueLabel({ status, startAgeYears }: PetCareItem): string {
  if (status === 'now') return pick('Aplica ahora', 'Applies now');
  if (status === 'ongoing') return pick('Cuidado continuo', 'Ongoing care');
  const age = startAgeLabel(startAgeYears);
  return pick(`Desde ~${age}`, `From ~${age}`);
}
