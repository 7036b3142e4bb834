import type { TherapyExercise } from './exercise';
import { ARM_EXERCISES } from './exercises/arms';
import { BACK_EXERCISES } from './exercises/back';
import { LEG_EXERCISES } from './exercises/legs';

export type { TherapyExercise, TherapyType } from './exercise';

/** Six for each region: one to loosen, one to move, two to stretch and two to strengthen. */
export const THERAPY_EXERCISE_LIBRARY: readonly TherapyExercise[] = [
  ...BACK_EXERCISES,
  ...ARM_EXERCISES,
  ...LEG_EXERCISES,
];
