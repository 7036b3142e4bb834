import { type Area, soon } from './area';

export const therapy = {
  screens: {
    Breathing: soon,
    Meditation: soon,
    Therapy: () => import('#/features/therapy/TherapyScreen').then((m) => m.TherapyScreen),
  },
  widgets: {
    therapy: () => import('#/features/therapy/TherapyWidget').then((m) => m.TherapyWidget),
  },
  cards: {
    bienestar: {
      therapy: () => import('#/features/therapy/TherapyWellnessCard').then((m) => m.TherapyWellnessCard),
    },
  },
} satisfies Area;
