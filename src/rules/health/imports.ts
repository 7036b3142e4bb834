import { dayKey, MINUTE } from '#/core/days';
import { clamp, round } from '#/core/read';
import { HC_EXERCISES, HC_WORKOUT } from '#/data/health/exercises';
import { inOrder, type WeightEntry } from '#/rules/body/record';
import { weighedOn } from '#/rules/body/weight';
import type { WorkoutSession } from '#/rules/training/record';

import type { HCExerciseSession } from './record';

const SOURCE = 'healthConnect';
const LONGEST_SESSION = 1440;

/** A session of another app as one of the workout log. It counts as done, though nobody knows its sets. */
export function sessionFromHCExercise(exercise: HCExerciseSession): WorkoutSession {
  const { id, exerciseType, title, startMs, endMs, kcal } = exercise;
  const [key, es, en] = HC_EXERCISES[exerciseType] ?? HC_WORKOUT;
  const own = title.trim();
  return {
    id: `hc_${id}`,
    date: new Date(startMs).toISOString(),
    dayKey: '',
    focus: own || es,
    focusEn: own || en,
    focusKey: key,
    durationMin: clamp(round((endMs - startMs) / MINUTE), 0, LONGEST_SESSION),
    source: SOURCE,
    entries: [{ name: own || es, restSec: 0, sets: [{ weightKg: null, reps: null, rpe: null, done: true }] }],
    ...(kcal > 0 && { kcal: round(kcal) }),
  };
}

/** The store's sessions that the log doesn't hold yet. */
export function newHCSessions(
  log: readonly WorkoutSession[],
  sessions: readonly HCExerciseSession[],
): WorkoutSession[] {
  const known = new Set(log.map(({ id }) => id));
  return sessions.map(sessionFromHCExercise).filter(({ id }) => !known.has(id) && known.add(id));
}

type Span = { startMs: number; endMs: number };
type EnergyRecord = Span & { kcal: number };

const lengthOf = ({ startMs, endMs }: Span): number => endMs - startMs;
const overlapOf = (a: Span, b: Span): number =>
  Math.max(0, Math.min(a.endMs, b.endMs) - Math.max(a.startMs, b.startMs));

/**
 * The watch and the phone often record the same run. Of two sessions of a kind that share at least half of the
 * shorter one, the first stays; energy goes to the session within which it was burned.
 */
export function resolveHCSessions(
  sessions: readonly HCExerciseSession[],
  energy: readonly EnergyRecord[] = [],
): { sessions: HCExerciseSession[] } {
  const kept: HCExerciseSession[] = [];
  const inOrderOfStart = [...sessions].sort((a, b) => a.startMs - b.startMs || lengthOf(b) - lengthOf(a));
  for (const session of inOrderOfStart) {
    const isKnown = kept.some(
      (known) =>
        known.exerciseType === session.exerciseType &&
        overlapOf(known, session) >= Math.min(lengthOf(known), lengthOf(session)) / 2,
    );
    if (!isKnown) kept.push({ ...session, kcal: 0 });
  }
  for (const burned of energy) {
    const during = kept.find(({ startMs, endMs }) => startMs <= burned.startMs && burned.endMs <= endMs);
    if (during) during.kcal += burned.kcal;
  }
  return { sessions: kept.map((session) => ({ ...session, kcal: round(session.kcal) })) };
}

/** The weight log with the store's weight of a day on which nobody weighed themselves here; else the same log. */
export const mergeHealthWeight = (log: WeightEntry[], kg: number, atMs: number): WeightEntry[] =>
  kg > 0 && !log.some(weighedOn(dayKey(atMs)))
    ? inOrder([...log, { dateISO: new Date(atMs).toISOString(), kg: round(kg, 1), source: SOURCE }])
    : log;
