import { round, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import { hasWord } from '#/core/text';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { money } from '../amount';
import { ordinaryMonth } from '../budget/split';
import { present } from '../month';
import { sayIn } from '../say';
import { monthlyFromCadence } from '../subscriptions/cadence';
import { cashflowForecast } from '../thisMonth/cashflow';
import { shortMonth } from '../thisMonth/monthEnd';
import { emergencyTarget, neededToCatchUp } from '../wealth/goals';
import { annualLoss, USUAL_INFLATION_PCT } from '../wealth/inflation';
import { HIGH_APR_PCT } from './priorities';
import { type FinancialState, gatherFinancialState } from './state';
import type { MoneySuggestion, PlannerOptions, SuggestionKind } from './suggestions';

/** More than half a year of expenses at hand loses more than it protects. */
const MONTHS_AT_HAND = 6;
/** Subscriptions above this part of the income deserve a look. */
const MANY_SUBSCRIPTIONS = 0.05;

/** What the user's money picture suggests doing, the most urgent first. */
export function scan(
  state?: Partial<FinancialState> | null,
  options: PlannerOptions = {},
): MoneySuggestion[] {
  const nowMs = present(options.nowMs);
  const picture: FinancialState = { ...gatherFinancialState(null, nowMs), ...state };
  const say = sayIn(options);
  const currency = textOr(options.currency, textOr(picture.budget.currency, '$'));
  const found: MoneySuggestion[] = [];
  const suggest = (
    kind: SuggestionKind,
    priority: number,
    amount: number,
    values: Record<string, string | number> = {},
    key: string = kind,
  ) => {
    const told = { amount: fmtWhole(amount, currency), ...values };
    found.push({
      kind,
      key,
      priority,
      amount: Math.floor(amount),
      title: say(`budget.suggest.${kind}.title`, told),
      detail: say(`budget.suggest.${kind}.detail`, told),
    });
  };

  const income = picture.incomeMonthly;
  const ordinary = ordinaryMonth(picture.expenses, { nowMs });
  // What this month has cost so far tells of no ordinary one.
  const expenses = ordinary.months ? ordinary.expenses : 0;
  const surplus = income > 0 && expenses > 0 ? money(income - expenses) : 0;

  const short = shortMonth(picture.budget, new Date(nowMs), picture.toPay);
  if (short && cashflowForecast(picture.budget, { now: nowMs }).enoughData)
    suggest('cashflowRunOut', 1, short.by, { day: short.day });
  else if (surplus < 0) suggest('cashflowDeficit', 1, -surplus);

  const dearest = [...picture.debts].sort((a, b) => b.aprPct - a.aprPct)[0];
  const hasDearDebt = dearest !== undefined && dearest.aprPct > HIGH_APR_PCT;
  if (hasDearDebt)
    suggest('attackDebt', 1, (dearest.balance * dearest.aprPct) / 100, {
      name: dearest.name,
      rate: round(dearest.aprPct),
    });

  const missing = emergencyTarget({ monthlyExpenses: expenses }) - picture.emergencyFund;
  if (missing > 0) suggest('fundEmergency', 2, missing);

  for (const goal of picture.goals) {
    const monthly = neededToCatchUp({ ...goal, nowMs });
    if (monthly !== null) suggest('goalBehind', 2, monthly, { name: goal.name }, `goal:${goal.name}`);
  }
  for (const { id, dest, budget, daysUntil } of picture.tripsUpcoming) {
    const isSavedFor = picture.goals.some(({ name, tripId }) =>
      tripId ? tripId === id : hasWord(name, dest),
    );
    if (dest && budget > 0 && !isSavedFor)
      suggest('tripSavingNeeded', 3, budget, { name: dest, count: daysUntil }, `trip_${dest}`);
  }
  for (const { key, name, prev, current, pct } of picture.priceIncreases) {
    const amount = fmtMoney(current - prev, currency);
    suggest('priceIncrease', 3, current - prev, { name, pct, amount }, `priceIncrease:${key}`);
  }

  const subscriptions = sum(
    picture.subscriptions.map(({ amount, cadence }) => monthlyFromCadence(amount, cadence)),
  );
  if (income > 0 && subscriptions > MANY_SUBSCRIPTIONS * income)
    suggest('cutSubscriptions', 3, subscriptions);
  if (picture.netWorth < 0) suggest('netWorthNegative', 3, -picture.netWorth);

  const idle = picture.liquidAssets - MONTHS_AT_HAND * expenses;
  if (expenses > 0 && idle > 0) suggest('idleCashInflation', 4, annualLoss(idle, USUAL_INFLATION_PCT));
  if (surplus > 0 && missing <= 0 && !hasDearDebt) suggest('moveSurplus', 4, surplus);
  if (picture.accountsStaleCount)
    suggest('staleAccounts', 4, 0, { name: picture.accountsStaleName, days: picture.accountsStaleDays });
  if (picture.coupleSharedTotal > 0) suggest('coupleShared', 5, picture.coupleSharedTotal);

  return found.sort((a, b) => a.priority - b.priority);
}
