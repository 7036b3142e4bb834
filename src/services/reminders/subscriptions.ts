import { addDays, at, type DayKey, dayKey, dayOf } from '#/core/days';
import { slices } from '#/core/slices';
import { fold } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { billedAmong, type ChargeRecords, isCharged } from '#/rules/money/bills/charges';
import type { Budget, StatementInsight, Subscription } from '#/rules/money/record';
import { isCancelledSince } from '#/rules/money/statement/insights';
import { matchCatalogEntry, serviceKey } from '#/rules/money/subscriptions/catalog';
import { seriesOf } from '#/rules/money/subscriptions/charges';
import {
  detectRecurringFromExpenses,
  MONTHS_LOOKED_AT,
  overdueBy,
} from '#/rules/money/subscriptions/recurring';
import { nextRenewal } from '#/rules/money/subscriptions/renewal';
import { recentMonths } from '#/rules/money/thisMonth/history';
import type { Wish } from './registry';

/** Early enough to cancel, and once more when it is about to happen. */
const DAYS_BEFORE = [7, 3, 1];
const NOON = '12:00';
/** What hasn't been charged by so many days after its day comes no more. */
const MOST_OVERDUE = 10;

type Records = ChargeRecords & { budget: Budget };

type Charged = Pick<Subscription, 'id' | 'name' | 'amount' | 'cadence' | 'trialEndsISO' | 'anchorISO'>;

/**
 * Goes through three years of expenses a month at a time, with taps and frames in between. The results are cached, so
 * that `unlisted` then takes next to no time.
 */
async function fillCache({ expenses }: Budget, now: Date): Promise<void> {
  const pause = slices();
  for (const month of recentMonths(expenses, MONTHS_LOOKED_AT, dayKey(now))) {
    seriesOf(expenses, [month], 'nameKey');
    await pause();
  }
}

/**
 * Known services that the expenses show to be paid regularly, and that the user has neither listed as subscriptions nor
 * cancelled since. Rent and electricity are none: they can't be cancelled.
 */
function unlisted(
  listed: readonly Charged[],
  { expenses }: Budget,
  insights: readonly StatementInsight[],
  now: Date,
): Charged[] {
  const known = new Set(
    listed.filter((charged) => nextRenewal(charged, dayKey(now))).map(({ name }) => serviceKey(name)),
  );
  return detectRecurringFromExpenses(expenses, dayKey(now))
    .filter(
      (charge) =>
        matchCatalogEntry(charge.label) &&
        !known.has(serviceKey(charge.label)) &&
        overdueBy(expenses, charge, dayKey(now)) <= MOST_OVERDUE &&
        !isCancelledSince(insights, charge.label, charge.lastDate),
    )
    .map(({ label, amount, cadence, lastDate }) => ({
      id: `auto::${fold(label)}`,
      name: label,
      amount,
      cadence,
      anchorISO: lastDate,
    }));
}

/** The next day on which it takes money that no movement shows yet. */
function nextCharge(charged: Charged, records: Records, today: DayKey): DayKey | null {
  let day = nextRenewal(charged, today);
  while (day && isCharged(records, charged.id, day, today)) day = nextRenewal(charged, day);
  return day;
}

/** `isBilled`: an open bill reminds of its charges. */
function wishesOf(charged: Charged, records: Records, isBilled: boolean, now: Date): Wish[] {
  const today = dayKey(now);
  const name = charged.name || t('subscriptions.notice.yours');
  const money = fmtMoney(charged.amount, records.budget.currency);
  const before = (kind: 'trial' | 'renew', day: DayKey) =>
    DAYS_BEFORE.map(
      (count): Wish => ({
        key: `${charged.id}/${kind}/${day}/${count}`,
        when: at(addDays(day, -count), NOON)!,
        about: name,
        request: {
          title: t(`subscriptions.notice.${kind}`, { count, name }),
          body: t(`subscriptions.notice.${kind}Why`, { count, name, money }),
          data: { kind: 'subscription-reminder', subKind: kind, name: charged.name, opens: 'Subscriptions' },
        },
      }),
    );
  const trialEnds = dayOf(charged.trialEndsISO);
  const renews = isBilled ? null : nextCharge(charged, records, today);
  return [
    ...(trialEnds && trialEnds > today ? before('trial', trialEnds) : []),
    // The first charge after a trial is what the trial's own reminders are about.
    ...(renews && renews !== trialEnds ? before('renew', renews) : []),
  ];
}

/** A free trial that is about to cost something, and a charge that is about to come again. */
export async function subscriptionReminders(
  records: Records,
  insights: readonly StatementInsight[],
  now: Date,
): Promise<Wish[]> {
  const { subscriptions, budget } = records;
  await fillCache(budget, now);
  const all = [...subscriptions, ...unlisted(subscriptions, budget, insights, now)];
  const billed = billedAmong(all, records.payments);
  return all.flatMap((charged) => wishesOf(charged, records, billed.has(charged), now));
}
