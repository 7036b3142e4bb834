import { DAILY_PROTOCOL_IDS } from '#/data/fasting/protocols';
import { mustNotFast } from '#/rules/profile/safety';
import type { FastingState } from './record';
import { type EatingWindow, windowFor } from './window';

/** Whether an event of the log is the start of the fast that runs. */
export const isRunningStart = ({ log, startedAt }: FastingState, id: string): boolean =>
  Boolean(startedAt) && log.findLast(({ type }) => type === 'fast')?.id === id;

/** The hours in which somebody eats every day. A fast of a whole day or more has no such hours. */
export function dailyWindow({ protocol, windowStart, windowEnd }: FastingState): EatingWindow | null {
  const isDaily = !protocol || protocol === 'custom' || DAILY_PROTOCOL_IDS.includes(protocol);
  return isDaily ? windowFor(protocol, windowStart, windowEnd) : null;
}

/** The window whose end is worth a word: one that the user has set, and may keep to. */
export function closingWindow(fasting: FastingState, ...health: unknown[]): EatingWindow | null {
  const isSet = Boolean(fasting.windowStart || fasting.windowEnd) && fasting.enabled !== false;
  return isSet && !mustNotFast(...health) ? dailyWindow(fasting) : null;
}
