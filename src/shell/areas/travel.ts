import { type Area, soon } from './area';

export const travel = {
  screens: {
    Nearby: soon,
    Travel: soon,
  },
} satisfies Area;
