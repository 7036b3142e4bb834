import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import type { Behaviour, FinancialProfile } from '../advice/profile';
import { money } from '../amount';
import { type InLanguage, sayIn } from '../say';
import { type DebtMethod, debtPlan, openDebts, type PlannerDebt } from './debts';

export type DebtProjection = {
  order: string[];
  months: number;
  /** Null where the payments never clear the debts. */
  totalInterest: number | null;
  payoffISO: string | null;
};

export type DebtStrategyChoice = {
  recommended: DebtMethod;
  /** What the avalanche saves over the snowball. */
  interestSaved: number;
  avalanche: DebtProjection;
  snowball: DebtProjection;
  why: string;
  showBoth: true;
};

/** With three debts that are small beside the whole, paying off the smallest first soon shows results. */
const MANY = 3;
const SMALL_SHARE = 0.15;
/** From this share of all that is owed on, the interest saved is worth paying the dearest debt first. */
const BIG_GAP_SHARE = 0.05;

function choose(debts: PlannerDebt[], saved: number, behavioral?: Behaviour): DebtMethod {
  const owed = sum(debts.map(({ balance }) => balance));
  if (behavioral === 'numerico' && owed > 0 && saved > BIG_GAP_SHARE * owed) return 'avalanche';
  return hasManySmall(debts) || behavioral === 'motivacional' ? 'snowball' : 'avalanche';
}

const hasManySmall = (debts: PlannerDebt[]): boolean => {
  const owed = sum(debts.map(({ balance }) => balance));
  return debts.filter(({ balance }) => balance < SMALL_SHARE * owed).length >= MANY;
};

/** Both ways of paying debts off, and the one that suits this user. */
export function debtStrategy(
  given: readonly PlannerDebt[],
  { surplus = 0, behavioral }: Partial<Pick<FinancialProfile, 'surplus' | 'behavioral'>> = {},
  options: InLanguage & { extraPerMonth?: number; today?: DayKey } = {},
): DebtStrategyChoice {
  const say = sayIn(options);
  const debts = openDebts(given);
  const extra = options.extraPerMonth || surplus;
  const project = (method: DebtMethod): DebtProjection => {
    const { order, months, totalInterest, payoffISO } = debtPlan(debts, extra, method, options.today);
    return { order, months, totalInterest, payoffISO };
  };
  const [avalanche, snowball] = [project('avalanche'), project('snowball')];
  const isPaidOff = avalanche.totalInterest !== null && snowball.totalInterest !== null;
  const interestSaved = isPaidOff
    ? Math.max(0, money((snowball.totalInterest ?? 0) - (avalanche.totalInterest ?? 0)))
    : 0;
  const recommended = choose(debts, interestSaved, behavioral);

  const why = () => {
    if (!debts.length) return say('budget.strategy.none');
    if (!isPaidOff) return say('budget.strategy.neverShrinks');
    if (recommended === 'snowball')
      return say(hasManySmall(debts) ? 'budget.strategy.manySmall' : 'budget.strategy.snowball');
    return round(interestSaved) > 0
      ? say('budget.strategy.avalanche', { saved: round(interestSaved) })
      : say('budget.strategy.avalancheEven');
  };
  return { recommended, interestSaved, avalanche, snowball, why: why(), showBoth: true };
}
