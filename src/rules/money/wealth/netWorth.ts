import { fold } from '#/core/text';
import { money, total } from '../amount';
import type { Account, Debt } from '../record';

export type NetWorthSummary = {
  totalAssets: number;
  totalLiabilities: number;
  netWorth: number;
  assetsByType: Record<string, number>;
  liabilitiesByType: Record<string, number>;
  count: number;
};

export const LIABILITY_TYPES: readonly string[] = ['creditCard', 'loan', 'mortgage', 'credit', 'debt'];

/** Accounts of these types tell what is owed; all others what is owned. */
export const isLiabilityType = (type: string): boolean => LIABILITY_TYPES.includes(type);

type Owed = Pick<Debt, 'name' | 'balance'> & { id?: string };

/** The debt that a loan or card among the accounts tells a second time: the one of its name. */
export const debtOf = <D extends Owed>(
  { type, name }: Pick<Account, 'type' | 'name'>,
  debts: readonly D[],
): D | undefined =>
  isLiabilityType(type) && name ? debts.find((debt) => fold(debt.name) === fold(name)) : undefined;

/** A loan that is among the debts, too, has one balance: payments are noted on the debt. */
const inStepWithDebts = (accounts: readonly Account[], debts: readonly Owed[]): Account[] =>
  accounts.map((account) => {
    const debt = debtOf(account, debts);
    return debt ? { ...account, balance: debt.balance } : account;
  });

/**
 * All that somebody owns and owes. Whoever keeps no loan or card among the accounts has their debts in its place. Without
 * any account nobody knows what there is, so one noted debt doesn't say that they owe more than they have.
 */
export function withDebts(accounts: readonly Account[], debts: readonly Owed[]): Account[] {
  const known = inStepWithDebts(accounts, debts);
  if (!known.length || known.some(({ type }) => isLiabilityType(type))) return known;
  const owed = debts
    .filter(({ balance }) => balance > 0)
    .map(({ name, balance, id = name }) => ({
      id,
      name,
      balance,
      type: 'loan',
      currency: '',
      institution: '',
    }));
  return [...known, ...owed];
}

/** What one owns less what one owes. */
export function netWorth(accounts: readonly Pick<Account, 'type' | 'balance'>[]): NetWorthSummary {
  const assetsByType: Record<string, number> = {};
  const liabilitiesByType: Record<string, number> = {};
  for (const { type, balance } of accounts) {
    const side = isLiabilityType(type) ? liabilitiesByType : assetsByType;
    side[type] = money((side[type] ?? 0) + balance);
  }
  const totalAssets = total(Object.values(assetsByType));
  const totalLiabilities = total(Object.values(liabilitiesByType));
  return {
    totalAssets,
    totalLiabilities,
    netWorth: money(totalAssets - totalLiabilities),
    assetsByType: assetsByType,
    liabilitiesByType: liabilitiesByType,
    count: accounts.length,
  };
}
