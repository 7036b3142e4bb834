import { type DayKey, dayKey, monthOf } from '#/core/days';
import { mean } from '#/core/stats';
import { money, total } from '../amount';
import { untilMonthEnd } from '../bills/dues';
import { isNotedFromStart } from '../budget/split';
import { placeInMonth, spendingIn } from '../month';
import type { Expense } from '../record';
import { monthlyFromCadence } from '../subscriptions/cadence';
import { matchCatalogEntry, normLabel } from '../subscriptions/catalog';
import { openDebts } from '../wealth/debts';
import { monthsBefore } from './history';
import { stillToCome } from './monthEnd';
import { type MonthNow, type MonthRecords, monthNow } from './now';

/** A charge that comes again, by the month. */
export type RecurringItem = {
  label: string;
  key: string;
  monthly: number;
  cadence: string;
  source: string;
  /** The usual spending for the rest of the month already includes it. */
  inHistory: boolean;
  origin?: string;
};

export type ForecastReason = 'thinHistory' | 'fewMovements' | 'volatileSpend';

export type BalanceForecast = {
  hasData: boolean;
  /** False in the first two days of a month, and without an income or any spending: then nobody is warned. */
  enoughData: boolean;
  /** What the whole month will probably cost. */
  spend: number;
  /** What will probably be left when the month ends. */
  endBalance: number;
  /** The day on which the income is used up; null when it lasts. */
  runOutDay: number | null;
  /** Everyday spending still to come. */
  toCome: number;
  charges: RecurringItem[];
  confidence: 'high' | 'medium' | 'low';
  confidenceReasons: ForecastReason[];
  historyMonths: number;
};

/** As many months as the usual rest of a month is taken from. */
const MONTHS = 3;
const FEW_MOVEMENTS = 20;
const VOLATILE = 0.35;
/** Before that a month has shown nothing. */
const FIRST_DAYS = 3;

/** How much amounts vary against their mean; of fewer than two nothing can be said. */
export function coefVar(values: readonly number[]): number {
  const amounts = values.filter((value) => value > 0);
  const middle = mean(amounts) ?? 0;
  if (amounts.length < 2 || middle <= 0) return 0;
  return Math.sqrt(mean(amounts.map((amount) => (amount - middle) ** 2))!) / middle;
}

type Extra = { origin?: string; originId?: string };

/** Collects the charges of a forecast: the first of a name counts, and each is marked where the last months had it. */
export function chargesOver(history: readonly Expense[]) {
  const names = new Set(history.map(({ note }) => normLabel(note)).filter(Boolean));
  const services = new Set(
    history.map(({ note }) => matchCatalogEntry(note)?.id).filter((id) => id !== undefined),
  );
  const charges: RecurringItem[] = [];

  function seenInHistoryByOrigin({ origin, originId }: Extra): boolean {
    if (!origin || !originId) return false;
    const tag = `auto:${origin}:${originId}`;
    return history.some(
      ({ autoKey = '', origin: from }) =>
        autoKey === tag ||
        autoKey.startsWith(`${tag}:`) ||
        (from?.source === origin && from.sourceId === originId),
    );
  }

  function addFixed(label: string, value: number, cadence: string, source: string, extra: Extra = {}) {
    const key = normLabel(label);
    if (value <= 0 || (key && charges.some((known) => known.key === key))) return;
    const service = matchCatalogEntry(label)?.id;
    charges.push({
      label,
      key,
      monthly: money(monthlyFromCadence(value, cadence)),
      cadence,
      source,
      inHistory:
        (key !== '' && names.has(key)) ||
        (service !== undefined && services.has(service)) ||
        seenInHistoryByOrigin(extra),
      ...(extra.origin && { origin: extra.origin }),
    });
  }
  return { charges, addFixed, seenInHistoryByOrigin };
}

/** The day on which the money runs out: each bill is paid on its day, all else day by day. */
function runOutDay(records: MonthRecords, month: MonthNow, toCome: number, today: DayKey): number {
  const { dayOfMonth, daysInMonth } = placeInMonth(today);
  const dues = untilMonthEnd(records, today);
  const before = month.availableAfterCommitted + month.committedThisMonth;
  const leftOn = (day: number) => {
    const paid = dues.filter((due) => monthOf(due.day!) < monthOf(today) || Number(due.day!.slice(8)) <= day);
    const spent = (toCome * (day - dayOfMonth)) / Math.max(1, daysInMonth - dayOfMonth);
    return before - total(paid.map(({ amount }) => amount)) - spent;
  };
  let day = dayOfMonth;
  while (day < daysInMonth && leftOn(day) >= 0) day++;
  return day;
}

/** What will be left at the end of the month: what is there after all payments, less what usually follows this day. */
export function balanceForecast(records: MonthRecords, today: DayKey = dayKey()): BalanceForecast {
  const { budget, debts, subscriptions } = records;
  const { dayOfMonth } = placeInMonth(today);
  const summary = monthNow(records, today);

  const months = monthsBefore(MONTHS, today)
    .filter((month) => isNotedFromStart(budget.expenses, month))
    .map((month) => spendingIn(budget.expenses, month).filter(({ amount }) => amount > 0))
    .filter((movements) => movements.length > 0);
  const history = months.flat();
  const { charges, addFixed } = chargesOver(history);
  for (const { name, amount, cadence } of subscriptions) addFixed(name, amount, cadence, 'subscription');
  for (const { id, name, minPayment } of openDebts(debts))
    addFixed(name, minPayment, 'monthly', 'debt', { origin: 'debt', originId: id });
  const toCome = stillToCome(records, today);
  const endBalance = money(summary.availableAfterCommitted - toCome);
  const spread = coefVar(months.map((movements) => total(movements.map(({ amount }) => amount))));
  const confidenceReasons: ForecastReason[] = [];
  if (months.length < MONTHS) confidenceReasons.push('thinHistory');
  if (history.length < FEW_MOVEMENTS) confidenceReasons.push('fewMovements');
  if (spread > VOLATILE) confidenceReasons.push('volatileSpend');
  return {
    hasData: summary.livesOnIncome && (summary.totalSpent > 0 || history.length > 0),
    enoughData: summary.livesOnIncome && summary.totalSpent > 0 && dayOfMonth >= FIRST_DAYS,
    spend: money(summary.totalSpent + total([...summary.toPayIn.values()]) + toCome),
    endBalance,
    runOutDay: summary.livesOnIncome && endBalance < 0 ? runOutDay(records, summary, toCome, today) : null,
    toCome,
    charges,
    confidence: !confidenceReasons.length ? 'high' : confidenceReasons.length > 1 ? 'low' : 'medium',
    confidenceReasons,
    historyMonths: months.length,
  };
}
