import type { DayKey, WeekdayKey } from '#/core/days';

/** One set. While a session runs it carries its target and its tick; once saved, only what was done. */
export type WorkoutSet = {
  weightKg: number | null;
  reps: number | null;
  /** Perceived effort, 0 to 10. */
  rpe: number | null;
  repsTarget?: string;
  done?: boolean;
};

export type WorkoutEntry = {
  name: string;
  restSec: number;
  sets: WorkoutSet[];
  /** While it runs: the weight that the plan itself names. */
  plannedKg?: number;
};

/** One strength session. The log keeps the newest first. */
export type WorkoutSession = {
  id: string;
  /** The instant at which it began. */
  date: string;
  /** The weekday of the plan it was started from. */
  dayKey: string;
  focus: string;
  durationMin: number;
  entries: WorkoutEntry[];
  /** Kilograms times repetitions; written when the session is saved. */
  volume?: number;
  startedAtMs?: number;
  /** While it runs: it is one tick with its minutes, not sets. */
  isTimed?: boolean;
  /** While it runs: when a set was last ticked. */
  lastTickMs?: number;
  /** While it runs: what comes before and after its exercises. */
  warmup?: string[];
  finisher?: string;
  dayType?: string;
  /** "healthConnect" for a session that the phone's health store reported. */
  source?: string;
  focusEn?: string;
  focusKey?: string;
  kcal?: number;
};

/** One structured exercise of a planned day, as the trainer wrote it. */
export type DayExerciseBlock = {
  name: string;
  sets: string;
  reps: string;
  rpe: string;
  restSec: number;
  source: 'plan';
};

export const DAY_TYPES = ['gym', 'home', 'cardio', 'pilates', 'rest'] as const;
export type DayType = (typeof DAY_TYPES)[number];

/** One planned day. A weekday without one has no plan; a day of type "rest" is planned rest. */
export type ExerciseDay = {
  /** One of `DAY_TYPES`, or whatever else a writer called it. */
  type?: string;
  focus?: string;
  duration?: number;
  exercises?: string;
  blocks?: DayExerciseBlock[];
  warmup?: string[];
  finisher?: string;
  planSource?: string;
  completed?: boolean;
  /** The mark counts only in the week of this instant. */
  completed_at?: string | null;
  /** The days on which it was ticked, the oldest first. */
  dates?: DayKey[];
  /** This workout is for that day alone; after it, `usual` is back in its place. */
  onlyOn?: DayKey;
  /** What is trained on this weekday otherwise; missing where nothing is. */
  usual?: ExerciseDay;
};

export type TrainerNotes = { progression: string; weeklyVolume: { muscle: string; sets: number }[] };

/** The training week that repeats. */
export type WeeklyExercisePlan = { [day in WeekdayKey]?: ExerciseDay } & { __meta?: TrainerNotes };

export type RepScheme = { reps: string; rir: string; restSec: number; repLow: number; repHigh: number };

export type PlanExercise = {
  sub: string;
  name: string;
  name_en: string;
  equipment: string;
  why: string;
  why_en: string | null;
};

export type PlanBlock = {
  group: string;
  setsPerSession: number;
  reps: string;
  rir: string;
  restSec: number;
  exercises: PlanExercise[];
};

export type PlanSession = { day: number; focus: string; blocks: PlanBlock[] };

export const ENDURANCE_KINDS = ['run', 'walk', 'swim', 'mobility'] as const;

/** What fills the days between those of strength: a run, a class of yoga. */
export type BetweenDays = { kind: (typeof ENDURANCE_KINDS)[number]; days: number; minutes: number };

/** The strength plan that the training engine builds. */
export type WorkoutPlan = {
  goalKey: string;
  goal: string;
  goalEn: string;
  level: 'beginner' | 'intermediate' | 'advanced';
  split: 'fullbody' | 'upperlower' | 'ppl';
  daysPerWeek: number;
  /** What a workout may take at most; missing in older plans. */
  minutes?: number;
  scheme: RepScheme;
  /** Sets a week of each muscle group that is trained on purpose. */
  weeklyVolume: Record<string, number>;
  sessions: PlanSession[];
  between?: BetweenDays;
  careAdjustments: { avoided: string[]; reduced: string[] };
};

/** The last answers given to the trainer, so that the next round starts from them. */
export type TrainingIntake = {
  goal?: string;
  place?: string;
  equipment?: string[];
  days?: string;
  experience?: string;
  hasInjury?: string;
  injuryDetail?: string;
};
