import type { DayKey } from '#/core/days';
import type { RoutineKind } from '#/rules/agenda/routine';
import type { OpenRecord } from '#/rules/open';

/** Something small that the user wants to do on certain days, and the days on which they did. */
export type Habit = {
  id: string;
  name: string;
  icon: string;
  recurrence: RoutineKind;
  /** Weekly ones: 0 for Sunday to 6 for Saturday. */
  days: number[];
  dates: DayKey[];
  /** Missed days that a freeze covered: the streak goes on over them. */
  frozenDates?: DayKey[];
  freezesUsed?: number;
  createdAt: string;
  /** Who made it, where it wasn't the user. */
  source?: string;
  seedKey?: string;
  createdVia?: string;
  /** The design: what it hangs on, its two-minute version, its if-then plan, who it makes of you, how it is cheered. */
  anchor?: string | null;
  tinyVersion?: string | null;
  ifThen?: string | null;
  identity?: string | null;
  celebration?: string | null;
  remindOn?: boolean | null;
  /** "HH:MM" */
  remindAt?: string | null;
  remindNotifId?: string | null;
  [field: string]: unknown;
};

export type Goal = OpenRecord;
export type SelfCareStep = OpenRecord;
