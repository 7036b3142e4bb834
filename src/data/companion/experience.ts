/** What Vazu grows by: each thing done, each day on which something was done, and some things more than others. */
export const ACTION_XP = 3;
export const ACTIVE_DAY_XP = 8;
export const KIND_XP_BONUS: Readonly<Record<string, number>> = {
  'fasting.completed': 6,
  'debt.cleared': 9,
  'budget.rebalanced': 2,
};
