/*
 * Finds two kinds of news in the spending: a repeated charge whose price rose, and a category far
 * above its usual month. Charges are grouped by their note and the newest is held against the
 * median of those before it; category totals are held against the median of earlier months. A
 * category already explained by a price rise is left out. spendingAlerts fills in the thresholds
 * and asks a remembered alertsOf, so equal questions share one answer.
 */
import { readDate } from '#/core/days';
import { listOr, readNumber, readText, round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { getLang, type Lang } from '#/i18n/language';
import { money, readMoney } from './amount';
import { categoryKey, usualName } from './category';
import { monthsBefore, recentMonths, spentByCategory } from './history';
import { type MonthKey, monthAt, monthKey, type Now, present, spendingIn } from './month';
import type { Expense } from './record';
import { mostFrequent, spreadOf } from './recurring';

export type SpendingAlert = {
  /** A price that rose, or a category that costs far more than in its usual month. */
  type: 'priceUp' | 'unusual';
  /**
   * For 'priceUp' this is the note as the user knows it; for 'unusual' it is the category key, and
   * only msg holds the readable name.
   */
  label: string;
  prevAmount: number;
  nowAmount: number;
  deltaPct: number;
  msg: string;
  severity: 'warn' | 'info';
};

/**
 * priceUpPct is a percentage, unusualFactor a multiple (1.8 is 80% above usual), and minMonths
 * counts earlier months with spending. Missing or 0 means 12, 1.8 and 2; lower values are raised
 * to 1, 1.1 and 1.
 */
export type AlertOptions = { priceUpPct?: number; unusualFactor?: number; minMonths?: number };

/** A usual month is one of the last year. */
const USUAL_MONTHS = 12;
/** A price is news while its last charge is. */
const NEWS_MONTHS = 3;
/**
 * The newest charge and at least two before it, so riseOf has earlier prices to take a median of.
 */
const LEAST_CHARGES = 3;
/**
 * Earlier charges that spread more than this have no fixed price that could rise.
 */
const STEADY_SPREAD = 0.15;

/**
 * The category and month serve to filter rises and match them with categories; alertsOf strips
 * both before returning.
 */
type Rise = SpendingAlert & { category: string; month: MonthKey };

/** Charges by what was written on them, digits and all: two contracts of one firm are two prices. */
function chargesByNote(expenses: readonly Expense[], months: readonly MonthKey[]): Expense[][] {
  // Notes repeat a lot, so each distinct one is folded only once. An empty result is remembered as
  // well, since ?? passes over only null and undefined.
  const known = new Map<string, string>();
  const groups = new Map<string, Expense[]>();
  for (const expense of months.flatMap((month) => spendingIn(expenses, month))) {
    const note = readText(expense.note) ?? '';
    const key =
      known.get(note) ??
      fold(note)
        .replace(/[^a-z0-9]+/g, ' ')
        .trim();
    known.set(note, key);
    // A note without letters or digits names nothing to compare. Amounts of 0 or less are dropped
    // too, which keeps the median that riseOf divides by above 0.
    if (!key || readMoney(expense.amount) <= 0) continue;
    const group = groups.get(key);
    if (group) group.push(expense);
    else groups.set(key, [expense]);
  }
  // riseOf takes the last charge as the newest, so each group must be in order of time. A date
  // that can't be read sorts as 0.
  const time = (expense: Expense) => readDate(expense.date)?.getTime() ?? 0;
  return [...groups.values()]
    .filter((group) => group.length >= LEAST_CHARGES)
    .map((group) => group.sort((a, b) => time(a) - time(b)));
}

/** The last charge against the steady price before it. */
function riseOf(charges: readonly Expense[], least: number): Rise | null {
  const last = charges.at(-1)!;
  const before = charges.slice(0, -1).map(({ amount }) => readMoney(amount));
  const usual = median(before)!;
  // After 10 and 10, a charge of 12 is a rise of 20% and is told as info; 13 is 30% and a warning,
  // which starts at 25.
  const pct = ((readMoney(last.amount) - usual) * 100) / usual;
  if (spreadOf(before) > STEADY_SPREAD || pct < least) return null;
  // Grouping ignored punctuation, so the spelling used most often stands for the group.
  const label = mostFrequent(charges.map(({ note }) => note.trim()));
  const [prevAmount, nowAmount, deltaPct] = [money(usual), money(readMoney(last.amount)), round(pct)];
  return {
    type: 'priceUp',
    label,
    prevAmount,
    nowAmount,
    deltaPct,
    msg: `${label}: ${prevAmount} → ${nowAmount} (+${deltaPct}%)`,
    severity: deltaPct >= 25 ? 'warn' : 'info',
    category: categoryKey(last.category) || OTHER_KEY,
    month: monthKey(last.date),
  };
}

function unusualOf(category: string, before: readonly number[], now: number, least: Required<AlertOptions>) {
  // Months without spending are left out, or a category used now and then would look dear whenever
  // it is used. With 0, 100, 100 before and 190 now, usual is 100 and the ratio 1.9: +90%, as
  // info.
  const history = before.filter((amount) => amount > 0);
  const usual = median(history) ?? 0;
  // Without a usual amount the ratio is 0, which stays below the factor and gives no alert.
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
  // Noon in the middle of the month keeps the moment inside that month in whatever time zone it is
  // read.
  const nowMs = new Date(`${month}-15T12:00:00`).getTime();
  // The oldest month in which a last charge still counts as news; without recent months, only the
  // current one does.
  const news = recentMonths(expenses, nowMs, NEWS_MONTHS)[0] ?? month;
  const rises = chargesByNote(expenses, recentMonths(expenses, nowMs, USUAL_MONTHS + 1))
    .map((charges) => riseOf(charges, least.priceUpPct))
    .filter((rise) => rise !== null)
    .filter((rise) => rise.month >= news);

  /** A category that is dear because one price rose has been told already. */
  const isExplained = ({ label, nowAmount }: SpendingAlert) =>
    rises.some((rise) => rise.category === label && rise.month === month && rise.nowAmount >= nowAmount / 2);
  // The current month goes last, so the final total is now and the rest are history. A rise to 60
  // this month explains a category that stands at 100, since it makes up at least half.
  const unusual = [...spentByCategory(expenses, [...monthsBefore(nowMs, USUAL_MONTHS), month])]
    .map(([category, totals]) => unusualOf(category, totals.slice(0, -1), totals.at(-1)!, least))
    .filter((alert) => alert !== null)
    .filter((alert) => !isExplained(alert));

  const told = rises.map(({ category: _, month: __, ...alert }): SpendingAlert => alert);
  // Warnings count as 0 and so come before info; within each, the larger percentage comes first.
  const isInfo = ({ severity }: SpendingAlert) => Number(severity === 'info');
  return [...told, ...unusual].sort((a, b) => isInfo(a) - isInfo(b) || b.deltaPct - a.deltaPct);
}

/** Looked for once for the same questions; the language is one, since the messages are written in it. */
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
  nowMs,
  opts = {},
}: Now & { expenses?: readonly Expense[] | null; opts?: AlertOptions } = {}): SpendingAlert[] =>
  remembered(
    getLang(),
    listOr<Expense>(expenses),
    monthAt(present(nowMs)),
    Math.max(1, readNumber(opts.priceUpPct) || 12),
    Math.max(1.1, readNumber(opts.unusualFactor) || 1.8),
    Math.max(1, Math.round(readNumber(opts.minMonths) || 2)),
  );
