import { isImperial } from '#/i18n/units';
import { loadDisplay, loadToKg, type WorkoutLog } from './exercise';
import { type BestLift, bestE1RM, e1RM, e1rmSeries, lastEntryFor, lastSetHint } from './history';
import type { WorkoutSet } from './record';
import { type NextTarget, nextTarget, type PlateLoading, parseRepRange, plateBreakdown } from './target';

type Units = 'imperial' | 'metric';

/** How much one tap adds to a weight, in the user's units. It is also what a mastered exercise grows by. */
export const loadStep = (units: Units): number => (isImperial(units) ? 5 : 2.5);

const MOST_SESSIONS = 12;

/** What earlier workouts tell of an exercise. It searches the whole log. */
export function exerciseSoFar(
  log: WorkoutLog,
  name: string,
  {
    repsTarget,
    units,
    plannedKg,
    isGentle,
  }: { repsTarget?: string; units: Units; plannedKg?: number; isGentle?: boolean },
) {
  const last = lastEntryFor(log, name);
  const range = parseRepRange(repsTarget);
  const planned: NextTarget | null = plannedKg
    ? { weightKg: plannedKg, reps: range?.repMin ?? 0, note: 'planned' }
    : null;
  return {
    hint: lastSetHint(log, name),
    target: !last
      ? planned
      : nextTarget(last.sets, { ...range, incKg: loadToKg(loadStep(units), units), isGentle }),
    best: bestE1RM(log, name),
    series: e1rmSeries(log, name, { limit: MOST_SESSIONS }),
  };
}

/** What a set will probably be: the same as the one before it, or else what is planned for today. */
export function expectedSet(
  sets: readonly WorkoutSet[],
  at: number,
  target: NextTarget | null,
): Pick<WorkoutSet, 'weightKg' | 'reps'> {
  const before = sets.slice(0, at).findLast((set) => set.weightKg !== null || set.reps !== null);
  return {
    weightKg: before?.weightKg ?? target?.weightKg ?? null,
    reps: before?.reps ?? (target?.reps || null) ?? parseRepRange(sets[at]?.repsTarget)?.repMin ?? null,
  };
}

/** The estimated weight for a single repetition. A set that isn't ticked doesn't count yet. */
export const setMax = (set: WorkoutSet): number => (set.done ? (e1RM(set.weightKg, set.reps) ?? 0) : 0);

/** Whether a set beats all earlier workouts, and is the first of today's best. A first workout beats nothing. */
export const isNewRecord = (set: WorkoutSet, sets: readonly WorkoutSet[], best: BestLift | null): boolean =>
  best !== null &&
  setMax(set) > best.e1rm &&
  set === sets.find((one) => sets.every((other) => setMax(other) <= setMax(one)));

/** The plates for the next open set, in the user's units. */
export function platesForNext(
  sets: readonly WorkoutSet[],
  target: NextTarget | null,
  units: Units,
): PlateLoading | null {
  const kg = sets.find((set) => !set.done)?.weightKg || target?.weightKg;
  return kg ? plateBreakdown(loadDisplay(kg, units), { unit: isImperial(units) ? 'lb' : 'kg' }) : null;
}

/** One more set like the last one, still to be done. */
export function withOneMore(sets: readonly WorkoutSet[]): WorkoutSet[] {
  const { weightKg = null, repsTarget = '' } = sets.at(-1) ?? {};
  return [...sets, { weightKg, repsTarget, reps: null, rpe: null, done: false }];
}
