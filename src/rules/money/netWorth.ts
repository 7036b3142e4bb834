/*
 * Sorts accounts into owned and owed by their type, sums each side per type, and takes the totals
 * from those sums, so that totals and breakdown agree. For example, 100 in savings and a loan of
 * 40 give a net worth of 60.
 */
import { isRecord, listOr, readText } from '#/core/read';
import { money, readPositive, total } from './amount';
import type { Account } from './record';

export type NetWorthSummary = {
  totalAssets: number;
  totalLiabilities: number;
  netWorth: number;
  assetsByType: Record<string, number>;
  liabilitiesByType: Record<string, number>;
  count: number;
};

export const LIABILITY_TYPES: readonly unknown[] = ['creditCard', 'loan', 'mortgage', 'credit', 'debt'];

/** Accounts of these types tell what is owed; all others what is owned. */
export const isLiabilityType = (type: unknown): boolean => LIABILITY_TYPES.includes(type);

/** What one owns less what one owes. */
export function netWorth(accounts: readonly Partial<Account>[] | null | undefined): NetWorthSummary {
  const list = listOr<Partial<Account>>(accounts);
  const assetsByType: Record<string, number> = {};
  const liabilitiesByType: Record<string, number> = {};
  for (const account of list) {
    // An entry that is no record, or has no type text, falls under 'other', which counts as owned.
    const type = (isRecord(account) && readText(account.type)) || 'other';
    const side = isLiabilityType(type) ? liabilitiesByType : assetsByType;
    // A negative balance adds 0: the type alone decides the side, not the sign.
    side[type] = money((side[type] ?? 0) + readPositive(account?.balance));
  }
  const totalAssets = total(Object.values(assetsByType));
  const totalLiabilities = total(Object.values(liabilitiesByType));
  return {
    totalAssets,
    totalLiabilities,
    netWorth: money(totalAssets - totalLiabilities),
    assetsByType: assetsByType,
    liabilitiesByType: liabilitiesByType,
    count: list.length,
  };
}
