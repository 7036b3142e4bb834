import type { Area } from './area';

export const freeday = {
  home: {
    freeDays: () => import('#/features/freeday/FreeDaysBlock').then((m) => m.FreeDays),
  },
  reminders: () => import('#/features/freeday/reminders').then((m) => m.reminders),
} satisfies Area;
