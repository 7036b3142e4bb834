import { type Area, soon } from './area';

export const work = {
  screens: {
    Focus: soon,
    University: () => import('#/features/work/study/UniversityScreen').then((m) => m.UniversityScreen),
    Work: () => import('#/features/work/WorkScreen').then((m) => m.WorkScreen),
  },
  widgets: {
    University: () => import('#/features/work/study/UniversityWidget').then((m) => m.UniversityWidget),
    Work: () => import('#/features/work/WorkWidget').then((m) => m.WorkWidget),
  },
} satisfies Area;
