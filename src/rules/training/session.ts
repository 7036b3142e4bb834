import { dayKey, dayOf, HOUR, MINUTE } from '#/core/days';
import {
  clamp,
  isRecord,
  readAmount,
  readFlag,
  readList,
  readText,
  recordsOf,
  round,
  textList,
  textOr,
} from '#/core/read';
import { sum } from '#/core/stats';
import { readOnce, readRecords } from '#/rules/readOnce';
import { dayExercises, MOST_MINUTES, USUAL_MINUTES } from './day';
import { exactKg, holdsWork } from './exercise';
import type { ExerciseDay, WorkoutEntry, WorkoutSession, WorkoutSet } from './record';

/** Twenty-five years at four sessions a week. Records are read from all of them, so none may go missing. */
const MOST_SESSIONS = 5000;

/** "3-4" is four sets, "" is three. */
function targetSets(sets: string): number {
  const [, first = '3', second = '0'] = /(\d+)(?:\s*[-–]\s*(\d+))?/.exec(sets) ?? [];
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

const TIMED = ['cardio', 'pilates'];

/** A walk or a class has no sets: it is done for so many minutes. Where sets are planned ("Burpees 4x15") they stay. */
export const isTimed = (day: ExerciseDay = {}): boolean =>
  TIMED.includes(day.type ?? '') && dayExercises(day).every(({ sets }) => !sets);

/** A session ready to be filled in, from a day of the weekly plan. */
export function startSession(
  day: ExerciseDay = {},
  { dayKey: weekday = '', now = new Date() }: { dayKey?: string; now?: Date } = {},
): WorkoutSession {
  const { type = '', focus = '', duration = 0, warmup, finisher } = day;
  const date = now.toISOString();
  const known = { id: sessionId(date), date, dayKey: weekday, focus };
  if (isTimed(day)) {
    const names = dayExercises(day).map(({ name }) => name);
    const entries = [{ name: names.join(', ') || focus || type, restSec: 0, sets: [emptySet('')] }];
    return { ...known, durationMin: duration || USUAL_MINUTES, isTimed: true, entries };
  }
  return {
    ...known,
    durationMin: duration,
    ...(warmup?.length && { warmup }),
    ...(finisher && { finisher }),
    entries: dayExercises(day).map(({ name, sets, reps, restSec, weightKg }) => ({
      name,
      restSec,
      ...(weightKg && { plannedKg: weightKg }),
      sets: Array.from({ length: targetSets(sets) }, () => emptySet(reps)),
    })),
  };
}

const doneSets = ({ sets }: WorkoutEntry) => sets.filter(({ done }) => done);

/** Whether anything was done or typed in a session that would be lost with it. */
export const isBegun = ({ entries }: WorkoutSession): boolean =>
  entries.some(({ sets }) => sets.some((set) => set.done || holdsWork(set)));

/** Whether an unfinished session is simply gone on with: one of today, or of last night. */
export function isUnderway(session: WorkoutSession | null | undefined, now: Date = new Date()): boolean {
  if (!session || !isBegun(session)) return false;
  return dayOf(session.date) === dayKey(now) || now.getTime() - Date.parse(session.date) < 12 * HOUR;
}

/** Nobody rests as long between two sets: the workout was over, or left lying. */
const LONGEST_PAUSE = 45 * MINUTE;

/**
 * The session without a long pause since its last set: its beginning moves on by as much. Before the first tick nothing
 * is taken off, because some people tick all sets at the end.
 */
function withoutPause(session: WorkoutSession, now: Date): WorkoutSession {
  const { startedAtMs, lastTickMs } = session;
  const pause = lastTickMs ? now.getTime() - lastTickMs : 0;
  return startedAtMs && pause > LONGEST_PAUSE ? { ...session, startedAtMs: startedAtMs + pause } : session;
}

/** Notes that a set was ticked just now. */
export const withTick = (session: WorkoutSession, now: Date = new Date()): WorkoutSession => ({
  ...withoutPause(session, now),
  lastTickMs: now.getTime(),
});

/**
 * How long a session has taken, in whole minutes. It is as long as planned where it was left lying for hours, or entered
 * afterwards: nobody does more sets than minutes.
 */
export function sessionMinutes(session: WorkoutSession, now: Date): number {
  const { startedAtMs, durationMin } = withoutPause(session, now);
  const planned = durationMin ?? 0;
  if (!startedAtMs) return planned;
  const minutes = Math.max(1, round((now.getTime() - startedAtMs) / MINUTE));
  if (minutes > MOST_MINUTES) return planned || MOST_MINUTES;
  return session.entries.flatMap(doneSets).length > minutes ? planned || minutes : minutes;
}

/** Kilograms times repetitions over the sets that were done. */
export const sessionVolume = ({ entries }: WorkoutSession): number =>
  round(sum(entries.flatMap(doneSets).map(({ weightKg, reps }) => (weightKg ?? 0) * (reps ?? 0))));

function readSet({ weightKg, reps, rpe }: Record<string, unknown>): WorkoutSet {
  const kg = readAmount(weightKg);
  return { weightKg: kg === null ? null : exactKg(kg), reps: readAmount(reps), rpe: readAmount(rpe) };
}

/** The log with what was done of a session in front; the same log when nothing was. */
export function saveSession(
  log: WorkoutSession[],
  { isTimed: _, lastTickMs: _tick, warmup: _before, finisher: _after, ...session }: WorkoutSession,
): WorkoutSession[] {
  const entries = session.entries
    .map((entry) => ({ name: entry.name, restSec: entry.restSec, sets: doneSets(entry).map(readSet) }))
    .filter(({ sets }) => sets.length);
  if (!entries.length) return log;
  return [{ ...session, entries, volume: sessionVolume(session) }, ...log].slice(0, MOST_SESSIONS);
}

const readEntry = (entry: Record<string, unknown>): WorkoutEntry | null => {
  const name = readText(entry.name);
  if (!name) return null;
  const sets = recordsOf(entry.sets).filter(({ done }) => done !== false);
  return { name, restSec: round(readAmount(entry.restSec) ?? 0), sets: sets.map(readSet) };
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
  isAbsentOr((timed) => typeof timed === 'boolean')(session.isTimed) &&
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
    isTimed: readFlag(session.isTimed),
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

/** A session that is under way: also the sets that are still to be done belong to it. */
export function readBegunSession(value: unknown): WorkoutSession | null {
  if (!isRecord(value) || !Array.isArray(value.entries)) return null;
  const session = readSession({ ...value, date: textOr(value.date, new Date().toISOString()), entries: [] });
  const entries = readList(value.entries, (entry): WorkoutEntry | null => {
    const sets = recordsOf(entry.sets).map(({ repsTarget, done, ...set }) => ({
      ...readSet(set),
      repsTarget: textOr(repsTarget),
      done: done === true,
    }));
    const known = readEntry(entry);
    const plannedKg = readAmount(entry.plannedKg);
    return known && { ...known, sets, ...(plannedKg && { plannedKg }) };
  });
  const lastTickMs = readAmount(value.lastTickMs);
  const warmup = textList(value.warmup);
  const finisher = readText(value.finisher);
  return (
    session && {
      ...session,
      entries,
      ...(lastTickMs && { lastTickMs }),
      ...(warmup.length && { warmup }),
      ...(finisher && { finisher }),
    }
  );
}

export const readWorkoutSession = (value: unknown): WorkoutSession | null =>
  isRecord(value) ? readSession(value) : null;
