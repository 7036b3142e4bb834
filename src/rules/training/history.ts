import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { epley, holdsWork, normExercise, type WorkoutLog } from './exercise';
import type { WorkoutEntry, WorkoutSession, WorkoutSet } from './record';

export type BestLift = {
  /** In whole kilograms, by which records are compared. */
  e1rm: number;
  /** The same, not rounded: whoever lifts pounds reads it in whole pounds. */
  exact: number;
  weightKg: number;
  reps: number;
  date: string;
  name: string;
};

/** An exercise in one session. */
type Trained = { date: string; entries: WorkoutEntry[] };

/**
 * The set with the highest estimated maximum, the first of equals. Sessions never change, so this is worked out once
 * for each.
 */
const bestOf = rememberFor(({ date, entries }: Trained): BestLift | null => {
  let best: BestLift | null = null;
  for (const { name, sets } of entries) {
    for (const { weightKg, reps } of sets) {
      const e1rm = e1RM(weightKg, reps);
      if (e1rm === null || (best && e1rm <= best.e1rm)) continue;
      best = { e1rm, exact: epley(weightKg, reps)!, weightKg: weightKg!, reps: reps!, date, name };
    }
  }
  return best;
});

/** What was trained in a session, by exercise. */
const exercisesOf = rememberFor(({ date, entries }: WorkoutSession): Map<string, Trained> => {
  const exercises = new Map<string, Trained>();
  for (const entry of entries) {
    const key = normExercise(entry.name);
    const trained = exercises.get(key);
    if (trained) trained.entries.push(entry);
    else if (key) exercises.set(key, { date, entries: [entry] });
  }
  return exercises;
});

/** The sessions with an exercise, newest first. */
function* sessionsOf(log: WorkoutLog, name: string): Generator<Trained> {
  const key = normExercise(name);
  for (const session of log) {
    const trained = exercisesOf(session).get(key);
    if (trained) yield trained;
  }
}

export type LastEntry = { name: string; date: string; sets: WorkoutSet[] };

/** What was done of an exercise the last time it was trained. */
export function lastEntryFor(log: WorkoutLog, name: string): LastEntry | null {
  for (const { date, entries } of sessionsOf(log, name)) {
    const entry = entries[0]!;
    const sets = entry.sets.filter(holdsWork);
    if (sets.length) return { name: entry.name, date, sets };
  }
  return null;
}

export function lastSetHint(
  log: WorkoutLog,
  name: string,
): { weightKg: number | null; reps: number | null; date: string } | null {
  const last = lastEntryFor(log, name);
  if (!last) return null;
  const { weightKg, reps } = last.sets.reduce((best, set) =>
    (set.weightKg ?? 0) > (best.weightKg ?? 0) ? set : best,
  );
  return { weightKg, reps, date: last.date };
}

/** The estimated weight for a single repetition, in whole kilograms. */
export function e1RM(weightKg: number | null, reps: number | null): number | null {
  const estimate = epley(weightKg, reps);
  return estimate === null ? null : round(estimate);
}

/** The better of two; of equals the one that stood already. */
const better = (best: BestLift | null, next: BestLift | null) =>
  next && (!best || next.e1rm > best.e1rm) ? next : best;

export function bestE1RM(log: WorkoutLog, name: string): BestLift | null {
  let top: BestLift | null = null;
  for (const trained of sessionsOf(log, name)) top = better(top, bestOf(trained));
  return top;
}

/** Whether a set beats everything that the log holds of the exercise. */
export function isPR(log: WorkoutLog, name: string, { weightKg, reps }: WorkoutSet): boolean {
  const e1rm = e1RM(weightKg, reps);
  return e1rm !== null && e1rm > (bestE1RM(log, name)?.e1rm ?? Number.NEGATIVE_INFINITY);
}

/** The best estimate of each of the last sessions, oldest first. */
export function e1rmSeries(
  log: WorkoutLog,
  name: string,
  { limit = 12 }: { limit?: number } = {},
): Pick<BestLift, 'date' | 'e1rm' | 'exact'>[] {
  const points: Pick<BestLift, 'date' | 'e1rm' | 'exact'>[] = [];
  for (const session of sessionsOf(log, name)) {
    if (points.length >= limit) break;
    const best = bestOf(session);
    if (best) points.push({ date: best.date, e1rm: best.e1rm, exact: best.exact });
  }
  return points.reverse();
}

const bestOfAll = rememberFor((log: WorkoutLog): BestLift[] => {
  const tops = new Map<string, BestLift | null>();
  for (const session of log) {
    for (const [key, trained] of exercisesOf(session)) {
      tops.set(key, better(tops.get(key) ?? null, bestOf(trained)));
    }
  }
  return [...tops.values()].filter((best) => best !== null);
});

/** The exercises whose best of all time lies in the last days, the heaviest first. */
export function prSummary(
  log: WorkoutLog,
  { sinceDays = 30, today = dayKey() }: { sinceDays?: number; today?: DayKey } = {},
): { name: string; e1rm: number; date: string }[] {
  const since = addDays(today, -sinceDays);
  return bestOfAll(log)
    .filter(({ date }) => (dayOf(date) ?? '') >= since)
    .sort((a, b) => b.e1rm - a.e1rm)
    .map(({ name, e1rm, date }) => ({ name, e1rm, date }));
}
