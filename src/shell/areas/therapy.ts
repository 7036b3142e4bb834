/*
 * Offers breathing, meditation and therapy as full screens, widgets and cards under bienestar.
 * Each entry is a function that imports its module when called and picks out one component. Names
 * are case-sensitive keys: the Breathing widget has a capital, while meditation and therapy do
 * not.
 */
import type { Area } from './area';

export const therapy = {
  screens: {
    Breathing: () => import('#/features/breathing/BreathingScreen').then((m) => m.BreathingScreen),
    Meditation: () => import('#/features/meditation/MeditationScreen').then((m) => m.MeditationScreen),
    Therapy: () => import('#/features/therapy/TherapyScreen').then((m) => m.TherapyScreen),
  },
  widgets: {
    meditation: () => import('#/features/meditation/MeditationWidget').then((m) => m.MeditationWidget),
    Breathing: () => import('#/features/breathing/BreathingWidget').then((m) => m.BreathingWidget),
    therapy: () => import('#/features/therapy/TherapyWidget').then((m) => m.TherapyWidget),
  },
  cards: {
    bienestar: {
      meditation: () =>
        import('#/features/meditation/MeditationWellnessCard').then((m) => m.MeditationWellnessCard),
      breathe: () => import('#/features/breathing/BreatheCard').then((m) => m.BreatheCard),
      therapy: () => import('#/features/therapy/TherapyWellnessCard').then((m) => m.TherapyWellnessCard),
    },
  },
} satisfies Area;
