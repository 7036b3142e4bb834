import { fmtMoney, fmtWhole } from '#/i18n/money';
import { money } from '../amount';
import { ownCurrency } from '../currency';
import { type InLanguage, sayIn } from '../say';
import { dearestOf, rateText } from '../wealth/debts';
import { annualLoss, USUAL_INFLATION_PCT } from '../wealth/inflation';
import { HIGH_APR_PCT } from './priorities';
import type { FinancialState } from './state';
import type { MoneySuggestion, SuggestionKind } from './suggestions';

/** Money at hand beyond half a year of expenses isn't needed for emergencies, and loses value to inflation. */
const MONTHS_AT_HAND = 6;
/** Subscriptions above this part of the income deserve a look. */
const MANY_SUBSCRIPTIONS = 0.05;

/** What the user's money picture suggests doing, the most urgent first. */
export function scan(picture: FinancialState, options: InLanguage = {}): MoneySuggestion[] {
  const { currency, forecast } = picture;
  const say = sayIn(options);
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
  // Before a whole month has been spent nobody knows what one costs.
  const expenses = picture.cushion?.monthly ?? 0;
  const surplus = income > 0 && expenses > 0 ? money(income - expenses) : 0;

  if (picture.overdraftRisk && forecast.runOutDay)
    suggest('cashflowRunOut', 1, -forecast.endBalance, { day: forecast.runOutDay });
  else if (surplus < 0) suggest('cashflowDeficit', 1, -surplus);

  const dearest = dearestOf(picture.debts);
  const hasDearDebt = dearest !== undefined && dearest.aprPct > HIGH_APR_PCT;
  if (hasDearDebt)
    suggest('attackDebt', 1, (dearest.balance * dearest.aprPct) / 100, {
      name: dearest.name || say('debts.unnamed'),
      rate: rateText(dearest.aprPct),
    });

  const missing = picture.cushion?.missing ?? 0;
  if (missing > 0) suggest('fundEmergency', 2, missing);

  for (const { name, monthly } of picture.goalsBehind)
    suggest('goalBehind', 2, monthly, { name }, `goal:${name}`);
  for (const { dest, budget, daysUntil, isSavedFor } of picture.tripsUpcoming)
    if (dest && budget > 0 && !isSavedFor)
      suggest('tripSavingNeeded', 3, budget, { name: dest, count: daysUntil }, `trip_${dest}`);
  for (const { key, name, prev, current, pct } of picture.priceIncreases) {
    const amount = fmtMoney(current - prev, currency);
    suggest('priceIncrease', 3, current - prev, { name, pct, amount }, `priceIncrease:${key}`);
  }

  const { monthlyTotal } = picture.subs;
  if (income > 0 && monthlyTotal > MANY_SUBSCRIPTIONS * income) suggest('cutSubscriptions', 3, monthlyTotal);
  if (picture.netWorth < 0) suggest('netWorthNegative', 3, -picture.netWorth);

  const idle = picture.liquidAssets - MONTHS_AT_HAND * expenses;
  // Only the inflation of the United States is known.
  const isInDollars = ownCurrency({ setup: true, currency }) === 'USD';
  if (isInDollars && expenses > 0 && idle > 0)
    suggest('idleCashInflation', 4, annualLoss(idle, USUAL_INFLATION_PCT));
  if (surplus > 0 && missing <= 0 && !hasDearDebt) suggest('moveSurplus', 4, surplus);
  if (picture.accountsStaleCount)
    suggest('staleAccounts', 4, 0, { name: picture.accountsStaleName, days: picture.accountsStaleDays });
  const { totalShared, amount: owedByOne, currency: ofBoth } = picture.couple;
  // Who owes whom is told at the top of the page.
  if (totalShared > 0 && owedByOne <= 0)
    suggest('coupleShared', 5, totalShared, { amount: fmtWhole(totalShared, ofBoth) });

  return found.sort((a, b) => a.priority - b.priority);
}
