import { fmtMoney } from '#/i18n/money';
import { ownChores } from '#/rules/household/chore';
import { choreReminders, payments, schoolPayments } from '#/services/reminders/household';
import { type Reminding, remindDaily, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['cleaning', 'school', 'payments', 'budget', 'trips', 'user'],
  sources: (app) => ({
    school: remindOfEach(
      app,
      'school',
      schoolPayments(({ amount, currency }) =>
        amount > 0 ? fmtMoney(amount, currency ?? app.state.budget.currency) : '',
      ),
      { also: ['budget'], category: 'schoolPayments' },
    ),
    payments: remindOfEach(app, 'payments', payments),
    cleaning: remindDaily(app, 'cleaning', 'cleaningDaily', (clock, now) =>
      choreReminders(ownChores(app.state.cleaning, app.state.user?.name), clock, now),
    ),
  }),
};
