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
import { readOnce } from '#/rules/readOnce';
import { dayExercises } from './day';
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

/** A session ready to be filled in, from a day of the weekly plan. */
export function startSession(
  day: unknown,
  { dayKey: weekday = '', nowISO = '' }: { dayKey?: string; nowISO?: string } = {},
): WorkoutSession {
  const plan = recordOr(day);
  return {
    id: sessionId(nowISO),
    date: nowISO,
    dayKey: weekday,
    focus: textOr(plan.focus),
    durationMin: readNumber(plan.duration) ?? 0,
    entries: dayExercises(plan).map(({ name, sets, reps, restSec }) => ({
      name,
      restSec,
      sets: Array.from({ length: targetSets(sets) }, () => emptySet(reps)),
    })),
  };
}

const doneSets = (entry: WorkoutEntry) => setsOf(entry).filter(({ done }) => done);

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
export function saveSession(log: WorkoutLog, session: WorkoutSession): WorkoutSession[] {
  const known = listOr<WorkoutSession>(log);
  if (!sessionHasWork(session)) return known;
  const entries = entriesOf(session)
    .map((entry) => ({ name: entry.name, restSec: entry.restSec ?? 0, sets: doneSets(entry).map(keptSet) }))
    .filter(({ sets }) => sets.length);
  return [{ ...session, entries, volume: sessionVolume(session) }, ...known].slice(0, MOST_SESSIONS);
}

const readEntry = (value: unknown): WorkoutEntry | null => {
  const entry = recordOr(value);
  const name = readText(entry.name);
  return name
    ? {
        name,
        restSec: round(readAmount(entry.restSec) ?? 0),
        sets: setsOf(entry)
          .filter(({ done }) => done !== false)
          .map(keptSet),
      }
    : null;
};

const readRecord = readOnce((session): WorkoutSession | null => {
  const date = textOr(session.date);
  const entries = listOr(session.entries)
    .map(readEntry)
    .filter((entry) => entry !== null);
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
});

export const readWorkoutSession = (value: unknown): WorkoutSession | null =>
  isRecord(value) ? readRecord(value) : null;
