import type { TextPair } from '#/i18n/pick';

/** What the app reads of the phone's health store. */
export const HEALTH_READ_TYPES = [
  'Steps',
  'ActiveCaloriesBurned',
  'TotalCaloriesBurned',
  'Distance',
  'HeartRate',
  'SleepSession',
  'RestingHeartRate',
  'HeartRateVariabilityRmssd',
  'OxygenSaturation',
  'ExerciseSession',
  'Weight',
] as const;

export type HealthReadType = (typeof HEALTH_READ_TYPES)[number];

/** What the profile shows of it, in this order. */
export const HEALTH_TYPE_NAMES = {
  Steps: { es: 'Pasos', en: 'Steps' },
  ActiveCaloriesBurned: { es: 'Calorías activas', en: 'Active kcal' },
  Distance: { es: 'Distancia', en: 'Distance' },
  HeartRate: { es: 'Ritmo', en: 'Heart rate' },
  RestingHeartRate: { es: 'FC reposo', en: 'Resting HR' },
  HeartRateVariabilityRmssd: { es: 'HRV', en: 'HRV' },
  OxygenSaturation: { es: 'SpO₂', en: 'Blood O₂' },
  SleepSession: { es: 'Sueño', en: 'Sleep' },
  ExerciseSession: { es: 'Ejercicio', en: 'Exercise' },
  Weight: { es: 'Peso', en: 'Weight' },
  TotalCaloriesBurned: { es: 'Calorías totales', en: 'Total kcal' },
} as const satisfies Record<HealthReadType, TextPair>;

/** The apps that write into it, by their packages. */
export const HEALTH_SOURCES: Readonly<Record<string, string>> = {
  'com.ouraring.oura': 'Oura',
  'com.sec.android.app.shealth': 'Samsung Health',
  'com.google.android.apps.fitness': 'Google Fit',
  'com.google.android.apps.healthdata': 'Health Connect',
  'com.fitbit.FitbitMobile': 'Fitbit',
  'com.garmin.android.apps.connectmobile': 'Garmin Connect',
  'com.whoop.android': 'Whoop',
  'com.xiaomi.hm.health': 'Zepp / Mi Fitness',
  'com.huami.watch.hmwatchmanager': 'Zepp',
};
