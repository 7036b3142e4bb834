import { type DayKey, dayKey } from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { slotAtHour } from '#/rules/meals/dayMacros';
import type { UserProfile } from '#/rules/profile/record';
import { hasKidneyDisease, type Limits, NO_LIMITS } from '#/rules/profile/safety';
import type { DailyTargets, MealTargets, Nutriments, ScannedFood } from './record';
import { servingGramsOf } from './serving';
import { isHypertension, netCarbs } from './targets';

/** How far a food's score moves for this person, and the reason that moves it most. */
export type PersonalFit = {
  base: number;
  adjusted: number;
  delta: number;
  reason: string | null;
  reasonEN: string | null;
  direction: 'up' | 'down' | 'same';
};

/** Of each line the first that applies: points and the reason in both languages. */
type Line = [applies: boolean, points: number, es: string, en: string][];

const MOST_MOVED = 25;

/** What a food means for this person's diet, a line for each thing that it is judged by. */
function linesFor(
  { nutriments }: ScannedFood,
  profile: UserProfile,
  targets: DailyTargets | null,
  limits: Pick<Limits, 'hasKidneyDisease'>,
): Line[] {
  // An unknown figure is NaN: every comparison with it is false, so no line speaks of it.
  const per100 = (field: keyof Nutriments) => nutriments?.[field] ?? Number.NaN;
  const [carbs, fat, protein] = [per100('carbs100g'), per100('fat100g'), per100('protein100g')];
  const [fiber, sugar, sodium] = [per100('fiber100g'), per100('sugar100g'), per100('sodium100g') * 1000];
  const diet = (profile.dietStyle ?? '').toLowerCase();
  const isLowCarb = diet === 'keto' || diet === 'lowcarb' || isKetoTargets(targets);
  const bearsProtein = !limits.hasKidneyDisease && !hasKidneyDisease(profile);
  const wantsProtein = bearsProtein && (profile.primaryGoal === 'gainMuscle' || diet === 'highprotein');
  const losesFat = profile.primaryGoal === 'loseFat';

  const keto: Line[] = [
    [
      [carbs <= 5, 12, 'Muy bajo en carbohidratos para tu keto', 'Very low in carbs for your keto'],
      [carbs <= 10, 7, 'Bajo en carbohidratos para tu keto', 'Low in carbs for your keto'],
      [carbs >= 40, -12, 'Demasiados carbohidratos para tu keto', 'Too many carbs for your keto'],
      [carbs >= 25, -7, 'Alto en carbohidratos para tu keto', 'High in carbs for your keto'],
    ],
    [
      [
        fat >= 20 && carbs <= 10,
        6,
        'Grasa buena y pocos carbos: ideal para keto',
        'Good fats, low carbs: ideal for keto',
      ],
    ],
  ];
  const salt: Line[] = [
    [
      [sodium >= 600, -15, 'Mucha sal para tu tensión', 'Too much salt for your blood pressure'],
      [sodium >= 300, -8, 'Sal alta para tu tensión', 'High salt for your blood pressure'],
      [sodium <= 120, 6, 'Baja en sal: bien para tu tensión', 'Low in salt: good for your blood pressure'],
    ],
  ];
  const strength: Line[] = [
    [
      [protein >= 20, 12, 'Rico en proteína para tu objetivo', 'High in protein for your goal'],
      [protein >= 12, 7, 'Buena proteína para tu objetivo', 'Good protein for your goal'],
      [protein <= 3 && !(carbs < 15), -5, 'Poca proteína para tu objetivo', 'Low protein for your goal'],
    ],
  ];
  const leaner: Line[] = [
    [[fiber >= 6, 6, 'Rico en fibra: sacia para tu meta', 'High in fiber: filling for your goal']],
    [[bearsProtein && protein >= 15, 5, 'Proteína que sacia para tu meta', 'Filling protein for your goal']],
    [
      [sugar >= 22.5, -10, 'Mucho azúcar para perder grasa', 'Too much sugar to lose fat'],
      [sugar >= 12, -5, 'Azúcar alto para perder grasa', 'High sugar to lose fat'],
    ],
  ];
  return [
    ...(isLowCarb ? keto : []),
    ...(isHypertension(profile, targets?.sodiumMg) ? salt : []),
    ...(wantsProtein ? strength : []),
    ...(losesFat ? leaner : []),
  ];
}

