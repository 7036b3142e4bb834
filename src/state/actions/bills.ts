import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { type AgendaEvent, normalizeEvent } from '#/rules/agenda/record';
import {
  dueDay,
  isPending,
  markPaid,
  normalizePayment,
  paymentToAgendaEvent,
} from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { debtPaidBy, isMadeForDebt } from '#/rules/money/bills/bills';
import { openDebts } from '#/rules/money/wealth/debts';
import type { Live } from '../store';
import { dismissAbout } from './activity';

// Bills. The agenda shows each on the morning on which it reminds of it; the notices follow by themselves.

/**
 * A bill still to come has its event in the agenda; a paid or removed one has none. One that was only changed keeps its
 * event, and with it what somebody wrote there; where its day stays, also the hour to which somebody has moved it.
 * `before` is the bill as it was before the change.
 */
export function placeInAgenda(app: Live, id: string, now: Date, before?: HouseholdPayment): void {
  const payment = app.payments.find((known) => known.id === id);
  const reminder = payment && isPending(payment) ? paymentToAgendaEvent(payment, now) : null;
  const event: AgendaEvent | null =
    reminder && reminder.whenMs > now.getTime()
      ? normalizeEvent({
          id: uid(),
          title: reminder.title,
          date: reminder.whenISO,
          source: 'payment',
          paymentId: id,
          // It reminds of something, and takes no time.
          isMilestone: true,
        })
      : null;
  app.setAgenda((agenda) => {
    const known = before && agenda.find(({ paymentId }) => paymentId === id);
    if (reminder && known && paymentToAgendaEvent(before, now)?.whenISO === reminder.whenISO)
      return withPatch(agenda, known.id, { title: reminder.title });
    if (event && known)
      return withPatch(agenda, known.id, { title: event.title, date: event.date, deferred: undefined });
    const others = agenda.filter(({ paymentId }) => paymentId !== id);
    if (event) return [event, ...others];
    return others.length === agenda.length ? agenda : others;
  });
  if (!payment) return;
  const agendaId = app.agenda.find(({ paymentId }) => paymentId === id)?.id ?? '';
  app.setPayments((payments) => withPatch(payments, id, { agendaId }));
}

/** What is paid for a bill is known by this: where its movement is deleted, just this day of the bill is open again. */
export const cycleOf = ({ id, dueISO }: HouseholdPayment): string => `${id}:${dueDay(dueISO) ?? ''}`;

export type NewPayment = Partial<HouseholdPayment> & Pick<HouseholdPayment, 'name' | 'amount'>;

/**
 * Adds a bill, or answers the same one where it is known already. What somebody has typed is a bill of its own, even if
 * it is called and costs the same: school meals for two children. Where it is what they pay on a debt each month, it takes
 * the place of the bill by which the debt has reminded of itself.
 */
export function addPayment(
  app: Live,
  input: NewPayment,
  now: Date = new Date(),
  { isTyped = false } = {},
): HouseholdPayment {
  const payment = normalizePayment({
    currency: app.budget.currency,
    ...input,
    id: input.id || uid(),
    createdAtISO: now.toISOString(),
  });
  const isSame = ({ id, name, dueISO, amount }: HouseholdPayment) =>
    id === payment.id ||
    (!isTyped &&
      name === payment.name &&
      dueISO === payment.dueISO &&
      Math.abs(amount - payment.amount) < 0.01);
  const known = app.payments.find(isSame);
  if (known) return known;
  app.setPayments((payments) => (payments.some(isSame) ? payments : [payment, ...payments]));
  placeInAgenda(app, payment.id, now);
  const debt = debtPaidBy(payment, openDebts(app.debts));
  if (debt && payment.recurrence === 'monthly' && !isMadeForDebt(debt)(payment))
    closeBills(app, (one) => one.recurrence === 'monthly' && isMadeForDebt(debt)(one), now);
  return app.payments.find(({ id }) => id === payment.id) ?? payment;
}

/** What the user changed about a bill; the rest of it stays. */
export function changePayment(
  app: Live,
  id: string,
  patch: Partial<HouseholdPayment>,
  now: Date = new Date(),
): void {
  const before = app.payments.find((known) => known.id === id);
  app.setPayments((payments) =>
    withPatch(payments, id, (payment) => ({
      // Another day begins another series.
      ...(patch.dueISO &&
        dueDay(patch.dueISO) !== dueDay(payment.dueISO) && {
          dueAnchor: undefined,
          movedAtISO: now.toISOString(),
        }),
      ...patch,
    })),
  );
  placeInAgenda(app, id, now, before);
}

export function removePayment(app: Live, id: string, now: Date = new Date()): void {
  const payment = app.payments.find((known) => known.id === id);
  if (!payment) return;
  app.setPayments((payments) => withoutId(payments, id));
  placeInAgenda(app, id, now);
}

/** A one-off bill is done, one that recurs waits for its next day. */
export function settle(app: Live, payment: HouseholdPayment, now: Date): void {
  const paidISO = now.toISOString();
  app.setPayments((payments) => withPatch(markPaid(payments, payment.id, paidISO), payment.id, { paidISO }));
  placeInAgenda(app, payment.id, now);
  dismissAbout(payment.id);
}

/** No bill stays open for a debt that is paid off or a goal that is reached. */
export function closeBills(app: Live, isBill: (payment: HouseholdPayment) => boolean, now: Date): void {
  for (const payment of app.payments)
    if (isPending(payment) && isBill(payment)) removePayment(app, payment.id, now);
}
