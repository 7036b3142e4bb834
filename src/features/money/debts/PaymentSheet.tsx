/*
 * Notes a payment towards one of the open debts. The debts are sorted by their next due day, and
 * the first fills in the draft with its usual sum. While the user types, the form says what would
 * be left. Saving pays inside an undoable step and hands the result and its undo to the parent,
 * which tells the user.
 */
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { dueDay, isPending } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { money } from '#/rules/money/amount';
import { foundPayment, isBillOfDebt, nextDueOn } from '#/rules/money/bills/bills';
import type { Debt } from '#/rules/money/record';
import { type DebtPaid, payDebt } from '#/state/actions/debtsAndGoals';
import { useApp, useAppNow } from '#/state/app';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';

type Draft = { amount: number | null; debtId: string };

/** When a debt has to be paid next: the day of its open bill, or else its usual day of the month. */
const nextDay = (debt: Debt, debts: readonly Debt[], payments: readonly HouseholdPayment[]): string =>
  payments
    .filter((payment) => isPending(payment) && isBillOfDebt(debt, debts)(payment))
    .map(({ dueISO }) => dueDay(dueISO) ?? '9999')
    .sort()[0] ?? (debt.dueDay ? nextDueOn(debt.dueDay).dueISO : '9999');

/**
 * A last instalment isn't larger than the debt: with a minimum of 50 and 30 owed it is 30. Without
 * a minimum the field starts empty instead of at 0.
 */
const usual = ({ minPayment, balance }: Debt) => Math.min(minPayment, balance) || null;

/** Notes a payment. The debt that is due next is already selected. */
export function PaymentSheet({
  visible,
  debts,
  onClose,
  onPaid,
}: {
  visible: boolean;
  /** Debts that aren't paid off. */
  debts: readonly Debt[];
  onClose: () => void;
  /** Called with what was paid and a function that undoes it. */
  onPaid: (paid: DebtPaid, takeBack: () => void) => void;
}) {
  const app = useAppNow();
  const { budget, payments } = useApp();
  const dayOf = (debt: Debt) => nextDay(debt, debts, payments);
  // The days are compared as text, which works for ISO dates; "9999" puts debts without a known
  // day last.
  const inTime = [...debts].sort((a, b) => (dayOf(a) < dayOf(b) ? -1 : 1));
  const first = inTime[0];
  const fields: RecordField<Draft>[] = [
    {
      key: 'amount',
      kind: 'amount',
      unit: currencySymbol(budget.currency),
      label: t('debts.payment.amount'),
      problem: ({ amount }) => (amount ? null : t('debts.payment.missing')),
    },
  ];
  // If the payment is already found on the debt, the balance isn't reduced a second time.
  // Otherwise 300 owed and 100 typed leaves 200, 300 is the last payment, and 350 is 50 too much.
  const follows = ({ amount, debtId }: Draft) => {
    const debt = debts.find(({ id }) => id === debtId);
    if (!debt || !amount) return null;
    const left = foundPayment(debt, amount) ? debt.balance : money(debt.balance - amount);
    if (!left) return t('debts.payment.last');
    return t(left > 0 ? 'debts.payment.left' : 'debts.payment.more', {
      amount: fmtMoney(Math.abs(left), budget.currency),
    });
  };
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      intro={(draft, change) =>
        inTime.length > 1 ? (
          <PillChoice
            label={t('debts.payment.which')}
            options={inTime.map(({ id, name }) => ({ key: id, label: name || t('debts.unnamed') }))}
            value={draft.debtId}
            onChange={(id) => {
              // Choosing another debt replaces the sum, including one already typed, with that
              // debt's usual one.
              const debt = debts.find((one) => one.id === id);
              change({ debtId: id, amount: debt ? usual(debt) : null });
            }}
          />
        ) : null
      }
      initial={{ amount: first ? usual(first) : null, debtId: first?.id ?? '' }}
      follows={follows}
      action={t('debts.pay')}
      onSave={({ amount, debtId }) => {
        // The cast keeps TypeScript from narrowing the variable to null, as it doesn't follow the
        // assignment inside the callback.
        let paid = null as DebtPaid | null;
        const takeBack = app.undoable(() => {
          paid = payDebt(app, debtId, amount);
        });
        // Without a payment nothing is reported, so no toast or celebration appears.
        if (paid) onPaid(paid, takeBack);
      }}
    />
  );
}
