/** The kinds of accounts, in the order in which they are offered. The last three tell what is owed. */
export const ACCOUNT_TYPES = [
  { key: 'checking', icon: 'card-outline' },
  { key: 'savings', icon: 'cash-outline' },
  { key: 'cash', icon: 'wallet-outline' },
  { key: 'investment', icon: 'trending-up-outline' },
  { key: 'property', icon: 'home-outline' },
  { key: 'other', icon: 'ellipse-outline' },
  { key: 'creditCard', icon: 'card-outline' },
  { key: 'loan', icon: 'document-text-outline' },
  { key: 'mortgage', icon: 'business-outline' },
] as const;

export type AccountType = (typeof ACCOUNT_TYPES)[number]['key'];

/** The accounts whose money is spent most easily come first. */
const REACH: readonly string[] = ['cash', 'checking', 'investment', 'other', 'property', 'savings'];

/** How an account of this type looks; one of an unknown type looks like a current account. */
export const accountType = (type: string) =>
  ACCOUNT_TYPES.find(({ key }) => key === type) ?? ACCOUNT_TYPES[0];

export const reachOf = (type: string): number => {
  const at = REACH.indexOf(type);
  return at < 0 ? REACH.indexOf('other') : at;
};
