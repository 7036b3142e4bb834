import type { Area } from './area';

export const habits = {
  screens: {
    Goals: () => import('#/features/habits/goals/GoalsScreen').then((m) => m.GoalsScreen),
    Habits: () => import('#/features/habits/HabitsScreen').then((m) => m.HabitsScreen),
    SelfCare: () => import('#/features/habits/care/SelfCareScreen').then((m) => m.SelfCareScreen),
  },
  home: {
    routine: () => import('#/features/habits/care/RoutineBlock').then((m) => m.RoutineBlock),
  },
  widgets: {
    Goals: () => import('#/features/habits/goals/GoalsWidget').then((m) => m.GoalsWidget),
    Habits: () => import('#/features/habits/HabitsWidget').then((m) => m.HabitsWidget),
  },
  reminders: () => import('#/features/habits/reminders').then((m) => m.reminders),
} satisfies Area;
