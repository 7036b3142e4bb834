import { type Area, soon } from './area';

export const habits = {
  screens: {
    Goals: soon,
    Habits: () => import('#/features/habits/HabitsScreen').then((m) => m.HabitsScreen),
    SelfCare: soon,
  },
  widgets: {
    Habits: () => import('#/features/habits/HabitsWidget').then((m) => m.HabitsWidget),
  },
  reminders: () => import('#/features/habits/reminders').then((m) => m.reminders),
} satisfies Area;
