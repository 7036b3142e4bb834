import type { OpenRecord } from '#/rules/open';

export type SavedPlan = OpenRecord;
export type MiPlanIntake = OpenRecord;
