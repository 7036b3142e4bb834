import { type DayKey, dayKey } from '#/core/days';
import { withoutId, withPatch } from '#/core/lists';
import { facts } from '#/core/text';
import { toggleEventOn } from '#/rules/agenda/day';
import { isDoneOn } from '#/rules/agenda/routine';
import { toggleHabitToday } from '#/rules/habits/habit';
import { takenKey } from '#/rules/health/medication';
import { tickChore } from '#/rules/household/cleaningState';
import { markPaid } from '#/rules/household/payments';
import { slots } from '../slots';
import type { Live } from '../store';
import type { Activity } from './activity';

/**
 * One way to tick something off, whoever does it: a screen, a widget, the home, the assistant, a notification.
 * A second tick takes the first one back; a payment is paid once and then waits for its next day.
 */
export function completionActions(live: Live, logActivity: (activity: Activity) => void) {
  /** What was done is noted with its tick and forgotten with it: nobody did what they ticked by mistake. */
  function note(isTicked: boolean, tick: string, activity: Activity): void {
    const id = `${activity.kind}:${tick}`;
    if (isTicked) logActivity({ ...activity, id, source: 'user' });
    else live.setActivityLog((log) => withoutId(log, id));
  }

  return {
    toggleHabit(id: string, day: DayKey = dayKey()): void {
      const habit = live.habits.find((known) => known.id === id);
      if (!habit) return;
      live.setHabits((habits) => toggleHabitToday(habits, id, { iso: day }));
      const title = habit.name || { es: 'Hábito', en: 'Habit' };
      const isTicked = !isDoneOn(habit.dates, day);
      note(isTicked, `${id}:${day}`, { module: 'habits', kind: 'habits.complete', title, ref: id });
    },

    /** The dose of a clock time, "HH:MM". */
    toggleDose(medId: string, time: string, day: DayKey = dayKey()): void {
      const med = live.meds.find((known) => known.id === medId);
      if (!med) return;
      const key = takenKey(medId, day, time);
      live.setMeds((meds) =>
        withPatch(meds, medId, ({ takenLog }) => {
          const { [key]: taken, ...rest } = takenLog ?? {};
          return { takenLog: taken ? rest : { ...rest, [key]: true } };
        }),
      );
      const title = med.name || { es: 'Medicina', en: 'Medicine' };
      const subtitle = facts(time, med.dose);
      note(!med.takenLog[key], key, { module: 'meds', kind: 'meds.dose.taken', title, subtitle, ref: medId });
    },

    toggleChore: (id: string, now: Date = new Date()): void =>
      live.setCleaning((chores) => withPatch(chores, id, (chore) => tickChore(chore, now))),

    toggleEvent: (id: string, day: DayKey = dayKey()): void =>
      live.setAgenda((events) => withPatch(events, id, (event) => toggleEventOn(event, day))),

    payPayment(id: string, now: Date = new Date()): void {
      const payment = live.payments.find((known) => known.id === id);
      if (!payment) return;
      live.setPayments((payments) => markPaid(payments, id, now.toISOString()));
      if (payment.notifId) slots.cancelNotices?.([payment.notifId]);
    },
  };
}
