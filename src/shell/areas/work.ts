import type { Area } from './area';

const followFocus = () => import('#/features/work/focus/follow').then((m) => m.followFocus());

export const work = {
  screens: {
    Focus: () => import('#/features/work/focus/FocusScreen').then((m) => m.FocusScreen),
    University: () => import('#/features/work/study/UniversityScreen').then((m) => m.UniversityScreen),
    Work: () => import('#/features/work/WorkScreen').then((m) => m.WorkScreen),
  },
  widgets: {
    Focus: () => import('#/features/work/focus/FocusWidget').then((m) => m.FocusWidget),
    University: () => import('#/features/work/study/UniversityWidget').then((m) => m.UniversityWidget),
    Work: () => import('#/features/work/WorkWidget').then((m) => m.WorkWidget),
  },
  home: {
    study: () => import('#/features/work/StudyBlock').then((m) => m.StudyBlock),
  },
  reminders: () => import('#/features/work/reminders').then((m) => m.reminders),
  atStart: [followFocus],
  inFront: [followFocus],
} satisfies Area;
