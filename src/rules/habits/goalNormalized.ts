import type { Goal } from './record';

/** The fields of a savings goal. Where one is missing it is set to null. */
const MONEY_FIELDS = [
  'targetAmount',
  'currentSaved',
  'deadlineISO',
  'monthlyContribution',
  'purchasePrice',
  'downPaymentPct',
] as const;

export type GoalNormalized = Goal & { progress: number } & Record<(typeof MONEY_FIELDS)[number], unknown>;

export const normalizeGoals = (goals: readonly Goal[]): GoalNormalized[] =>
  goals.map((goal) => ({
    ...goal,
    ...(Object.fromEntries(MONEY_FIELDS.map((name) => [name, goal[name] ?? null])) as Record<
      (typeof MONEY_FIELDS)[number],
      unknown
    >),
  }));
