/*
 * Asks for an amount and a goal, then books the amount to that goal. The draft holds both until
 * saving, and the quick amounts, the line about what is left and the button's label are all worked
 * out from it on each change. Saving runs the booking inside an undoable step and hands the result
 * to the caller together with the function that reverts it.
 */
import { currencySymbol, fmtMoney, similarSum } from '#/i18n/money';
import { t } from '#/i18n/t';
import { money } from '#/rules/money/amount';
import type { FinanceGoal } from '#/rules/money/record';
import { leftToSave } from '#/rules/money/wealth/goals';
import { fundGoal, type GoalFunded } from '#/state/actions/debtsAndGoals';
import { useApp, useAppNow } from '#/state/app';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';

type Draft = { amount: number | null; goalId: string };

const QUICK = [25, 50, 100];

/** Adds money to a goal. If a goal is given, it is already selected. */
export function FundsSheet({
  visible,
  goals,
  first,
  amount,
  onClose,
  onFunded,
}: {
  visible: boolean;
  /** Goals that aren't reached yet. */
  goals: readonly FinanceGoal[];
  first?: string | null;
  /** The suggested amount. */
  amount?: number;
  onClose: () => void;
  /** Called with what was added and a function that undoes it. */
  onFunded: (funded: GoalFunded, amount: number, takeBack: () => void) => void;
}) {
  const app = useAppNow();
  const { budget } = useApp();
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const quick = QUICK.map((sum) => similarSum(sum, budget.currency));
  // Gives undefined when no goal has the draft's id, as with the '' used when the list is empty,
  // so callers must handle a missing goal.
  const goalOf = ({ goalId }: Draft) => goals.find(({ id }) => id === goalId);
  // Puts the goal's own monthly contribution, rounded to a whole number, before the general sums.
  // The Set drops a repeat and the filter drops the 0 of a goal without a contribution: with 50 a
  // month and sums of 25, 50 and 100, the choices are 50, 25, 100.
  const quickFor = (goal?: FinanceGoal) =>
    [...new Set([Math.round(goal?.monthlyContribution ?? 0), ...quick])].filter((amount) => amount > 0);

  const fields: RecordField<Draft>[] = [
    {
      key: 'amount',
      kind: 'amount',
      unit: currencySymbol(budget.currency),
      label: t('financeGoals.funds.amount'),
      // Both null and 0 count as missing.
      problem: ({ amount }) => (amount ? null : t('financeGoals.funds.missing')),
    },
    {
      key: 'goalId',
      kind: 'own',
      label: t('financeGoals.funds.which'),
      // With a single goal there is nothing to pick, so the field is hidden and the id set in
      // `initial` is used.
      when: () => goals.length > 1,
      render: (value, change) => (
        <PillChoice
          label={t('financeGoals.funds.which')}
          options={goals.map(({ id, title }) => ({ key: id, label: title || t('financeGoals.unnamed') }))}
          value={value as string}
          onChange={change}
        />
      ),
    },
  ];
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      intro={(draft, change) => (
        <PillChoice
          label={t('financeGoals.funds.quick')}
          options={quickFor(goalOf(draft)).map((key) => ({ key, label: write(key) }))}
          value={draft.amount ?? 0}
          onChange={(amount) => change({ amount })}
        />
      )}
      initial={{ amount: amount ?? null, goalId: first ?? goals[0]?.id ?? '' }}
      follows={(draft) => {
        const goal = goalOf(draft);
        if (!goal?.target) return null;
        // Previews the state after saving on a copy of the goal, leaving the stored one untouched.
        // With 300 saved and 50 typed, the rest is worked out from 350.
        const left = leftToSave({ ...goal, saved: money(goal.saved + (draft.amount ?? 0)) });
        return left > 0
          ? t('financeGoals.funds.left', { amount: write(left) })
          : t('financeGoals.funds.full');
      }}
      action={({ amount }) =>
        amount ? t('financeGoals.funds.add', { amount: write(amount) }) : t('financeGoals.contribute')
      }
      onSave={({ amount, goalId }) => {
        // The cast keeps the type wide. With a plain null, TypeScript would not see the assignment
        // inside the callback and would treat the value as null in the check below.
        let funded = null as GoalFunded | null;
        const takeBack = app.undoable(() => {
          funded = fundGoal(app, goalId, amount);
        });
        // `funded` is read right after `undoable` returns, so the booking has to have run by then.
        // If it gave nothing, the caller isn't told.
        if (funded) onFunded(funded, amount ?? 0, takeBack);
      }}
    />
  );
}
