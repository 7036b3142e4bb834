import { useState } from 'react';
import { parseDay } from '#/core/days';
import { clamp, round } from '#/core/read';
import { facts } from '#/core/text';
import { AccountSheet } from '#/features/money/accounts/AccountSheet';
import { GoalSheet } from '#/features/money/goals/GoalSheet';
import { SubscriptionSheet } from '#/features/money/subscriptions/SubscriptionSheet';
import { percentText } from '#/i18n/figure';
import { getLang } from '#/i18n/language';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { valueDelivered } from '#/rules/money/advice/saved';
import { gatherFinancialState } from '#/rules/money/advice/state';
import { percentOf } from '#/rules/money/amount';
import type { Subscription } from '#/rules/money/record';
import { cadenceLabel } from '#/rules/money/subscriptions/cadence';
import { isUnused } from '#/rules/money/subscriptions/subscriptions';
import { goalsNow, isReached } from '#/rules/money/thisMonth/pocket';
import { paidOf, rateText } from '#/rules/money/wealth/debts';
import { nextPart } from '#/rules/money/wealth/goals';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useAppLater } from '#/state/app';
import { BarRow } from '#/ui/charts/Limits';
import { Facts } from '#/ui/surfaces/Fold';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

// Cards about goals, debts, subscriptions and accounts: the first few of each, with a link to the full screen.

const MOST = 3;

/** Shown while the list is empty: adds the first entry. */
const First = ({ label, children, onPress }: { label: string; children: string; onPress: () => void }) => (
  <Dashed label={label} onPress={onPress}>
    <Words tone="secondary">{children}</Words>
  </Dashed>
);

export function Goals() {
  const { financeGoals, budget } = useAppLater();
  const goals = goalsNow(financeGoals, useToday());
  const [isAdding, setAdding] = useState(false);
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const share = (saved: number, target: number) => (target > 0 ? clamp(saved / target, 0, 1) : 0);
  const open = [...goals].sort((a, b) => Number(isReached(a)) - Number(isReached(b)));
  return (
    <>
      <Heading
        right={goals.length ? t('moneyHub.goals.all') : undefined}
        onPress={goals.length ? () => navigate('FinanceGoals') : undefined}
      >
        {t('moneyHub.goals.title')}
      </Heading>
      {goals.length ? (
        <Panel>
          {open
            .slice(0, MOST)
            .map(nextPart)
            .map(({ id, title, saved, target }) => (
              <BarRow
                key={id}
                title={title || t('financeGoals.title')}
                value={percentText(round(share(saved, target) * 100))}
                share={share(saved, target)}
                note={`${write(saved)} / ${write(target)}`}
                onPress={() => navigate('FinanceGoals')}
              />
            ))}
        </Panel>
      ) : (
        <First label={t('financeGoals.add')} onPress={() => setAdding(true)}>
          {t('moneyHub.goals.none')}
        </First>
      )}
      <GoalSheet of={isAdding ? {} : null} onClose={() => setAdding(false)} />
    </>
  );
}

export function Debts() {
  const { debts, debtFreeISO, currency } = gatherFinancialState(useAppLater(), useToday());
  if (!debts.length) return null;
  const write = (amount: number) => fmtMoney(amount, currency);
  const end = parseDay(debtFreeISO);
  return (
    <>
      <Heading
        right={
          end
            ? t('moneyHub.debts.free', { month: writeDate(end, { month: 'short', year: 'numeric' }) })
            : t('moneyHub.payments.all')
        }
        onPress={() => navigate('Debt')}
      >
        {t('moneyHub.debts.title')}
      </Heading>
      <Panel>
        {[...debts]
          .sort((a, b) => b.aprPct - a.aprPct)
          .slice(0, MOST)
          .map((debt) => (
            <BarRow
              key={debt.id}
              title={debt.name || t('debts.unnamed')}
              value={write(debt.balance)}
              share={clamp(paidOf(debt).share, 0, 1)}
              note={t('moneyHub.debts.rate', { rate: rateText(debt.aprPct), amount: write(debt.minPayment) })}
              onPress={() => navigate('Debt')}
            />
          ))}
      </Panel>
    </>
  );
}

