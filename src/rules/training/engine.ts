import { clamp, isRecord, listOr, own, readNumber, recordOr, round } from '#/core/read';
import type { ExerciseLibrary, LibraryExercise } from '#/data/training/library';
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
import { readEquipment } from './equipment';
import { ruleFor } from './exercise';
import type { PlanBlock, PlanExercise, RepScheme, WorkoutPlan } from './record';

const whole = (value: unknown, fallback: number, least = 0, most = Number.POSITIVE_INFINITY) =>
  clamp(round(readNumber(value) ?? fallback), least, most);

const goalOf = (key: unknown): GoalKey => (own(GOALS, key) ? (key as GoalKey) : DEFAULT_GOAL);

// The week

export function weeklySplit({ days = 3 }: { days?: unknown } = {}): {
  split: Split;
  daysPerWeek: number;
  sessions: { day: number; focus: string }[];
} {
  const daysPerWeek = whole(days, 1, 1, 6);
  const split = daysPerWeek <= 3 ? 'fullbody' : daysPerWeek === 4 ? 'upperlower' : 'ppl';
  const foci = SPLIT_FOCI[split];
  const sessions = Array.from({ length: daysPerWeek }, (_, at) => ({
    day: at + 1,
    focus: foci[at % foci.length]!,
  }));
  return { split, daysPerWeek, sessions };
}

export function repScheme(goalKey?: unknown): RepScheme {
  const { repLow, repHigh, rir, restSec } = GOALS[goalOf(goalKey)];
  return { reps: `${repLow}-${repHigh}`, rir, restSec, repLow, repHigh };
}

type VolumeOptions = { level?: unknown; isTarget?: boolean; goalKey?: unknown };

