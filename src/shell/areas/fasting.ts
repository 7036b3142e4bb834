import type { Area } from './area';

const screen = () => import('#/features/fasting/FastingScreen').then((m) => m.FastingScreen);

export const fasting = {
  screens: { Fasting: screen, FastingTab: screen },
  widgets: {
    fasting: () => import('#/features/fasting/FastingWidget').then((m) => m.FastingWidget),
  },
  reminders: () => import('#/features/fasting/reminders').then((m) => m.reminders),
} satisfies Area;
