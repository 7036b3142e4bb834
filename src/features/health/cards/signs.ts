import type { IconName } from '#/ui/text/Icon';

const SIGNS: Readonly<Record<string, IconName>> = {
  sleep: 'moon-outline',
  sleepMin: 'moon-outline',
  steps: 'walk-outline',
  activity: 'walk-outline',
  activeKcal: 'flame-outline',
  restHR: 'heart-outline',
  spo2: 'pulse-outline',
  mood: 'happy-outline',
  water: 'water-outline',
  waterMl: 'water-outline',
  waterCups: 'water-outline',
  habitsDone: 'checkmark-done-outline',
  workoutVol: 'barbell-outline',
  fasted: 'timer-outline',
  spend: 'wallet-outline',
  kcalIn: 'restaurant-outline',
  proteinIn: 'nutrition-outline',
  journaled: 'book-outline',
};

/** The icon of a measured value, the same on every screen. */
export const signalSign = (key: string): IconName => SIGNS[key] ?? 'walk-outline';
