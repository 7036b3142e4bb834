import { clamp, listOr, own, readNumber, round } from '#/core/read';
import { MET_TABLE } from '#/data/food/effort';
import { KCAL_PER_G } from '#/rules/meals/macros';
import { ADULT } from '#/rules/profile/health';
import type { UserProfile } from '#/rules/profile/record';
import { hasKidneyDisease, type Limits, NO_LIMITS, safeDiet, safePerson } from '#/rules/profile/safety';
import type { DailyTargets, MealTargets, PerMealTargets } from './record';
import { concernsPressure } from './words';

/** The energy that a kilogram of body weight stands for. */
const KCAL_PER_KG = 7700;
/** The body mass index between which a weight counts as healthy. */
const LEAST_BMI = 18.5;
const MOST_BMI = 25;
const MOST_WATER_ML = 4000;

const ACTIVITY: Record<NonNullable<UserProfile['jobActivity']>, number> = {
  sedentary: 1.2,
  light: 1.375,
  moderate: 1.55,
  active: 1.725,
  very_active: 1.9,
};
const SURPLUS: Record<NonNullable<UserProfile['trainingExperience']>, number> = {
  beginner: 350,
  intermediate: 300,
  advanced: 200,
};
const PROTEIN_PER_KG: Record<string, number> = { loseFat: 2.4, recomp: 2.2 };
/** What the brain alone uses is the least for everybody but keto; a child that is carried or nursed needs more. */
const LEAST_CARBS = { usual: 130, pregnant: 175, nursing: 210 };
/** Of very little energy carbohydrate takes no more than this. */
const MOST_CARB_SHARE = 0.45;
/** What ill kidneys bear. */
const LEAST_PROTEIN_PER_KG = 0.8;
const MEAL_SHARES = { breakfast: 0.25, lunch: 0.35, dinner: 0.3, snack: 0.1 };

function leastCarbsOf(isKeto: boolean, energy: number, limits: Limits): number {
  if (limits.isBreastfeeding) return LEAST_CARBS.nursing;
  if (limits.isPregnant) return LEAST_CARBS.pregnant;
  return isKeto ? 0 : Math.min(LEAST_CARBS.usual, (MOST_CARB_SHARE * energy) / KCAL_PER_G.carbs);
}

type Body = Pick<UserProfile, 'sex' | 'age' | 'heightCm' | 'weightKg' | 'bodyFatPct'>;

/** What the body spends at rest, in kcal a day; 0 when too little is known of it. */
export function computeBMR({ sex, age, heightCm, weightKg, bodyFatPct = 0 }: Body): number {
  if (!weightKg || !heightCm || !age) return 0;
  const kg = clamp(weightKg, 30, 400);
  const cm = clamp(heightCm, 120, 230);
  // The formula of Mifflin and St Jeor, where -78 lies between the figures for men and women. Fat spends little energy:
  // for a heavy body whose share of fat is known, the formula of Katch and McArdle counts only the rest.
  const isHeavy = kg / (cm / 100) ** 2 > 30;
  if (isHeavy && bodyFatPct > 0 && bodyFatPct < 100) return round(370 + 21.6 * kg * (1 - bodyFatPct / 100));
  return round(10 * kg + 6.25 * cm - 5 * age + (sex === 'm' ? 5 : sex === 'f' ? -161 : -78));
}

export const maintenanceTDEE = (bmr: number, activity?: UserProfile['jobActivity']): number =>
  round(bmr * ACTIVITY[activity ?? 'sedentary']);

/** Who still grows, or weighs little already, eats what they spend, whatever they wish for. */
const mayLose = ({ age = 0, heightCm = 0, weightKg = 0 }: Body) =>
  age >= ADULT && weightKg / (heightCm / 100) ** 2 > LEAST_BMI;

/** The energy that nobody should go below without a doctor. */
const leastEnergy = (sex: UserProfile['sex'], bmr: number) => Math.max(bmr, sex === 'f' ? 1200 : 1500);

/** The energy of a day: what is spent, less or more as the goal asks, never less than is safe. */
function dailyTarget(person: UserProfile, bmr: number, maintenance: number, exerciseKcal: number): number {
  const { primaryGoal, goalRateKgPerWeek = 0.5, trainingExperience = 'beginner' } = person;
  let change = 0;
  if (primaryGoal === 'loseFat' && mayLose(person)) {
    change = -clamp((goalRateKgPerWeek * KCAL_PER_KG) / 7, 300, 1100);
  }
  if (primaryGoal === 'gainMuscle') change = SURPLUS[trainingExperience];
  return round(Math.max(maintenance + exerciseKcal + change, leastEnergy(person.sex, bmr)));
}

