import { clamp, own, round } from '#/core/read';
import type { ExerciseLibrary, LibraryExercise, SubMuscle } from '#/data/training/library';
import type { VolumeLandmarks } from '#/data/training/muscles';
import {
  DEFAULT_GOAL,
  FOCUS_LABELS_EN,
  GOALS,
  type GoalKey,
  GROUP_FOCI,
  LEVEL_MULT,
  type Level,
  LOAD_STEPS,
  MAINTENANCE_SETS,
  PROGRESSION_RULES,
  type ProgressionRule,
  SPLIT_FOCI,
  type Split,
} from '#/data/training/plans';
import { isAtHand, readEquipment } from './equipment';
import { ruleFor } from './exercise';
import type { PlanBlock, PlanExercise, RepScheme, WorkoutPlan } from './record';

// The week

export function weeklySplit({ days }: { days: number }): {
  split: Split;
  daysPerWeek: number;
  sessions: { day: number; focus: string }[];
} {
  const daysPerWeek = clamp(round(days), 1, 6);
  const split = daysPerWeek <= 3 ? 'fullbody' : daysPerWeek === 4 ? 'upperlower' : 'ppl';
  const foci = SPLIT_FOCI[split];
  const sessions = Array.from({ length: daysPerWeek }, (_, at) => ({
    day: at + 1,
    focus: foci[at % foci.length]!,
  }));
  return { split, daysPerWeek, sessions };
}

export function repScheme(goalKey: GoalKey): RepScheme {
  const { repLow, repHigh, rir, restSec } = GOALS[goalKey];
  return { reps: `${repLow}-${repHigh}`, rir, restSec, repLow, repHigh };
}

/** Sets a week of a muscle group, between the least that helps and the most one recovers from. */
export function targetVolume(
  { mev, mav, mrv }: VolumeLandmarks = { mev: 8, mav: 14, mrv: 20 },
  { level, goalKey }: { level: Level; goalKey: GoalKey },
): number {
  return clamp(round(mav * LEVEL_MULT[level] * GOALS[goalKey].volMult), mev, mrv);
}

export type EngineEquipment = 'gym' | 'home' | 'band';

/** Where one can train with what there is: weights belong to the gym's exercises, one's own body to home. */
const PLACE_OF = {
  bodyweight: 'home',
  treadmill: 'home',
  bike: 'home',
  bands: 'band',
  dumbbells: 'gym',
  fullGym: 'gym',
} as const;

export function normEquip(equipment: readonly string[]): EngineEquipment[] {
  const places = new Set(readEquipment(equipment).map((key) => PLACE_OF[key]));
  return places.size ? [...places] : ['gym'];
}

/**
 * The equipment after somebody has chosen other places to train in. What belongs to a place that stays keeps its own
 * words: dumbbells must not become a whole gym.
 */
export const equipmentIn = (places: readonly EngineEquipment[], own: readonly string[]): string[] => {
  const kept = own.filter((word) => readEquipment([word]).some((key) => places.includes(PLACE_OF[key])));
  const had = kept.length ? normEquip(kept) : [];
  return [...kept, ...places.filter((place) => !had.includes(place))];
};

/** Nobody has these at home who hasn't named them. */
const OF_A_GYM: readonly string[] = ['bar', 'bars', 'bench'];

/**
 * The exercises of a muscle that can be done with what there is: those with the equipment that was named first, then those
 * with one's own weight and what lies about in every home.
 */
export function pickExercises(sub: SubMuscle, equipment: readonly string[], count = 3): LibraryExercise[] {
  const isHere = ({ equipment: tool }: LibraryExercise) => isAtHand(tool, equipment);
  const isBand = ({ equipment: tool }: LibraryExercise) => tool === 'band';
  const home = sub.noEquipment.filter(
    (exercise) => isHere(exercise) || !(isBand(exercise) || OF_A_GYM.includes(exercise.equipment)),
  );
  // Who has named nothing but bands wants to use them.
  const hasOwnWeight = readEquipment(equipment).includes('bodyweight');
  const free = hasOwnWeight ? home : [...home.filter(isBand), ...home.filter((one) => !isBand(one))];
  return [...sub.withEquipment.filter(isHere), ...free].slice(0, count);
}

