import { addDays, addMonths, type DayKey, dayOf, daysBetween } from '#/core/days';
import type { Subscription } from '../record';
import { type Cadence, normalizeCadence } from './cadence';

const STEPS: Readonly<Record<Cadence, { days: number } | { months: number }>> = {
  weekly: { days: 7 },
  biweekly: { days: 14 },
  monthly: { months: 1 },
  quarterly: { months: 3 },
  yearly: { months: 12 },
};

const LONGEST_MONTH = 31;

/**
 * The next day after today on which it is charged, counted from a known billing date: what was charged on the 31st
 * comes on the last day of shorter months. Nothing is charged before a trial ends; without a billing date it is charged
 * from that end on. Null without either: when it was last used says nothing of it.
 */
export function nextRenewal(
  { cadence, anchorISO, trialEndsISO }: Pick<Subscription, 'cadence' | 'anchorISO' | 'trialEndsISO'>,
  today: DayKey,
): DayKey | null {
  const trialEnds = dayOf(trialEndsISO);
  const anchor = dayOf(anchorISO) ?? trialEnds;
  const known = normalizeCadence(cadence);
  if (!anchor || !known) return null;
  const after = trialEnds && trialEnds > today ? addDays(trialEnds, -1) : today;
  if (anchor > after) return anchor;
  const step = STEPS[known];
  const past = daysBetween(anchor, after);
  if ('days' in step) return addDays(after, step.days - (past % step.days));
  // Never too many: the rest is counted one by one.
  let months = Math.floor(past / LONGEST_MONTH / step.months) * step.months;
  while (addMonths(anchor, months) <= after) months += step.months;
  return addMonths(anchor, months);
}
