import { addMonths, type DayKey, dayKey, monthOf } from '#/core/days';
import { fold } from '#/core/text';
import { total } from '#/rules/money/amount';
import type { Expense } from '#/rules/money/record';
import { spentByCategory } from '#/rules/money/thisMonth/history';

/** The categories of a budget that a home costs. */
const HOME_KEYS: readonly string[] = ['hogar', 'servicios', 'educacion', 'mascotas', 'transporte'];

/** What the home has cost this month, and in the whole of the last one. */
export function homeCosts(
  expenses: readonly Expense[],
  today: DayKey = dayKey(),
): { now: number; before: number } {
  const spent = spentByCategory(expenses, [monthOf(addMonths(today, -1)), monthOf(today)], fold);
  const sumOf = (month: 0 | 1) => total(HOME_KEYS.map((key) => spent.get(key)?.[month] ?? 0));
  return { now: sumOf(1), before: sumOf(0) };
}
