import type { OpenRecord } from '#/rules/open';

export type ActivityLogEntry = OpenRecord;
export type OrchHistory = OpenRecord;
export type Insight = OpenRecord;
