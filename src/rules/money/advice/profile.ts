import type { DayKey } from '#/core/days';
import { oneOf, round } from '#/core/read';
import { ordinaryMonth } from '../budget/split';
import type { Budget, Expense } from '../record';
import { type InLanguage, sayIn } from '../say';
import { spreadOf } from '../subscriptions/charges';
import { dearestOf, openDebts, type PlannerDebt } from '../wealth/debts';
import { HIGH_APR_PCT } from './priorities';

/** How a household earns. */
type HouseholdFlags = {
  /** Self-employed. */
  autonomo?: boolean;
  singleIncome?: boolean;
  doubleIncomeStable?: boolean;
  aggressiveSavingsGoal?: boolean;
};

export type ProfileInput = HouseholdFlags & {
  incomeMonthly?: number;
  expenses?: readonly Expense[];
  essentialMonthly?: number;
  monthlyExpenses?: number;
  /** What came in, month by month. */
  incomeHistory?: readonly number[];
  incomeStable?: boolean;
  debts?: readonly PlannerDebt[];
  /** What is kept for bad days. */
  emergencyFund?: number;
  budget?: Pick<Budget, 'setup'>;
  taxAdvantagedFilled?: boolean;
  futureGoalsFunded?: boolean;
  cheapDebtPaid?: boolean;
};

export type Behaviour = 'numerico' | 'motivacional' | 'desconocido';
export type MoneyLevel = 'principiante' | 'intermedio' | 'avanzado';

export type ProfileOptions = HouseholdFlags &
  InLanguage & {
    aprHigh?: number;
    aprLow?: number;
    behavioral?: string;
    level?: string;
    employerMatch?: boolean | 'no_aplica';
    highestDeductible?: number;
    taxAdvantagedFilled?: boolean;
    futureGoalsFunded?: boolean;
    cheapDebtPaid?: boolean;
    today?: DayKey;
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
  emergencyFund: number;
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

function isStable({ incomeStable, incomeHistory = [] }: ProfileInput): boolean {
  if (incomeStable !== undefined) return incomeStable;
  const earned = incomeHistory.filter((amount) => amount > 0);
  return earned.length < 2 || spreadOf(earned) <= STABLE_SPREAD;
}

/** The user's money life in one record: what an ordinary month costs and leaves, and what kind of saver this is. */
export function deriveProfile(input: ProfileInput, answers: ProfileOptions = {}): FinancialProfile {
  const { incomeMonthly: income = 0, expenses: movements = [], emergencyFund = 0 } = input;
  const month = ordinaryMonth(movements, answers.today);
  const expenses = input.monthlyExpenses || month.expenses;
  const essential = (month.months && month.needs) || input.essentialMonthly || expenses;
  const surplus = Math.max(0, income - expenses);
  const savingsRate = income > 0 ? round(surplus / income, 3) : 0;
  const incomeStable = isStable(input);
  const rate = dearestOf(openDebts(input.debts ?? []))?.aprPct ?? 0;
  const aprHigh = answers.aprHigh || HIGH_APR_PCT;
  const is = (flag: keyof HouseholdFlags) => answers[flag] === true || input[flag] === true;

  const isBeginner = !movements.length && !input.budget?.setup;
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
    emergencyFund: round(emergencyFund),
    savingsRate,
    emergencyMonthsNow: expenses > 0 ? Math.floor(emergencyFund / expenses) : 0,
    employerMatch: answers.employerMatch ?? 'no_aplica',
    behavioral: oneOf<Behaviour>(answers.behavioral, ['numerico', 'motivacional'], 'desconocido'),
    level: oneOf<MoneyLevel>(answers.level, ['principiante', 'intermedio', 'avanzado'], guessed),
    aprHigh,
    aprLow: answers.aprLow || LOW_APR_PCT,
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
  profile: Partial<FinancialProfile>,
  options: InLanguage = {},
): BudgetMethodChoice {
  const say = sayIn(options);
  const method = methodFor(profile);
  return {
    method,
    title: say(`budget.method.${method}.title`),
    why: say(`budget.method.${method}.why`),
    payYourselfFirst: true,
    payYourselfFirstNote: say('budget.method.payYourselfFirst'),
  };
}