/** The weight that protein is reckoned for: who has much to lose needs protein for the body underneath. */
function referenceWeight(person: UserProfile): number {
  const { primaryGoal, weightKg: weight = 0, heightCm = 0, bodyFatPct: fat = 0, goalWeightKg = 0 } = person;
  if (primaryGoal !== 'loseFat' && primaryGoal !== 'recomp') return weight;
  const isTall = heightCm >= 120 && heightCm <= 230;
  const healthy = isTall ? Math.min(weight, MOST_BMI * (heightCm / 100) ** 2) : null;
  const aim =
    fat > 0 && fat < 60
      ? weight * (1 - fat / 100) * 1.15
      : goalWeightKg > 0 && goalWeightKg < weight
        ? goalWeightKg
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
export function macroTargets(person: UserProfile, energy: number, limits: Limits = NO_LIMITS): MacroTargets {
  const reference = referenceWeight(person);
  const isKidneyIll = limits.hasKidneyDisease || hasKidneyDisease(person);
  const perKg = isKidneyIll ? LEAST_PROTEIN_PER_KG : (own(PROTEIN_PER_KG, person.primaryGoal) ?? 1.8);
  const isKeto = safeDiet(person.dietStyle, limits) === 'keto';
  const leastCarbs = leastCarbsOf(isKeto, energy, limits);
  const protein = Math.min(
    reference * perKg,
    leastCarbs
      ? (0.75 * energy - leastCarbs * KCAL_PER_G.carbs) / KCAL_PER_G.protein
      : Number.POSITIVE_INFINITY,
  );
  const left = energy - protein * KCAL_PER_G.protein;
  if (isKeto) {
    const carbs = (left - 0.7 * energy) / KCAL_PER_G.carbs;
    if (carbs >= 20) return rounded(protein, (0.7 * energy) / KCAL_PER_G.fat, carbs);
    return rounded(protein, Math.max(0, left - 20 * KCAL_PER_G.carbs) / KCAL_PER_G.fat, 20);
  }
  if (left < 0) return rounded(energy / KCAL_PER_G.protein, 0, 0);
  const fat = Math.min(
    Math.max(0.8 * reference, (0.25 * energy) / KCAL_PER_G.fat),
    (left - leastCarbs * KCAL_PER_G.carbs) / KCAL_PER_G.fat,
  );
  return rounded(protein, fat, (left - fat * KCAL_PER_G.fat) / KCAL_PER_G.carbs);
}

/** The net carbohydrate of a keto day. Who is new to it, or moves little, keeps to the least. */
function ketoCeiling({ trainingExperience = 'beginner', jobActivity = 'sedentary', ...person }: UserProfile) {
  if (trainingExperience === 'beginner' || jobActivity === 'sedentary') return 20;
  return round(clamp(readNumber(person.ketoNetCarbG) ?? 20, 20, 50));
}

/** Millilitres of water a day. No body needs more than the ceiling: what it loses in the heat, thirst will tell. */
export const hydrationTarget = (weightKg: number | null | undefined): number | null =>
  weightKg ? Math.min(MOST_WATER_ML, round((weightKg * 33) / 50) * 50) : null;

/** What a day should hold for this person; null until sex, age, height and weight are known. */
export function computeDailyTargets(
  person: UserProfile | null,
  {
    exerciseKcalToday = 0,
    limits = NO_LIMITS,
    learntTdee,
  }: {
    exerciseKcalToday?: number;
    limits?: Limits;
    /** What this body really spends. Who must not lose weight gets no less, however little a formula gives them. */
    learntTdee?: number | null;
  } = {},
): DailyTargets | null {
  const bmr = person?.sex ? computeBMR(person) : 0;
  if (!person || !bmr) return null;
  const least = limits.keepsWeight ? (learntTdee ?? 0) : 0;
  const maintenance = Math.max(maintenanceTDEE(bmr, person.jobActivity), least - exerciseKcalToday);
  const kcal = dailyTarget(person, bmr, maintenance, exerciseKcalToday);
  const macros = macroTargets(person, kcal, limits);
  const takenFor = [...listOr(person.meds), ...listOr(person.conditions)];
  return {
    kcal,
    ...(limits.isPregnant ? { isLeast: 'carrying' } : limits.isBreastfeeding ? { isLeast: 'nursing' } : {}),
    leastKcal: limits.keepsWeight ? kcal : round(leastEnergy(person.sex, bmr)),
    ...macros,
    netCarbCeilingG: safeDiet(person.dietStyle, limits) === 'keto' ? ketoCeiling(person) : null,
    fiberG: round((14 * kcal) / 1000),
    addedSugarG: round((0.1 * kcal) / KCAL_PER_G.carbs),
    sodiumMg: limits.hasHighBloodPressure || takenFor.some(concernsPressure) ? 1500 : 2300,
    maintenanceKcal: maintenance,
    deficitKcal: Math.max(0, round(maintenance + exerciseKcalToday - kcal)),
    surplusKcal: Math.max(0, round(kcal - maintenance - exerciseKcalToday)),
    proteinPerKg: round(macros.proteinG / person.weightKg!, 1),
    hydrationMl: limits.mustNotDrinkMuch ? 0 : (hydrationTarget(person.weightKg) ?? 0),
  };
}

/** The same for a goal and a diet chosen for one week, whatever the profile says. A goal that would harm counts as none. */
export const targetsForChoice = (
  person: UserProfile | null,
  limits: Limits,
  chosen: Pick<UserProfile, 'primaryGoal' | 'dietStyle'>,
): DailyTargets | null =>
  computeDailyTargets(safePerson(person && { ...person, ...chosen }, limits), { limits });

/** Less than this a day isn't worth a word. */
const LEAST_CHANGE = 50;

/**
 * By how much somebody can eat less than their target: down to what is safe, or, while they gain, to what they spend. Who
 * has no deficit isn't told to begin one.
 */
export function roomToEatLess(
  { kcal, leastKcal, maintenanceKcal, deficitKcal }: DailyTargets,
  goal: UserProfile['primaryGoal'],
): number {
  const room = goal === 'gainMuscle' ? kcal - maintenanceKcal : deficitKcal > 0 ? kcal - leastKcal : 0;
  return room < LEAST_CHANGE ? 0 : room;
}

/** The energy of an effort above that of resting, which the day counts already. */
export const effortKcal = (met: number, weightKg: number, minutes: number): number =>
  round(Math.max(0, ((met - 1) * weightKg * minutes) / 60));

export function exerciseKcal(
  { type, intensity, minutes = 0 }: { type: string; intensity?: string; minutes?: number },
  weightKg: number,
): number {
  const effort = own(MET_TABLE, type) ?? MET_TABLE.other!;
  return effortKcal(own(effort, intensity) ?? effort.moderate, weightKg, Math.max(0, minutes));
}

type DayTargets = Pick<DailyTargets, 'kcal' | 'proteinG' | 'fatG' | 'carbG' | 'netCarbCeilingG'>;

/** A day's targets over its meals; a snack has a share only where there are four. */
export function perMealTargets(day: DayTargets, mealsCount = 3): PerMealTargets {
  const meal = (slot: keyof typeof MEAL_SHARES): MealTargets => {
    const share =
      mealsCount >= 4
        ? MEAL_SHARES[slot]
        : slot === 'snack'
          ? 0
          : MEAL_SHARES[slot] / (1 - MEAL_SHARES.snack);
    return {
      kcal: round(day.kcal * share),
      proteinG: round(day.proteinG * share),
      fatG: round(day.fatG * share),
      carbG: round(day.carbG * share),
      netCarbG: day.netCarbCeilingG === null ? null : round(day.netCarbCeilingG * share),
    };
  };
  return { breakfast: meal('breakfast'), lunch: meal('lunch'), dinner: meal('dinner'), snack: meal('snack') };
}

/** The carbohydrate that counts: fibre doesn't, and of sugar alcohols half. */
export const netCarbs = ({ totalCarb = 0, fiber = 0, sugarAlcohol = 0 }): number =>
  Math.max(0, round(totalCarb - fiber - sugarAlcohol / 2, 1));

/** Whether the person has to mind the salt: they say so, take something for it, or eat by such a limit already. */
export const isHypertension = (profile: UserProfile, sodiumMg = 0): boolean =>
  profile.highBP === true ||
  profile.hypertension === true ||
  (sodiumMg > 0 && sodiumMg <= 1500) ||
  [...listOr(profile.meds), ...listOr(profile.conditions)].some(concernsPressure);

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
  const factor = activity === 'intense' ? ACTIVITY.very_active : own<number>(ACTIVITY, activity);
  return round(resting * (factor ?? ACTIVITY.moderate));
}
