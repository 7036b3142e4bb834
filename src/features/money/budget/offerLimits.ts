/*
 * Asks in an option sheet whether to take the suggested limits; nothing is stored until the user
 * taps the option, and then it goes through `withUndo`.
 */
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { total } from '#/rules/money/amount';
import { type LimitSuggestions, withLimits } from '#/rules/money/budget/limits';
import { regularIncome } from '#/rules/money/budget/summary';
import { showOptionSheet } from '#/services/optionSheet';
import { takeLimits } from '#/state/actions/budget';
import type { AppState } from '#/state/running';
import { withUndo } from '#/state/undo';

/**
 * Shows the limits suggested from past spending, and sets them if the user agrees. If the whole plan then exceeds the
 * income, the question says so.
 */
export function offerLimits(app: AppState, history: LimitSuggestions): void {
  const { budget } = app;
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  // Adds up the limits of the categories as they would be with the suggestions, while
  // `history.total` belongs to the suggestions themselves.
  const plan = total(withLimits(budget.categories, history).map(({ limit }) => limit));
  const income = regularIncome(budget);
  // The second entry is false if there is no regular income or the plan fits, and the filter below
  // drops it. An income of 2000 and a plan of 2100 add the warning.
  const lines = [
    t('budget.more.limitsBody', { count: history.suggestions.length, total: write(history.total) }),
    income > 0 && plan > income && t('budget.more.limitsPlan', { plan: write(plan), income: write(income) }),
  ];
  showOptionSheet({
    title: t('budget.more.limitsTitle'),
    message: lines.filter(Boolean).join(' '),
    options: [
      {
        label: t('budget.more.limitsTake'),
        tone: 'primary',
        onPress: () => withUndo(app, t('budget.more.limitsTaken'), () => takeLimits(app, history)),
      },
    ],
  });
}
