import type { HCExerciseSession, HealthDays, HealthReading, Medication } from '#/rules/health/record';
import type { UserBlueprint } from '#/rules/profile/record';
import type { Live } from './store';

/** The phone's health store: what it holds, as it gives it. */
export type HealthStore = {
  available(): Promise<boolean>;
  hasAnyPermission(): Promise<boolean>;
  readToday(): Promise<HealthReading | null>;
  /** The exercise of the last day. */
  readSessions(): Promise<HCExerciseSession[]>;
  readHistory(): Promise<HealthDays>;
};

/**
 * What the app state calls and other areas provide. Each slot is filled once, by the module that has the ability,
 * and is passed over while it is empty.
 */
export type Slots = {
  health: HealthStore | null;
  /** Cancels notifications whose reason is gone, wherever they are scheduled. */
  cancelNotices: ((ids: readonly string[]) => void) | null;
  /** Cancels what is still scheduled for medications that changed or are gone. */
  sweepMedicationNotices: ((meds: readonly Medication[]) => Promise<void>) | null;
  /** In the evening, a word about how the day went for the body. */
  nudgeHealthScore: ((state: Live) => Promise<unknown>) | null;
  /** Makes the layout fit the user's answers. Null when it fits already. */
  orchestrate:
    | ((
        state: Live,
        options: { force?: boolean; extraAnswers?: Record<string, unknown> },
      ) => UserBlueprint | null)
    | null;
  /** Asked once in the life of an install. */
  askFirstPermissions: (() => Promise<unknown>) | null;
};

export const slots: Slots = {
  health: null,
  cancelNotices: null,
  sweepMedicationNotices: null,
  nudgeHealthScore: null,
  orchestrate: null,
  askFirstPermissions: null,
};
