import { fmtMoney } from '#/i18n/money';
import { ownChores } from '#/rules/household/chore';
import { choreReminders, payments, schoolPayments } from '#/services/reminders/household';
import { type Reminding, remindDaily, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['cleaning', 'school', 'payments', 'budget', 'trips', 'user', 'children', 'coupleBudget'],
  sources: (app) => ({
    school: remindOfEach(
      app,
      'school',
      schoolPayments(
        ({ amount, currency }) => (amount > 0 ? fmtMoney(amount, currency ?? app.state.budget.currency) : ''),
        () => app.state.children,
      ),
      { also: ['budget', 'children'], category: 'schoolPayments' },
    ),
    payments: remindOfEach(
      app,
      'payments',
      payments(() => app.state.coupleBudget.recurring),
      { also: ['coupleBudget'] },
    ),
    cleaning: remindDaily(app, 'cleaning', 'cleaningDaily', (clock, now) =>
      choreReminders(ownChores(app.state.cleaning, app.state.user?.name), clock, now),
    ),
  }),
};
