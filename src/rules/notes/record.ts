import type { OpenRecord } from '#/rules/open';

export type Note = OpenRecord;
export type Recording = OpenRecord;
export type DocSummary = OpenRecord;
