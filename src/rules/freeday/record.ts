import type { OpenRecord } from '#/rules/open';

export type FreeTime = OpenRecord;
