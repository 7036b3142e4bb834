import { type Area, soon } from './area';

export const mood = {
  screens: {
    Journal: soon,
    Mood: soon,
    WeeklyReview: soon,
    HabitsTab: soon,
  },
} satisfies Area;
