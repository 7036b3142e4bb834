import { withPatch } from '#/core/lists';
import { tickChore } from '#/rules/household/cleaningState';
import { markPaid } from '#/rules/household/payments';
import { slots } from '../slots';
import type { Live } from '../store';

export const toggleChore = (app: Live, id: string, now: Date = new Date()): void =>
  app.setCleaning((chores) => withPatch(chores, id, (chore) => tickChore(chore, now)));

/** A payment is paid once, and then waits for its next day. */
export function payPayment(app: Live, id: string, now: Date = new Date()): void {
  const payment = app.payments.find((known) => known.id === id);
  if (!payment) return;
  app.setPayments((payments) => markPaid(payments, id, now.toISOString()));
  if (payment.notifId) slots.cancelNotices?.([payment.notifId]);
}

export const paySchool = (app: Live, id: string, now: Date = new Date()): void =>
  app.setSchool((payments) => withPatch(payments, id, { paid: true, paidDate: now.toISOString() }));
