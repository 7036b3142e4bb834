import { type Area, soon } from './area';

export const companion = {
  screens: {
    Companion: soon,
  },
} satisfies Area;
