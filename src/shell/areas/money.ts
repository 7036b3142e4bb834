import type { Area } from './area';

export const money = {
  screens: {
    Accounts: () => import('#/features/money/accounts/AccountsScreen').then((m) => m.AccountsScreen),
    BankConnect: () => import('#/features/money/statement/StatementSheet').then((m) => m.BankConnectScreen),
    Budget: () => import('#/features/money/budget/BudgetScreen').then((m) => m.BudgetScreen),
    Debt: () => import('#/features/money/debts/DebtScreen').then((m) => m.DebtScreen),
    EmailSync: () => import('#/features/money/mail/EmailSyncScreen').then((m) => m.EmailSyncScreen),
    FinanceGoals: () => import('#/features/money/goals/FinanceGoalsScreen').then((m) => m.FinanceGoalsScreen),
    EventBudgets: () =>
      import('#/features/money/events/EventBudgetsScreen').then((m) => m.EventBudgetsScreen),
    Ledger: () => import('#/features/money/ledger/LedgerScreen').then((m) => m.LedgerScreen),
    Payments: () => import('#/features/money/payments/PaymentsScreen').then((m) => m.PaymentsScreen),
    Subscriptions: () =>
      import('#/features/money/subscriptions/SubscriptionsScreen').then((m) => m.SubscriptionsScreen),
    BudgetTab: () => import('#/features/money/hub/MoneySectionScreen').then((m) => m.MoneySectionScreen),
  },
  widgets: {
    Budget: () => import('#/features/money/BudgetWidget').then((m) => m.BudgetWidget),
    Debt: () => import('#/features/money/debts/DebtWidget').then((m) => m.DebtWidget),
    FinanceGoals: () => import('#/features/money/goals/FinanceGoalsWidget').then((m) => m.FinanceGoalsWidget),
    Subscriptions: () =>
      import('#/features/money/subscriptions/SubscriptionsWidget').then((m) => m.SubscriptionsWidget),
  },
  reminders: () => import('#/features/money/reminders').then((m) => m.reminders),
} satisfies Area;
