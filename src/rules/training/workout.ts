import { type DayKey, dayKey, dayOf, daysBetween } from '#/core/days';
import { round } from '#/core/read';
import { isImperial } from '#/i18n/units';
import { incKgFor } from './engine';
import { exactKg, loadDisplay, loadToKg, type WorkoutLog } from './exercise';
import { type BestLift, bestE1RM, e1RM, e1rmSeries, lastEntryFor, lastSetHint } from './history';
import type { WorkoutSet } from './record';
import {
  type NextTarget,
  nextReps,
  nextTarget,
  type PlateLoading,
  parseRepRange,
  plateBreakdown,
} from './target';

type Units = 'imperial' | 'metric';

/** How much one tap adds to a weight, in the user's units. It is also what a mastered exercise grows by. */
export const loadStep = (units: Units): number => (isImperial(units) ? 5 : 2.5);

const MOST_SESSIONS = 12;

/** A muscle forgets: what is left of the last weight after so many days without the exercise. */
const AFTER_PAUSE = [
  { days: 84, share: 0.6 },
  { days: 28, share: 0.8 },
] as const;

/** What to begin with after a pause: less weight, or fewer repetitions of what is done without. */
function afterPause(sets: readonly WorkoutSet[], share: number, step: number): NextTarget | null {
  const last = nextTarget(sets, { isGentle: true }) ?? nextReps(sets, { isGentle: true });
  if (!last) return null;
  const { weightKg, reps } = last;
  return weightKg
    ? {
        weightKg: exactKg(Math.max(step, step * Math.floor((weightKg * share) / step))),
        reps,
        note: 'afterPause',
      }
    : { weightKg, reps: Math.max(1, round(reps * share)), note: 'afterPause' };
}

/** What earlier workouts tell of an exercise. It searches the whole log. */
export function exerciseSoFar(
  log: WorkoutLog,
  name: string,
  {
    repsTarget,
    units,
    plannedKg,
    isGentle,
    today = dayKey(),
  }: { repsTarget?: string; units: Units; plannedKg?: number; isGentle?: boolean; today?: DayKey },
) {
  const last = lastEntryFor(log, name);
  // A small muscle takes half a step.
  const step = loadToKg(loadStep(units) * (incKgFor(name) < 2.5 ? 0.5 : 1), units);
  const day = last && dayOf(last.date);
  const pause = day && AFTER_PAUSE.find(({ days }) => daysBetween(day, today) >= days);
  const range = parseRepRange(repsTarget);
  const heaviest = Math.max(0, ...(last?.sets ?? []).map(({ weightKg }) => weightKg ?? 0));
  // Whoever has written down more than they lifted last time wants to lift that.
  const isRaised = !pause && !isGentle && (plannedKg ?? 0) > heaviest;
  const planned: NextTarget | null = plannedKg
    ? { weightKg: plannedKg, reps: range?.repMin ?? 0, note: 'planned' }
    : null;
  return {
    hint: lastSetHint(log, name),
    target:
      !last || isRaised
        ? planned
        : pause
          ? afterPause(last.sets, pause.share, step)
          : (nextTarget(last.sets, { ...range, incKg: step, isGentle }) ??
            nextReps(last.sets, { isHeld: / s$/.test(repsTarget ?? ''), isGentle })),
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
    weightKg: before?.weightKg ?? (target?.weightKg || null),
    reps: before?.reps ?? (target?.reps || null) ?? parseRepRange(sets[at]?.repsTarget)?.repMin ?? null,
  };
}

/** The estimated weight for a single repetition. A set that isn't ticked doesn't count yet. */
const setMax = (set: WorkoutSet): number => (set.done ? (e1RM(set.weightKg, set.reps) ?? 0) : 0);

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
