import type { OpenRecord } from '#/rules/open';

export type User = OpenRecord;
export type UserProfile = OpenRecord;
export type Personalization = OpenRecord;
export type UserBlueprint = OpenRecord;
export type LifeGraph = OpenRecord;
/** What the user has told the app's makers. */
export type Suggestion = {
  id?: string;
  text: string;
  category?: string;
  createdAt?: string;
  /** It has not reached anybody yet, and can be sent again. */
  unsent?: boolean;
  /** The questions and answers of a support ticket, and the number it got. */
  transcript?: { q: string; a: string }[];
  ticketNo?: string | number | null;
};
