/** How often a chore comes back. */
export const CHORE_FREQUENCIES = ['daily', 'weekly', 'biweekly', 'monthly'] as const;
export type ChoreFrequency = (typeof CHORE_FREQUENCIES)[number];
