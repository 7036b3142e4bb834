import { dayKey, dayOf, daysBetween } from '#/core/days';
import { recordsOf, textOr } from '#/core/read';
import { money, readMoney } from './amount';
import { type Cadence, cadencePerYear, normalizeCadence } from './cadence';
import { type Now, present } from './month';

export type SubscriptionAuditResult = {
  recurring: { name: string; amount: number; cadence: Cadence }[];
  annualTotal: number;
  /** The names of those that are no longer used. */
  unusedFlags: string[];
};

/** A subscription, or an expense marked as one. */
type Audited = {
  name?: unknown;
  amount?: unknown;
  cadence?: unknown;
  used?: unknown;
  lastUsedISO?: unknown;
  isSubscription?: unknown;
  isRecurring?: unknown;
};

const UNUSED_AFTER_DAYS = 60;

const isSubscription = ({ isSubscription, isRecurring, cadence }: Audited) =>
  isSubscription === true || isRecurring === true || textOr(cadence) !== '';

function isUnused({ used, lastUsedISO }: Audited, nowMs: number): boolean {
  const lastUsed = dayOf(lastUsedISO);
  return used === false || (lastUsed !== null && daysBetween(lastUsed, dayKey(nowMs)) > UNUSED_AFTER_DAYS);
}

/** What the subscriptions cost in a year, and which of them are paid for nothing. */
export function subscriptionAudit(
  items: readonly Audited[] | null | undefined,
  { nowMs }: Now = {},
): SubscriptionAuditResult {
  const now = present(nowMs);
  const kept = recordsOf<Audited>(items).filter(isSubscription);
  return {
    recurring: kept.map(({ name, amount, cadence }) => ({
      name: textOr(name),
      amount: money(readMoney(amount)),
      cadence: normalizeCadence(cadence) ?? 'monthly',
    })),
    annualTotal: money(
      kept.reduce((sum, { amount, cadence }) => sum + money(readMoney(amount)) * cadencePerYear(cadence), 0),
    ),
    unusedFlags: kept
      .filter((item) => isUnused(item, now))
      .map(({ name }) => textOr(name))
      .filter(Boolean),
  };
}
