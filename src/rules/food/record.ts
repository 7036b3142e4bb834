import type { DayKey } from '#/core/days';

/** What a food is measured by: 100 g of it, or 100 ml. */
export type FoodBasis = 'g' | 'ml';

/** What 100 g or 100 ml of a food hold, as its label says it; null where the label says nothing. */
export type Per100 = {
  kcal: number | null;
  protein_g: number | null;
  carbs_g: number | null;
  fat_g: number | null;
  sugar_g?: number | null;
  sodium_mg?: number | null;
  fiber_g?: number | null;
};

/** Something that was eaten. */
export type FoodLogEntry = {
  id: string;
  name: string;
  /** The portion as the user reads it; "" when nobody said. */
  qty: string;
  /** A `MealSlot`, "other", or whatever else a writer called it. */
  slot: string | null;
  kcal: number;
  proteinG: number;
  carbG: number;
  fatG: number;
  fiberG: number;
  /** "phrase", "scan", "photo", "coach", "copy", "frequent", "manual". */
  source: string;
  /** When it was filed: not always the day it counts for. */
  createdAt: string | null;
  /** The words it was read from. */
  raw?: string;
  sugarG?: number;
  sodiumMg?: number;
  /** With these the portion can be changed later, and the rest follows. */
  qtyN?: number;
  unitId?: string;
  servingGrams?: number;
  per100?: Per100;
  basis?: FoodBasis;
};

/** The days in the order in which they were first written. */
export type FoodLog = Record<DayKey, FoodLogEntry[]>;

export type FoodTotals = {
  kcal: number;
  proteinG: number;
  carbG: number;
  fatG: number;
  fiberG: number;
  netCarbG: number;
  count: number;
};

export type FoodRing = {
  consumed: number;
  target: number;
  /** Below 0 when more was eaten. */
  remaining: number;
  /** 0 to 1. */
  frac: number;
  over: boolean;
};
export type FoodRings = { kcal: FoodRing; protein: FoodRing; carb: FoodRing; fat: FoodRing };

/** A food of the user's own list. It has an id and a name once it is stored. */
export type UserFood = {
  id: string | null;
  name: string | null;
  brand: string | null;
  photoUri: string | null;
  basis: FoodBasis;
  per100: Per100;
  /** In grams or millilitres, as `basis` says. */
  servingGrams: number | null;
  servingLabel: string | null;
  barcode: string | null;
  source: 'user';
  createdAt: number;
  /** Of a product that was scanned: as their own it warns whoever must avoid it as it did before. */
  product?: ProductFacts;
};

/** Glasses by day, and beside them the goal in glasses and what one glass holds. */
export type WaterLog = {
  [day: DayKey]: number | undefined;
  __goal?: number;
  __glassMl?: number;
  __noGoal?: number;
};

/** What a day should hold. */
export type DailyTargets = {
  kcal: number;
  /** Who feeds a child as well: the energy is the least of a day, and while breastfeeding it should be some more. */
  isLeast?: 'carrying' | 'nursing';
  /** The least that is safe without a doctor. */
  leastKcal: number;
  proteinG: number;
  fatG: number;
  carbG: number;
  /** Only for a keto diet. */
  netCarbCeilingG: number | null;
  fiberG: number;
  addedSugarG: number;
  sodiumMg: number;
  maintenanceKcal: number;
  deficitKcal: number;
  /** What is eaten above all that is spent, to gain weight. */
  surplusKcal: number;
  proteinPerKg: number;
  hydrationMl: number;
};

export type MealTargets = {
  kcal: number;
  proteinG: number;
  fatG: number;
  carbG: number;
  netCarbG: number | null;
};
export type PerMealTargets = Record<'breakfast' | 'lunch' | 'dinner' | 'snack', MealTargets>;

/** Grams in 100 g or 100 ml of a food, sodium too. */
export type Nutriments = {
  protein100g: number | null;
  carbs100g: number | null;
  fat100g: number | null;
  sugar100g: number | null;
  fiber100g: number | null;
  sodium100g: number | null;
  /** Sugar alcohols, where a label names them. */
  polyols100g?: number;
};

/** What a package says beside its figures: what is in it, and how good that is. */
export type ProductFacts = {
  nutriscore: string | null;
  /** How processed it is, 1 to 4. */
  novaGroup: number | null;
  additivesTags: string[];
  labelsTags: string[];
  /** What it is made of and what it may cause, for whoever has to avoid something. */
  ingredientsText: string | null;
  allergensTags: string[];
  /** What may have got into it. */
  tracesTags: string[];
};

export type Confidence = 'high' | 'medium' | 'low';

/** A food that was recognised, from wherever its figures come. */
export type ScannedFood = ProductFacts & {
  /** "openfoodfacts", "usda", "vision", "estimate", "user", or what a server calls itself. */
  source: string;
  /** It was recognised before, and comes from the memory of the phone. */
  isSeenBefore?: boolean;
  code: string | null;
  name: string;
  brand: string | null;
  category: string | null;
  image: string | null;
  servingSize: string | null;
  kcalPer100g: number | null;
  kcalPerServing: number | null;
  nutriments: Nutriments | null;
  confidence: Confidence;
  notes: string | null;
  timestamp: number;
  dataType?: string | null;
  fdcId?: number | null;
  /** Of a food of the user's own: as they wrote it down, ready to be portioned. */
  id?: string | null;
  per100?: Per100;
  basis?: FoodBasis;
  servingGrams?: number | null;
};

/** A food ready to be portioned and logged. A `UserFood` is one too. */
export type Per100Food = {
  /** Nobody knows what it weighs: its figures are those of one serving, and it is counted in those. */
  isWhole?: true;
  name: string | null;
  brand: string | null;
  per100: Per100;
  basis: FoodBasis;
  servingGrams: number | null;
  /** What the package calls a serving: "1 cup". */
  servingLabel?: string | null;
  source: string;
};
