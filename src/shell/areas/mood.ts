import type { Area } from './area';

export const mood = {
  screens: {
    Journal: () => import('#/features/mood/JournalScreen').then((m) => m.JournalScreen),
    Mood: () => import('#/features/mood/MoodScreen').then((m) => m.MoodScreen),
    WeeklyReview: () => import('#/features/mood/WeeklyReviewScreen').then((m) => m.WeeklyReviewScreen),
    HabitsTab: () => import('#/features/mood/WellnessSectionScreen').then((m) => m.WellnessSectionScreen),
  },
  widgets: {
    Journal: () => import('#/features/mood/JournalWidget').then((m) => m.JournalWidget),
    WeeklyReview: () => import('#/features/mood/WeeklyReviewWidget').then((m) => m.WeeklyReviewWidget),
    mood: () => import('#/features/mood/MoodWidget').then((m) => m.MoodWidget),
  },
  reminders: () => import('#/features/mood/reminders').then((m) => m.reminders),
} satisfies Area;
