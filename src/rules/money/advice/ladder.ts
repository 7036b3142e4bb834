import { sayIn } from '../say';
import { openDebts } from '../wealth/debts';
import { deriveProfile, type FinancialProfile, type ProfileInput, type ProfileOptions } from './profile';

/** The rungs in the order in which money is best used. */
const LADDER = [
  'colchon_min',
  'match',
  'deuda_cara',
  'emergencia',
  'fiscal',
  'inversion',
  'metas_futuras',
  'deuda_barata',
] as const;
export type LadderRungId = (typeof LADDER)[number];
export type LadderRung = { id: LadderRungId; done: boolean; title: string };

export type FinancialNextStep = {
  id: LadderRungId | 'done';
  title: string;
  action: string;
  why: string;
  ladder: LadderRung[];
  /** How many months the emergency fund should last. */
  monthsTarget: number;
};

/** The less certain the income, the longer the emergency fund has to last. */
export function mesesObjetivoEmergencia({
  autonomo,
  incomeStable,
  singleIncome,
  doubleIncomeStable,
}: Partial<FinancialProfile>): 3 | 4 | 6 | 9 | 12 {
  if (autonomo === true || incomeStable === false) return singleIncome === true ? 12 : 9;
  if (singleIncome === true) return 6;
  return doubleIncomeStable === true ? 3 : 4;
}

/** Whoever keeps this part of their income has done the step of investing. */
const INVESTING_RATE = 0.25;

function rungsDone(
  input: ProfileInput,
  options: ProfileOptions,
  profile: FinancialProfile,
  monthsTarget: number,
): Record<LadderRungId, boolean> {
  const { essentialMonthly: essential, emergencyFund: saved } = profile;
  const is = (flag: 'taxAdvantagedFilled' | 'futureGoalsFunded' | 'cheapDebtPaid') =>
    options[flag] === true || input[flag] === true;
  return {
    colchon_min: essential > 0 ? saved >= Math.max(options.highestDeductible ?? 0, essential) : saved > 0,
    match: profile.employerMatch !== false,
    deuda_cara: !profile.highInterestDebt,
    emergencia: essential <= 0 || saved / essential >= monthsTarget,
    fiscal: is('taxAdvantagedFilled'),
    inversion: profile.savingsRate >= INVESTING_RATE,
    metas_futuras: is('futureGoalsFunded'),
    deuda_barata: is('cheapDebtPaid') || !openDebts(input.debts ?? []).length,
  };
}

/** The next use for the user's money: the first rung of the ladder that is not done. */
export function nextBestAction(input: ProfileInput, options: ProfileOptions = {}): FinancialNextStep {
  const say = sayIn(options);
  const profile = deriveProfile(input, options);
  const monthsTarget = mesesObjetivoEmergencia(profile);
  const done = rungsDone(input, options, profile, monthsTarget);
  const id = LADDER.find((rung) => !done[rung]) ?? 'done';
  return {
    id,
    title: say(`budget.ladder.${id}.title`),
    action: say(`budget.ladder.${id}.action`),
    why: say(`budget.ladder.${id}.why`),
    ladder: LADDER.map((rung) => ({
      id: rung,
      done: done[rung],
      title: say(`budget.ladder.${rung}.title`),
    })),
    monthsTarget,
  };
}
