import { type DayKey, dayKey, dayOf, daysBetween, monthOf } from '#/core/days';
import type { TextPair } from '#/i18n/pick';
import type { MonthKey } from '../month';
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
