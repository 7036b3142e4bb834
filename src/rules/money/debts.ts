import { addMonths, dayKey } from '#/core/days';
import { isRecord, listOr, readNumber, readText, round } from '#/core/read';
import { sum } from '#/core/stats';
import { fromCents, toCents } from './amount';
import { type Now, present } from './month';
import type { Debt } from './record';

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

const owedOf = (debts: readonly Partial<Debt>[]): Owed[] =>
  debts
    .filter((debt) => isRecord(debt) && toCents(debt.balance) > 0)
    .map((debt, at) => ({
      name: readText(debt.name) ?? `debt_${at}`,
      balance: toCents(debt.balance),
      aprPct: Math.max(0, readNumber(debt.aprPct) ?? 0),
      minPayment: Math.max(0, toCents(debt.minPayment)),
      interest: 0,
      months: 0,
    }));

const isOpen = ({ balance }: Owed) => balance > 0;
const owedInAll = (debts: readonly Owed[]) => sum(debts.map(({ balance }) => balance));
/** What a year of the present debts would cost. */
const yearlyCost = (debts: readonly Owed[]) => sum(debts.map(({ balance, aprPct }) => balance * aprPct));

/** One month: interest first, then every minimum, then the rest of the money to the first debt in line. */
function payMonth(inLine: readonly Owed[], money: number): void {
  const open = inLine.filter(isOpen);
  for (const debt of open) {
    const interest = round((debt.balance * debt.aprPct) / 100 / 12);
    debt.balance += interest;
    debt.interest += interest;
    debt.months += 1;
  }
  let left = money;
  const pay = (debt: Owed, most: number) => {
    const payment = Math.min(most, debt.balance, left);
    debt.balance -= payment;
    left -= payment;
  };
  for (const debt of open) pay(debt, debt.minPayment);
  for (const debt of open) pay(debt, debt.balance);
}

/** Pays debts off month by month. The minimum of a debt that is paid goes on being paid, to the next one in line. */
export function debtPlan(
  debts: readonly Partial<Debt>[] | null | undefined,
  extraMonthly: unknown = 0,
  strategy: DebtMethod = 'avalanche',
  { nowMs }: Now = {},
): DebtPlanResult {
  const owed = owedOf(listOr(debts));
  const inLine = [...owed].sort((a, b) =>
    strategy === 'snowball' ? a.balance - b.balance : b.aprPct - a.aprPct,
  );
  const money = Math.max(0, toCents(extraMonthly)) + sum(owed.map(({ minPayment }) => minPayment));

  let months = 0;
  let shrinks = true;
  while (shrinks && months < MOST_MONTHS && owed.some(isOpen)) {
    const [before, costBefore] = [owedInAll(owed), yearlyCost(owed)];
    payMonth(inLine, money);
    months += 1;
    // While dear debt turns into cheap debt, what is owed may grow for some months and shrink ever after.
    shrinks = owedInAll(owed) < before || yearlyCost(owed) < costBefore;
  }

  const notAmortizing = owed.some(isOpen);
  return {
    order: inLine.map(({ name }) => name),
    months,
    payoffISO: notAmortizing || !months ? null : addMonths(dayKey(present(nowMs)), months),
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
