import { type DayKey, dayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { readText } from '#/core/read';
import type { TextPair } from '#/i18n/pick';
import type { AutoFlowOrigin, Budget, EconFlows, Expense, IncomeEntry } from '../record';
import { type FlowSource, flowKeyFor } from './flowKey';
import {
  applyExpensesToBudget,
  applyIncomeToBudget,
  type ExpenseInput,
  removeTransactionFromBudget,
} from './posting';

// Paying a bill, a debt or into a goal also books an expense. Such a movement carries a key made of what it came from,
// so that one payment is never booked twice and can be taken back.

export type FlowEntry = {
  amount: number;
  category?: string;
  note?: TextPair;
  date?: string | null;
  id?: string;
} & Pick<ExpenseInput, 'flow' | 'transferPairId' | 'fromGoal' | 'detail'>;

export type FlowResult = { next: Budget; added: boolean; entry: Expense | IncomeEntry | null };

const LABELS: Readonly<Record<string, TextPair>> = {
  rides: { es: 'desde Rides', en: 'from Rides' },
  school: { es: 'desde Colegio', en: 'from School' },
  goal: { es: 'a tu meta', en: 'to your goal' },
  debt: { es: 'pago a deuda', en: 'debt payment' },
  payment: { es: 'pago de una factura', en: 'bill paid' },
};
const OTHER: TextPair = { es: 'movimiento automático', en: 'automatic entry' };

export const buildOriginTag = ({ source, sourceId, cycleId }: FlowSource): AutoFlowOrigin => ({
  source,
  sourceId: readText(sourceId),
  cycleId: readText(cycleId),
  label: LABELS[source] ?? OTHER,
});

type Keyed = { id: string; autoKey?: string };

const keyedBy = <T extends Keyed>(entries: readonly T[] = [], key: string): T[] =>
  key ? entries.filter(({ autoKey }) => autoKey === key) : [];

export const hasAutoFlow = (budget: Budget, key: string): boolean =>
  keyedBy<Keyed>(budget.expenses, key).length + keyedBy<Keyed>(budget.incomes, key).length > 0;

const tagged = (from: FlowSource, { note }: FlowEntry) => ({
  origin: { ...buildOriginTag(from), ...(note && { note }) },
  autoKey: flowKeyFor(from),
});

/** Books what a feature has spent, once. */
export function applyAutoExpense(
  budget: Budget,
  from: FlowSource,
  entry: FlowEntry,
  now: Date = new Date(),
): FlowResult {
  const tag = tagged(from, entry);
  if (hasAutoFlow(budget, tag.autoKey)) return { next: budget, added: false, entry: null };
  const { note: _, id = uid(), ...paid } = entry;
  const expense = { id, ...paid, ...tag };
  const { next, added, addedExpenses } = applyExpensesToBudget(budget, [expense], undefined, now);
  return { next, added, entry: addedExpenses[0] ?? null };
}

/** Books what a feature has earned, once. It never counts as an income that comes every month. */
export function applyAutoIncome(
  budget: Budget,
  from: FlowSource,
  { category: source, ...entry }: FlowEntry,
  now: Date = new Date(),
): FlowResult {
  const tag = tagged(from, entry);
  if (hasAutoFlow(budget, tag.autoKey)) return { next: budget, added: false, entry: null };
  const { amount, date, id = uid() } = entry;
  const dateISO = date ?? now.toISOString();
  return applyIncomeToBudget(budget, { id, amount, source, dateISO, ...tag }, now);
}

/** Takes back what was booked under a key. */
export function undoAutoFlow(budget: Budget, key: string, today: DayKey = dayKey()): Budget {
  const spent = keyedBy<Keyed>(budget.expenses, key).reduce(
    (left, { id }) => removeTransactionFromBudget(left, 'expense', id, today),
    budget,
  );
  return keyedBy<Keyed>(spent.incomes, key).reduce(
    (left, { id }) => removeTransactionFromBudget(left, 'income', id, today),
    spent,
  );
}

/** Whether a feature books its money by itself: until the user switches it off, it does. */
export function isFlowEnabled(flows: EconFlows, source: string): boolean {
  const choice = flows[source];
  return typeof choice === 'object' ? choice.enabled !== false : choice !== false;
}
