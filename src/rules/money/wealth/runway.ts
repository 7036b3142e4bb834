import { type DayKey, dayKey, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { money, total } from '../amount';
import type { BudgetSummary } from '../budget/summary';
import { type MonthKey, placeInMonth } from '../month';
import type { Account } from '../record';

export type RunwayLevel = 'none' | 'critical' | 'low' | 'ok' | 'strong' | 'solid';

/** How long the money at hand would last if only the essential were spent. */
export type Runway = {
  hasData: boolean;
  missing: ('setup' | 'history')[];
  monthKey: MonthKey;
  dayOfMonth: number;
  days: number | null;
  /** The same, but negative if more is owed than there is. */
  daysRaw: number | null;
  months: number | null;
  /** What is available after the month's bills, and the emergency fund. */
  liquidity: number;
  availableAfterCommitted: number;
  emergencyFund: number;
  essentialMonthly: number;
  dailyBurn: number | null;
  level: RunwayLevel | null;
  /** Against an earlier reading. */
  trend: 'flat' | 'growing' | 'shrinking' | null;
  /** Why an earlier reading tells no trend: its day is unknown, or lies in another part of the month. */
  trendBlocked: 'no-day' | 'not-comparable' | null;
  deltaDays: number | null;
  previousDays: number | null;
  previousDay: number | null;
};

export type RunwayInput = {
  hasSetup: boolean;
  availableAfterCommitted: number;
  essentialMonthly: number;
  emergencyFund: number;
  previous?: { days: number; day: number | null };
  today?: DayKey;
};

const DAYS_IN_MONTH = 30;
/** A month rises and falls: readings compare only where they were taken about the same day of it. */
const COMPARABLE_DAYS = 3;

const LEVELS: readonly [RunwayLevel, number][] = [
  ['critical', 7],
  ['low', 30],
  ['ok', 90],
  ['strong', 180],
];

function trendFrom({ previous }: RunwayInput, days: number, dayOfMonth: number) {
  const previousDay = previous?.day ?? null;
  const told = { previousDays: previous ? round(previous.days, 1) : null, previousDay };
  const none = { ...told, trend: null, trendBlocked: null, deltaDays: null };

  if (told.previousDays === null) return none;
  if (previousDay === null) return { ...none, trendBlocked: 'no-day' as const };
  if (Math.abs(dayOfMonth - previousDay) > COMPARABLE_DAYS)
    return { ...none, trendBlocked: 'not-comparable' as const };
  const deltaDays = round(days - told.previousDays, 1);
  const trend = Math.abs(deltaDays) < 1 ? 'flat' : deltaDays > 0 ? 'growing' : 'shrinking';
  return { ...none, deltaDays, trend } as const;
}

/**
 * What there is beside the emergency fund: what the month has left, or what lies on the accounts, if that is more. A month
 * that is planned by its limits has a plan left, and no money.
 */
export function atHand(
  {
    livesOnIncome,
    availableAfterCommitted,
  }: Pick<BudgetSummary, 'livesOnIncome' | 'availableAfterCommitted'>,
  accounts: readonly Account[],
): number {
  const free = accounts.filter(
    ({ type, emergency }) => (type === 'checking' || type === 'cash') && !emergency,
  );
  const onAccounts = total(free.map(({ balance }) => balance));
  if (!livesOnIncome) return onAccounts;
  return free.length ? Math.max(onAccounts, availableAfterCommitted) : availableAfterCommitted;
}

export function runwayDays(input: RunwayInput): Runway {
  const { availableAfterCommitted, emergencyFund, essentialMonthly: essential, today = dayKey() } = input;
  const { dayOfMonth } = placeInMonth(today);
  const known = {
    monthKey: monthOf(today),
    dayOfMonth,
    liquidity: money(availableAfterCommitted + emergencyFund),
    availableAfterCommitted,
    emergencyFund,
    essentialMonthly: money(essential),
  };

  const missing: Runway['missing'] = [];
  if (!input.hasSetup) missing.push('setup');
  if (essential <= 0) missing.push('history');
  if (missing.length) return { ...UNKNOWN, ...known, missing };

  const daysRaw = round(known.liquidity / (essential / DAYS_IN_MONTH), 1);
  const days = Math.max(0, daysRaw);
  return {
    ...known,
    hasData: true,
    missing,
    days,
    daysRaw,
    months: money(days / DAYS_IN_MONTH),
    dailyBurn: money(essential / DAYS_IN_MONTH),
    level: known.liquidity <= 0 ? 'none' : (LEVELS.find(([, below]) => days < below)?.[0] ?? 'solid'),
    ...trendFrom(input, days, dayOfMonth),
  };
}

const UNKNOWN: Runway = {
  hasData: false,
  missing: ['setup'],
  monthKey: '',
  dayOfMonth: 0,
  days: null,
  daysRaw: null,
  months: null,
  liquidity: 0,
  availableAfterCommitted: 0,
  emergencyFund: 0,
  essentialMonthly: 0,
  dailyBurn: null,
  level: null,
  trend: null,
  trendBlocked: null,
  deltaDays: null,
  previousDays: null,
  previousDay: null,
};
