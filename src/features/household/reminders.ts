import { fmtMoney } from '#/i18n/money';
import { isGivenTo, ownChores } from '#/rules/household/chore';
import { joinedChores } from '#/services/household/sharedToken';
import { choreReminders, payments, schoolPayments } from '#/services/reminders/household';
import type { ReminderSource } from '#/services/reminders/registry';
import { type Reminding, remindDaily, remindOfEach } from '#/state/reminding';

/** What somebody else's plan has for the user is part of the notice. */
const withJoined = ({ wishes, ...source }: ReminderSource): ReminderSource => ({
  ...source,
  wishes: async (now) => {
    await joinedChores.get();
    return wishes(now);
  },
});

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
    cleaning: withJoined(
      remindDaily(
        app,
        'cleaning',
        'cleaningDaily',
        (clock, now) => {
          const { cleaning, user } = app.state;
          const given = joinedChores.peek()?.chores.filter((chore) => isGivenTo(chore, user?.name)) ?? [];
          return choreReminders([...ownChores(cleaning, user?.name), ...given], clock, now);
        },
        ['user'],
      ),
    ),
  }),
};
