import { addDays, type DayKey, dayKey, dayNumber, daysBetween } from '#/core/days';
import { clamp, round } from '#/core/read';
import { THERAPY_EXERCISE_LIBRARY, type TherapyExercise, type TherapyType } from '#/data/therapy/exercises';
import { localMoment } from '#/rules/moment';
import { RESOLVED_BELOW } from './bodyCare';
import { choose, fitting, inOrderOf, TYPES } from './choice';
import type {
  BodyCare,
  Feeling,
  Outcome,
  Phase,
  ProgramChange,
  TherapyAssessment,
  TherapyProgram,
  TherapyProgramDay,
} from './record';
import {
  type KnownBody,
  regionsOf,
  SEVERE,
  type TherapyScreeningResult,
  therapyScreening,
  withKnown,
} from './screening';
import { HIGH_SEVERITY } from './session';

// A program lasts fourteen days. "Now" is the local time with its offset ("2026-05-12T21:40:00+02:00"): it begins with
// the user's own day, so an evening in America doesn't count for tomorrow.

export const PROGRAM_TOTAL_DAYS = 14;
const LIGHT_DAYS = [4, 7, 11];
const REASSESS_DAY = 14;

const PHASES: readonly Phase[] = ['acute', 'subacute', 'loading'];
/** How many days a phase lasts at least. Only then does the answer "better" start the next one. */
const MIN_DAYS_IN_PHASE: Partial<Record<Phase, number>> = { acute: 3, subacute: 4 };
const DOSE: Record<Phase, number> = { acute: 0.75, subacute: 1, loading: 1.25 };
const LIGHT_DOSE = 0.5;
const QUOTAS: Record<Phase, Record<TherapyType, number>> = {
  acute: { release: 1, mobility: 1, stretch: 2, activation: 0 },
  subacute: { release: 1, mobility: 1, stretch: 2, activation: 1 },
  loading: { release: 1, mobility: 1, stretch: 1, activation: 2 },
};
/**
 * From this day on the user is advised to see a professional: after so many answers "the same" in a row, or where it hurts
 * no less than at the start.
 */
const NUDGE_FROM_DAY = 10;
const NUDGE_AFTER = 5;
/** An ache that is back within so many days of the last program hasn't healed. */
const BACK_WITHIN = 42;
const MOST_ADJUSTMENTS = 40;

type Library = readonly TherapyExercise[];

/** What is done on one day, in its order. */
export function composeDayExercises(
  {
    region,
    phase,
    day,
    kind,
    severity,
    restrictedRegions,
  }: {
    region: string;
    phase: Phase;
    day: number;
    kind: TherapyProgramDay['kind'];
    severity: number | null;
    restrictedRegions: readonly string[];
  },
  library: Library = THERAPY_EXERCISE_LIBRARY,
): TherapyExercise[] {
  if (restrictedRegions.includes(region)) return [];
  const candidates = library.filter((one) => one.region === region);
  const gentle = candidates.filter(({ acuteOk }) => acuteOk);
  const isHigh = severity !== null && severity >= HIGH_SEVERITY;
  const spareOf = (pool: Library) =>
    inOrderOf(pool, isHigh ? TYPES.filter((type) => type !== 'activation') : TYPES);

  if (kind !== 'session') {
    const isRestful = gentle.some(({ type }) => type === 'release' || type === 'stretch');
    return choose(gentle, {
      quotas: { release: 1, stretch: 1 },
      day,
      least: isRestful ? 0 : 2,
      most: 2,
      spare: spareOf(gentle),
    });
  }
  const pool = phase === 'acute' || isHigh ? gentle : candidates;
  // In the second phase, only those strengthening exercises are allowed that are safe from the first day on.
  const allowed =
    phase === 'subacute' ? pool.filter(({ type, acuteOk }) => type !== 'activation' || acuteOk) : pool;
  const quotas = isHigh ? { ...QUOTAS[phase], activation: 0 } : QUOTAS[phase];
  return choose(allowed, { quotas, day, least: 2, most: 5, spare: spareOf(pool) });
}

function makeDay(
  day: number,
  phase: Phase,
  region: string,
  severity: number | null,
  restrictedRegions: readonly string[],
  library: Library,
): TherapyProgramDay {
  const kind = day === REASSESS_DAY ? 'reassess' : LIGHT_DAYS.includes(day) ? 'light' : 'session';
  const exercises = composeDayExercises({ region, phase, day, kind, severity, restrictedRegions }, library);
  return {
    day,
    kind,
    phase,
    doseFactor: kind === 'session' ? DOSE[phase] : LIGHT_DOSE,
    exerciseIds: exercises.map(({ id }) => id),
    recheck: kind === 'light',
  };
}

