import {
  clamp,
  isRecord,
  listOr,
  readAmount,
  readNumber,
  readText,
  recordOr,
  round,
  textOr,
} from '#/core/read';
import { readOnce, readRecords } from '#/rules/readOnce';
import { dayExercises, USUAL_MINUTES } from './day';
import { entriesOf, exactKg, setsOf, type WorkoutLog } from './exercise';
import type { WorkoutEntry, WorkoutSession, WorkoutSet } from './record';

/** Twenty-five years at four sessions a week. Records are read from all of them, so none may go missing. */
const MOST_SESSIONS = 5000;

/** "3-4" is four sets, "" is three. */
function targetSets(sets: unknown): number {
  const [, first = '3', second = '0'] = /(\d+)(?:\s*[-–]\s*(\d+))?/.exec(textOr(sets)) ?? [];
  return clamp(Math.max(Number(first), Number(second)) || 3, 1, 10);
}

const emptySet = (repsTarget: string): WorkoutSet => ({
  weightKg: null,
  reps: null,
  repsTarget,
  rpe: null,
  done: false,
});

const sessionId = (date: string) => `wk_${date.replace(/\D/g, '').slice(-10) || 'x'}`;

const TIMED: readonly unknown[] = ['cardio', 'pilates'];

/** A walk or a class has no sets: it is done for so many minutes. Where sets are planned ("Burpees 4x15") they stay. */
export const isTimed = (day: unknown): boolean =>
  TIMED.includes(recordOr(day).type) && dayExercises(day).every(({ sets }) => !sets);

/** A session ready to be filled in, from a day of the weekly plan. */
export function startSession(
  day: unknown,
  { dayKey: weekday = '', nowISO = '' }: { dayKey?: string; nowISO?: string } = {},
): WorkoutSession {
  const plan = recordOr(day);
  const planned = readNumber(plan.duration) ?? 0;
  const known = { id: sessionId(nowISO), date: nowISO, dayKey: weekday, focus: textOr(plan.focus) };
  if (isTimed(plan)) {
    const names = dayExercises(plan).map(({ name }) => name);
    const name = names.join(', ') || known.focus || textOr(plan.type);
    const entries = [{ name, restSec: 0, sets: [emptySet('')] }];
    return { ...known, durationMin: planned || USUAL_MINUTES, isTimed: true, entries };
  }
  return {
    ...known,
    durationMin: planned,
    entries: dayExercises(plan).map(({ name, sets, reps, restSec }) => ({
      name,
      restSec,
      sets: Array.from({ length: targetSets(sets) }, () => emptySet(reps)),
    })),
  };
}

const doneSets = (entry: WorkoutEntry) => setsOf(entry).filter(({ done }) => done);

/** Whether anything was done or typed in a session that would be lost with it. */
export const isBegun = (session: unknown): boolean =>
  entriesOf(session)
    .flatMap(setsOf)
    .some(({ done, weightKg, reps }) => done || (weightKg ?? reps ?? null) !== null);

/** Nobody trains longer at a stretch: what takes longer was left lying, and gone on with. */
const LONGEST_MINUTES = 240;

/** How long a session has taken, in whole minutes; as long as planned, where it was left lying for hours. */
export function sessionMinutes({ startedAtMs, durationMin }: WorkoutSession, now: number): number {
  const planned = durationMin ?? 0;
  if (!startedAtMs) return planned;
  const minutes = Math.max(1, round((now - startedAtMs) / 60_000));
  return minutes <= LONGEST_MINUTES ? minutes : planned || LONGEST_MINUTES;
}

export const sessionHasWork = (session: unknown): boolean =>
  entriesOf(session).some((entry) => doneSets(entry).length > 0);

/** Kilograms times repetitions over the sets that were done. */
export const sessionVolume = (session: unknown): number =>
  round(
    entriesOf(session)
      .flatMap(doneSets)
      .reduce(
        (total, { weightKg, reps }) => total + (readAmount(weightKg) ?? 0) * (readAmount(reps) ?? 0),
        0,
      ),
  );

