import { type Area, soon } from './area';

export const therapy = {
  screens: {
    Breathing: () => import('#/features/breathing/BreathingScreen').then((m) => m.BreathingScreen),
    Meditation: soon,
    Therapy: () => import('#/features/therapy/TherapyScreen').then((m) => m.TherapyScreen),
  },
  widgets: {
    Breathing: () => import('#/features/breathing/BreathingWidget').then((m) => m.BreathingWidget),
    therapy: () => import('#/features/therapy/TherapyWidget').then((m) => m.TherapyWidget),
  },
  cards: {
    bienestar: {
      breathe: () => import('#/features/breathing/BreatheCard').then((m) => m.BreatheCard),
      therapy: () => import('#/features/therapy/TherapyWellnessCard').then((m) => m.TherapyWellnessCard),
    },
  },
} satisfies Area;