/** The phase for which each day is planned at the beginning. */
const plannedPhase = (start: Phase, day: number): Phase =>
  start === 'acute'
    ? day <= 4
      ? 'acute'
      : day <= 9
        ? 'subacute'
        : 'loading'
    : day <= 6
      ? 'subacute'
      : 'loading';

/** The region that these answers give a program for: the first that may be exercised. */
export function programRegion(told: TherapyAssessment, known?: KnownBody): string | null {
  const { allowed, restrictedRegions } = therapyScreening(told, known);
  const isTreated = (region: string) =>
    !restrictedRegions.includes(region) && THERAPY_EXERCISE_LIBRARY.some((one) => one.region === region);
  return (allowed && regionsOf(told).find(isTreated)) || null;
}

export type BuiltProgram =
  | { allowed: true; program: TherapyProgram }
  | { allowed: false; screening: TherapyScreeningResult; reason?: 'no_exercises' };

export function buildTherapyProgram(told: TherapyAssessment, now: Date = new Date()): BuiltProgram {
  const library = fitting(told);
  const screening = therapyScreening(told);
  if (!screening.allowed) return { allowed: false, screening };
  const region = programRegion(told);
  const { restrictedRegions } = screening;
  if (!region) return { allowed: false, screening, reason: 'no_exercises' };
  const severity = told.severity ?? 0;
  const start: Phase = told.onset === 'acute' || severity >= HIGH_SEVERITY ? 'acute' : 'subacute';
  const days = Array.from({ length: PROGRAM_TOTAL_DAYS }, (_, at) =>
    makeDay(at + 1, plannedPhase(start, at + 1), region, severity, restrictedRegions, library),
  );
  return {
    allowed: true,
    program: {
      v: 1,
      id: `tp_${region}_${now.getTime()}`,
      region,
      status: 'active',
      pausedReason: null,
      pausedOn: null,
      startDate: dayKey(now),
      startedAt: localMoment(now),
      totalDays: PROGRAM_TOTAL_DAYS,
      baseline: { severity, onset: told.onset, symptom: told.symptom, muscles: told.muscles },
      assessment: told,
      phase: start,
      phaseStartDay: 1,
      sameStreak: 0,
      professionalNudge: false,
      days,
      checksByDay: {},
      completedDays: [],
      adjustments: [],
    },
  };
}

/** The day of the program: 1 on the first day, 0 before it. It doesn't advance during a pause. */
export function dayIndexFor({ startDate, pausedOn }: TherapyProgram, today: DayKey = dayKey()): number {
  const day = daysBetween(startDate, pausedOn ?? today);
  return day < 0 ? 0 : day + 1;
}

export const programChecksFor = (
  { checksByDay }: TherapyProgram,
  today: DayKey = dayKey(),
): Record<string, true> => checksByDay[today] ?? {};

const planOf = (program: TherapyProgram, today: DayKey) =>
  program.days.find(({ day }) => day === dayIndexFor(program, today));

export function programProgressForDay(
  program: TherapyProgram,
  today: DayKey = dayKey(),
): { done: number; total: number } {
  const ids = planOf(program, today)?.exerciseIds ?? [];
  const checks = programChecksFor(program, today);
  return { done: ids.filter((id) => checks[id]).length, total: ids.length };
}

export function toggleProgramCheck(
  program: TherapyProgram,
  exerciseId: string,
  today: DayKey = dayKey(),
): TherapyProgram {
  const { [exerciseId]: done, ...others } = programChecksFor(program, today);
  const checks = done ? others : { ...others, [exerciseId]: true as const };
  return { ...program, checksByDay: { ...program.checksByDay, [today]: checks } };
}

/** Marks the day as complete once everything is ticked. It stays complete if a tick is removed later. */
export function markDayCompleteIfDone(program: TherapyProgram, today: DayKey = dayKey()): TherapyProgram {
  const { done, total } = programProgressForDay(program, today);
  if (!total || done < total || program.completedDays.includes(today)) return program;
  return { ...program, completedDays: [...program.completedDays, today] };
}

export type ResolvedDay = Pick<TherapyProgramDay, 'day' | 'kind' | 'phase' | 'recheck'> & {
  exercises: TherapyExercise[];
};

