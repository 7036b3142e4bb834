import { isRecord, listOr, recordOr } from '#/core/read';
import type { OpenRecord } from '#/rules/open';

/** How the user took a proposal: of an assistant's tool, or of a rule that proposes by itself. */
export type ActionOutcome = { toolId: string; accepted: boolean; ts: number };

/** What the assistant remembers about the user's answers and wishes. */
export type BrainMemory = {
  prefs: Record<string, unknown>;
  acceptedActions: ActionOutcome[];
  /** Rules that the user never wants to hear from again. */
  dismissedRules: string[];
  /** The user's own rules. */
  rules: (string | { text: string })[];
  notes: unknown[];
  [field: string]: unknown;
};

export function normalizeMemory(value: unknown): BrainMemory {
  const stored = recordOr(value);
  return {
    ...stored,
    prefs: isRecord(stored.prefs) ? stored.prefs : {},
    acceptedActions: listOr(stored.acceptedActions),
    dismissedRules: listOr(stored.dismissedRules),
    rules: listOr(stored.rules),
    notes: listOr(stored.notes),
  };
}

/** What became of one deed that was agreed to. */
export type DeedResult = { toolId: string; ok: boolean; message?: string; id?: string };

/** An undertaking that was planned and confirmed: a dinner, a budget, a trip. Its file stays until the user deletes it. */
export type ProcessRun = OpenRecord & {
  blueprintId?: string;
  title?: string;
  answers?: Record<string, unknown>;
  plan?: { title: string; summary: string; steps: { icon?: string; title: string; detail?: string }[] };
  actions?: ToolAction[];
  results?: DeedResult[];
  appliedCount?: number;
  totalCount?: number;
  createdAt?: string;
};

/** One deed that somebody proposes: it is done once the user has agreed to it. */
export type ToolAction = {
  toolId: string;
  params: Record<string, unknown>;
  /** What a card shows for it; left blank, the tool's own words. */
  label?: string;
  preview?: string;
};
