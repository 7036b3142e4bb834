import type { Area } from './area';

export const freeday = {
  reminders: () => import('#/features/freeday/reminders').then((m) => m.reminders),
} satisfies Area;
