import type { DayKey } from '#/core/days';

// What groups keep at the backend. The fields are its columns, so they are written as there.

/** The switches by which somebody says what a group may see of them, in the order in which they are shown. */
export const CONSENT_KEYS = [
  'effort',
  'streak',
  'milestones',
  'moodTrend',
  'lifeScore',
  'cheers',
  'location',
] as const;
export type ConsentKey = (typeof CONSENT_KEYS)[number];
export type CommunityConsent = Record<ConsentKey, boolean>;

export type GroupKind = 'group' | 'pair';

export type CommunityGroup = {
  id: string;
  kind: GroupKind;
  name: string;
  join_code: string;
  created_by: string;
  created_at: string;
};

export type CommunityMembership = {
  id: string;
  group_id: string;
  user_id: string;
  role: 'owner' | 'member';
  display_name: string;
  consent: Partial<CommunityConsent> | null;
  status: string | null;
  status_until: string | null;
  timezone: string | null;
  city: string | null;
  joined_at: string;
};

/** How somebody is doing, in figures: never what they did or wrote. */
export type ProgressSnapshot = {
  v: number;
  memberRef?: string;
  planRef?: string | null;
  period?: { from: DayKey; to: DayKey };
  effort?: { stepsDone: number; stepsDue: number; adherencePct: number };
  streak?: { current: number; best: number };
  milestones?: { key: string; reachedAt: string | null }[];
  mood?: { trend: 'up' | 'down' | 'flat' };
  lifeScoreBand?: 'low' | 'mid' | 'high' | null;
  cheers?: { given: number; received: number };
};

export type SnapshotRow = {
  id: string;
  group_id: string;
  user_id: string;
  period: string;
  payload: Partial<ProgressSnapshot> | null;
  updated_at: string;
};

export type CommunitySharedPlan = {
  id: string;
  group_id: string;
  kind: string;
  title: string;
  sections: { heading: string; items: string[] }[];
  steps: { task: string; minutes?: number }[];
  created_by: string;
  created_at: string;
};

export const ITEM_TYPES = [
  'goal',
  'plan',
  'trip',
  'party',
  'reminder',
  'fast_circle',
  'challenge',
  'reunion',
  'touch_codes',
  'couple_expense',
  'shopping_item',
  'couple_budget',
  'feed',
] as const;
export type ItemType = (typeof ITEM_TYPES)[number];

/** One thing that a group does together. What its payload holds depends on the type. */
export type CommunityItem<Payload extends object = Record<string, unknown>> = {
  id: string;
  group_id: string;
  type: ItemType;
  title: string;
  payload: Payload;
  status: 'active' | 'done' | 'archived';
  created_by: string;
  created_at: string;
  updated_at: string;
};

export const ENTRY_KINDS = [
  'check',
  'contribution',
  'expense',
  'rsvp',
  'tick',
  'commit',
  'idea',
  'moment',
  'react',
] as const;
export type EntryKind = (typeof ENTRY_KINDS)[number];

/** What one member has done with an item. */
export type CommunityItemEntry = {
  id: string;
  item_id: string;
  group_id: string;
  user_id: string;
  kind: EntryKind;
  value: Record<string, unknown>;
  created_at: string;
};

export const CHEER_KINDS = ['applause', 'cheer', 'highfive', 'thinking', 'gracias'] as const;
export type CheerKind = (typeof CHEER_KINDS)[number];

export type CommunityCheer = {
  id: string;
  group_id: string;
  from_user: string;
  to_user: string | null;
  kind: CheerKind;
  ref: Record<string, unknown>;
  created_at: string;
};

export const CHECKIN_KINDS = ['question', 'gratitude', 'mood'] as const;
export type CheckinKind = (typeof CHECKIN_KINDS)[number];

export type CommunityCheckin = {
  id: string;
  group_id: string;
  user_id: string;
  date_key: DayKey;
  kind: CheckinKind;
  value: Record<string, unknown>;
  created_at: string;
};

/** All that a streak needs to know of a check-in. */
export type CheckinDay = Pick<CommunityCheckin, 'user_id' | 'date_key'>;
