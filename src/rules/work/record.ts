import type { OpenRecord } from '#/rules/open';

export type Course = OpenRecord;
export type Assignment = OpenRecord;
export type FlashDeck = OpenRecord;
export type WorkProject = OpenRecord;
export type TimeBlock = OpenRecord;
export type FocusLog = OpenRecord;
