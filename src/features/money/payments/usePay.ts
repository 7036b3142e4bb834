import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { t } from '#/i18n/t';
import { dueDay } from '#/rules/household/payments';
import type { Due } from '#/rules/money/dues';
import { showToast } from '#/services/toast';
import { payPayment, paySchool } from '#/state/actions/money';
import { useApp } from '#/state/app';
import { useOnce } from '#/ui/secondTap';
import { dayAndMonth, dueName } from './words';

/**
 * Pays what a row shows, once. The next day of a bill gets its button when the page is opened again, so that no
 * second tap pays June as well.
 */
export function usePay() {
  const app = useApp();
  const isFocused = useIsFocused();
  const { once } = useOnce();
  const [paid, setPaid] = useState<readonly string[]>([]);
  useEffect(() => {
    if (!isFocused) setPaid([]);
  }, [isFocused]);

  function settle(due: Due) {
    const { id, isSchool, day } = due;
    let hasPaid = isSchool;
    const takeBack = app.undoable(() => {
      if (isSchool) paySchool(app, id);
      else hasPaid = payPayment(app, id, day ?? '');
    });
    if (!hasPaid) return;
    setPaid((ids) => [...ids, id]);
    const next = isSchool ? undefined : app.payments.find((payment) => payment.id === id);
    const nextDay = next?.status === 'pending' ? dueDay(next.dueISO) : null;
    const name = dueName(due);
    showToast({
      tone: 'success',
      message: nextDay
        ? t('payments.doneNext', { name, date: dayAndMonth(nextDay) })
        : t('payments.done', { name }),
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
    pay: (due: Due) => once(() => settle(due)),
    /** For what else the rows do: a paid one moves, and a second tap falls on its neighbour. */
    once,
    wasPaid: ({ id }: Due) => paid.includes(id),
  };
}