/** A day with its exercises. The number of sets depends on the phase. */
export function resolveProgramDay(
  program: TherapyProgram,
  day: number,
  library: Library = THERAPY_EXERCISE_LIBRARY,
): ResolvedDay | null {
  const plan = program.days.find((one) => one.day === day);
  if (!plan) return null;
  const exercises = plan.exerciseIds.flatMap((id) => {
    const exercise = library.find((one) => one.id === id);
    if (!exercise) return [];
    const sets = Math.max(1, round(exercise.dose.sets * plan.doseFactor));
    return [{ ...exercise, dose: { ...exercise.dose, sets } }];
  });
  return { day, kind: plan.kind, phase: plan.phase, recheck: plan.recheck, exercises };
}

const severityOf = (care: BodyCare, region: string): number | null =>
  care.regions.find((entry) => entry.region === region)?.severity ?? null;

const isResolved = (severity: number | null) => severity === null || severity < RESOLVED_BELOW;

/** The day since which a phase has been planned without a break until this one. */
function firstDayOf({ days }: TherapyProgram, phase: Phase, until: number): number {
  const other = days.findLast((plan) => plan.day < until && plan.phase !== phase);
  return (other?.day ?? 0) + 1;
}

/** Adapts the program to how the user feels today: the next or the previous phase, a pause, or the end. */
export function adaptProgram(
  program: TherapyProgram,
  care: BodyCare,
  {
    feedback,
    now = new Date(),
    library = fitting(program.assessment),
  }: { feedback: Feeling; now?: Date; library?: Library },
): { program: TherapyProgram; changed: ProgramChange | null } {
  const today = dayKey(now);
  const day = Math.max(1, dayIndexFor(program, today));
  /** A program that the user has paused isn't adapted, but it ends once the region has healed. */
  const isResting = program.status === 'paused' && !program.pausedReason;
  if ((program.status !== 'active' && !isResting) || day > program.totalDays)
    return { program, changed: null };

  const severity = severityOf(care, program.region);
  // Whoever hasn't answered for days has gone on with the plan.
  const from = planOf(program, today)?.phase ?? program.phase;
  const phaseStartDay = from === program.phase ? program.phaseStartDay : firstDayOf(program, from, day);
  const logged = (to: Phase, changed: ProgramChange) =>
    [...program.adjustments, { at: localMoment(now), day, feedback, from, to, changed }].slice(
      -MOST_ADJUSTMENTS,
    );

  if (feedback !== 'worse' && isResolved(severity)) {
    const adjustments = logged(from, 'completed');
    return { program: { ...program, status: 'completed', adjustments }, changed: 'completed' };
  }
  if (isResting) return { program, changed: null };
  if ((severity ?? 0) >= SEVERE) {
    const paused = pauseProgram(program, 'severity', today);
    return { program: { ...paused, adjustments: logged(from, 'paused') }, changed: 'paused' };
  }

  const at = PHASES.indexOf(from);
  const isRipe = day - phaseStartDay + 1 >= (MIN_DAYS_IN_PHASE[from] ?? Number.POSITIVE_INFINITY);
  const step = feedback === 'worse' ? -1 : feedback === 'better' && isRipe ? 1 : 0;
  const phase = PHASES[clamp(at + step, 0, PHASES.length - 1)]!;
  const changed = phase === from ? 'hold' : feedback === 'worse' ? 'regress' : 'progress';
  const sameStreak = feedback === 'same' ? program.sameStreak + 1 : 0;
  const { restrictedRegions } = therapyScreening(program.assessment);
  const checks = programChecksFor(program, today);
  const hasBegun = Object.keys(checks).length > 0;
  const adapted = (plan: TherapyProgramDay): TherapyProgramDay => {
    const made = makeDay(plan.day, phase, program.region, severity, restrictedRegions, library);
    if (plan.day > day || !hasBegun) return made;
    // Nothing is added to a day that has begun. Whoever feels worse is only spared what has become too much.
    if (feedback !== 'worse') return plan;
    const exerciseIds = plan.exerciseIds.filter((id) => checks[id] || made.exerciseIds.includes(id));
    return { ...made, exerciseIds };
  };
  const stays = sameStreak >= NUDGE_AFTER || (severity ?? 0) >= program.baseline.severity;
  return {
    changed,
    program: {
      ...program,
      phase,
      phaseStartDay: phase === from ? phaseStartDay : day,
      sameStreak,
      professionalNudge: program.professionalNudge || (stays && day >= NUDGE_FROM_DAY),
      adjustments: logged(phase, changed),
      days: program.days.map((plan) => (plan.day < day ? plan : adapted(plan))),
    },
  };
}

