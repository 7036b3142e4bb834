import { addDays, type DayKey, dayKey } from '#/core/days';
import {
  DEFAULT_LANDMARKS,
  SESSION_MUSCLE_RULES,
  SESSION_VOLUME_LANDMARKS,
  type VolumeLandmarks,
} from '#/data/training/muscles';
import { holdsWork, ruleFor, sessionDay, type WorkoutLog } from './exercise';

export type MuscleVolumeRow = VolumeLandmarks & {
  group: string;
  sets: number;
  status: 'low' | 'optimal' | 'high';
};

export const muscleGroupsFor = (name: string): string[] => [
  ...(ruleFor(SESSION_MUSCLE_RULES, name)?.groups ?? []),
];

const classifyVolume = (sets: number, { mev, mrv }: VolumeLandmarks): MuscleVolumeRow['status'] =>
  sets < mev ? 'low' : sets > mrv ? 'high' : 'optimal';

export type VolumeWindow = { today?: DayKey; weeks?: number };

/** Sets of each muscle group over the last weeks, by any table of groups and landmarks. */
export function volumeByMuscle(
  log: WorkoutLog,
  { today = dayKey(), weeks = 1 }: VolumeWindow,
  groupsFor: (name: string) => string[],
  landmarks: Record<string, VolumeLandmarks>,
): MuscleVolumeRow[] {
  const since = addDays(today, 1 - weeks * 7);
  // A session stamped by a clock that runs ahead still belongs to this week.
  const until = addDays(today, 1);
  const totals = new Map<string, number>();
  for (const session of log) {
    const day = sessionDay(session);
    if (!day || day < since || day > until) continue;
    for (const entry of session.entries) {
      const sets = entry.sets.filter(holdsWork).length;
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
