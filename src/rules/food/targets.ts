import { amountOr0, clamp, isRecord, listOr, own, readNumber, readText, recordOr, round } from '#/core/read';
import { MET_TABLE } from '#/data/food/effort';
import { KCAL_PER_G } from '#/rules/meals/macros';
import type { DailyTargets, MealTargets, PerMealTargets } from './record';
import { concernsPressure } from './words';

/** The energy that a kilogram of body weight stands for. */
const KCAL_PER_KG = 7700;
/** The body mass index up to which a weight counts as healthy. */
const HEALTHY_BMI = 25;

const ACTIVITY: Record<string, number> = {
  sedentary: 1.2,
  light: 1.375,
  moderate: 1.55,
  active: 1.725,
  very_active: 1.9,
};
const SURPLUS: Record<string, number> = { beginner: 350, intermediate: 300, advanced: 200 };
const PROTEIN_PER_KG: Record<string, number> = { loseFat: 2.4, recomp: 2.2 };
const MEAL_SHARES = { breakfast: 0.25, lunch: 0.35, dinner: 0.3, snack: 0.1 };

type Body = { sex?: unknown; age?: unknown; heightCm?: unknown; weightKg?: unknown; bodyFatPct?: unknown };

/** What the body spends at rest, in kcal a day; 0 when too little is known of it. */
export function computeBMR(body: Body): number {
  const { sex, ...given } = recordOr(body);
  const [weight, height, age] = [amountOr0(given.weightKg), amountOr0(given.heightCm), amountOr0(given.age)];
  if (!weight || !height || !age) return 0;
  const kg = clamp(weight, 30, 400);
  const cm = clamp(height, 120, 230);
  const fat = amountOr0(given.bodyFatPct);
  // Fat spends little: for a heavy body the lean mass tells more than the weight.
  if (fat > 0 && fat < 100 && kg / (cm / 100) ** 2 > 30) return round(370 + 21.6 * kg * (1 - fat / 100));
  return round(10 * kg + 6.25 * cm - 5 * age + (sex === 'm' ? 5 : sex === 'f' ? -161 : -78));
}

export const maintenanceTDEE = (bmr: unknown, activity?: unknown): number =>
  round(amountOr0(bmr) * (own(ACTIVITY, readText(activity)?.toLowerCase()) ?? ACTIVITY.sedentary!));

/** The energy of a day: what is spent, less or more as the goal asks, never less than is safe. */
export function dailyTarget(inputs: {
  maintenanceTDEE?: unknown;
  exerciseKcalToday?: unknown;
  primaryGoal?: unknown;
  goalRateKgPerWeek?: unknown;
  trainingExperience?: unknown;
  bmr?: unknown;
  sex?: unknown;
}): number {
  const given = recordOr(inputs);
  const maintenance = amountOr0(given.maintenanceTDEE);
  if (!maintenance) return 0;
  const rate = readNumber(given.goalRateKgPerWeek) || 0.5;
  const change =
    given.primaryGoal === 'loseFat'
      ? -clamp((rate * KCAL_PER_KG) / 7, 300, 1100)
      : given.primaryGoal === 'gainMuscle'
        ? (own(SURPLUS, given.trainingExperience) ?? SURPLUS.beginner!)
        : 0;
  const least = Math.max(amountOr0(given.bmr), given.sex === 'f' ? 1200 : 1500);
  return round(Math.max(maintenance + amountOr0(given.exerciseKcalToday) + change, least));
}

type MacroInputs = {
  dailyTarget?: unknown;
  weightKg?: unknown;
  goalWeightKg?: unknown;
  heightCm?: unknown;
  primaryGoal?: unknown;
  dietStyle?: unknown;
  bodyFatPct?: unknown;
  trainingExperience?: unknown;
};

