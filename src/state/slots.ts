import type { Pair } from '#/i18n/pick';
import type { HCExerciseSession, HealthDays, HealthReading, Medication } from '#/rules/health/record';
import type { DescribeAction } from '#/rules/today/moduleHistory';
import type { TogetherMode } from '#/services/community/asks';
import type { Reminding } from './reminding';
import type { Live } from './store';

/** The phone's health store: what it holds, as it gives it. */
export type HealthStore = {
  available(): Promise<boolean>;
  hasAnyPermission(): Promise<boolean>;
  readToday(): Promise<HealthReading | null>;
  /** The exercise of the last day. */
  readSessions(): Promise<HCExerciseSession[]>;
  /** The last days, today among them; as many as it shows when left out. */
  readHistory(days?: number): Promise<HealthDays>;
  /** Asks the user for what isn't granted yet. */
  requestPermissions(): Promise<unknown>;
  diagnostics(): Promise<HealthDiagnostics>;
  /** Shows the store's own settings. */
  open(): Promise<unknown>;
};

/** What the health store grants and what it has lately received. */
export type HealthDiagnostics = {
  available: boolean;
  granted: number;
  total: number;
  types: (Pair & { key: string; granted: boolean; value: string })[];
  /** The apps that write into it. */
  sources: string[];
};

/** The answer of one of the assistant's tools: what was done and how to take it back, or in `data` what was looked up. */
export type ToolResult = { ok: boolean; message?: string; id?: string; undo?: () => void; data?: unknown };

/** A tool as the AI is told of it; `params` holds a kind by each name: "number", "date", "enum:a|b". */
export type OfferedTool = {
  id: string;
  module: string;
  label: string;
  params: Record<string, string>;
  read?: boolean;
};

/** What the assistant can do in the user's name, once they have agreed to it. */
export type Executor = {
  /** Whether it has this ability; with parameters, whether the deed can be done as things are. */
  can(toolId: string, params?: Record<string, unknown>): boolean;
  /** What a deed will do, in the user's words and with the names behind its ids. */
  summarize(toolId: string, params: Record<string, unknown>): string;
  /** The parameters that name exactly what `summarize` says now. Kept with its text until the user agrees to it. */
  exactly(toolId: string, params: Record<string, unknown>): Record<string, unknown>;
  /**
   * Where the user has to say which record is meant, or how often, the parameters for each answer; `caution` asks.
   * Otherwise the parameters alone.
   */
  choices(toolId: string, params: Record<string, unknown>): Record<string, unknown>[];
  /** What these answers are called: "1 vez al día". Empty where nothing has to be asked. */
  names(toolId: string, params: Record<string, unknown>): readonly string[];
  /** Why this deed isn't advised to this person; empty as a rule. */
  caution(toolId: string, params: Record<string, unknown>): string;
  /** Never fails: a deed that couldn't be done says so. */
  run(toolId: string, params: Record<string, unknown>): Promise<ToolResult>;
  /** A few figures for the AI, from one area. Changes nothing, never fails. */
  read(toolId: string, params: Record<string, unknown>): Promise<ToolResult>;
  /** All that this person can be offered now. */
  offered(): OfferedTool[];
};

/**
 * What the app state calls and other areas provide. Each slot is filled once, by the module that has the ability,
 * and is passed over while it is empty.
 */
export type Slots = {
  /** Loads the health store of the phone. */
  health: (() => Promise<HealthStore>) | null;
  /** Takes notices that are showing off the screen, if what they carry is meant. */
  dismissNotices: ((isMeant: (data: Record<string, unknown>) => boolean) => void) | null;
  /** Cancels what is still scheduled for medications that changed or are gone. */
  sweepMedicationNotices: ((meds: readonly Medication[]) => Promise<void>) | null;
  /** In the evening, may schedule a notice about the day's health score. */
  nudgeHealthScore: ((state: Live) => Promise<unknown>) | null;
  /** The assistant's own words for what it did. */
  describeAction: DescribeAction | null;
  /** Loaded where somebody proposes a deed. */
  executor: (() => Promise<Executor>) | null;
  /** What every area wants the user reminded of. */
  reminding: (() => Promise<readonly Reminding[]>) | null;
  /** Opens the shopping list that several people write together. */
  openSharedShopping: (() => void) | null;
  /** Offers a moment to the user's group; they see the text and the group before it is sent. */
  shareMoment: ((moment: { text: string; source: string }) => void) | null;
  /** Begins something with a group: saving for a goal, fasting, a challenge. */
  beginTogether: ((mode: TogetherMode, accent?: string) => void) | null;
  /** Asked once in the life of an install. */
  askFirstPermissions: (() => Promise<unknown>) | null;
};

export const slots: Slots = {
  health: null,
  dismissNotices: null,
  sweepMedicationNotices: null,
  nudgeHealthScore: null,
  describeAction: null,
  executor: null,
  reminding: null,
  openSharedShopping: null,
  shareMoment: null,
  beginTogether: null,
  askFirstPermissions: null,
};
