import { addDays, at, dayKey } from '#/core/days';
import { capitalise } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { CoupleBudget, CoupleLedgerEntry } from '#/rules/money/record';
import { recurringDueSoon } from '#/rules/money/withOthers/couple';
import { isBooked } from '#/rules/money/withOthers/coupleSpace';
import type { Wish } from './registry';

const MORNING = '10:00';

/** On the day a shared bill is due, unless one of the two has booked it already. */
export function coupleBillReminders(
  { recurring, currency }: CoupleBudget,
  ledger: readonly CoupleLedgerEntry[],
  space: string,
  now: Date,
): Wish[] {
  const today = dayKey(now);
  return recurringDueSoon(recurring, { today }).flatMap((bill): Wish[] => {
    const due = addDays(today, bill.daysUntil);
    if (isBooked(ledger, space, bill, due, recurring)) return [];
    const pays = t(`couple.pays.${bill.paidBy}`, { name: t('couple.someone') });
    return [
      {
        key: `${bill.id}/${due}`,
        when: at(due, MORNING)!,
        about: bill.label,
        request: {
          title: t('couple.bills.notice.title', { name: bill.label }),
          body: t('couple.bills.notice.body', {
            amount: fmtMoney(bill.amount, currency),
            pays: capitalise(pays),
          }),
          data: { kind: 'couple', ref: `${bill.id}/${due}`, opens: 'CoupleFinance' },
        },
      },
    ];
  });
}
