import type { OpenRecord } from '#/rules/open';

export type AgendaEvent = OpenRecord;
export type Reminder = OpenRecord;
export type Child = OpenRecord;
