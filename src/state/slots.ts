import type { DayKey } from '#/core/days';
import type { HealthDay, HealthReading, Medication } from '#/rules/health/record';
import type { LifeGraph, UserBlueprint } from '#/rules/profile/record';
import type { WorkoutSession } from '#/rules/training/record';
import type { Collections } from './collections';
import type { Live } from './store';

/** The phone's health store, and how its readings become the app's own records. */
export type HealthStore = {
  available(): Promise<boolean>;
  hasAnyPermission(): Promise<boolean>;
  readToday(): Promise<HealthReading | null>;
  readSessions(): Promise<unknown[]>;
  readHistory(): Promise<Record<DayKey, HealthDay>>;
  mergeReading(days: Collections['healthDaily'], reading: HealthReading): Collections['healthDaily'];
  mergeHistory(
    days: Collections['healthDaily'],
    history: Record<DayKey, HealthDay>,
  ): Collections['healthDaily'];
  /** Those that the log doesn't hold yet are filed; the same log where there are none. */
  mergeSessions(log: WorkoutSession[], sessions: readonly unknown[]): WorkoutSession[];
  /** The same log where the day already has a weight. */
  mergeWeight(
    log: Collections['body']['weightLog'],
    reading: HealthReading,
  ): Collections['body']['weightLog'];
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
  /** The first picture of the user's life, from what is stored already. */
  seedGraph: ((collections: Live) => LifeGraph) | null;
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
  seedGraph: null,
  orchestrate: null,
  askFirstPermissions: null,
};
