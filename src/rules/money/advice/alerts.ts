import { type DayKey, dayKey, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { getLang, type Lang } from '#/i18n/language';
import { money } from '../amount';
import { usualName } from '../category';
import type { MonthKey } from '../month';
import type { Expense } from '../record';
import { type Charge, mostFrequent, seriesOf, spreadOf } from '../subscriptions/charges';
import { monthsBefore, recentMonths, spentByCategory } from '../thisMonth/history';

export type SpendingAlert = {
  /** A price that rose, or a category that costs far more than in its usual month. */
  type: 'priceUp' | 'unusual';
  label: string;
  prevAmount: number;
  nowAmount: number;
  deltaPct: number;
  msg: string;
  severity: 'warn' | 'info';
};

export type AlertOptions = { priceUpPct?: number; unusualFactor?: number; minMonths?: number };

/** A usual month is one of the last year. */
const USUAL_MONTHS = 12;
/** A price rise is reported only while its last charge is that recent. */
const NEWS_MONTHS = 3;
const LEAST_CHARGES = 3;
const STEADY_SPREAD = 0.15;

type Rise = SpendingAlert & { category: string; month: MonthKey };

/** The last charge against the steady price before it. */
function riseOf(charges: readonly Charge[], least: number): Rise | null {
  if (charges.length < LEAST_CHARGES) return null;
  const last = charges.at(-1)!;
  const before = charges.slice(0, -1).map(({ amount }) => amount);
  const usual = median(before)!;
  const pct = ((last.amount - usual) * 100) / usual;
  if (spreadOf(before) > STEADY_SPREAD || pct < least) return null;
  const label = mostFrequent(charges.map(({ note }) => note));
  const [prevAmount, nowAmount, deltaPct] = [money(usual), money(last.amount), round(pct)];
  return {
    type: 'priceUp',
    label,
    prevAmount,
    nowAmount,
    deltaPct,
    msg: `${label}: ${prevAmount} → ${nowAmount} (+${deltaPct}%)`,
    severity: deltaPct >= 25 ? 'warn' : 'info',
    category: last.category,
    month: last.month,
  };
}

function unusualOf(category: string, before: readonly number[], now: number, least: Required<AlertOptions>) {
  const history = before.filter((amount) => amount > 0);
  const usual = median(history) ?? 0;
  const ratio = usual > 0 ? now / usual : 0;
  if (history.length < least.minMonths || ratio < least.unusualFactor) return null;
  const deltaPct = round((ratio - 1) * 100);
  const alert: SpendingAlert = {
    type: 'unusual',
    label: category,
    prevAmount: money(usual),
    nowAmount: now,
    deltaPct,
    msg: `${usualName(category)}: ${now} (~${round(ratio, 1)}×, +${deltaPct}%)`,
    severity: ratio >= 2.5 ? 'warn' : 'info',
  };
  return alert;
}

function alertsOf(
  expenses: readonly Expense[],
  month: MonthKey,
  least: Required<AlertOptions>,
): SpendingAlert[] {
  const first = `${month}-01`;
  const news = recentMonths(expenses, NEWS_MONTHS, first)[0] ?? month;
  const year = recentMonths(expenses, USUAL_MONTHS + 1, first);
  const rises = [...seriesOf(expenses, year, 'noteKey').values()]
    .map((charges) => riseOf(charges, least.priceUpPct))
    .filter((rise) => rise !== null)
    .filter((rise) => rise.month >= news);

  /** Whether the category costs more only because of one price rise, which is reported anyway. */
  const isExplained = ({ label, nowAmount }: SpendingAlert) =>
    rises.some((rise) => rise.category === label && rise.month === month && rise.nowAmount >= nowAmount / 2);
  const unusual = [...spentByCategory(expenses, [...monthsBefore(USUAL_MONTHS, first), month])]
    .map(([category, totals]) => unusualOf(category, totals.slice(0, -1), totals.at(-1)!, least))
    .filter((alert) => alert !== null)
    .filter((alert) => !isExplained(alert));

  const told = rises.map(({ category: _, month: __, ...alert }): SpendingAlert => alert);
  const isInfo = ({ severity }: SpendingAlert) => Number(severity === 'info');
  return [...told, ...unusual].sort((a, b) => isInfo(a) - isInfo(b) || b.deltaPct - a.deltaPct);
}

/** Cached by its arguments. The language is one of them, because the messages are written in it. */
const remembered = remember(
  (
    _: Lang,
    expenses: readonly Expense[],
    month: MonthKey,
    priceUpPct: number,
    factor: number,
    months: number,
  ) => alertsOf(expenses, month, { priceUpPct, unusualFactor: factor, minMonths: months }),
);

/** Prices that rose and categories that cost far more than usual, what matters most first. */
export const spendingAlerts = ({
  expenses,
  today = dayKey(),
  opts: { priceUpPct = 12, unusualFactor = 1.8, minMonths = 2 } = {},
}: {
  expenses: readonly Expense[];
  today?: DayKey;
  opts?: AlertOptions;
}): SpendingAlert[] => remembered(getLang(), expenses, monthOf(today), priceUpPct, unusualFactor, minMonths);