/** The weight that protein is reckoned for: who has much to lose needs protein for the body underneath. */
function referenceWeight({ primaryGoal, ...given }: MacroInputs): number {
  const weight = amountOr0(given.weightKg);
  if (primaryGoal !== 'loseFat' && primaryGoal !== 'recomp') return weight;
  const height = amountOr0(given.heightCm);
  const healthy = height >= 120 && height <= 230 ? Math.min(weight, HEALTHY_BMI * (height / 100) ** 2) : null;
  const fat = amountOr0(given.bodyFatPct);
  const wanted = amountOr0(given.goalWeightKg);
  const aim =
    fat > 0 && fat < 60
      ? weight * (1 - fat / 100) * 1.15
      : wanted > 0 && wanted < weight
        ? wanted
        : (healthy ?? weight);
  return clamp(Math.max(aim, healthy ?? 0), 0.6 * weight, weight);
}

export type MacroTargets = { proteinG: number; fatG: number; carbG: number };

const rounded = (proteinG: number, fatG: number, carbG: number): MacroTargets => ({
  proteinG: round(proteinG),
  fatG: round(fatG),
  carbG: round(carbG),
});

/** The day's energy in grams: first the protein, then the fat that a body needs, and carbohydrate for the rest. */
export function macroTargets(inputs: MacroInputs): MacroTargets {
  const given = recordOr(inputs);
  const energy = amountOr0(given.dailyTarget);
  if (!energy || !amountOr0(given.weightKg)) return rounded(0, 0, 0);
  const reference = referenceWeight(given);
  const protein = reference * (own(PROTEIN_PER_KG, given.primaryGoal) ?? 1.8);
  const left = energy - protein * KCAL_PER_G.protein;
  if (given.dietStyle === 'keto') {
    const carbs = (left - 0.7 * energy) / KCAL_PER_G.carbs;
    if (carbs >= 20) return rounded(protein, (0.7 * energy) / KCAL_PER_G.fat, carbs);
    return rounded(protein, Math.max(0, left - 20 * KCAL_PER_G.carbs) / KCAL_PER_G.fat, 20);
  }
  if (left < 0) return rounded(energy / KCAL_PER_G.protein, 0, 0);
  const fat = Math.min(Math.max(0.8 * reference, (0.25 * energy) / KCAL_PER_G.fat), left / KCAL_PER_G.fat);
  return rounded(protein, fat, (left - fat * KCAL_PER_G.fat) / KCAL_PER_G.carbs);
}

/** The net carbohydrate of a keto day. Who is new to it, or moves little, keeps to the least. */
export function ketoCaps(given: { trainingExperience?: unknown; jobActivity?: unknown; sliderG?: unknown }): {
  netCarbCeilingG: number;
} {
  const { trainingExperience, jobActivity, sliderG } = recordOr(given);
  const isStrict =
    (trainingExperience ?? 'beginner') === 'beginner' || (jobActivity ?? 'sedentary') === 'sedentary';
  return { netCarbCeilingG: isStrict ? 20 : round(clamp(readNumber(sliderG) ?? 20, 20, 50)) };
}

export function microCaps(inputs: { dailyTarget?: unknown; meds?: unknown; sex?: unknown }): {
  fiberG: number;
  addedSugarG: number;
  sodiumMg: number;
} {
  const given = recordOr(inputs);
  const energy = amountOr0(given.dailyTarget);
  return {
    fiberG: round((14 * energy) / 1000),
    addedSugarG: round((0.1 * energy) / KCAL_PER_G.carbs),
    sodiumMg: listOr(given.meds).some(concernsPressure) ? 1500 : 2300,
  };
}

/** Millilitres of water a day. */
export function hydrationTarget(weightKg: unknown): number | null {
  const weight = amountOr0(weightKg);
  return weight ? round((weight * 33) / 50) * 50 : null;
}

