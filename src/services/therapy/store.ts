import { textOr } from '#/core/read';
import { emptyBodyCare } from '#/rules/therapy/bodyCare';
import {
  type BodyCare,
  readBodyCare,
  readProgram,
  readTherapyHistory,
  type TherapyHistoryEntry,
  type TherapyProgram,
} from '#/rules/therapy/record';
import { createStored } from '#/storage/stored';

// Where the body hurts, and what is done about it. Coach, plan and training read it, too.

const MOST_HISTORY = 200;

export const bodyCare = createStored<BodyCare>({
  key: 'gavro.therapy.bodycare.v1',
  initial: emptyBodyCare(),
  read: readBodyCare,
});

/** The conditions with which a doctor has allowed hard workouts: with a new one the user is asked again. */
export const trainingCleared = createStored<string>({
  key: '@gavro:trainingCleared',
  initial: '',
  read: textOr,
});

/** There is at most one at a time. */
export const therapyProgram = createStored<TherapyProgram | null>({
  key: 'gavro.therapy.program.v1',
  initial: null,
  read: readProgram,
});

export const therapyHistory = createStored<TherapyHistoryEntry[]>({
  key: 'gavro.therapy.history.v1',
  initial: [],
  read: readTherapyHistory,
});

export const noteTherapy = (entry: TherapyHistoryEntry): void =>
  void therapyHistory.set((history) => [...history, entry].slice(-MOST_HISTORY));
