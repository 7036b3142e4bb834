import { clamp, round } from '#/core/read';
import { money } from '../amount';
import type { Debt, Subscription } from '../record';
import { monthlyFromCadence } from '../subscriptions/cadence';
import { debtPlan, openDebts } from './debts';

/** The horizons to look at, in years. */
export const FUTURE_YEAR_OPTIONS = [5, 10, 20, 30] as const;

const USUAL_RETURN = 0.05;
export const USUAL_EXTRA = 50;

/** What a deposit at the end of every month grows to. */
export function futureValueMonthly(perMonth: number, monthlyRate: number, months: number): number {
  if (perMonth <= 0 || months <= 0) return 0;
  return money(
    monthlyRate > 0 ? (perMonth * ((1 + monthlyRate) ** months - 1)) / monthlyRate : perMonth * months,
  );
}

type Deltas = { perMonth: number; delta5y: number; delta10y: number };
export type SurplusProjection = Deltas & {
  flat5y: number;
  flat10y: number;
  invested5y: number;
  invested10y: number;
};
/** A small move with a large effect. */
export type FutureLever = Deltas &
  (
    | { key: 'cancelSub'; id: string; name: string; basis: 'unusedSubInvested' }
    | { key: 'extraDebt'; interestSaved: number; monthsSooner: number; basis: 'avalancheInterestSaved' }
  );
export type FutureSelfResult = {
  hasData: boolean;
  missing: 'surplusOrLevers'[];
  assumptions: { annualReturn: number; years: [5, 10] };
  surplus: SurplusProjection | null;
  levers: FutureLever[];
};

type FutureInput = {
  monthlySurplus: number;
  debts: readonly Debt[];
  subscriptions: readonly Subscription[];
  /** The subscriptions that nobody uses any more. */
  unusedNames: readonly string[];
  opts?: { annualReturn?: number; extraDebtPerMonth?: number };
};

function debtLever(debts: readonly Debt[], extra: number): FutureLever[] {
  const open = openDebts(debts);
  if (!open.length) return [];
  const [plain, faster] = [debtPlan(open, 0, 'avalanche'), debtPlan(open, extra, 'avalanche')];
  const interestSaved = money((plain.totalInterest ?? 0) - (faster.totalInterest ?? 0));
  if (!(interestSaved > 0)) return [];
  return [
    {
      key: 'extraDebt',
      perMonth: extra,
      basis: 'avalancheInterestSaved',
      interestSaved,
      delta5y: interestSaved,
      delta10y: interestSaved,
      monthsSooner: Math.max(0, plain.months - faster.months),
    },
  ];
}

/** What small monthly moves would come to in five and ten years. */
export function futureSelf({
  monthlySurplus,
  debts,
  subscriptions,
  unusedNames,
  opts: { annualReturn = USUAL_RETURN, extraDebtPerMonth = USUAL_EXTRA } = {},
}: FutureInput): FutureSelfResult {
  const grown = (perMonth: number, years: number) =>
    futureValueMonthly(perMonth, annualReturn / 12, years * 12);
  const levers = subscriptions
    .filter(({ name }) => unusedNames.includes(name))
    .map(({ id, name, amount, cadence }): FutureLever => {
      const perMonth = money(monthlyFromCadence(amount, cadence));
      return {
        key: 'cancelSub',
        id,
        name,
        perMonth,
        basis: 'unusedSubInvested',
        delta5y: grown(perMonth, 5),
        delta10y: grown(perMonth, 10),
      };
    })
    .filter(({ perMonth }) => perMonth > 0);
  levers.push(...debtLever(debts, extraDebtPerMonth));

  const perMonth = money(monthlySurplus);
  const [flat5y, flat10y] = [money(perMonth * 60), money(perMonth * 120)];
  const [invested5y, invested10y] = [grown(perMonth, 5), grown(perMonth, 10)];
  const surplus =
    perMonth > 0
      ? {
          perMonth,
          flat5y,
          flat10y,
          invested5y,
          invested10y,
          delta5y: money(invested5y - flat5y),
          delta10y: money(invested10y - flat10y),
        }
      : null;
  const hasData = surplus !== null || levers.length > 0;
  return {
    hasData,
    missing: hasData ? [] : ['surplusOrLevers'],
    assumptions: { annualReturn, years: [5, 10] },
    surplus,
    levers: levers.sort((a, b) => b.delta5y - a.delta5y),
  };
}

export type SimulationResult = {
  years: number;
  months: number;
  perMonth: number;
  annualReturn: number;
  invested: number;
  flat: number;
  delta: number;
};

/** The same for any amount and any time. */
export function simulateFuture(amount: number, years: number, annualReturn = USUAL_RETURN): SimulationResult {
  const perMonth = money(amount);
  const months = round(years * 12);
  const invested = futureValueMonthly(perMonth, annualReturn / 12, months);
  const flat = perMonth > 0 ? money(perMonth * months) : 0;
  return { years, months, perMonth, annualReturn, invested, flat, delta: money(invested - flat) };
}

/** A move that the user can switch on. */
export type FutureAction = {
  id: string;
  kind: 'surplus' | 'sub' | 'cut';
  /** The subscription or the category it is about. */
  about: string;
  subId?: string;
  icon: string;
  perMonth: number;
  defaultEnabled: boolean;
};

const MOST_CUTS = 3;
const CUT = 0.1;

export function futureActions(
  { surplus, levers }: Pick<FutureSelfResult, 'surplus' | 'levers'>,
  categories: readonly { key: string; label: string; limit: number }[],
): FutureAction[] {
  const actions: FutureAction[] = surplus
    ? [
        {
          id: 'surplus',
          kind: 'surplus',
          about: '',
          icon: 'trending-up-outline',
          perMonth: surplus.perMonth,
          defaultEnabled: true,
        },
      ]
    : [];
  for (const lever of levers)
    if (lever.key === 'cancelSub')
      actions.push({
        id: `sub-${lever.id || lever.name}`,
        kind: 'sub',
        subId: lever.id,
        about: lever.name,
        icon: 'cut-outline',
        perMonth: lever.perMonth,
        defaultEnabled: false,
      });
  const limited = categories.filter(({ limit }) => limit > 0);
  for (const { key, label, limit } of limited.slice(0, MOST_CUTS)) {
    const perMonth = clamp(money(limit * CUT), 0, limit);
    if (perMonth > 0)
      actions.push({
        id: `cut-${key}`,
        kind: 'cut',
        about: label,
        icon: 'remove-circle-outline',
        perMonth,
        defaultEnabled: false,
      });
  }
  return actions;
}
