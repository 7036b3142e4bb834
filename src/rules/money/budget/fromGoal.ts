import type { Expense } from '../record';

// What a savings goal has paid for is a transfer: the money was taken off its month when it was put aside. The goal is the
// other side of it. Where it had only a part of the money, the rest is spent: see `fromGoal` of a movement.

const PAIR = 'goal:';

export const pairOfGoal = (id: string): string => `${PAIR}${id}`;

/** The id of the goal whose money paid for this; null where it came out of the month. */
export const goalBehind = ({ transferPairId }: Pick<Expense, 'transferPairId'>): string | null =>
  transferPairId?.startsWith(PAIR) ? transferPairId.slice(PAIR.length) : null;