export function Subscriptions() {
  const app = useAppLater();
  const { subscriptions, subs, currency } = gatherFinancialState(app, useToday());
  const { activeDays } = app;
  const [edited, setEdited] = useState<Subscription | null>(null);
  const saved = valueDelivered(app.activityLog);
  if (!subscriptions.length && !saved.hasValue) return null;
  const write = (amount: number) => fmtMoney(amount, currency);
  const unusedFirst = [...subscriptions].sort(
    (a, b) => Number(isUnused(b, activeDays)) - Number(isUnused(a, activeDays)),
  );
  const open = routeVisible('Subscriptions') ? () => navigate('Subscriptions') : undefined;
  return (
    <>
      <Heading
        right={
          subscriptions.length
            ? t('moneyHub.subs.monthly', { amount: fmtWhole(subs.monthlyTotal, currency) })
            : undefined
        }
        onPress={open}
      >
        {t('moneyHub.subs.title')}
      </Heading>
      {subscriptions.length ? (
        <Panel>
          {unusedFirst.slice(0, MOST).map((subscription) => {
            const { id, name, amount, cadence } = subscription;
            const isIdle = isUnused(subscription, activeDays);
            return (
              <Thing
                key={id}
                icon={isIdle ? 'alert-circle-outline' : 'repeat'}
                title={name}
                note={facts(cadenceLabel(cadence, getLang() === 'en'), isIdle && t('moneyHub.subs.unused'))}
                trailing={
                  <Words as="h4" tone={isIdle ? 'danger' : undefined}>
                    {write(amount)}
                  </Words>
                }
                onPress={() => setEdited(subscription)}
              />
            );
          })}
        </Panel>
      ) : null}
      {saved.hasValue ? (
        <Remark icon="checkmark-circle-outline">
          {t('moneyHub.subs.saved', { amount: write(saved.monthlySaved) })}
        </Remark>
      ) : null}
      <SubscriptionSheet of={edited} onClose={() => setEdited(null)} />
    </>
  );
}

export function Worth() {
  const app = useAppLater();
  const { accounts } = app;
  const [isAdding, setAdding] = useState(false);
  const { totalAssets, totalLiabilities, netWorth, currency } = gatherFinancialState(app, useToday());
  const write = (amount: number) => fmtWhole(amount, currency);
  const owed = totalAssets + totalLiabilities > 0 ? percentOf(totalLiabilities, totalAssets) : 0;
  return (
    <>
      <Heading
        right={accounts.length ? t('moneyHub.worth.all') : undefined}
        onPress={accounts.length ? () => navigate('Accounts') : undefined}
      >
        {accounts.length ? `${t('moneyHub.worth.title')}: ${write(netWorth)}` : t('moneyHub.worth.title')}
      </Heading>
      {accounts.length ? (
        <Facts
          items={[
            { label: t('moneyHub.worth.assets'), value: write(totalAssets) },
            ...(owed ? [{ label: t('moneyHub.worth.liabilities'), value: write(totalLiabilities) }] : []),
          ]}
        />
      ) : (
        <First label={t('accounts.add')} onPress={() => setAdding(true)}>
          {t('moneyHub.worth.none')}
        </First>
      )}
      <AccountSheet of={isAdding ? {} : null} onClose={() => setAdding(false)} />
    </>
  );
}

/** What two people who share expenses owe each other. */
export function Couple() {
  const { whoOwes, amount, currency } = gatherFinancialState(useAppLater()).couple;
  const isEven = !whoOwes || amount <= 0;
  const title = isEven ? 'even' : whoOwes === 'me' ? 'iOwe' : 'partnerOwes';
  return (
    <>
      <Heading>{t('moneyHub.couple.title')}</Heading>
      <Panel>
        <Thing
          icon="people-outline"
          title={t(`moneyHub.couple.${title}`)}
          note={t(isEven ? 'moneyHub.couple.open' : 'moneyHub.couple.settle')}
          trailing={isEven ? undefined : <Words as="h4">{fmtMoney(amount, currency)}</Words>}
          onPress={() => navigate('CoupleFinance')}
        />
      </Panel>
    </>
  );
}