export type PlanOptions = {
  goalKey?: GoalKey;
  level?: Level;
  days: number;
  equip?: readonly string[];
  targets: readonly { group: string; subs?: readonly string[] }[];
  bodyCare?: { avoidGroups?: readonly string[]; reduceGroups?: readonly string[] };
  /** Whether an exercise isn't for this person: the next one of that muscle takes its place. */
  isLeftOut?: (name: string, equipment?: string) => boolean;
};

export type EngineOptions = { library: ExerciseLibrary; landmarks: Record<string, VolumeLandmarks> };

const planExercise = (sub: string, exercise: LibraryExercise): PlanExercise => ({
  sub,
  name: exercise.name_es || exercise.name_en || '',
  name_en: exercise.name_en || exercise.name_es || '',
  equipment: exercise.equipment,
  why: exercise.why ?? '',
  why_en: exercise.why_en ?? null,
});

const EXERCISES_A_BLOCK = 2;

const isTrainedIn = (group: string, focus: string): boolean =>
  (own(GROUP_FOCI, group) ?? SPLIT_FOCI.fullbody).includes(focus);

/** With fewer days than this, all of it on each day does more. */
const LEAST_DAYS = 3;

/**
 * The split for these muscles. Who has only chosen the upper body has no day for legs, which would be nothing but crunches.
 * Where too few days are left, as for who has only chosen legs, three days have all of it, and rest between.
 */
function splitFor(days: number, groups: readonly string[]): ReturnType<typeof weeklySplit> {
  const large = groups.filter((group) => group !== 'core');
  const split = weeklySplit({ days });
  const filled = split.sessions.filter(({ focus }) => large.some((group) => isTrainedIn(group, focus)));
  if (!large.length || filled.length === split.daysPerWeek) return split;
  if (filled.length < LEAST_DAYS) return weeklySplit({ days: Math.min(days, LEAST_DAYS) });
  const sessions = filled.map(({ focus }, at) => ({ day: at + 1, focus }));
  return { ...split, daysPerWeek: sessions.length, sessions };
}

