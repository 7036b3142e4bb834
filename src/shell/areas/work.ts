import { type Area, soon } from './area';

export const work = {
  screens: {
    Focus: soon,
    University: soon,
    Work: () => import('#/features/work/WorkScreen').then((m) => m.WorkScreen),
  },
  widgets: {
    Work: () => import('#/features/work/WorkWidget').then((m) => m.WorkWidget),
  },
} satisfies Area;
