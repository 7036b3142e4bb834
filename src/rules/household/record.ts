import type { OpenRecord } from '#/rules/open';

export type CleaningTask = OpenRecord;
export type SchoolPayment = OpenRecord;

export type PaymentRecurrence = 'once' | 'weekly' | 'monthly' | 'yearly';

/** Money the household has to pay on a given day. */
export type HouseholdPayment = {
  id: string;
  name: string;
  amount: number;
  /** Written before the amount. */
  currency: string;
  /** Begins with the day it is due; empty while nobody knows it. */
  dueISO: string;
  /** The day of the month it began on: a payment of the 31st returns to the 31st after February. */
  dueAnchor?: number;
  /** Who entered it: "manual", "school", "email", "debt", "bnpl" or "subscription". */
  source: string;
  /** Who is paid, for example the issuer of a card. */
  provider: string;
  category: string;
  recurrence: PaymentRecurrence;
  status: 'pending' | 'paid';
  remindDaysBefore: number;
  createdAtISO: string;
  /** The agenda event and the notification that remind of it. */
  agendaId: string;
  notifId: string;
  /** When a one-off payment was paid. */
  paidISO: string;
  /** The debt that this payment pays off. */
  debtId: string;
};
