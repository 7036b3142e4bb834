import type { OpenRecord } from '#/rules/open';

export type WorkoutSession = OpenRecord;
export type WeeklyExercisePlan = OpenRecord;
export type WorkoutPlan = OpenRecord;
export type TrainingIntake = OpenRecord;