/** Sets a week of a muscle group, between the least that helps and the most one recovers from. */
export function targetVolume(
  landmarks?: Partial<VolumeLandmarks> | null,
  { level, isTarget = true, goalKey }: VolumeOptions = {},
): number {
  const mark = (value: unknown, fallback: number) =>
    typeof value === 'number' && Number.isFinite(value) ? value : fallback;
  const { mev, mav, mrv } = recordOr(landmarks);
  const most = mark(mrv, 20);
  if (!isTarget) return Math.min(MAINTENANCE_SETS, most);
  const multiplier = (own(LEVEL_MULT, level) ?? 1) * GOALS[goalOf(goalKey)].volMult;
  return clamp(round(mark(mav, 14) * multiplier), mark(mev, 8), most);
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

export function normEquip(equipment?: unknown): EngineEquipment[] {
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

/** The exercises of a muscle that can be done with what there is, those of the gym first. */
export function pickExercises(sub: unknown, equipment?: unknown, count: unknown = 3): LibraryExercise[] {
  if (!isRecord(sub)) return [];
  const places = normEquip(equipment);
  const free = listOr<LibraryExercise>(sub.noEquipment).filter((exercise) =>
    places.includes(exercise.equipment === 'band' ? 'band' : 'home'),
  );
  const weights = places.includes('gym') ? listOr<LibraryExercise>(sub.withEquipment) : [];
  return [...weights, ...free].slice(0, whole(count, 3, 1));
}

export type PlanOptions = {
  goalKey?: unknown;
  level?: unknown;
  days?: unknown;
  equip?: unknown;
  targets?: readonly { group: string; subs?: readonly string[] }[] | null;
  bodyCare?: { avoidGroups?: readonly string[]; reduceGroups?: readonly string[] } | null;
};

export type EngineOptions = {
  library?: ExerciseLibrary | null;
  landmarks?: Record<string, VolumeLandmarks> | null;
};

const planExercise = (sub: string, exercise: LibraryExercise): PlanExercise => ({
  sub,
  name: exercise.name_es || exercise.name_en || '',
  name_en: exercise.name_en || exercise.name_es || '',
  equipment: exercise.equipment,
  why: exercise.why ?? '',
  why_en: exercise.why_en ?? null,
});

const EXERCISES_A_BLOCK = 2;

/** A training plan for the muscles one wants to train, around those that one had better spare. */
export function buildWorkoutPlan(plan: PlanOptions = {}, engine: EngineOptions = {}): WorkoutPlan {
  const goalKey = goalOf(plan.goalKey);
  const level = own(LEVEL_MULT, plan.level) ? (plan.level as Level) : 'intermediate';
  const scheme = repScheme(goalKey);
  const { split, daysPerWeek, sessions } = weeklySplit({ days: plan.days });
  const avoid = listOr<string>(plan.bodyCare?.avoidGroups);
  const reduce = listOr<string>(plan.bodyCare?.reduceGroups);
  const wanted = listOr<{ group: string; subs?: readonly string[] }>(plan.targets).filter(
    (target) => isRecord(target) && !!target.group,
  );
  const targets = wanted.filter(({ group }) => !avoid.includes(group));

  const volumeOf = (group: string) => {
    const sets = targetVolume(own(engine.landmarks ?? {}, group), { level, goalKey });
    return reduce.includes(group) ? Math.min(sets, MAINTENANCE_SETS) : sets;
  };
  const weeklyVolume = Object.fromEntries(targets.map(({ group }) => [group, volumeOf(group)]));

  const isTrainedIn = (group: string, focus: string) =>
    (own(GROUP_FOCI, group) ?? SPLIT_FOCI.fullbody).includes(focus);

  const exercisesFor = ({ group, subs }: { group: string; subs?: readonly string[] }) => {
    const known = own(engine.library?.groups ?? {}, group)?.submuscles ?? {};
    const chosen = listOr<string>(subs).length ? listOr<string>(subs) : Object.keys(known);
    return chosen
      .filter((sub) => own(known, sub))
      .slice(0, EXERCISES_A_BLOCK)
      .flatMap((sub) =>
        pickExercises(known[sub], plan.equip, 1).map((exercise) => planExercise(sub, exercise)),
      );
  };

  const blocks = targets
    .map((target): PlanBlock => {
      const times = sessions.filter(({ focus }) => isTrainedIn(target.group, focus)).length;
      return {
        group: target.group,
        setsPerSession: Math.max(2, round(weeklyVolume[target.group]! / Math.max(1, times))),
        reps: scheme.reps,
        rir: scheme.rir,
        restSec: scheme.restSec,
        exercises: exercisesFor(target),
      };
    })
    .filter(({ exercises }) => exercises.length);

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

export const progressionRule = (level: unknown = 'beginner'): ProgressionRule =>
  own(PROGRESSION_RULES, level) ?? PROGRESSION_RULES.beginner;

/** How much weight to add to an exercise at a time. */
export const incKgFor = (name: unknown): number => ruleFor(LOAD_STEPS, name)?.kg ?? 2.5;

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

const CLASSES = ['CRUSHED', 'ON_TRACK', 'GRIND', 'MISSED'] as const;
export type PerformanceClass = (typeof CLASSES)[number];

export function classifyPerformance(week: GroupPerformance = {}): PerformanceClass {
  const target = whole(week.targetSets, 0);
  const isRising = (readNumber(week.e1rmTrend) ?? 0) > 0.005;
  const targetRir = whole(week.targetRir, 2, 0, 5);
  const fromEffort = week.avgRpe == null ? targetRir : clamp(10 - (readNumber(week.avgRpe) ?? 0), 0, 10);
  const inReserve = week.avgRir == null ? fromEffort : (readNumber(week.avgRir) ?? targetRir);
  if (whole(week.completedSets, target) < target) return 'MISSED';
  if (!isRising) return 'GRIND';
  return week.hitTopReps === true && inReserve >= targetRir ? 'CRUSHED' : 'ON_TRACK';
}

const SETS_BY_CLASS: Record<string, number> = { CRUSHED: 2, ON_TRACK: 1, GRIND: 0, MISSED: -1 };

/** Next week's sets: more while it goes well, never outside what helps and what one recovers from. */
export function adaptVolume(
  sets: unknown,
  performance: string,
  landmarks?: Partial<VolumeLandmarks>,
): number {
  const mev = whole(landmarks?.mev, 8);
  const mrv = whole(landmarks?.mrv, Math.max(mev, 22));
  const within = (value: number) => clamp(value, Math.min(mev, mrv), Math.max(mev, mrv));
  return within(within(whole(sets, mev)) + (own(SETS_BY_CLASS, performance) ?? 0));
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
export function needsDeload(week: unknown, signals: DeloadSignals = {}): DeloadDecision {
  const fatigue = clamp(readNumber(signals.fatigueScore) ?? 0, 0, 12);
  const ache = clamp(readNumber(signals.jointAche) ?? 0, 0, 3);
  const reasons = [
    ['planned', whole(week, 1, 1) >= whole(signals.plannedWeeks, PLANNED_WEEKS, 1)],
    ['mrv', signals.hitMrv === true],
    ['fatigue', fatigue >= 6],
    ['stall', whole(signals.stalledWeeks, 0) >= 2 && signals.recoveryOk !== false],
  ] as const;
  const reason = reasons.find(([, holds]) => holds)?.[0] ?? null;
  const mode = ache >= 2 || fatigue >= 8 ? 'B' : 'A';
  return { deload: reason !== null, reason, mode: reason && mode };
}

/** Repetitions to leave in reserve: some in the first week, none in the last. */
export function targetRIR(week: unknown, plannedWeeks?: unknown): number {
  const weeks = whole(plannedWeeks, PLANNED_WEEKS, 1, 12);
  if (weeks === 1) return 0;
  const start = Math.min(4, weeks - 1);
  return clamp(round((start * (weeks - whole(week, 1, 1, weeks))) / (weeks - 1)), 0, 4);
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

function volumeNote(group: string, before: unknown, after: number, performance: string): string {
  const change = after - whole(before, after, 0, 9999);
  if (!change) return `${group}: mantiene ${after} (${performance}).`;
  return `${group}: ${change > 0 ? '+' : '−'}${Math.abs(change)} serie(s) (${performance}).`;
}

/** The coming week out of this one and how it went. */
export function planNextWeek(
  state: { weekIndex?: number; plannedWeeks?: number; weeklyVolume?: Record<string, number> } = {},
  performance: Record<string, GroupPerformance | PerformanceClass> = {},
  { landmarks, signals }: { landmarks?: Record<string, VolumeLandmarks>; signals?: DeloadSignals } = {},
): NextWeekPlan {
  const volume = Object.entries(recordOr(recordOr(state).weeklyVolume));
  const week = whole(recordOr(state).weekIndex, 1, 1);
  const plannedWeeks = whole(recordOr(state).plannedWeeks, PLANNED_WEEKS, 1);
  const marksOf = (group: string) => own(landmarks ?? {}, group);
  const hitMrv = volume.some(([group, sets]) => (readNumber(sets) ?? 0) >= (marksOf(group)?.mrv ?? Infinity));
  const { deload, reason, mode } = needsDeload(week, { hitMrv, ...signals, plannedWeeks });

  if (deload) {
    const how = mode === 'B' ? ' y carga −50% (fatiga alta)' : ', misma carga';
    return {
      weekIndex: 1,
      plannedWeeks,
      weeklyVolume: Object.fromEntries(
        volume.map(([group, sets]) => [group, Math.max(1, round((readNumber(sets) ?? 2) * 0.5))]),
      ),
      deload,
      deloadMode: mode,
      targetRir: 3,
      notes: [`Deload (${reason}): series a la mitad${how}. Reinicia el mesociclo más arriba.`],
    };
  }
  const groups = volume.map(([group, before]) => {
    const week = own(recordOr(performance), group);
    const went = typeof week === 'string' ? week : classifyPerformance(recordOr(week));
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
