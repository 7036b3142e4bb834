import { isRecord } from '#/core/read';
import type { WorkoutSession } from '#/rules/training/record';
import { createStored } from '#/storage/stored';

/** A workout that has begun. It stays as it was left, whatever happens to the app meanwhile. */
export type WorkoutDraft = {
  session: WorkoutSession;
  /** When the rest between two sets is over, and how long it is in all. */
  restUntil?: number;
  restSec?: number;
};

export const workoutDraft = createStored<WorkoutDraft | null>({
  key: '@gavro:workoutDraft',
  initial: null,
  read: (stored) =>
    isRecord(stored) && isRecord(stored.session) && Array.isArray(stored.session.entries)
      ? (stored as WorkoutDraft)
      : null,
});
