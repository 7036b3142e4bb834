import { type Area, soon } from './area';

export const coach = {
  screens: {
    CoachHistory: soon,
    DailyCoach: () => import('#/features/coach/DailyCoachScreen').then((m) => m.DailyCoachScreen),
  },
  reminders: () => import('#/features/coach/reminders').then((m) => m.reminders),
  atStart: [async () => (await import('#/services/coach/reflecting')).reconcileReflectionJob()],
  inFront: [async () => (await import('#/services/coach/reflecting')).reconcileReflectionJob()],
} satisfies Area;
