import { addMonths, DAY, type DayKey, dayKey, firstOfMonth, parseDay, readDate } from '#/core/days';
import { fold } from '#/core/text';
import { EDUCATION_KEY, OTHER_KEY } from '#/data/money/categories';
import { dueDay, isPending } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, toCents, total } from '../amount';
import { isBillIn, resolveBudgetCategory, spentOn } from '../category';
import type { Budget, Debt, DebtPayment, Expense, FinanceGoal } from '../record';
import { merchantKey, merchantName } from '../statement/merchant';

// Bills that belong to a debt or a goal: paying the one is paying the other.

type IsBill = (payment: HouseholdPayment) => boolean;

/** Older bills of a debt have no `debtId`: they are known by its name. */
export const isBillOfDebt =
  ({ id, name }: Debt): IsBill =>
  (payment) =>
    payment.debtId ? payment.debtId === id : payment.source === 'debt' && fold(payment.name) === fold(name);

export const isBillOfGoal =
  ({ id }: FinanceGoal): IsBill =>
  (payment) =>
    payment.source === 'goal' && payment.goalId === id;

/** The bill that a payment made elsewhere has settled: the earliest that is open, if the money covers it. */
export function billCoveredBy(
  payments: readonly HouseholdPayment[],
  isBill: IsBill,
  amount: number,
): HouseholdPayment | null {
  const [earliest] = payments
    .filter((payment) => isPending(payment) && isBill(payment) && dueDay(payment.dueISO))
    .sort((a, b) => (dueDay(a.dueISO)! < dueDay(b.dueISO)! ? -1 : 1));
  return earliest && earliest.amount <= amount ? earliest : null;
}

/** The bank takes a bill some days before or after it is due, and a weekend lies between. */
const TOLERANCE = 4 * DAY;

const nameKey = (name: string) => merchantKey(fold(merchantName(name))).replace(/\s+/g, ' ');
const holds = (one: string, other: string) => ` ${one} `.includes(` ${other} `);

/**
 * The movement by which a bill has been paid already: typed by hand, or out of a statement ("RECIBO LUZ"). One that was
 * booked by itself, or that has paid another bill, is none.
 */
export function paidAlready(
  { expenses, categories }: Pick<Budget, 'expenses' | 'categories'>,
  bill: { amount: number; name: string; category: string; day: DayKey | null; key: string },
  now: Date = new Date(),
): Expense | null {
  const wanted = nameKey(bill.name);
  const category = resolveBudgetCategory(categories, bill.category);
  const days = [parseDay(bill.day)?.getTime(), now.getTime()].filter((time) => time !== undefined);
  const isIt = ({ amount, note, date, flow, source, autoKey, billKey, category: own }: Expense) => {
    if (autoKey || (billKey && billKey !== bill.key) || flow === 'transfer') return false;
    if (toCents(amount) !== toCents(bill.amount)) return false;
    const time = readDate(date)?.getTime() ?? Number.NaN;
    if (!days.some((day) => Math.abs(day - time) <= TOLERANCE)) return false;
    const said = nameKey(note);
    if (!said) return own === category;
    if (wanted !== '' && (holds(said, wanted) || holds(wanted, said))) return true;
    // A bank calls "Luz" by its firm, and savings a transfer.
    return source === 'statement' && isBillIn(spentOn(categories, category), spentOn(categories, own));
  };
  return expenses.find(isIt) ?? null;
}

/** Whether a bill was paid by a movement that stood in the ledger before. `day` is that of the bill, where it recurs. */
export const wasNoted = ({ expenses }: Pick<Budget, 'expenses'>, id: string, day?: DayKey | null): boolean =>
  expenses.some(({ billKey }) => billKey?.includes(day ? `:${id}:${day}` : `:${id}`));

/** The debt with a payment more: what is owed falls, and the first payment keeps what was owed before it. */
export function withDebtPayment(debt: Debt, payment: DebtPayment): Debt {
  if (debt.payments.some(({ id }) => id === payment.id)) return debt;
  const balance = money(Math.max(0, debt.balance - payment.amount));
  const paidSoFar = total(debt.payments.map(({ amount }) => amount));
  return {
    ...debt,
    balance,
    payments: [payment, ...debt.payments],
    startBalance: debt.startBalance || money(debt.balance + paidSoFar),
    startISO: debt.startISO || debt.payments.at(-1)?.dateISO || payment.dateISO,
    ...(balance <= 0 && debt.balance > 0 && !debt.clearedISO && { clearedISO: payment.dateISO }),
  };
}

/**
 * The next day of a bill that is due on a day of every month, from today on. The 31st is the last day of a shorter
 * month; `dueAnchor` keeps it the 31st.
 */
export function nextDueOn(
  dayOfMonth: number,
  today: DayKey = dayKey(),
): Pick<HouseholdPayment, 'dueISO' | 'dueAnchor'> {
  const [inThis, inNext] = [0, 1].map((months) => addMonths(firstOfMonth(today), months, dayOfMonth));
  return { dueISO: inThis! >= today ? inThis! : inNext!, dueAnchor: dayOfMonth };
}

/** Under which category of the budget the school is paid. */
const SCHOOL_KEYS: Partial<Record<SchoolPayment['category'], string>> = {
  tuition: EDUCATION_KEY,
  uniform: 'hogar',
  trips: 'transporte',
  extra: 'ocio',
};
export const schoolBudgetKey = ({ category }: SchoolPayment): string => SCHOOL_KEYS[category] ?? OTHER_KEY;
