import { DAILY_PROTOCOL_IDS, DEFAULT_PROTOCOL } from '#/data/fasting/protocols';
import { figure } from '#/i18n/figure';
import type { Limits } from '#/rules/profile/safety';
import type { FastingState } from './record';
import { type EatingWindow, windowFor } from './window';

/** Whether an event of the log is the start of the fast that runs. */
export const isRunningStart = ({ log, startedAt }: FastingState, id: string): boolean =>
  Boolean(startedAt) && log.findLast(({ type }) => type === 'fast')?.id === id;

/** The hours in which somebody eats every day. A fast of a whole day or more has no such hours. */
export function dailyWindow({
  protocol,
  windowStart,
  windowEnd,
}: Partial<FastingState>): EatingWindow | null {
  const isDaily = !protocol || protocol === 'custom' || DAILY_PROTOCOL_IDS.includes(protocol);
  return isDaily ? windowFor(protocol, windowStart, windowEnd) : null;
}

/** "16:8". Hours of the user's own are written like those of a protocol. */
export function protocolText(fasting: Partial<FastingState>): string {
  const { protocol = DEFAULT_PROTOCOL } = fasting;
  const window = protocol === 'custom' && dailyWindow(fasting);
  if (!window) return protocol;
  const eating = (window.eatEnd - window.eatStart + 1440) % 1440 || 1440;
  return [1440 - eating, eating].map((minutes) => figure(minutes / 60)).join(':');
}

/** The window whose end is worth a word: one that the user has set, and may keep to. */
export function closingWindow(fasting: FastingState, { mustNotFast }: Limits): EatingWindow | null {
  const isSet = Boolean(fasting.windowStart || fasting.windowEnd) && fasting.enabled !== false;
  return isSet && !mustNotFast ? dailyWindow(fasting) : null;
}
