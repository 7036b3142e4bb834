import { dayKey } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { isGivenTo } from '#/rules/household/chore';
import { choresLeft } from '#/rules/today/aboutGone';
import { joinedChores } from '#/services/household/sharedToken';
import { choreReminders, payments, schoolPayments } from '#/services/reminders/household';
import type { ReminderSource } from '#/services/reminders/registry';
import { hardAt } from '#/state/dayAt';
import { OF_THE_DAY, type Reminding, remindDaily, remindOfEach } from '#/state/reminding';

/** What somebody else's plan has for the user is part of the notice. */
const withJoined = ({ wishes, ...source }: ReminderSource): ReminderSource => ({
  ...source,
  wishes: async (now) => {
    await joinedChores.get();
    return wishes(now);
  },
});

export const reminders: Reminding = {
  reads: ['pets', 'cleaning', 'school', 'payments', 'budget', 'children', 'coupleBudget', ...OF_THE_DAY],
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
      payments(() => app.state.coupleBudget.recurring, hardAt(app)),
      { also: ['coupleBudget', ...OF_THE_DAY] },
    ),
    cleaning: withJoined(
      remindDaily(
        app,
        'cleaning',
        'cleaningDaily',
        (clock, now) => {
          const { state } = app;
          const given =
            joinedChores.peek()?.chores.filter((chore) => isGivenTo(chore, state.user?.name)) ?? [];
          // Nobody is told to brush a dog that has died, nor to mop in a house that has burnt down.
          const own = choresLeft(state.cleaning, state, dayKey(now));
          return choreReminders([...own, ...given], clock, now);
        },
        ['pets'],
      ),
    ),
  }),
};
