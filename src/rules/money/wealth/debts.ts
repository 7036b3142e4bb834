import { addMonths, type DayKey, dayKey, dayOf, firstOfMonth, monthOf } from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { fromCents, money, toCents, total } from '../amount';
import type { Debt } from '../record';

/** What a plan needs to know of a debt. */
export type PlannerDebt = Pick<Debt, 'name' | 'balance' | 'aprPct' | 'minPayment'> &
  Partial<Pick<Debt, 'dueDay' | 'payments'>>;

/** The debts on which something is still owed. */
export const openDebts = <D extends Pick<Debt, 'balance'>>(debts: readonly D[]): D[] =>
  debts.filter(({ balance }) => balance > 0);

/** The one with the highest interest. */
export const dearestOf = <D extends Pick<Debt, 'aprPct'>>(debts: readonly D[]): D | undefined =>
  [...debts].sort((a, b) => b.aprPct - a.aprPct)[0];

/** A yearly interest as it is written everywhere: "19,9". */
export const rateText = (aprPct: number): string => figure(aprPct, 1);

/** "avalanche" pays the dearest debt first, "snowball" the smallest. */
export type DebtMethod = 'avalanche' | 'snowball';

export type DebtPlanResult = {
  /** The names in the order in which they are attacked. */
  order: string[];
  months: number;
  /** The day everything is paid; null when that day never comes. */
  payoffISO: string | null;
  /** Null for a plan that never ends: its interest has no total. */
  totalInterest: number | null;
  /** The payments do not shrink what is owed. */
  notAmortizing: boolean;
  perDebt: { name: string; months: number; interest: number | null; cleared: boolean }[];
};

/** A hundred years: who has not paid by then never will. */
const MOST_MONTHS = 1200;

type Owed = {
  name: string;
  /** In cents, as every amount here. */
  balance: number;
  aprPct: number;
  minPayment: number;
  interest: number;
  months: number;
};

const owedOf = (debts: readonly PlannerDebt[]): Owed[] =>
  debts
    .filter(({ balance }) => toCents(balance) > 0)
    .map((debt, at) => ({
      name: debt.name || `debt_${at}`,
      balance: toCents(debt.balance),
      aprPct: debt.aprPct,
      minPayment: toCents(debt.minPayment),
      interest: 0,
      months: 0,
    }));

const isOpen = ({ balance }: Owed) => balance > 0;
const owedInAll = (debts: readonly Owed[]) => sum(debts.map(({ balance }) => balance));
/** What a year of the present debts would cost. */
const yearlyCost = (debts: readonly Owed[]) => sum(debts.map(({ balance, aprPct }) => balance * aprPct));

/** One month: interest first, then every minimum, then the rest of the money to the first debt in line. */
function payMonth(inLine: readonly Owed[], budget: number): void {
  const open = inLine.filter(isOpen);
  for (const debt of open) {
    const interest = round((debt.balance * debt.aprPct) / 100 / 12);
    debt.balance += interest;
    debt.interest += interest;
    debt.months += 1;
  }
  let left = budget;
  const pay = (debt: Owed, most: number) => {
    const payment = Math.min(most, debt.balance, left);
    debt.balance -= payment;
    left -= payment;
  };
  for (const debt of open) pay(debt, debt.minPayment);
  for (const debt of open) pay(debt, debt.balance);
}

/** The debts to be paid, in the order in which they are attacked, and the money for it each month. */
function lineUp(debts: readonly PlannerDebt[], extra: number, strategy: DebtMethod) {
  const owed = owedOf(debts);
  const inLine = [...owed].sort((a, b) =>
    strategy === 'snowball' ? a.balance - b.balance : b.aprPct - a.aprPct,
  );
  const budget = toCents(extra) + sum(owed.map(({ minPayment }) => minPayment));
  return { owed, inLine, budget };
}

/** Pays until nothing is owed or nothing shrinks any more; answers how many months that took. */
function payOff(inLine: readonly Owed[], budget: number, afterMonth?: () => void): number {
  let months = 0;
  let shrinks = true;
  while (shrinks && months < MOST_MONTHS && inLine.some(isOpen)) {
    const [before, costBefore] = [owedInAll(inLine), yearlyCost(inLine)];
    payMonth(inLine, budget);
    months += 1;
    afterMonth?.();
    // While dear debt turns into cheap debt, what is owed may grow for some months and shrink ever after.
    shrinks = owedInAll(inLine) < before || yearlyCost(inLine) < costBefore;
  }
  return months;
}

/** When a debt ends that takes so many payments: the first of them is this month's, as long as that is still to come. */
function endOf({ dueDay, payments = [] }: PlannerDebt, months: number, today: DayKey): DayKey {
  const isToCome =
    typeof dueDay === 'number' &&
    addMonths(firstOfMonth(today), 0, dueDay) >= today &&
    !payments.some(({ dateISO }) => monthOf(dayOf(dateISO) ?? '') === monthOf(today));
  return addMonths(today, isToCome ? months - 1 : months);
}

/** Pays debts off month by month. The minimum of a debt that is paid goes on being paid, to the next one in line. */
export function debtPlan(
  debts: readonly PlannerDebt[],
  extraMonthly = 0,
  strategy: DebtMethod = 'avalanche',
  today: DayKey = dayKey(),
): DebtPlanResult {
  const { owed, inLine, budget } = lineUp(debts, extraMonthly, strategy);
  const open = debts.filter(({ balance }) => toCents(balance) > 0);
  const months = payOff(inLine, budget);

  const notAmortizing = owed.some(isOpen);
  return {
    order: inLine.map(({ name }) => name),
    months,
    payoffISO:
      notAmortizing || !months
        ? null
        : owed
            .map((one, at) => endOf(open[at]!, one.months, today))
            .sort()
            .at(-1)!,
    totalInterest: notAmortizing ? null : fromCents(sum(owed.map(({ interest }) => interest))),
    notAmortizing,
    perDebt: owed.map((debt) => ({
      name: debt.name,
      months: debt.months,
      interest: isOpen(debt) ? null : fromCents(debt.interest),
      cleared: !isOpen(debt),
    })),
  };
}

/** What is left of one debt, month by month from today on. */
export type DebtWay = {
  debt: Debt;
  left: number[];
  /** The day on which it is paid; null when that day never comes. */
  endISO: string | null;
};

/** The way down to zero of each open debt, in the order in which they are attacked. */
export function debtWays(
  debts: readonly Debt[],
  extraMonthly = 0,
  strategy: DebtMethod = 'avalanche',
  today: DayKey = dayKey(),
): DebtWay[] {
  const { owed, inLine, budget } = lineUp(debts, extraMonthly, strategy);
  const open = debts.filter(({ balance }) => toCents(balance) > 0);
  const ways = inLine.map((one) => ({ one, left: [fromCents(one.balance)] }));
  payOff(inLine, budget, () => {
    for (const { one, left } of ways) left.push(fromCents(one.balance));
  });
  return ways.map(({ one, left }) => ({
    debt: open[owed.indexOf(one)]!,
    left,
    endISO: isOpen(one) ? null : endOf(open[owed.indexOf(one)]!, one.months, today),
  }));
}

/** What was paid of a debt so far, against what was owed when that began. */
export function paidOf({ balance, payments, startBalance }: Debt): {
  paid: number;
  start: number;
  share: number;
} {
  const paid = total(payments.map(({ amount }) => amount));
  // A card that is used again owes more than when its payments began.
  const start = Math.max(startBalance ?? 0, money(balance + paid));
  return { paid, start, share: start > 0 ? clamp(paid / start, 0, 1) : 0 };
}
