import { type Area, soon } from './area';

export const coach = {
  screens: {
    CoachHistory: soon,
    DailyCoach: soon,
  },
} satisfies Area;
