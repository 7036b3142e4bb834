import { type DayKey, dayKey, dayOf } from '#/core/days';
import { withPatch } from '#/core/lists';
import { toggleEventOn } from '#/rules/agenda/day';
import { toggleHabitToday } from '#/rules/habits/habit';
import { takenKey } from '#/rules/health/medication';
import { markPaid } from '#/rules/household/payments';
import { slots } from '../slots';
import type { Live } from '../store';

/**
 * One way to tick something off, whoever does it: a screen, a widget, the home, the assistant, a notification.
 * A second tick takes the first one back; a payment is paid once and then waits for its next day.
 */
export function completionActions(live: Live) {
  return {
    toggleHabit: (id: string, day: DayKey = dayKey()): void =>
      live.setHabits((habits) => toggleHabitToday(habits, id, { iso: day })),

    /** The dose of a clock time, "HH:MM". */
    toggleDose: (medId: string, time: string, day: DayKey = dayKey()): void =>
      live.setMeds((meds) =>
        withPatch(meds, medId, ({ takenLog }) => {
          const { [takenKey(medId, day, time)]: taken, ...rest } = takenLog ?? {};
          return { takenLog: taken ? rest : { ...rest, [takenKey(medId, day, time)]: true } };
        }),
      ),

    toggleChore: (id: string, now: Date = new Date()): void =>
      live.setCleaning((chores) =>
        withPatch(chores, id, ({ done_at }) => {
          const done = dayOf(done_at) !== dayKey(now);
          return { done, done_at: done ? now.toISOString() : null };
        }),
      ),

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
