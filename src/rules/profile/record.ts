import type { OpenRecord } from '#/rules/open';

export type User = OpenRecord;
export type UserProfile = OpenRecord;
export type Personalization = OpenRecord;
export type UserBlueprint = OpenRecord;
/** A thing in the user's life: an area, a goal, a habit, a dish. Its id says its kind first: "habit:h1". */
export type LifeGraphNode = {
  id: string;
  type: string;
  props: Record<string, unknown>;
  updatedAt: string;
};

export type LifeGraphEdge = {
  /** "from|rel|to" */
  id: string;
  from: string;
  to: string;
  rel: string;
  props: Record<string, unknown>;
  updatedAt: string;
};

/** How the parts of a life hang together. The order of both maps is that of first writing. */
export type LifeGraph = {
  nodes: Record<string, LifeGraphNode>;
  edges: Record<string, LifeGraphEdge>;
};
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
