import type { OpenRecord } from '#/rules/open';

export type Trip = OpenRecord;