/** What a day should hold for this person; null until sex, age, height and weight are known. */
export function computeDailyTargets(
  profile: unknown,
  { exerciseKcalToday = 0 }: { exerciseKcalToday?: number } = {},
): DailyTargets | null {
  const person = recordOr(profile);
  const bmr = readText(person.sex) ? computeBMR(person) : 0;
  if (!bmr) return null;
  const maintenance = maintenanceTDEE(bmr, person.jobActivity);
  const kcal = dailyTarget({ ...person, maintenanceTDEE: maintenance, exerciseKcalToday, bmr });
  const macros = macroTargets({ ...person, dailyTarget: kcal });
  return {
    kcal,
    ...macros,
    netCarbCeilingG:
      person.dietStyle === 'keto'
        ? ketoCaps({ ...person, sliderG: person.ketoNetCarbG }).netCarbCeilingG
        : null,
    ...microCaps({ dailyTarget: kcal, meds: [...listOr(person.meds), ...listOr(person.conditions)] }),
    maintenanceKcal: maintenance,
    deficitKcal: Math.max(0, round(maintenance + amountOr0(exerciseKcalToday) - kcal)),
    proteinPerKg: round(macros.proteinG / amountOr0(person.weightKg), 1),
    hydrationMl: hydrationTarget(person.weightKg) ?? 0,
  };
}

/** The energy of an effort above that of resting, which the day counts already. */
export const effortKcal = (met: number, weightKg: number, minutes: number): number =>
  round(Math.max(0, ((met - 1) * weightKg * minutes) / 60));

export function exerciseKcal(
  block: { type?: unknown; intensity?: unknown; minutes?: unknown },
  weightKg: unknown,
): number {
  const { type, intensity, minutes } = recordOr(block);
  const effort = own(MET_TABLE, type) ?? MET_TABLE.other!;
  return effortKcal(own(effort, intensity) ?? effort.moderate, amountOr0(weightKg), amountOr0(minutes));
}

/** A day's targets over its meals; a snack has a share only where there are four. */
export function perMealTargets(targets: unknown, mealsCount: unknown = 3): PerMealTargets {
  const day = recordOr(targets);
  const hasSnack = (readNumber(mealsCount) ?? 3) >= 4;
  const ceiling = readNumber(day.netCarbCeilingG);
  const meal = (slot: keyof typeof MEAL_SHARES): MealTargets => {
    const share = hasSnack
      ? MEAL_SHARES[slot]
      : slot === 'snack'
        ? 0
        : MEAL_SHARES[slot] / (1 - MEAL_SHARES.snack);
    const part = (value: unknown) => round((readNumber(value) ?? 0) * share);
    return {
      kcal: part(day.kcal),
      proteinG: part(day.proteinG),
      fatG: part(day.fatG),
      carbG: part(day.carbG),
      netCarbG: ceiling === null ? null : part(ceiling),
    };
  };
  return { breakfast: meal('breakfast'), lunch: meal('lunch'), dinner: meal('dinner'), snack: meal('snack') };
}

/** The carbohydrate that counts: fibre doesn't, and of sugar alcohols half. */
export function netCarbs(food: { totalCarb?: unknown; fiber?: unknown; sugarAlcohol?: unknown }): number {
  const { totalCarb, fiber, sugarAlcohol } = recordOr(food);
  const grams = (value: unknown) => readNumber(value) ?? 0;
  return Math.max(0, round(grams(totalCarb) - grams(fiber) - grams(sugarAlcohol) / 2, 1));
}

/** Whether the person has to mind the salt: they say so, take something for it, or eat by such a limit already. */
export function isHypertension(profile: unknown): boolean {
  if (!isRecord(profile)) return false;
  const sodium = amountOr0(profile.sodiumMg);
  return (
    profile.highBP === true ||
    profile.hypertension === true ||
    (sodium > 0 && sodium <= 1500) ||
    [...listOr(profile.meds), ...listOr(profile.conditions)].some(concernsPressure)
  );
}

/** A rough day's energy for somebody who has told little; who has a profile gets `computeDailyTargets`. */
export function dailyCaloriesGoal({
  sex = 'f',
  age = 30,
  weight = 65,
  height = 165,
  activity = 'moderate',
}: {
  sex?: string;
  age?: number;
  weight?: number;
  height?: number;
  activity?: string;
} = {}): number {
  const resting =
    sex === 'm'
      ? 88.4 + 13.4 * weight + 4.8 * height - 5.7 * age
      : 447.6 + 9.2 * weight + 3.1 * height - 4.3 * age;
  const factor = activity === 'intense' ? ACTIVITY.very_active : own(ACTIVITY, activity);
  return round(resting * (factor ?? ACTIVITY.moderate!));
}
