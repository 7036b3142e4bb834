import { useState } from 'react';
import { dayKey, dayOf } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { wasNoted } from '#/rules/money/bills/bills';
import { type Due, duesOf } from '#/rules/money/bills/dues';
import type { Expense } from '#/rules/money/record';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { mayHavePaid, namingGoals, payCharge, payPayment, paySchool } from '#/state/actions/money';
import { useApp } from '#/state/app';
import { useOnce } from '#/ui/secondTap';
import { useLeaving } from '#/ui/useLeaving';
import { dayAndMonth, dueName, paidInWords } from './words';

/**
 * Marks a payment as paid. A monthly bill is then due again next month; its row has no button until the user opens the
 * page anew, so that a second tap can't pay the next month too.
 */
export function usePay() {
  const app = useApp();
  const { once } = useOnce();
  const [paid, setPaid] = useState<readonly string[]>([]);
  useLeaving(() => setPaid((ids) => (ids.length ? [] : ids)));

  /** If only the user knows whether an expense was this payment, asks first. Without an answer nothing is paid. */
  async function ask(due: Due, paid: Expense): Promise<void> {
    const isIt = await chooseOption({
      title: t('payments.isIt', { name: paid.note, amount: fmtMoney(paid.amount, app.budget.currency) }),
      message: t('payments.isItWhy', { date: dayAndMonth(dayOf(paid.date) ?? '') }),
      options: [
        { label: t('payments.itIs'), icon: 'checkmark', value: true },
        { label: t('payments.itIsNot'), icon: 'add', value: false },
      ],
    });
    if (isIt !== null) settle(due, isIt ? paid : undefined);
  }

  function settle(due: Due, by?: Expense) {
    const { id, kind, day } = due;
    let hasPaid = kind === 'school';
    const before = new Set(app.budget.expenses.map((movement) => movement.id));
    const goalsNamed = namingGoals(app);
    const takeBack = app.undoable(() => {
      const now = new Date();
      if (kind === 'school') paySchool(app, id, now, by);
      else
        hasPaid =
          kind === 'bill' ? payPayment(app, id, { due: day ?? '', now, by }) : payCharge(app, due, now, by);
    });
    if (!hasPaid) return;
    setPaid((ids) => [...ids, id]);
    const wasThere = app.budget.expenses.filter((movement) => before.has(movement.id));
    const nextDay = duesOf(app, dayKey()).find((next) => next.id === id && next.kind === kind)?.day;
    const name = dueName(due);
    showToast({
      tone: 'success',
      message: paidInWords(
        [
          nextDay
            ? t('payments.doneNext', { name, date: dayAndMonth(nextDay) })
            : t('payments.done', { name }),
          ...goalsNamed(),
        ].join(' '),
        wasNoted({ expenses: wasThere }, id, kind === 'school' ? null : day),
      ),
      action: {
        label: t('common.undo'),
        onPress: () => {
          takeBack();
          setPaid((ids) => ids.filter((one) => one !== id));
        },
      },
    });
  }

  return {
    pay: (due: Due) =>
      once(() => {
        const paid = mayHavePaid(app, due);
        return paid ? ask(due, paid) : settle(due);
      }),
    /**
     * Also use it for the other taps on a row: after a payment the rows move, and a quick second tap would hit the
     * wrong one.
     */
    once,
    wasPaid: ({ id }: Due) => paid.includes(id),
  };
}
