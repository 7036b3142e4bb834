import { type Area, soon } from './area';

export const money = {
  screens: {
    Accounts: soon,
    BankConnect: soon,
    Budget: soon,
    Debt: soon,
    EmailSync: soon,
    FinanceGoals: soon,
    Payments: soon,
    Subscriptions: soon,
    BudgetTab: soon,
  },
  reminders: () => import('#/features/money/reminders').then((m) => m.reminders),
} satisfies Area;
