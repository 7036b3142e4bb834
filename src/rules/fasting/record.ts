import type { OpenRecord } from '#/rules/open';

export type FastingState = OpenRecord;
