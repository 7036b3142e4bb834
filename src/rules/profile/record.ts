import type { OpenRecord } from '#/rules/open';

export type User = OpenRecord;
export type UserProfile = OpenRecord;
export type Personalization = OpenRecord;
export type UserBlueprint = OpenRecord;
export type LifeGraph = OpenRecord;
export type Suggestion = OpenRecord;
