import { type DayKey, dayKey, dayOf, daysBetween, parseDay } from '#/core/days';
import { round } from '#/core/read';
import { fmtMoney } from '#/i18n/money';
import { months, t, tx } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import type { InsightPayload, Subscription } from '#/rules/money/record';
import { normalizeCadence } from '#/rules/money/subscriptions/cadence';
import { isUnused } from '#/rules/money/subscriptions/subscriptions';

export const nameOf = ({ name }: Pick<Subscription, 'name'>): string => name || t('subscriptions.unnamed');

const cadenceOf = (cadence: unknown) => normalizeCadence(cadence) ?? 'monthly';

/** "12,99 € al mes", or "un pago" if it is paid yearly. */
export const payOf = (
  { amount, cadence }: Pick<Subscription, 'amount' | 'cadence'>,
  currency: string,
): string => t(`subscriptions.all.pay.${cadenceOf(cadence)}`, { amount: fmtMoney(amount, currency) });

/** "Como cada mes", "El año entero". */
export const everyOf = ({ cadence }: Pick<Subscription, 'cadence'>): string =>
  t(`subscriptions.soon.every.${cadenceOf(cadence)}`);

/** Whether the subscription is used, as text. Null if the user hasn't said so. */
export function useOf(
  subscription: Subscription,
  activeDays: readonly DayKey[],
  today: DayKey = dayKey(),
): string | null {
  const last = dayOf(subscription.lastUsedISO);
  if (isUnused(subscription, activeDays, today))
    return last
      ? t('subscriptions.all.idleSince', { month: months()[parseDay(last)!.getMonth()] })
      : t('subscriptions.all.idle');
  const trial = dayOf(subscription.trialEndsISO);
  if (trial && trial >= today) return t('subscriptions.all.trial', { day: shortDay(trial) });
  if (!last) return null;
  const count = Math.max(0, daysBetween(last, today));
  if (count < 2) return t(`subscriptions.all.${count ? 'usedYesterday' : 'usedToday'}`);
  return t('subscriptions.all.used', { count });
}

/** A finding from an imported statement, as text. */
export function tellFinding({ type, name, amount, current, cadence, pct }: InsightPayload, currency: string) {
  const charge = current ?? amount ?? 0;
  return tx(`subscriptions.found.${type}`, {
    defaultValue: t('subscriptions.found.other', { name: name ?? t('subscriptions.unnamed') }),
    name: name ?? t('subscriptions.unnamed'),
    pct: round(pct ?? 0),
    amount:
      cadenceOf(cadence) === 'yearly'
        ? `${fmtMoney(charge, currency)} ${t('subscriptions.all.perYear')}`
        : payOf({ amount: charge, cadence: cadence ?? 'monthly' }, currency),
  });
}
