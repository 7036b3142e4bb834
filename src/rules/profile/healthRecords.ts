import type { ToldOfHealth } from './health';

/** Whoever puts together what is known of somebody's health takes all of these. */
export const HEALTH_RECORDS = [
  'profile',
  'miplanIntake',
  'meds',
  'body',
  'healthEvents',
  'user',
  'children',
  'pets',
] as const satisfies readonly (keyof ToldOfHealth)[];
