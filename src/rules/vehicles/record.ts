import type { OpenRecord } from '#/rules/open';

export type Vehicle = OpenRecord;
