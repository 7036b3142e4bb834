import type { OpenRecord } from '#/rules/open';

export type CleaningTask = OpenRecord;
export type SchoolPayment = OpenRecord;
export type HouseholdPayment = OpenRecord;
