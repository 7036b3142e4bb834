import type { DayKey } from '#/core/days';

/** A fast began, or the user ate and so ended it. */
export type FastingLogEvent = { id: string; type: 'fast' | 'eat'; atISO: string; dateISO: DayKey };

export type FastingState = {
  /** In the order in which the events were written, which is not always the order of their instants. */
  log: FastingLogEvent[];
  /** The start of the running fast, null when none runs. */
  startedAt: string | null;
  /** "manual", or "miplan" when the personal plan set the fasting. */
  source?: string;
  protocol?: string;
  /** Fasting is part of the user's plan. */
  enabled?: boolean;
  /** Planned hours that stand over those of the protocol. */
  fastHours?: number;
  /** "HH:MM" */
  windowStart?: string;
  windowEnd?: string;
  windowNotifId?: string | null;
  notifIds?: string[];
  /** The start of the fast to which `notifIds` belong. */
  notifStartISO?: string;
};
