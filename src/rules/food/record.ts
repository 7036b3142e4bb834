import type { OpenRecord } from '#/rules/open';

export type FoodLogEntry = OpenRecord;
export type UserFood = OpenRecord;
export type WaterLog = OpenRecord;
