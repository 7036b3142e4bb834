import { addDays, type DayKey, dayKey, parseDay, readDate } from '#/core/days';
import { rank } from '#/core/stats';
import { fold } from '#/core/text';
import { pick } from '#/i18n/pick';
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

type Owed = Pick<Debt, 'name' | 'balance'> & { id?: string; payments?: Debt['payments'] };

/**
 * The debt that each loan or card among the accounts tells a second time: the one of its name. Of two cards called "Visa"
 * each has its own, that which owes most nearly as much.
 */
export function debtsOf<A extends Pick<Account, 'type' | 'name' | 'balance'>, D extends Owed>(
  accounts: readonly A[],
  debts: readonly D[],
): ReadonlyMap<A, D> {
  const pairs = accounts
    .filter(({ type, name }) => isLiabilityType(type) && name)
    .flatMap((account) =>
      debts.filter((debt) => fold(debt.name) === fold(account.name)).map((debt) => ({ account, debt })),
    );
  const known = new Map<A, D>();
  const taken = new Set<D>();
  for (const { account, debt } of rank(
    pairs,
    ({ account, debt }) => -Math.abs(account.balance - debt.balance),
  )) {
    if (known.has(account) || taken.has(debt)) continue;
    known.set(account, debt);
    taken.add(debt);
  }
  return known;
}

/** After so many days the next pay has come in, and what was paid before it says nothing of a balance any more. */
const PAY_COMES = 31;

/**
 * What was paid on debts since somebody last typed what they have, as an account below zero: the debts are smaller by it,
 * and the account that paid still shows its old balance.
 */
function paidSince(accounts: readonly Account[], debts: readonly Owed[], today: DayKey): Account[] {
  const typed = accounts
    .filter(({ type }) => !isLiabilityType(type))
    .map(({ updatedAt, createdAt }) => readDate(updatedAt ?? createdAt)?.getTime() ?? 0);
  const since = Math.max(parseDay(addDays(today, -PAY_COMES))!.getTime(), ...typed);
  const payments = debts.flatMap(({ payments = [] }) => payments);
  const paid = total(
    payments.filter(({ dateISO }) => (readDate(dateISO)?.getTime() ?? 0) > since).map(({ amount }) => amount),
  );
  if (!typed.length || !paid) return [];
  return [
    {
      id: 'paid',
      name: pick('Pagado a tus deudas', 'Paid on your debts'),
      institution: pick('desde tu último saldo', 'since your last balance'),
      type: 'checking',
      balance: -paid,
      currency: '',
    },
  ];
}

/**
 * All that somebody owns and owes. A debt that isn't among the accounts is added to them, unless a card or loan of another
 * name owes exactly as much: that is the same one. Without any account nobody knows what there is, so one noted debt
 * doesn't say that they owe more than they have.
 */
export function withDebts(
  accounts: readonly Account[],
  debts: readonly Owed[],
  today: DayKey = dayKey(),
): Account[] {
  const told = debtsOf(accounts, debts);
  // A loan that is among the debts, too, has one balance: payments are noted on the debt.
  const inStep = accounts.map((account) => {
    const debt = told.get(account);
    return debt ? { ...account, balance: debt.balance } : account;
  });
  const known = [...inStep, ...paidSince(accounts, debts, today)];
  if (!known.length) return known;
  const amongAccounts = new Set(told.values());
  const nameless = accounts
    .filter((account) => isLiabilityType(account.type) && !told.has(account))
    .map(({ balance }) => balance);
  /** Each such account stands for one debt. */
  const isOfOtherName = ({ balance }: Owed) => {
    const at = nameless.indexOf(balance);
    if (at >= 0) nameless.splice(at, 1);
    return at >= 0;
  };
  const owed = debts
    .filter((debt) => debt.balance > 0 && !amongAccounts.has(debt) && !isOfOtherName(debt))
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
