import { addDays, type DayKey, dayKey } from '#/core/days';

import { isDoneOn, isDueOn } from '#/rules/agenda/routine';

import type { Habit } from './record';
import { streakInfo } from './streak';

/** How many missed days one habit forgives in all. */
export const FREEZE_ALLOWANCE = 3;

/** The loss of a shorter run isn't worth mentioning. */
export const LOST_STREAK_MIN = 3;

export const freezesUsedOf = ({ freezesUsed }: Partial<Habit>): number => freezesUsed ?? 0;

const freezesLeft = (habit: Partial<Habit>) => Math.max(0, FREEZE_ALLOWANCE - freezesUsedOf(habit));

export type FreezeStatus = {
  remaining: number;
  /** Yesterday was missed, and the time before it was not: a freeze can still bridge it. */
  gapToday: boolean;
};

const wasMissed = (habit: Habit, day: DayKey): boolean =>
  isDueOn(habit, day) && !isDoneOn(habit.dates, day) && !isDoneOn(habit.frozenDates, day);

/** Whether it was done the last time it was due: for a habit of the working week, Friday comes before Monday. */
function wasKeptBefore(habit: Habit, day: DayKey): boolean {
  for (let ago = 1; ago <= 7; ago++) {
    const before = addDays(day, -ago);
    if (isDoneOn(habit.dates, before)) return true;
    if (isDueOn(habit, before)) return false;
  }
  return false;
}

/** Only a day on which the habit was due can be missed, and only one in a row is forgiven. */
export function freezeStatus(habit: Habit, today: DayKey = dayKey()): FreezeStatus {
  const yesterday = addDays(today, -1);
  return {
    remaining: freezesLeft(habit),
    gapToday: wasMissed(habit, yesterday) && wasKeptBefore(habit, yesterday),
  };
}

/** What changes in a habit when a tick of `today` is put down: a freeze bridges yesterday, where one has to. */
export function freezeSpent(habit: Habit, today: DayKey): Partial<Habit> | null {
  const { remaining, gapToday } = freezeStatus(habit, today);
  if (!gapToday || !remaining) return null;
  return {
    frozenDates: [...(habit.frozenDates ?? []), addDays(today, -1)],
    freezesUsed: freezesUsedOf(habit) + 1,
  };
}

/** How long the run was that broke yesterday; 0 where none did. */
export function detectLostStreak(habit: Habit, today: DayKey = dayKey()): number {
  const yesterday = addDays(today, -1);
  if (!wasMissed(habit, yesterday)) return 0;
  return streakInfo(habit, yesterday).current;
}
