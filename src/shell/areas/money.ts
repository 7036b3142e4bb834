import { type Area, soon } from './area';

export const money = {
  screens: {
    Accounts: soon,
    BankConnect: soon,
    Budget: () => import('#/features/money/budget/BudgetScreen').then((m) => m.BudgetScreen),
    Debt: soon,
    EmailSync: soon,
    FinanceGoals: soon,
    Payments: soon,
    Subscriptions: soon,
    BudgetTab: soon,
  },
  widgets: {
    Budget: () => import('#/features/money/BudgetWidget').then((m) => m.BudgetWidget),
  },
  reminders: () => import('#/features/money/reminders').then((m) => m.reminders),
} satisfies Area;
