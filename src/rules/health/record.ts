import type { OpenRecord } from '#/rules/open';

export type HealthReading = OpenRecord;
export type HealthDay = OpenRecord;
export type HealthEvent = OpenRecord;
export type SleepNight = OpenRecord;
export type Medication = OpenRecord;
export type CycleState = OpenRecord;
