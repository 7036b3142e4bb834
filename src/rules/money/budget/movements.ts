import { type DayKey, monthOf, readDate } from '#/core/days';
import { remember } from '#/core/remember';
import { monthsOf } from '../month';
import type { Budget, Expense, IncomeEntry } from '../record';

/** Something that moved the month's money; a transfer between one's own accounts is neither spent nor earned. */
export type Movement =
  { kind: 'expense' | 'transfer'; entry: Expense } | { kind: 'income'; entry: IncomeEntry };

const timeOf = ({ entry }: Movement) => readDate(entry.date)?.getTime() ?? 0;

/** All movements of the month of a day, the newest first. */
export const movementsOfMonth = remember((budget: Budget, today: DayKey): Movement[] => {
  const month = monthOf(today);
  const spent = (monthsOf(budget.expenses).get(month) ?? []).map(
    (entry): Movement => ({ kind: entry.flow === 'transfer' ? 'transfer' : 'expense', entry }),
  );
  const earned = (monthsOf(budget.incomes ?? []).get(month) ?? []).map(
    (entry): Movement => ({ kind: 'income', entry }),
  );
  return [...earned, ...spent].sort((a, b) => timeOf(b) - timeOf(a));
});