/** The program of somebody who has noted a pregnancy since it began: from today on without what isn't for it. */
export function withPregnancyHeeded(
  program: TherapyProgram,
  known: KnownBody,
  today: DayKey = dayKey(),
): TherapyProgram {
  const { assessment: before, region, baseline } = program;
  const assessment = withKnown(before, known);
  if (before.history.includes('pregnant') || !assessment.history.includes('pregnant')) return program;
  const { restrictedRegions } = therapyScreening(assessment);
  const from = dayIndexFor(program, today);
  return {
    ...program,
    assessment,
    days: program.days.map((plan) =>
      plan.day < from
        ? plan
        : makeDay(plan.day, plan.phase, region, baseline.severity, restrictedRegions, fitting(assessment)),
    ),
  };
}

/** If the user pauses, there is no reason. After a pause for safety, only a new assessment continues the program. */
export const pauseProgram = (
  program: TherapyProgram,
  reason: TherapyProgram['pausedReason'] = null,
  today: DayKey = dayKey(),
): TherapyProgram => ({
  ...program,
  status: 'paused',
  pausedReason: reason,
  pausedOn: program.pausedOn ?? today,
  professionalNudge: program.professionalNudge || reason !== null,
});

/** Continues with the day on which the program was paused. The days in between don't count. */
export function resumeProgram(program: TherapyProgram, today: DayKey = dayKey()): TherapyProgram {
  if (program.status !== 'paused' || program.pausedReason) return program;
  const rested = Math.max(0, daysBetween(program.pausedOn ?? today, today));
  return { ...program, status: 'active', pausedOn: null, startDate: addDays(program.startDate, rested) };
}

export function finishProgram(
  program: TherapyProgram,
  care: BodyCare,
): { program: TherapyProgram; outcome: Outcome } {
  const severity = severityOf(care, program.region);
  const gained = program.baseline.severity - (severity ?? 0);
  const outcome = isResolved(severity)
    ? 'resolved'
    : gained >= 2
      ? 'improved'
      : gained <= -1
        ? 'worse'
        : 'same';
  return { program: { ...program, status: 'ended' }, outcome };
}

/**
 * Whether the next program for the same region should advise to see somebody from its first day on: the one before has
 * changed nothing. `care` holds what was told for the next one.
 */
export function hasChangedNothing(
  program: TherapyProgram,
  care: BodyCare,
  today: DayKey = dayKey(),
): boolean {
  const { outcome } = finishProgram(program, care);
  const day = dayIndexFor({ ...program, pausedOn: null }, today);
  return (
    (outcome === 'same' || outcome === 'worse') &&
    day <= BACK_WITHIN &&
    (program.professionalNudge || day >= NUDGE_FROM_DAY)
  );
}

/** The current streak and the longest one. The current one may end yesterday, because today isn't over yet. */
export function streakFrom(days: readonly DayKey[], today: DayKey): { current: number; longest: number } {
  const numbers = new Set(days.map(dayNumber));
  const runTo = (last: number) => {
    let length = 0;
    while (numbers.has(last - length)) length++;
    return length;
  };
  const now = dayNumber(today);
  const ends = [...numbers].filter((day) => !numbers.has(day + 1));
  return { current: runTo(now) || runTo(now - 1), longest: Math.max(0, ...ends.map(runTo)) };
}

export type TherapyProgramSummary = {
  active: boolean;
  dayIndex: number;
  totalDays: number;
  status: TherapyProgram['status'] | null;
  phase: Phase | null;
  todayDone: number;
  todayTotal: number;
  adherencePct: number;
  streak: { current: number; longest: number };
  needsReassess: boolean;
  professionalNudge: boolean;
};

export function programSummary(
  program: TherapyProgram | null,
  today: DayKey = dayKey(),
): TherapyProgramSummary {
  const totalDays = program?.totalDays ?? PROGRAM_TOTAL_DAYS;
  const dayIndex = program ? dayIndexFor(program, today) : 0;
  const { done, total } = program ? programProgressForDay(program, today) : { done: 0, total: 0 };
  const elapsed = Math.min(dayIndex, totalDays);
  const active = program?.status === 'active';
  return {
    active,
    dayIndex,
    totalDays,
    status: program?.status ?? null,
    phase: (program && (planOf(program, today)?.phase ?? program.phase)) ?? null,
    todayDone: done,
    todayTotal: total,
    adherencePct:
      program && elapsed ? Math.min(100, round((100 * program.completedDays.length) / elapsed)) : 0,
    streak: streakFrom(program?.completedDays ?? [], today),
    needsReassess: active && dayIndex > totalDays,
    professionalNudge: program?.professionalNudge ?? false,
  };
}
