import type { OpenRecord } from '#/rules/open';

export type Budget = OpenRecord;
export type EconFlows = OpenRecord;
export type Debt = OpenRecord;
export type Account = OpenRecord;
export type FinanceGoal = OpenRecord;
export type Subscription = OpenRecord;
export type NetWorthSnapshot = OpenRecord;
export type StatementInsight = OpenRecord;
export type CoupleLedgerEntry = OpenRecord;
export type CoupleBudget = OpenRecord;
export type EventBudget = OpenRecord;