export function keptSet({ weightKg, reps, rpe }: Record<string, unknown>): WorkoutSet {
  const kg = readAmount(weightKg);
  return { weightKg: kg === null ? null : exactKg(kg), reps: readAmount(reps), rpe: readAmount(rpe) };
}

/** The log with what was done of a session in front; the same log when nothing was. */
export function saveSession(log: WorkoutLog, { isTimed: _, ...session }: WorkoutSession): WorkoutSession[] {
  const known = listOr<WorkoutSession>(log);
  if (!sessionHasWork(session)) return known;
  const entries = entriesOf(session)
    .map((entry) => ({ name: entry.name, restSec: entry.restSec ?? 0, sets: doneSets(entry).map(keptSet) }))
    .filter(({ sets }) => sets.length);
  return [{ ...session, entries, volume: sessionVolume(session) }, ...known].slice(0, MOST_SESSIONS);
}

const readEntry = (entry: Record<string, unknown>): WorkoutEntry | null => {
  const name = readText(entry.name);
  if (!name) return null;
  const sets = setsOf(entry).filter(({ done }) => done !== false);
  return { name, restSec: round(readAmount(entry.restSec) ?? 0), sets: sets.map(keptSet) };
};

const isText = (value: unknown) => typeof value === 'string';
const isAmount = (value: unknown) => typeof value === 'number' && value >= 0 && value < 1e9;
const isKnown = (value: unknown) => value === null || isAmount(value);
const isAbsentOr = (holds: (value: unknown) => boolean) => (value: unknown) =>
  value === undefined || holds(value);

const isWholeSet = (set: WorkoutSet) =>
  isRecord(set) &&
  isKnown(set.weightKg) &&
  isKnown(set.reps) &&
  isKnown(set.rpe) &&
  !('done' in set || 'repsTarget' in set);

const isWholeEntry = (entry: WorkoutEntry) =>
  isRecord(entry) &&
  isText(entry.name) &&
  entry.name !== '' &&
  isAmount(entry.restSec) &&
  Array.isArray(entry.sets) &&
  entry.sets.every(isWholeSet);

/** The sessions of ten years are read when the app starts; those that were saved by it are told at a glance. */
const isWhole = (session: Record<string, unknown>) =>
  isText(session.id) &&
  session.id !== '' &&
  isText(session.date) &&
  session.date !== '' &&
  isText(session.dayKey) &&
  isText(session.focus) &&
  isAmount(session.durationMin) &&
  [session.volume, session.startedAtMs, session.kcal].every(isAbsentOr(isAmount)) &&
  [session.dayType, session.source, session.focusEn, session.focusKey].every(isAbsentOr(isText)) &&
  Array.isArray(session.entries) &&
  session.entries.every(isWholeEntry);

const readSession = readOnce((session): WorkoutSession | null => {
  const date = textOr(session.date);
  const entries = readRecords(session.entries, readEntry);
  if (!date && !entries.length) return null;
  const optional = {
    volume: readAmount(session.volume),
    startedAtMs: readAmount(session.startedAtMs),
    dayType: readText(session.dayType),
    source: readText(session.source),
    focusEn: readText(session.focusEn),
    focusKey: readText(session.focusKey),
    kcal: readAmount(session.kcal),
  };
  return {
    id: textOr(session.id, sessionId(date)),
    date,
    dayKey: textOr(session.dayKey),
    focus: textOr(session.focus),
    durationMin: readAmount(session.durationMin) ?? 0,
    entries,
    ...Object.fromEntries(Object.entries(optional).filter(([, value]) => value !== null)),
  };
}, isWhole);

export const readWorkoutSession = (value: unknown): WorkoutSession | null =>
  isRecord(value) ? readSession(value) : null;