/** A food's score as this person's diet and health see it. */
export function personalScore(
  base: number,
  food: ScannedFood,
  profile: UserProfile | null,
  targets: DailyTargets | null = null,
  limits: Pick<Limits, 'hasKidneyDisease'> = NO_LIMITS,
): PersonalFit {
  const found = linesFor(food, profile ?? {}, targets, limits)
    .map((line) => line.find(([applies]) => applies))
    .filter((item) => item !== undefined);
  const moved = clamp(sum(found.map(([, points]) => points)), -MOST_MOVED, MOST_MOVED);
  const adjusted = clamp(base + moved, 0, 100);
  const delta = adjusted - base;
  if (!delta) return { base, adjusted, delta: 0, reason: null, reasonEN: null, direction: 'same' };
  const isUp = delta > 0;
  const strongest = found
    .filter(([, points]) => points > 0 === isUp)
    .reduce((most, item) => (Math.abs(item[1]) > Math.abs(most[1]) ? item : most));
  return {
    base,
    adjusted,
    delta,
    reason: `${isUp ? 'Subió' : 'Bajó'}: ${strongest[2]}`,
    reasonEN: `${isUp ? 'Up' : 'Down'}: ${strongest[3]}`,
    direction: isUp ? 'up' : 'down',
  };
}

/** The carbohydrate of one serving that counts; null when nobody knows any. */
export function netCarbsForServing(food: ScannedFood): number | null {
  const { nutriments } = food;
  if (!nutriments || nutriments.carbs100g === null) return null;
  const inServing = (field: keyof Nutriments) => ((nutriments[field] ?? 0) * servingGramsOf(food)) / 100;
  return netCarbs({
    totalCarb: inServing('carbs100g'),
    fiber: inServing('fiber100g'),
    sugarAlcohol: inServing('polyols100g'),
  });
}

export const carbsForServing = (food: ScannedFood): number | null => {
  const carbs = food.nutriments?.carbs100g ?? null;
  return carbs === null ? null : round((carbs * servingGramsOf(food)) / 100, 1);
};

export const isKetoTargets = (targets: DailyTargets | null): boolean => !!targets?.netCarbCeilingG;

export type KetoVerdict = { foodNet: number; remaining: number; fits: boolean; excess: number };

/** Whether a serving still fits into a keto meal of today; null for who eats no keto. */
export function computeKetoVerdict({
  food,
  dailyTargets,
  getRemainingForMeal,
  day = dayKey(),
  slot = slotAtHour(new Date().getHours()),
  eatenNet = 0,
}: {
  food: ScannedFood;
  dailyTargets: DailyTargets | null;
  getRemainingForMeal?: (day: DayKey, slot: string) => Pick<MealTargets, 'netCarbG'> | null;
  day?: DayKey;
  slot?: string;
  /** The net carbohydrates that were eaten today. */
  eatenNet?: number;
}): KetoVerdict | null {
  const foodNet = isKetoTargets(dailyTargets) ? netCarbsForServing(food) : null;
  if (foodNet === null) return null;
  const ceiling = dailyTargets?.netCarbCeilingG ?? 0;
  // A snack has no share of its own: it may take what the meals have left.
  const ofMeal = slot === 'snack' ? ceiling : (getRemainingForMeal?.(day, slot)?.netCarbG ?? ceiling / 3);
  const allowed = Math.max(0, Math.min(ofMeal, ceiling - eatenNet));
  const excess = Math.max(0, round(foodNet - allowed, 1));
  return { foodNet, remaining: round(allowed, 1), fits: excess === 0, excess };
}
