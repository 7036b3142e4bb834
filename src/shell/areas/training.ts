import { type Area, soon } from './area';

export const training = {
  screens: {
    Exercise: soon,
    ExerciseTab: soon,
  },
  reminders: () => import('#/features/training/reminders').then((m) => m.reminders),
} satisfies Area;
