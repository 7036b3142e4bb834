import type { OpenRecord } from '#/rules/open';

export type RideBilling = OpenRecord;
export type RegistroBook = OpenRecord;
