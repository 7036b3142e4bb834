import { type DayKey, dayOf, MINUTE, readDate } from '#/core/days';
import { clamp, isRecord, listOr, readNumber, readText, recordOr, round } from '#/core/read';
import { HC_EXERCISES, HC_WORKOUT } from '#/data/health/exercises';
import { inOrder, type WeightEntry } from '#/rules/body/record';
import { weighedOn } from '#/rules/body/weight';
import type { WorkoutSession } from '#/rules/training/record';
import { measured } from './day';
import type { HCExerciseSession } from './record';

const SOURCE = 'healthConnect';
const LONGEST_SESSION = 1440;

type Workouts = readonly WorkoutSession[] | null | undefined;

/** What a session is called: by its own title, else by the kind of exercise. */
export function hcExerciseFocus(code: unknown, title?: unknown): { key: string; es: string; en: string } {
  const [key, es, en] = HC_EXERCISES[readNumber(code) ?? 0] ?? HC_WORKOUT;
  const own = readText(title);
  return { key, es: own ?? es, en: own ?? en };
}

function minutesOf({ durationMin, startMs, endMs }: Record<string, unknown>): number {
  const [start, end] = [measured(startMs), measured(endMs)];
  const minutes = measured(durationMin) || (start && (end - start) / MINUTE);
  return clamp(round(minutes), 0, LONGEST_SESSION);
}

/** A session of another app as one of the workout log. It counts as done, though nobody knows its sets. */
export function sessionFromHCExercise(session: unknown): WorkoutSession | null {
  const exercise = recordOr(session);
  const id = readText(exercise.id);
  const began = readDate(measured(exercise.startMs) || measured(exercise.endMs) || null);
  if (!id || !began) return null;
  const { key, es, en } = hcExerciseFocus(exercise.exerciseType, exercise.title);
  const kcal = round(measured(exercise.kcal));
  return {
    id: `hc_${id}`,
    date: began.toISOString(),
    dayKey: '',
    focus: es,
    focusEn: en,
    focusKey: key,
    durationMin: minutesOf(exercise),
    source: SOURCE,
    entries: [{ name: es, restSec: 0, sets: [{ weightKg: null, reps: null, rpe: null, done: true }] }],
    ...(kcal > 0 && { kcal }),
  };
}

export const hasWorkoutId = (log: Workouts, id: unknown): boolean =>
  listOr<WorkoutSession>(log).some((session) => session?.id === id);

/** The store's sessions that the log doesn't hold yet. */
export function newHCSessions(log: Workouts, sessions: unknown): WorkoutSession[] {
  const found = new Map<string, WorkoutSession>();
  for (const session of listOr(sessions).map(sessionFromHCExercise)) {
    if (session && !found.has(session.id) && !hasWorkoutId(log, session.id)) found.set(session.id, session);
  }
  return [...found.values()];
}

type Span = { startMs: number; endMs: number };
type EnergyRecord = Span & { kcal: number };

const isSpan = (value: unknown): value is Span =>
  isRecord(value) && Number.isFinite(value.startMs) && Number.isFinite(value.endMs);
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
  const inOrderOfStart = listOr<HCExerciseSession>(sessions)
    .filter((session) => isSpan(session) && lengthOf(session) > 0)
    .sort((a, b) => a.startMs - b.startMs || lengthOf(b) - lengthOf(a));
  for (const session of inOrderOfStart) {
    const isKnown = kept.some(
      (known) =>
        known.exerciseType === session.exerciseType &&
        overlapOf(known, session) >= Math.min(lengthOf(known), lengthOf(session)) / 2,
    );
    if (!isKnown) kept.push({ ...session, kcal: 0 });
  }
  for (const burned of listOr<EnergyRecord>(energy)) {
    if (!isSpan(burned) || !measured(burned.kcal)) continue;
    const during = kept.find(({ startMs, endMs }) => startMs <= burned.startMs && burned.endMs <= endMs);
    if (during) during.kcal += burned.kcal;
  }
  return { sessions: kept.map((session) => ({ ...session, kcal: round(session.kcal) })) };
}

/** The local day of an instant; empty when it is none. */
export const localDayKeyMs = (ms: unknown): DayKey => (typeof ms === 'number' && dayOf(ms)) || '';

/** The weight log with the store's weight of a day on which nobody weighed themselves here. */
export function mergeHealthWeight(
  log: unknown,
  kg: unknown,
  { atMs, nowMs = Date.now() }: { atMs?: number; nowMs?: number } = {},
): { log: WeightEntry[]; inserted: boolean } {
  const entries = listOr<WeightEntry>(log);
  const known = entries.every(isRecord) ? entries : entries.filter(isRecord);
  const weight = round(measured(kg), 1);
  const moment = measured(atMs) || measured(nowMs);
  const day = moment && localDayKeyMs(moment);
  if (!weight || !day || known.some(weighedOn(day))) {
    return { log: known, inserted: false };
  }
  const entry = { dateISO: new Date(moment).toISOString(), kg: weight, source: SOURCE };
  return { log: inOrder([...known, entry]), inserted: true };
}
