import type { OpenRecord } from '#/rules/open';

export type Body = OpenRecord;
export type BodyMeasurement = OpenRecord;
