import { type DayKey, isDayKey } from '#/core/days';
import { readText } from '#/core/read';

/** What a movement came from: the feature, its record, and which event of that record. */
export type FlowSource = { source: string; sourceId?: string | null; cycleId?: string | null };

/** "auto:debt:<its id>:<the payment's id>". */
export const flowKeyFor = ({ source, sourceId, cycleId }: FlowSource): string =>
  ['auto', source, sourceId, cycleId]
    .map((part) => readText(part))
    .filter((part) => part !== null)
    .join(':');

/** What stands before the id of a goal: whether one person saves for it, or a group. */
const KINDS = ['local', 'shared'];

/**
 * The records that a movement was for: "auto:debt:<its id>:<the bill's id>:2026-05-12" names the debt and the bill, but
 * not the day, so it is the same each month.
 */
export const idsIn = (key = ''): string[] =>
  key
    .split(':')
    .slice(2)
    .filter((part) => !KINDS.includes(part) && !isDayKey(part));

/** The due day of the bill that was paid; null where it had none. */
export function dueDayIn(key = ''): DayKey | null {
  const last = key.slice(key.lastIndexOf(':') + 1);
  return isDayKey(last) ? last : null;
}
