import type { DayKey } from '#/core/days';

export type SavedPlanSection = { heading: string; items: string[] };
export type SavedPlanStep = { id: string; task: string; done: boolean; minutes?: number };

/** A finished plan on the shelf: a routine, a week of meals, a training split, a broken-down goal. */
export type SavedPlan = {
  id: string;
  kind: string;
  title: string;
  meta: Record<string, unknown>;
  sections: SavedPlanSection[];
  steps: SavedPlanStep[];
  source: 'manual' | 'ai';
  createdAt: string;
  done: boolean;
  /** The steps ticked on each day, for plans that are run every day. */
  checksByDay: Record<DayKey, Record<string, boolean>>;
  remindOn?: DayKey;
};

/** The answers to the four blocks of questions that the personal plan is made from. */
export type MiPlanIntake = {
  unitsPref: 'metric' | 'imperial';
  sex: string | null;
  age: number | null;
  weightKg: number | null;
  heightCm: number | null;
  goal: string | null;
  goalWeightKg: number | null;
  goalRateKgPerWeek: number | null;
  activity: string | null;
  allergies: string[];
  dietStyle: string | null;
  dislikes: string[];
  cuisines: string[];
  foodBudget: string;
  conditions: string[];
  meds: string[];
  mealsPerDay: number;
  /** Five answers of an eating-disorder screening, in the order S, C, O, F, Fd. */
  scoff: boolean[];
  experience: string;
  equipment: string[];
  days: number;
  sessionMinutes: number;
  trainingStyle: string | null;
  /** Seven answers on readiness for exercise, P1 to P7. */
  parq: boolean[];
  injuries: string[];
  targetMuscles: string[];
  trainingFocus: string | null;
  fastingExperience: string;
  pregnant: boolean;
  breastfeeding: boolean;
  diabetesInsulin: boolean;
  sulfonylureas: boolean;
  edHistory: boolean;
  elderlyFrail: boolean;
  immunocompromised: boolean;
  dementia: boolean;
  minor: boolean;
  habitIdentity: string[];
  habitAreas: string[];
  habitAnchors: string[];
  habitBestTime: string | null;
  habitCount: string;
  habitMinutes: number;
  habitObstacle: string | null;
  habitTendency: string | null;
  completedAt: string;
  /** The answers as they were given, in the units of the questions: the next run starts from them. */
  raw: Record<string, unknown>;
};
