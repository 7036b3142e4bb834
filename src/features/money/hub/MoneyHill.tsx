import { StyleSheet, View } from 'react-native';
import { firstOfMonth, parseDay } from '#/core/days';
import { fmtWhole } from '#/i18n/money';
import { months, t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { expectedSpending } from '#/rules/money/budget/budget';
import { hasBegunLate } from '#/rules/money/budget/split';
import { payToCome } from '#/rules/money/budget/summary';
import type { Budget } from '#/rules/money/record';
import { dailySpend } from '#/rules/money/thisMonth/dailySpend';
import { allowanceToday, type MonthNow } from '#/rules/money/thisMonth/now';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DayColumns } from '#/ui/charts/DayColumns';
import { Hill } from '#/ui/surfaces/Hill';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';

/** The most useful number about the month, with its title and explanation. */
function answerOf(month: MonthNow, write: (amount: number) => string) {
  const { availableAfterCommitted: left, pocket, dueSoon } = month;
  const allowance = allowanceToday(month);
  const amount = write(left);
  const ofMonth = () =>
    [
      t(pocket.goalsPending > 0 ? 'moneyHub.hill.leftWithGoals' : 'moneyHub.hill.left', {
        amount,
        count: pocket.daysLeft,
        goals: write(pocket.goalsPending),
      }),
      dueSoon >= 1 && t('moneyHub.hill.dueSoon', { bills: write(dueSoon) }),
    ]
      .filter(Boolean)
      .join(' ');
  if (allowance?.kind === 'short')
    return { title: t('moneyHub.hill.over'), value: allowance.amount, note: t('moneyHub.hill.overWhy') };
  if (allowance?.kind !== 'some') {
    const nothing = { title: t('moneyHub.hill.nothing'), value: 0 };
    if ((pocket.perDay ?? 0) >= 1) {
      const rest = pocket.isEvenShare ? '' : ofMonth();
      return { ...nothing, note: [t('moneyHub.hill.todaySpent'), rest].filter(Boolean).join(' ') };
    }
    if (pocket.isShareSpent) return { ...nothing, note: t('moneyHub.hill.shareSpent') };
    return { ...nothing, note: left > 0 ? t('moneyHub.hill.nothingWhy', { amount }) : '' };
  }
  const today = { title: t('moneyHub.hill.today'), value: allowance.amount };
  if (!pocket.isEvenShare) return { ...today, note: ofMonth() };
  const share = pocket.isSharedByLimits ? 'evenShareOfLimits' : 'evenShare';
  return {
    ...today,
    note: t(`moneyHub.hill.${share}${pocket.isShareSpent ? 'Less' : ''}`, {
      amount: write(pocket.shared ?? 0),
    }),
  };
}

/** How much can be spent today, what was spent on each day before, and the button that adds an expense. */
export function MoneyHill({
  month,
  budget,
  today,
  onLog,
  onIncome,
  onMove,
  onSetUp,
  onGlance,
}: {
  month: MonthNow;
  budget: Budget;
  today: string;
  onLog: () => void;
  onIncome: () => void;
  /** Given if a category is over its limit and another one could cover it. */
  onMove?: () => void;
  onSetUp: () => void;
  /** Called by a tap on the number; opens the panel that explains it. */
  onGlance: () => void;
}) {
  const { pocket } = month;
  const hasAnswer = pocket.hasData;
  const expected = expectedSpending(budget);
  const write = (amount: number) => fmtWhole(amount, budget.currency);
  const { title, value, note } = answerOf(month, write);
  const days = dailySpend(budget.expenses, today);
  const toCome = payToCome(budget, today);
  const at = pocket.dayOfMonth - 1;
  const isOnEdge = at < 4 || at > days.length - 4;
  return (
    <Hill>
      {hasAnswer ? (
        <ScalePressable
          accessibilityLabel={`${title}: ${write(value)}. ${note} ${t('moneyHub.panel.open')}`}
          haptic={8}
          onPress={onGlance}
        >
          <Words as="h4" role="heading" aria-level={2}>
            {title}
          </Words>
          <BigMoney whole amount={value} currency={budget.currency} />
          {note ? <Words as="bodyLarge">{note}</Words> : null}
          {toCome ? <Words>{t('moneyHub.hill.payToCome', { amount: write(toCome) })}</Words> : null}
        </ScalePressable>
      ) : (
        <>
          <Words as="displayMedium" role="heading" aria-level={2}>
            {t('moneyHub.hill.noBudget')}
          </Words>
          {expected ? (
            <Words as="bodyLarge">
              {t('moneyHub.hill.expected', { spent: write(month.totalSpent), amount: write(expected) })}
              {hasBegunLate(budget.expenses, today) ? ` ${t('moneyHub.hill.notBefore')}` : ''}
            </Words>
          ) : null}
        </>
      )}
      {hasAnswer ? (
        <DayColumns
          height={58}
          values={days.map((spent, day) => (day > at ? null : spent))}
          today={at}
          ahead={Math.max(0, pocket.perDay ?? 0)}
          names={days.map((_, day) => {
            if (day === at) return t('moneyHub.hill.now');
            if (day === 0 && !(isOnEdge && at < 4)) return shortDay(firstOfMonth(today));
            return day === days.length - 1 && !(isOnEdge && at > 4) ? String(days.length) : undefined;
          })}
          label={t('moneyHub.hill.chart', { month: months('long')[parseDay(today)!.getMonth()] })}
          style={styles.chart}
        />
      ) : null}
      <View style={styles.buttons}>
        {hasAnswer ? null : (
          <PrimaryButton
            tone="white"
            leadingIcon="wallet-outline"
            title={t('moneyHub.start.income')}
            accessibilityLabel={t('moneyHub.start.create')}
            onPress={onSetUp}
          />
        )}
        <PrimaryButton
          tone={hasAnswer ? 'white' : undefined}
          variant={hasAnswer ? undefined : 'secondary'}
          leadingIcon="add"
          title={t('moneyHub.hill.log')}
          onPress={onLog}
        />
        {hasAnswer ? (
          <PrimaryButton
            variant="secondary"
            leadingIcon={onMove ? 'swap-horizontal' : undefined}
            title={t(onMove ? 'moneyHub.hill.move' : 'moneyHub.hill.income')}
            onPress={onMove ?? onIncome}
          />
        ) : null}
      </View>
    </Hill>
  );
}

const styles = StyleSheet.create({
  chart: { marginTop: spacing.xs },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
});
