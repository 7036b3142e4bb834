/*
 * Supplies the exercise screen, widget and reminders through on-demand imports. Exercise and
 * ExerciseTab are two names for the same screen component.
 */
import type { Area } from './area';

export const training = {
  screens: {
    Exercise: () => import('#/features/training/ExerciseScreen').then((m) => m.ExerciseScreen),
    ExerciseTab: () => import('#/features/training/ExerciseScreen').then((m) => m.ExerciseScreen),
  },
  widgets: {
    exercise: () => import('#/features/training/ExerciseWidget').then((m) => m.ExerciseWidget),
  },
  reminders: () => import('#/features/training/reminders').then((m) => m.reminders),
} satisfies Area;
