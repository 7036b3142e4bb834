import { addDays, dayKey } from '#/core/days';
import { readNumber, recordsOf, round } from '#/core/read';
import {
  DEFAULT_LANDMARKS,
  SESSION_MUSCLE_RULES,
  SESSION_VOLUME_LANDMARKS,
  type VolumeLandmarks,
} from '#/data/training/muscles';
import { entriesOf, holdsWork, positiveOr, ruleFor, sessionDay, setsOf, type WorkoutLog } from './exercise';

export type MuscleVolumeRow = VolumeLandmarks & {
  group: string;
  sets: number;
  status: 'low' | 'optimal' | 'high';
};

export const muscleGroupsFor = (name: unknown): string[] => [
  ...(ruleFor(SESSION_MUSCLE_RULES, name)?.groups ?? []),
];

export function classifyVolume(
  sets: unknown,
  { mev, mrv }: Partial<VolumeLandmarks> = DEFAULT_LANDMARKS,
): MuscleVolumeRow['status'] {
  const done = readNumber(sets) ?? 0;
  if (done < (mev ?? DEFAULT_LANDMARKS.mev)) return 'low';
  return done > (mrv ?? DEFAULT_LANDMARKS.mrv) ? 'high' : 'optimal';
}

export type VolumeWindow = { nowMs?: number; weeks?: number };

/** Sets of each muscle group over the last weeks, by any table of groups and landmarks. */
export function volumeByMuscle(
  log: WorkoutLog,
  { nowMs, weeks }: VolumeWindow,
  groupsFor: (name: unknown) => string[],
  landmarks: Record<string, VolumeLandmarks>,
): MuscleVolumeRow[] {
  const today = dayKey(Number.isFinite(nowMs) ? nowMs : Date.now());
  const since = addDays(today, 1 - Math.max(1, round(positiveOr(weeks, 1) * 7)));
  // A session stamped by a clock that runs ahead still belongs to this week.
  const until = addDays(today, 1);
  const totals = new Map<string, number>();
  for (const session of recordsOf(log)) {
    const day = sessionDay(session);
    if (!day || day < since || day > until) continue;
    for (const entry of entriesOf(session)) {
      const sets = setsOf(entry).filter(holdsWork).length;
      for (const group of sets ? groupsFor(entry.name) : [])
        totals.set(group, (totals.get(group) ?? 0) + sets);
    }
  }
  return [...totals]
    .map(([group, sets]) => {
      const known = landmarks[group] ?? DEFAULT_LANDMARKS;
      return { group, sets, status: classifyVolume(sets, known), ...known };
    })
    .sort((a, b) => b.sets - a.sets || (a.group < b.group ? -1 : 1));
}

export const weeklyMuscleVolume = (log: WorkoutLog, options: VolumeWindow = {}): MuscleVolumeRow[] =>
  volumeByMuscle(log, options, muscleGroupsFor, SESSION_VOLUME_LANDMARKS);
