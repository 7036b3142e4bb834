import type { PlanChallengeSuggestion } from '#/rules/community/together';
import { createOverlaySlot } from '#/services/overlaySlot';

/** What something shared can be begun with from outside the groups. */
export type TogetherMode =
  | { kind: 'savings' | 'fastingChallenge' | 'wellnessChallenge' }
  | { kind: 'planChallenge'; suggestion: PlanChallengeSuggestion };

export type CommunityAsk =
  | { what: 'moment'; text: string; source: string; emoji?: string }
  | { what: 'together'; mode: TogetherMode; accent?: string };

/** The sheets that other areas open. Without a host nothing is shown, and nothing sent. */
export const communityAsks = createOverlaySlot<CommunityAsk>((_, answer) => answer(null));