/** A training plan for the muscles one wants to train, around those that one had better spare. */
export function buildWorkoutPlan(
  {
    goalKey = DEFAULT_GOAL,
    level = 'intermediate',
    days,
    equip = [],
    targets: wanted,
    bodyCare,
    isLeftOut = () => false,
  }: PlanOptions,
  { library, landmarks }: EngineOptions,
): WorkoutPlan {
  const scheme = repScheme(goalKey);
  const { avoidGroups: avoid = [], reduceGroups: reduce = [] } = bodyCare ?? {};
  const targets = wanted.filter(({ group }) => !avoid.includes(group));

  const volumeOf = (group: string) => {
    const sets = targetVolume(own(landmarks, group), { level, goalKey });
    return reduce.includes(group) ? Math.min(sets, MAINTENANCE_SETS) : sets;
  };
  const weeklyVolume = Object.fromEntries(targets.map(({ group }) => [group, volumeOf(group)]));

  const exercisesFor = ({ group, subs = [] }: { group: string; subs?: readonly string[] }) => {
    const known = own(library.groups, group)?.submuscles ?? {};
    const found = (subs.length ? subs : Object.keys(known))
      .filter((sub) => own(known, sub))
      .flatMap((sub) => {
        const left = pickExercises(known[sub]!, equip, Infinity).filter(
          ({ name_es, equipment }) => !isLeftOut(name_es ?? '', equipment),
        );
        // Whoever begins learns with a machine or dumbbells first, where there are some.
        const easier = left.find(
          (one) => one.equipment !== 'barbell' && known[sub]!.withEquipment.includes(one),
        );
        const first = (level === 'beginner' && easier) || left[0];
        return first ? { sub, first, isFree: known[sub]!.noEquipment.includes(first) } : [];
      });
    // What was named is trained with before one's own weight is.
    return [...found.filter(({ isFree }) => !isFree), ...found.filter(({ isFree }) => isFree)]
      .slice(0, EXERCISES_A_BLOCK)
      .map(({ sub, first }) => planExercise(sub, first));
  };

  const trained = targets
    .map((target) => ({ group: target.group, exercises: exercisesFor(target) }))
    .filter(({ exercises }) => exercises.length);
  const { split, daysPerWeek, sessions } = splitFor(
    days,
    trained.map(({ group }) => group),
  );
  const blocks = trained.map(({ group, exercises }): PlanBlock => {
    const times = sessions.filter(({ focus }) => isTrainedIn(group, focus)).length;
    return {
      group,
      setsPerSession: Math.max(2, round(weeklyVolume[group]! / Math.max(1, times))),
      reps: scheme.reps,
      rir: scheme.rir,
      restSec: scheme.restSec,
      exercises,
    };
  });

  return {
    goalKey,
    goal: GOALS[goalKey].es,
    goalEn: GOALS[goalKey].en,
    level,
    split,
    daysPerWeek,
    scheme,
    weeklyVolume,
    sessions: sessions.map(({ day, focus }) => ({
      day,
      focus,
      blocks: blocks.filter(({ group }) => isTrainedIn(group, focus)),
    })),
    careAdjustments: {
      avoided: wanted.map(({ group }) => group).filter((group) => avoid.includes(group)),
      reduced: wanted.map(({ group }) => group).filter((group) => reduce.includes(group)),
    },
  };
}

/** The focus of a session in the language that is asked for; it is stored in Spanish. */
export const focusLabelFor = (focus: string | null | undefined, en: boolean): string =>
  (en ? own(FOCUS_LABELS_EN, focus) : undefined) ?? focus ?? '';

// From week to week

export const progressionRule = (level: Level): ProgressionRule => PROGRESSION_RULES[level];

/** How much weight to add to an exercise at a time. */
export const incKgFor = (name: string): number => ruleFor(LOAD_STEPS, name)?.kg ?? 2.5;

export type GroupPerformance = {
  targetSets?: number;
  completedSets?: number;
  /** Change of the estimated maximum. */
  e1rmTrend?: number;
  hitTopReps?: boolean;
  targetRir?: number;
  avgRir?: number | null;
  avgRpe?: number | null;
};

export type PerformanceClass = 'CRUSHED' | 'ON_TRACK' | 'GRIND' | 'MISSED';

export function classifyPerformance(week: GroupPerformance): PerformanceClass {
  const { targetSets = 0, completedSets = targetSets, e1rmTrend = 0, targetRir = 2, avgRpe, avgRir } = week;
  if (completedSets < targetSets) return 'MISSED';
  if (e1rmTrend <= 0.005) return 'GRIND';
  const inReserve = avgRir ?? (avgRpe == null ? targetRir : 10 - avgRpe);
  return week.hitTopReps && inReserve >= targetRir ? 'CRUSHED' : 'ON_TRACK';
}

const SETS_BY_CLASS: Record<PerformanceClass, number> = { CRUSHED: 2, ON_TRACK: 1, GRIND: 0, MISSED: -1 };

/** Next week's sets: more while it goes well, never outside what helps and what one recovers from. */
export function adaptVolume(
  sets: number,
  performance: PerformanceClass,
  { mev = 8, mrv = 22 }: Partial<VolumeLandmarks> = {},
): number {
  return clamp(clamp(sets, mev, mrv) + SETS_BY_CLASS[performance], mev, mrv);
}

export type DeloadSignals = {
  plannedWeeks?: number;
  /** 0 to 12. */
  fatigueScore?: number;
  /** 0 to 3. */
  jointAche?: number;
  stalledWeeks?: number;
  recoveryOk?: boolean;
  hitMrv?: boolean;
};

