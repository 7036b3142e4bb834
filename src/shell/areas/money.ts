import { type Area, soon } from './area';

export const money = {
  screens: {
    Accounts: soon,
    BankConnect: soon,
    Budget: soon,
    Debt: () => import('#/features/money/debts/DebtScreen').then((m) => m.DebtScreen),
    EmailSync: soon,
    FinanceGoals: () => import('#/features/money/goals/FinanceGoalsScreen').then((m) => m.FinanceGoalsScreen),
    Payments: soon,
    Subscriptions: soon,
    BudgetTab: soon,
  },
  reminders: () => import('#/features/money/reminders').then((m) => m.reminders),
} satisfies Area;
