import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { dueDay, isPending, markPaid, untilDay } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import type { Budget, Debt, Expense } from '../record';
import { openDebts } from '../wealth/debts';
import { debtPaidBy, isAbout, lastPaid, paidBefore, schoolBudgetKey, TOLERANCE } from './bills';
import { type BillToFind, bestFirst, MOST_EARLY, movementOf, type Paid } from './movementOf';

type Ledger = { budget: Budget; debts: readonly Debt[] };

/** The open debt that a bill belongs to. */
export const debtOfBill = ({ debts }: Pick<Ledger, 'debts'>, payment: HouseholdPayment): Debt | undefined =>
  debtPaidBy(payment, openDebts(debts));

/** What a bill takes: of a debt, no more than is still owed. */
export const amountOfBill = (ledger: Pick<Ledger, 'debts'>, payment: HouseholdPayment): number =>
  Math.min(payment.amount, debtOfBill(ledger, payment)?.balance ?? payment.amount);

export function billToFind(ledger: Ledger, payment: HouseholdPayment): BillToFind {
  const { id, name, provider, category, dueISO, recurrence, source } = payment;
  const [after] = markPaid([payment], id);
  return {
    names: [name, provider, paidBefore(ledger.budget, id)],
    amount: amountOfBill(ledger, payment),
    // A debt takes what was agreed.
    lastAmount: debtOfBill(ledger, payment) ? undefined : lastPaid(ledger.budget, id)?.amount,
    category,
    day: dueDay(dueISO),
    next: recurrence === 'once' ? null : dueDay(after!.dueISO),
    // Of an instalment the lender has told the very sum: another one is a new order from that shop.
    isExact: source === 'email' || source === 'bnpl',
  };
}

export const schoolBillToFind = (payment: SchoolPayment): BillToFind => ({
  names: [payment.title],
  amount: payment.amount,
  category: schoolBudgetKey(payment),
  day: dueDay(payment.dueDate),
});

/** What has no day may be paid on any: its name and its very sum together tell. */
export const onDayOf = ({ date }: Expense, bill: BillToFind): BillToFind =>
  bill.day ? bill : { ...bill, day: dayOf(date), isExact: true };

/** An open bill, the movement that has paid it, and the due day that it was for. */
export type PaidBill = { id: string; movement: Expense } & (
  | { kind: 'payment'; due: Pick<HouseholdPayment, 'dueISO' | 'dueAnchor'> }
  | { kind: 'school' }
);

/**
 * The open bill that fits best to one of these movements. Each due day takes its own movement; one without any is passed
 * over once a later one is paid by name: where May's rent is paid on its day, nobody is asked for March's any more. What
 * is put aside for a goal isn't a bill.
 */
export function billPaidBy(
  records: Ledger & { payments: readonly HouseholdPayment[]; school: readonly SchoolPayment[] },
  movements: readonly Expense[],
  today: DayKey = dayKey(),
): PaidBill | null {
  const last = addDays(today, MOST_EARLY);
  const isMeant = (...amounts: number[]) =>
    movements.some((movement) => amounts.some((amount) => isAbout(movement.amount, amount)));
  const among = (expenses: readonly Expense[], bill: BillToFind) =>
    movementOf({ ...records.budget, expenses }, bill);
  const paidBy = (bill: BillToFind): Paid | undefined | null =>
    bill.day
      ? among(movements, bill)
      : movements
          .flatMap((one) => among([one], onDayOf(one, bill)) ?? [])
          .sort(bestFirst)
          .find(({ alike }) => alike > 0);
  const found: (PaidBill & { by: Paid })[] = [];
  for (const payment of records.payments) {
    const before = lastPaid(records.budget, payment.id)?.amount ?? 0;
    if (!isPending(payment) || payment.source === 'goal' || !isMeant(amountOfBill(records, payment), before))
      continue;
    const days = untilDay(payment, last);
    for (const [at, one] of (days.length ? days : [payment]).entries()) {
      const by = paidBy(billToFind(records, one));
      if (!by || (at > 0 && !(by.alike > 0 && by.away <= TOLERANCE))) continue;
      const { id, dueISO, dueAnchor } = one;
      found.push({ kind: 'payment', id, due: { dueISO, dueAnchor }, movement: by.movement, by });
      break;
    }
  }
  for (const payment of records.school) {
    const by = !payment.paid && isMeant(payment.amount) ? paidBy(schoolBillToFind(payment)) : null;
    if (by) found.push({ kind: 'school', id: payment.id, movement: by.movement, by });
  }
  // "Recibo Luz" pays the light, not the water of the same amount.
  const [best] = found.sort((a, b) => bestFirst(a.by, b.by));
  if (!best) return null;
  const { by: _, ...paid } = best;
  return paid;
}
