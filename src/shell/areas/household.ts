import { type Area, soon } from './area';

export const household = {
  screens: {
    Cleaning: soon,
    CleaningIntake: soon,
    HogarSection: soon,
    SchoolPayments: soon,
    Services: soon,
    SharedPlan: soon,
    HogarTab: soon,
  },
  reminders: () => import('#/features/household/reminders').then((m) => m.reminders),
} satisfies Area;
