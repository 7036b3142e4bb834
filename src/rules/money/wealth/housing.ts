import { round } from '#/core/read';
import { fromCents, toCents, total } from '../amount';
import { regularIncome } from '../budget/summary';
import type { Budget, Debt, FinanceGoal } from '../record';
import { openDebts } from './debts';
import { downPayment } from './goals';

/** What a home may cost by the 28/36 rule. */
export type HousingAffordability = {
  maxHousingPayment: number;
  maxTotalDebtPayment: number;
  estMaxPrice: number;
};

/** A home takes at most 28 % of the income, and all debts together 36 %. */
export function affordability2836({
  incomeMonthly,
  monthlyDebts = 0,
  downPayment = 0,
  ratePct = 7,
  years = 30,
}: {
  incomeMonthly: number;
  monthlyDebts?: number;
  downPayment?: number;
  ratePct?: number;
  years?: number;
}): HousingAffordability {
  const income = toCents(incomeMonthly);
  const down = toCents(downPayment);
  const allDebts = round(income * 0.36);
  const payment = Math.max(0, Math.min(round(income * 0.28), allDebts - toCents(monthlyDebts)));

  const payments = round(years * 12);
  const rate = ratePct / 100 / 12;
  const loan = rate > 0 ? round((payment * (1 - (1 + rate) ** -payments)) / rate) : payment * payments;
  return {
    maxHousingPayment: fromCents(payment),
    maxTotalDebtPayment: fromCents(allDebts),
    estMaxPrice: fromCents(loan + down),
  };
}

/** What a home may cost for the user, with their income, their debts and the down payment of this goal. */
export const affordableHome = (
  goal: FinanceGoal,
  { budget, debts }: { budget: Budget; debts: readonly Debt[] },
): HousingAffordability =>
  affordability2836({
    incomeMonthly: regularIncome(budget),
    monthlyDebts: total(openDebts(debts).map(({ minPayment }) => minPayment)),
    downPayment: downPayment(goal),
  });
