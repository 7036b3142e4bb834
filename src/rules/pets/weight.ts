import { round } from '#/core/read';
import { figure } from '#/i18n/figure';
import { isImperial, KG_PER_LB, weightUnit } from '#/i18n/units';
import type { UserProfile } from '#/rules/profile/record';
import type { PetWeightEntry } from './record';

type Units = UserProfile['units'];

/** What a pet is weighed in. A canary has thirty grams, which would be nothing in kilograms. */
export type WeighedIn = { unit: string; kg: number; decimals: number };

const GRAMS: WeighedIn = { unit: 'g', kg: 0.001, decimals: 0 };
const OUNCES: WeighedIn = { unit: 'oz', kg: KG_PER_LB / 16, decimals: 1 };

/** The large and the small unit, as the user has them. */
export const weighingUnits = (units?: Units): [large: WeighedIn, small: WeighedIn] => [
  // A kitten has 1.25 kg.
  isImperial(units)
    ? { unit: weightUnit(units), kg: KG_PER_LB, decimals: 1 }
    : { unit: weightUnit(units), kg: 1, decimals: 2 },
  isImperial(units) ? OUNCES : GRAMS,
];

export function unitFor(kg: number, units?: Units): WeighedIn {
  const [large, small] = weighingUnits(units);
  return kg < large.kg ? small : large;
}

const inUnit = (kg: number, { unit, kg: one, decimals }: WeighedIn) =>
  `${figure(round(kg / one, decimals))} ${unit}`;

/** "12,4 kg", "35 g" */
export const petWeight = (kg: number, units?: Units): string => inUnit(kg, unitFor(kg, units));

export type WeightChange = {
  last: PetWeightEntry;
  before: PetWeightEntry | null;
  change: string;
  sign: number;
};

/** The latest weight, and how much it has changed since the one before. */
export function weightChange(log: readonly PetWeightEntry[], units?: Units): WeightChange | null {
  const [before = null, last] = log.length > 1 ? log.slice(-2) : [null, log[0]];
  if (!last) return null;
  const unit = unitFor(last.kg, units);
  const steps = before ? round((last.kg - before.kg) / unit.kg, unit.decimals) : 0;
  return { last, before, change: `${figure(Math.abs(steps))}`, sign: Math.sign(steps) };
}
