import { addMonths, type DayKey, dayKey, dayOf, daysBetween, monthOf } from '#/core/days';
import type { TextPair } from '#/i18n/pick';
import { calendarMonthsUntil, type MonthKey } from '../month';
import type { Account, NetWorthSnapshot } from '../record';
import { netWorth } from './netWorth';

/** How old the balance of an account is. */
export type AccountAge = { days: number | null; isStale: boolean; label: TextPair };

/** A balance of six weeks ago says little about today. */
export const STALE_ACCOUNT_DAYS = 45;
const MOST_SNAPSHOTS = 24;

const labelOf = (days: number): TextPair => {
  if (days === 0) return { es: 'hoy', en: 'today' };
  return days === 1
    ? { es: 'hace 1 día', en: '1 day ago' }
    : { es: `hace ${days} días`, en: `${days} days ago` };
};

/** Calendar days since a balance was updated; an update that lies ahead counts as today's. */
export function accountAge(when: Account['updatedAt'], today: DayKey = dayKey()): AccountAge {
  const updated = dayOf(when);
  if (!updated)
    return {
      days: null,
      isStale: false,
      label: { es: 'actualizado: sin fecha', en: 'updated: unknown' },
    };
  const days = Math.max(0, daysBetween(updated, today));
  return { days, isStale: days >= STALE_ACCOUNT_DAYS, label: labelOf(days) };
}

/** The accounts whose balance has not been updated for long, each with its age. */
export function staleAccounts<T extends Partial<Account>>(
  accounts: readonly T[],
  today: DayKey = dayKey(),
): (T & { age: AccountAge })[] {
  return accounts
    .map((account) => ({ ...account, age: accountAge(account.updatedAt ?? account.createdAt, today) }))
    .filter(({ age }) => age.isStale);
}

/** The history of net worth with this month's figure in it: one a month, of the last two years. */
export function pushSnapshot(
  history: readonly NetWorthSnapshot[],
  { accounts, today = dayKey() }: { accounts: readonly Account[]; today?: DayKey },
): NetWorthSnapshot[] {
  const { netWorth: worth, totalAssets, totalLiabilities } = netWorth(accounts);
  const kept = new Map<MonthKey, NetWorthSnapshot>();
  const latest = { t: monthOf(today), netWorth: worth, assets: totalAssets, liabilities: totalLiabilities };
  for (const snapshot of [latest, ...history]) if (!kept.has(snapshot.t)) kept.set(snapshot.t, snapshot);
  return [...kept.values()].sort((a, b) => (a.t < b.t ? -1 : 1)).slice(-MOST_SNAPSHOTS);
}

/**
 * The net worth of the last year, month by month: null where nobody has noted it. `months` is the time from the first
 * figure to the last.
 */
export function worthOfYear(history: readonly NetWorthSnapshot[]): {
  months: number;
  figures: (number | null)[];
} {
  const firstDayOf = ({ t }: NetWorthSnapshot): DayKey => `${t}-01`;
  const last = history.at(-1);
  if (!last) return { months: 0, figures: [] };
  const yearAgo = addMonths(firstDayOf(last), -12);
  const year = history.filter((snapshot) => firstDayOf(snapshot) >= yearAgo);
  const first = firstDayOf(year[0]!);
  const months = calendarMonthsUntil(firstDayOf(last), first) ?? 0;
  const worth = new Map(year.map((snapshot) => [firstDayOf(snapshot), snapshot.netWorth]));
  const figures = Array.from({ length: months + 1 }, (_, at) => worth.get(addMonths(first, at)) ?? null);
  return { months, figures };
}
