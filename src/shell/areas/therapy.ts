import { type Area, soon } from './area';

export const therapy = {
  screens: {
    Breathing: soon,
    Meditation: soon,
    Therapy: soon,
  },
} satisfies Area;
