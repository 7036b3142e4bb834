import type { OpenRecord } from '#/rules/open';

export type Habit = OpenRecord;
export type Goal = OpenRecord;
export type SelfCareStep = OpenRecord;
