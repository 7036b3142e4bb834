import { type Area, soon } from './area';

export const fasting = {
  screens: {
    Fasting: soon,
    FastingTab: soon,
  },
  reminders: () => import('#/features/fasting/reminders').then((m) => m.reminders),
} satisfies Area;
