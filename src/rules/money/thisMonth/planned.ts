import { type DayKey, monthOf } from '#/core/days';
import { money } from '../amount';
import { schoolBudgetKey } from '../bills/bills';
import { chargesIn } from '../bills/charges';
import type { Due } from '../bills/dues';
import { movementOf } from '../bills/movementOf';
import { amountOfBill, billPaidBy } from '../bills/paidBy';
import { resolveBudgetCategory } from '../category';
import { type Expense, readExpense } from '../record';
import { goalSavedFor } from '../wealth/savedFor';
import type { MonthRecords } from './now';

type Typed = { note: string; amount: number; category: string | null };

type Planned = Pick<Due, 'amount' | 'category' | 'recurrence'>;

/** The open bill or charge of this month that a movement pays: the rent that is typed before it is ticked. */
export function openBillOf(
  records: Omit<MonthRecords, 'financeGoals' | 'trips'>,
  movement: Expense,
  today: DayKey,
): Planned | null {
  const { payments, school, budget } = records;
  const paid = billPaidBy(records, [movement], today);
  if (paid?.kind === 'school') {
    const bill = school.find(({ id }) => id === paid.id)!;
    return { amount: bill.amount, category: schoolBudgetKey(bill), recurrence: 'once' };
  }
  if (paid && monthOf(paid.due.dueISO) <= monthOf(today)) {
    const bill = payments.find(({ id }) => id === paid.id)!;
    return { amount: amountOfBill(records, bill), category: bill.category, recurrence: bill.recurrence };
  }
  const only = { ...budget, expenses: [movement] };
  const charge = chargesIn(records, today).open.find(
    ({ name, amount, category, day }) =>
      monthOf(day) <= monthOf(today) &&
      (movementOf(only, { names: [name], amount, category, day })?.alike ?? 0) > 0,
  );
  return charge ?? null;
}

/** What the month reckons with already, and under which category. */
function plannedFor(records: MonthRecords, movement: Expense, today: DayKey) {
  const bill = openBillOf(records, movement, today);
  if (bill) return bill;
  const { note: name, amount, category } = movement;
  const goal = goalSavedFor(records.financeGoals, { name, amount, category });
  return goal && { amount: Math.min(goal.saved, amount), category };
}

/**
 * How much a purchase takes of the month, and of its category, beyond what is set aside for it: nothing, where it pays an
 * open bill, or a goal has the money. It is asked with each letter that is typed.
 */
export function beyondPlans(
  records: MonthRecords,
  { note, amount, category }: Typed,
  today: DayKey,
): { ofMonth: number; ofCategory: number } {
  const movement = amount > 0 && readExpense({ id: 'typed', amount, note, category, date: today });
  const planned = movement && plannedFor(records, movement, today);
  if (!planned) return { ofMonth: amount, ofCategory: amount };
  const rest = money(amount - planned.amount);
  const { categories } = records.budget;
  const isSame =
    resolveBudgetCategory(categories, planned.category) === resolveBudgetCategory(categories, category);
  return { ofMonth: rest, ofCategory: isSame ? rest : amount };
}
