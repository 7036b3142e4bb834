import { type Area, soon } from './area';

export const today = {
  screens: {
    Activity: soon,
    Recap: soon,
    Timeline: soon,
  },
} satisfies Area;
