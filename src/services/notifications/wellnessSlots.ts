import { oneOf } from '#/core/read';
import { type NotifGateState, type NotifPrefs, normalizeState } from './prefs';
import {
  BUCKET_BIENESTAR,
  bucketForKind,
  ledgerKey,
  MOST_A_DAY,
  NUDGE_SLOTS,
  type NudgeSlot,
  nameOf,
  noteSent,
  notifDecision,
  REASONS,
  type Reason,
  shiftOutOfQuiet,
} from './wellnessGate';

const SLOT_BY_KIND: Record<string, NudgeSlot> = {
  'wellness-nudge': 'contextual',
  wellnessnudge: 'contextual',
  wellness_nudge: 'contextual',
  'bienestar-nudge': 'contextual',
  'wellness-progress': 'progress',
  'bienestar-progress': 'exceptional',
};

export type GateDecision = {
  /** Whether it is a notice that may be held back at all. */
  gated: boolean;
  allow: boolean;
  atMs: number | null;
  slot: NudgeSlot | null;
  kind: unknown;
  repeating: boolean;
  reason: Reason | 'slot-taken' | 'slot-used';
};

export const isGatedKind = (kind: unknown): boolean => bucketForKind(kind) === BUCKET_BIENESTAR;

export const slotForKind = (kind: unknown, slot?: unknown): NudgeSlot =>
  oneOf(nameOf(slot), Object.values(NUDGE_SLOTS), SLOT_BY_KIND[nameOf(kind)] ?? NUDGE_SLOTS.CONTEXTUAL);

/**
 * Each slot has room for one notice a day. A daily notice holds its slot, and counts on every day, until it is
 * cancelled; scheduled again, it replaces itself.
 */
export function gateDecision(input: {
  kind: unknown;
  slot?: unknown;
  userChosen?: unknown;
  proposedMs: number;
  repeating?: unknown;
  prefs: Partial<NotifPrefs>;
  state: unknown;
  nowMs: number;
}): GateDecision {
  const { kind, proposedMs, nowMs } = input;
  if (!isGatedKind(kind)) {
    const reason = REASONS.NOT_GATED;
    return { gated: false, allow: true, atMs: null, slot: null, kind, repeating: false, reason };
  }
  const { ledger, standing } = normalizeState(input.state);
  const slot = slotForKind(kind, input.slot);
  const repeating = input.repeating === true;
  const decided = (allow: boolean, atMs: number | null, reason: GateDecision['reason']): GateDecision => ({
    gated: true,
    allow,
    atMs,
    slot,
    kind,
    repeating,
    reason,
  });
  // What the user has asked for comes at the time they chose, also at night and on a day that should hear nothing else.
  const prefs =
    input.userChosen === true
      ? { ...input.prefs, quietEnabled: false, bienestarDailyCap: MOST_A_DAY }
      : input.prefs;

  if (!repeating && standing[slot]) return decided(false, null, 'slot-taken');
  const atMs = shiftOutOfQuiet(proposedMs, prefs);
  const key = ledgerKey(BUCKET_BIENESTAR, atMs, slot);
  if (!repeating && key && Object.hasOwn(ledger, key)) return decided(false, null, 'slot-used');

  const others = Object.keys(standing).filter((taken) => !(repeating && taken === slot));
  const counted = others.reduce((noted, taken) => noteSent(noted, BUCKET_BIENESTAR, atMs, taken), ledger);
  const decision = notifDecision({
    bucket: BUCKET_BIENESTAR,
    kind,
    slot,
    proposedMs,
    ledger: counted,
    prefs,
    nowMs,
  });
  return decided(decision.allow, decision.atMs, decision.reason);
}

/** The state after an allowed notice was scheduled under `id`. */
export function commitState(given: unknown, decision: GateDecision, id?: string | null): NotifGateState {
  const state = normalizeState(given);
  const { gated, allow, atMs, slot, kind, repeating } = decision;
  if (!gated || !allow || atMs === null || !slot) return state;
  const entry = { id: id ?? null, atMs, kind: typeof kind === 'string' ? kind : null };
  return {
    ledger: noteSent(state.ledger, BUCKET_BIENESTAR, atMs, slot),
    standing: repeating ? { ...state.standing, [slot]: entry } : state.standing,
  };
}

/** Frees the slot that this daily notice held; null when it held none. A slot used today stays used. */
export function releaseStanding(given: unknown, id: string | null | undefined): NotifGateState | null {
  const { ledger, standing } = normalizeState(given);
  const kept = Object.entries(standing).filter(([, entry]) => !id || entry.id !== id);
  return kept.length < Object.keys(standing).length ? { ledger, standing: Object.fromEntries(kept) } : null;
}

export const clearStanding = (given: unknown): NotifGateState => ({ ...normalizeState(given), standing: {} });
