/*
 * Supplies the activity, recap and timeline screens and the recap block for home, each imported
 * only when its loader is called.
 */
import type { Area } from './area';

export const today = {
  screens: {
    Activity: () => import('#/features/today/ActivityScreen').then((m) => m.ActivityScreen),
    Recap: () => import('#/features/today/RecapScreen').then((m) => m.RecapScreen),
    Timeline: () => import('#/features/today/TimelineScreen').then((m) => m.TimelineScreen),
  },
  home: {
    recap: () => import('#/features/today/DayFootBlock').then((m) => m.DayFoot),
  },
} satisfies Area;
