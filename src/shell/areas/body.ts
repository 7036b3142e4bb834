import { type Area, soon } from './area';

export const body = {
  screens: {
    Body: soon,
    BodyScan: soon,
  },
} satisfies Area;
