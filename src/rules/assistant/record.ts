import type { OpenRecord } from '#/rules/open';

export type BrainMemory = OpenRecord;
export type ProcessRun = OpenRecord;