export type DeloadDecision = {
  deload: boolean;
  reason: 'planned' | 'mrv' | 'fatigue' | 'stall' | null;
  /** "A" keeps the load, "B" halves it as well. */
  mode: 'A' | 'B' | null;
};

const PLANNED_WEEKS = 4;

/** Whether it is time for an easy week, and why. */
export function needsDeload(week: number, signals: DeloadSignals = {}): DeloadDecision {
  const { plannedWeeks = PLANNED_WEEKS, fatigueScore: fatigue = 0, jointAche: ache = 0 } = signals;
  const reasons = [
    ['planned', week >= plannedWeeks],
    ['mrv', signals.hitMrv === true],
    ['fatigue', fatigue >= 6],
    ['stall', (signals.stalledWeeks ?? 0) >= 2 && signals.recoveryOk !== false],
  ] as const;
  const reason = reasons.find(([, holds]) => holds)?.[0] ?? null;
  const mode = ache >= 2 || fatigue >= 8 ? 'B' : 'A';
  return { deload: reason !== null, reason, mode: reason && mode };
}

/** Repetitions to leave in reserve: some in the first week, none in the last. */
export function targetRIR(week: number, weeks: number): number {
  const start = Math.min(4, weeks - 1);
  return weeks > 1 ? round((start * (weeks - week)) / (weeks - 1)) : 0;
}

export type NextWeekPlan = {
  weekIndex: number;
  plannedWeeks: number;
  weeklyVolume: Record<string, number>;
  deload: boolean;
  deloadMode: 'A' | 'B' | null;
  targetRir: number;
  notes: string[];
};

function volumeNote(group: string, before: number, after: number, performance: string): string {
  const change = after - before;
  if (!change) return `${group}: mantiene ${after} (${performance}).`;
  return `${group}: ${change > 0 ? '+' : '−'}${Math.abs(change)} serie(s) (${performance}).`;
}

/** The coming week out of this one and how it went. */
export function planNextWeek(
  state: { weekIndex: number; plannedWeeks?: number; weeklyVolume: Record<string, number> },
  performance: Record<string, GroupPerformance | PerformanceClass>,
  { landmarks, signals }: { landmarks: Record<string, VolumeLandmarks>; signals?: DeloadSignals },
): NextWeekPlan {
  const { weekIndex: week, plannedWeeks = PLANNED_WEEKS } = state;
  const volume = Object.entries(state.weeklyVolume);
  const marksOf = (group: string) => own(landmarks, group);
  const hitMrv = volume.some(([group, sets]) => sets >= (marksOf(group)?.mrv ?? Infinity));
  const { deload, reason, mode } = needsDeload(week, { hitMrv, ...signals, plannedWeeks });

  if (deload) {
    const how = mode === 'B' ? ' y carga −50% (fatiga alta)' : ', misma carga';
    return {
      weekIndex: 1,
      plannedWeeks,
      weeklyVolume: Object.fromEntries(
        volume.map(([group, sets]) => [group, Math.max(1, round(sets * 0.5))]),
      ),
      deload,
      deloadMode: mode,
      targetRir: 3,
      notes: [`Deload (${reason}): series a la mitad${how}. Reinicia el mesociclo más arriba.`],
    };
  }
  const groups = volume.map(([group, before]) => {
    const week = own(performance, group) ?? {};
    const went = typeof week === 'string' ? week : classifyPerformance(week);
    const sets = adaptVolume(before, went, marksOf(group));
    return { group, sets, note: volumeNote(group, before, sets, went) };
  });
  const weekIndex = Math.min(plannedWeeks, week + 1);
  return {
    weekIndex,
    plannedWeeks,
    weeklyVolume: Object.fromEntries(groups.map(({ group, sets }) => [group, sets])),
    deload,
    deloadMode: null,
    targetRir: targetRIR(weekIndex, plannedWeeks),
    notes: groups.map(({ note }) => note),
  };
}
