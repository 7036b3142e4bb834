import { type Area, soon } from './area';

export const health = {
  screens: {
    Cycle: () => import('#/features/health/cycle/CycleScreen').then((m) => m.CycleScreen),
    Health: soon,
    Meds: () => import('#/features/health/meds/MedsScreen').then((m) => m.MedsScreen),
    Sleep: soon,
  },
  widgets: {
    meds: () => import('#/features/health/MedsWidget').then((m) => m.MedsWidget),
  },
  reminders: () => import('#/features/health/reminders').then((m) => m.reminders),
} satisfies Area;
