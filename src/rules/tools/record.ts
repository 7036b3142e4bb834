import type { OpenRecord } from '#/rules/open';

export type VisionScan = OpenRecord;
