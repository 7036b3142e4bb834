import { type Area, soon } from './area';

export const work = {
  screens: {
    Focus: soon,
    University: soon,
    Work: soon,
  },
} satisfies Area;
