import type { OpenRecord } from '#/rules/open';

export type HomeAffinity = OpenRecord;
