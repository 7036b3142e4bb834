import { clamp } from '#/core/read';
import { money, percentOf, total } from '../amount';
import type { BudgetCategory } from '../record';

/** From this part of its limit on, in percent, a category is close to it. */
export const CLOSE_AT_PCT = 80;
/** A change of so many percent is none. */
export const TREND_DEAD_BAND_PCT = 3;
export const PROGRESS_STATES = ['ok', 'close', 'over'] as const;
export type ProgressState = (typeof PROGRESS_STATES)[number];
export type TrendDirection = 'up' | 'down' | 'flat';

/** How far a limit is used. Without a limit nothing is ever close or over. */
export type LimitProgress = {
  limit: number;
  spent: number;
  hasLimit: boolean;
  pct: number | null;
  /** 0 to 1, for a bar. */
  ratio: number;
  overBy: number;
  overRatio: number;
  overPct: number | null;
  slack: number;
  /** Negative when over. */
  remaining: number;
  state: ProgressState;
};

export type CategoryProgressItem = LimitProgress & {
  key: string;
  label: string;
  prevSpent: number | null;
  trend: TrendDirection | null;
  trendPct: number | null;
};

export type CategoryProgressReport = {
  hasData: boolean;
  items: CategoryProgressItem[];
  totals: LimitProgress & { overCount: number; closeCount: number };
  missing: ('no-categories' | 'no-limits' | 'no-prev-month')[];
};

export type ProgressOptions = {
  closeAt?: number;
  deadBandPct?: number;
  prevSpentByKey?: Readonly<Record<string, number>>;
};

/** Up, down, or as good as the same. */
export const directionOf = (pct: number, deadBand = TREND_DEAD_BAND_PCT): TrendDirection =>
  pct > deadBand ? 'up' : pct < -deadBand ? 'down' : 'flat';

function progressOf(limit: number, spent: number, closeAt: number): LimitProgress {
  const hasLimit = limit > 0;
  const remaining = money(limit - spent);
  const overBy = hasLimit ? Math.max(0, -remaining) : 0;
  const pct = hasLimit ? percentOf(spent, limit) : null;
  const share = (part: number) => (hasLimit ? clamp(part / limit, 0, 1) : 0);
  return {
    limit,
    spent,
    hasLimit,
    pct,
    ratio: share(spent),
    overBy,
    overRatio: share(overBy),
    overPct: pct === null ? null : Math.max(0, pct - 100),
    slack: Math.max(0, remaining),
    remaining,
    state: overBy > 0 ? 'over' : pct !== null && pct >= closeAt ? 'close' : 'ok',
  };
}

function trendOf(spent: number, before: number | null, deadBand: number) {
  if (before === null) return { trend: null, trendPct: null };
  if (before === 0) return { trend: spent > 0 ? ('up' as const) : ('flat' as const), trendPct: null };
  const trendPct = percentOf(spent - before, before);
  return { trend: directionOf(trendPct, deadBand), trendPct };
}

/** How far every category, and the budget as a whole, is through its limit, and how that compares with last month. */
export function categoryProgress(
  categories: readonly BudgetCategory[],
  { closeAt = CLOSE_AT_PCT, deadBandPct = TREND_DEAD_BAND_PCT, prevSpentByKey = {} }: ProgressOptions = {},
): CategoryProgressReport {
  const items = categories.map(({ key, label, limit, spent, prevSpent: before }) => {
    const prevSpent = prevSpentByKey[key] ?? before ?? null;
    const progress = progressOf(limit, spent, closeAt);
    return {
      key,
      label,
      ...progress,
      prevSpent,
      ...trendOf(spent, prevSpent, deadBandPct),
    };
  });
  const count = (state: ProgressState) => items.filter((item) => item.state === state).length;

  const missing: CategoryProgressReport['missing'] = [];
  if (!items.length) missing.push('no-categories');
  else {
    if (!items.some(({ hasLimit }) => hasLimit)) missing.push('no-limits');
    if (!items.some(({ prevSpent }) => prevSpent !== null)) missing.push('no-prev-month');
  }
  return {
    hasData: items.some(({ hasLimit, spent }) => hasLimit || spent > 0),
    items,
    totals: {
      ...progressOf(total(items.map(({ limit }) => limit)), total(items.map(({ spent }) => spent)), closeAt),
      overCount: count('over'),
      closeCount: count('close'),
    },
    missing,
  };
}
