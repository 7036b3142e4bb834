import { clamp, round } from '#/core/read';
import { exactKg } from './exercise';
import type { WorkoutSet } from './record';

export function parseRepRange(text = ''): { repMin: number; repMax: number } | null {
  const match = /(\d+)(?:\s*[-–]\s*(\d+))?/.exec(text);
  const first = Number(match?.[1] ?? 0);
  if (!first) return null;
  const second = Number(match?.[2] ?? 0) || first;
  return { repMin: Math.min(first, second), repMax: Math.max(first, second) };
}

export type NextTarget = {
  /** 0 for what is done with one's own weight. */
  weightKg: number;
  reps: number;
  note: 'increaseLoad' | 'holdRpe' | 'addRep' | 'keep' | 'planned' | 'afterPause';
};

/** From this effort on, a set was too hard to add weight to. */
const HARD = 9.5;

/** What to aim for after these sets: more repetitions up to the top of the range, then more weight. */
export function nextTarget(
  sets: readonly WorkoutSet[],
  {
    repMin = 8,
    repMax: top = repMin + 4,
    incKg = 2.5,
    isGentle = false,
  }: { repMin?: number; repMax?: number; incKg?: number; isGentle?: boolean } = {},
): NextTarget | null {
  const counted = sets.filter(
    (set): set is WorkoutSet & { weightKg: number; reps: number } => !!set.weightKg && !!set.reps,
  );
  if (!counted.length) return null;
  const weightKg = Math.max(...counted.map((set) => set.weightKg));
  const fewest = Math.min(...counted.map(({ reps }) => reps));
  // Whoever must not strain themselves does what they did, and no more.
  if (isGentle) return { weightKg, reps: fewest, note: 'keep' };
  const isMastered = counted.every((set) => set.weightKg === weightKg && set.reps >= top);
  if (!isMastered) return { weightKg, reps: clamp(fewest + 1, repMin, top), note: 'addRep' };
  if (counted.some(({ rpe }) => (rpe ?? 0) >= HARD)) return { weightKg, reps: top, note: 'holdRpe' };
  return { weightKg: exactKg(weightKg + incKg), reps: repMin, note: 'increaseLoad' };
}

/** The same without a weight: one repetition more than last time, or five seconds of what is held. */
export function nextReps(
  sets: readonly WorkoutSet[],
  { isHeld = false, isGentle = false }: { isHeld?: boolean; isGentle?: boolean } = {},
): NextTarget | null {
  const done = sets.flatMap(({ reps }) => reps || []);
  if (!done.length) return null;
  const fewest = Math.min(...done);
  return isGentle
    ? { weightKg: 0, reps: fewest, note: 'keep' }
    : { weightKg: 0, reps: fewest + (isHeld ? 5 : 1), note: 'addRep' };
}

export const PLATES_KG: readonly number[] = [25, 20, 15, 10, 5, 2.5, 1.25];
export const PLATES_LB: readonly number[] = [45, 35, 25, 10, 5, 2.5];

export type PlateLoading = {
  perSide: { plate: number; count: number }[];
  /** In the unit that was asked for. */
  achievableKg: number;
  leftoverKg: number;
};

const MOST_PLATES = 50;

/** Which plates to put on each side of the bar. Every value is in the unit asked for. */
export function plateBreakdown(
  total: number,
  { unit = 'kg' }: { unit?: 'kg' | 'lb' } = {},
): PlateLoading | null {
  const [bar, sizes] = unit === 'lb' ? [45, PLATES_LB] : [20, PLATES_KG];
  const side = round((total - bar) / 2, 2);
  if (side <= 0) return null;
  let left = side;
  const perSide = sizes
    .map((plate) => {
      const count = Math.min(MOST_PLATES, Math.floor(round(left / plate, 6)));
      left = round(left - count * plate, 2);
      return { plate, count };
    })
    .filter(({ count }) => count);
  return { perSide, achievableKg: round(bar + 2 * (side - left), 2), leftoverKg: left };
}

export const restSuggestion = (seconds: number): number => (seconds ? clamp(seconds, 10, 600) : 120);
