import { fieldsOf, isRecord, readAmount, readNumber } from '#/core/read';
import type { WorkoutSession } from '#/rules/training/record';
import { readBegunSession } from '#/rules/training/session';
import { createStored } from '#/storage/stored';

/** A workout that has begun. It stays as it was left, whatever happens to the app meanwhile. */
export type WorkoutDraft = {
  session: WorkoutSession;
  /** When the rest between two sets is over, and how long it is in all. */
  restUntil?: number;
  restSec?: number;
};

const rest = fieldsOf<Partial<WorkoutDraft>>({ restUntil: readNumber, restSec: readAmount });

export const workoutDraft = createStored<WorkoutDraft | null>({
  key: '@gavro:workoutDraft',
  initial: null,
  read: (stored) => {
    const session = isRecord(stored) ? readBegunSession(stored.session) : null;
    return isRecord(stored) && session ? { ...rest(stored), session } : null;
  },
});
