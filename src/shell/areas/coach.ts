import type { Area } from './area';

export const coach = {
  screens: {
    CoachHistory: () => import('#/features/coach/CoachHistoryScreen').then((m) => m.CoachHistoryScreen),
    DailyCoach: () => import('#/features/coach/DailyCoachScreen').then((m) => m.DailyCoachScreen),
  },
  home: {
    coachLine: () => import('#/features/coach/home/CoachLineBlock').then((m) => m.CoachLine),
    reflection: () => import('#/features/coach/home/ReflectionBlock').then((m) => m.ReflectionBlock),
  },
  reminders: () => import('#/features/coach/reminders').then((m) => m.reminders),
  atStart: [async () => (await import('#/services/coach/reflecting')).reconcileReflectionJob()],
  inFront: [async () => (await import('#/services/coach/reflecting')).reconcileReflectionJob()],
} satisfies Area;
