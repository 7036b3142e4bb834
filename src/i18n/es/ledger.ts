export const ledger = { title: '' };
