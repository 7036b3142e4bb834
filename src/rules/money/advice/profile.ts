import { isRecord, listOr, oneOf, recordOr, round } from '#/core/read';
import { readPositive } from '../amount';
import { ordinaryMonth } from '../budget/split';
import { type Now, present } from '../month';
import type { Budget, Debt, Expense } from '../record';
import { type InLanguage, sayIn } from '../say';
import { spreadOf } from '../subscriptions/charges';
import { HIGH_APR_PCT } from './priorities';
import { openDebts } from './state';

/** How a household earns. */
type HouseholdFlags = {
  /** Self-employed. */
  autonomo?: boolean;
  singleIncome?: boolean;
  doubleIncomeStable?: boolean;
  aggressiveSavingsGoal?: boolean;
};

export type ProfileInput = HouseholdFlags & {
  incomeMonthly?: unknown;
  expenses?: readonly Partial<Expense>[] | null;
  essentialMonthly?: unknown;
  monthlyExpenses?: unknown;
  /** What came in, month by month. */
  incomeHistory?: readonly unknown[] | null;
  incomeStable?: boolean;
  debts?: readonly Partial<Debt>[] | null;
  savedTotal?: unknown;
  /** Of that, what is kept for bad days; all of it where nobody says. */
  emergencyFund?: unknown;
  budget?: Partial<Budget> | null;
  taxAdvantagedFilled?: boolean;
  futureGoalsFunded?: boolean;
  cheapDebtPaid?: boolean;
};

export type Behaviour = 'numerico' | 'motivacional' | 'desconocido';
export type MoneyLevel = 'principiante' | 'intermedio' | 'avanzado';

export type ProfileOptions = HouseholdFlags &
  InLanguage &
  Now & {
    aprHigh?: number;
    aprLow?: number;
    behavioral?: string;
    level?: string;
    employerMatch?: boolean | 'no_aplica';
    highestDeductible?: number;
    taxAdvantagedFilled?: boolean;
    futureGoalsFunded?: boolean;
    cheapDebtPaid?: boolean;
  };

export type FinancialProfile = {
  income: number;
  incomeStable: boolean;
  autonomo: boolean;
  singleIncome: boolean;
  aggressiveSavingsGoal: boolean;
  doubleIncomeStable: boolean;
  highInterestDebt: boolean;
  highestAprPct: number;
  /** What a month costs at least, in whole units as the figures below. */
  essentialMonthly: number;
  monthlyExpenses: number;
  surplus: number;
  savedTotal: number;
  savingsRate: number;
  emergencyMonthsNow: number;
  employerMatch: boolean | 'no_aplica';
  behavioral: Behaviour;
  level: MoneyLevel;
  aprHigh: number;
  aprLow: number;
};

export type BudgetMethod = '50-30-20' | 'lowest-month-buffer' | 'zero-based' | 'values-based' | 'anti-budget';
export type BudgetMethodChoice = {
  method: BudgetMethod;
  title: string;
  why: string;
  payYourselfFirst: true;
  payYourselfFirstNote: string;
};

/** An income that varies more than this, against its mean, is not stable. */
const STABLE_SPREAD = 0.15;
const LOW_APR_PCT = 4;

function isStable({ incomeStable, incomeHistory }: ProfileInput): boolean {
  if (typeof incomeStable === 'boolean') return incomeStable;
  const earned = listOr(incomeHistory)
    .map((month) => readPositive(isRecord(month) ? month.amount : month))
    .filter((amount) => amount > 0);
  return earned.length < 2 || spreadOf(earned) <= STABLE_SPREAD;
}

const positiveOr = (...values: unknown[]) => values.map(readPositive).find((value) => value > 0) ?? 0;

export const highestRate = (debts: readonly { aprPct: number }[]): number =>
  Math.max(0, ...debts.map(({ aprPct }) => aprPct));

/** The user's money life in one record: what an ordinary month costs and leaves, and what kind of saver this is. */
export function deriveProfile(
  given?: ProfileInput | null,
  options: ProfileOptions | null = {},
): FinancialProfile {
  const input = recordOr(given) as ProfileInput;
  const answers = recordOr(options) as ProfileOptions;
  const income = readPositive(input.incomeMonthly);
  const month = ordinaryMonth(input.expenses, { nowMs: present(answers.nowMs) });
  const essential = positiveOr(month.needs, input.essentialMonthly, input.monthlyExpenses, month.expenses);
  const expenses = positiveOr(input.monthlyExpenses, month.expenses);
  const surplus = Math.max(0, income - expenses);
  const savingsRate = income > 0 ? round(surplus / income, 3) : 0;
  const saved = readPositive(input.emergencyFund ?? input.savedTotal);
  const incomeStable = isStable(input);
  const rate = highestRate(openDebts(input.debts));
  const aprHigh = positiveOr(answers.aprHigh, HIGH_APR_PCT);
  const is = (flag: keyof HouseholdFlags) => answers[flag] === true || input[flag] === true;

  const isBeginner = !listOr(input.expenses).length && !isRecord(input.budget);
  const guessed: MoneyLevel = isBeginner ? 'principiante' : savingsRate >= 0.2 ? 'avanzado' : 'intermedio';
  return {
    income,
    incomeStable,
    autonomo: is('autonomo'),
    singleIncome: is('singleIncome'),
    aggressiveSavingsGoal: is('aggressiveSavingsGoal'),
    doubleIncomeStable: is('doubleIncomeStable') && incomeStable,
    highInterestDebt: rate > aprHigh,
    highestAprPct: round(rate, 1),
    essentialMonthly: round(essential),
    monthlyExpenses: round(expenses),
    surplus: round(surplus),
    savedTotal: round(saved),
    savingsRate,
    emergencyMonthsNow: expenses > 0 ? Math.floor(saved / expenses) : 0,
    employerMatch: typeof answers.employerMatch === 'boolean' ? answers.employerMatch : 'no_aplica',
    behavioral: oneOf<Behaviour>(answers.behavioral, ['numerico', 'motivacional'], 'desconocido'),
    level: oneOf<MoneyLevel>(answers.level, ['principiante', 'intermedio', 'avanzado'], guessed),
    aprHigh,
    aprLow: positiveOr(answers.aprLow, LOW_APR_PCT),
  };
}

function methodFor(profile: Partial<FinancialProfile>): BudgetMethod {
  if (profile.level === 'principiante') return '50-30-20';
  if (profile.incomeStable === false || profile.autonomo === true) return 'lowest-month-buffer';
  if (profile.highInterestDebt === true || profile.aggressiveSavingsGoal === true) return 'zero-based';
  return profile.behavioral === 'motivacional' ? 'values-based' : 'anti-budget';
}

/** The way of budgeting that fits this life, and why. */
export function recommendMethod(
  profile: Partial<FinancialProfile> | null | undefined,
  options: InLanguage = {},
): BudgetMethodChoice {
  const say = sayIn(options);
  const method = methodFor(recordOr(profile));
  return {
    method,
    title: say(`budget.method.${method}.title`),
    why: say(`budget.method.${method}.why`),
    payYourselfFirst: true,
    payYourselfFirstNote: say('budget.method.payYourselfFirst'),
  };
}
