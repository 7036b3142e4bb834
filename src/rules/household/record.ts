import type { DayKey, WeekdayKey } from '#/core/days';
import type { ChoreFrequency } from '#/data/household/frequencies';
import type { TextPair } from '#/i18n/pick';

/** One chore of the household's cleaning plan. When it is due again is worked out, never stored. */
export type CleaningTask = {
  id: string;
  /** Its name in the language it was made in. */
  title: string;
  name?: TextPair;
  /** "kitchen", "bathroom", "bedroom", "living", "laundry", "outdoor", "pets", "kids", "home" or "other". */
  zone: string;
  frequency: ChoreFrequency;
  /** Minutes. */
  effortMin: number;
  /** None for a daily one. */
  day: WeekdayKey | null;
  assignee?: string | null;
  /** Ticked at `done_at`; it stays so when the chore is due again. */
  done: boolean;
  done_at: string | null;
  /** All the days on which it was done, in order. */
  dates: DayKey[];
  /** When it was last ticked or a tick taken back. Of two phones that share the plan, the later change counts. */
  changed_at?: string | null;
  source: string;
};

export const SCHOOL_CATEGORIES = [
  'tuition',
  'uniform',
  'supplies',
  'books',
  'trips',
  'extra',
  'other',
] as const;

/** Something the school wants to be paid. */
export type SchoolPayment = {
  id: string;
  title: string;
  amount: number;
  category: (typeof SCHOOL_CATEGORIES)[number];
  /** Its day; empty while nobody knows it. */
  dueDate: string;
  paid: boolean;
  paidDate: string | null;
  notificationIds: string[];
  childId: string | null;
  currency?: string;
  remindDaysBefore?: number;
};

/** Somebody to call when something at home is broken; one for each kind of service. */
export type ServicePro = {
  id: string;
  name: string;
  phone: string;
  serviceKey: string;
  lastUsedISO: string | null;
  createdAt: string;
};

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
  /**
   * Who entered it: "manual", "school", "email", "debt", "bnpl" or "subscription"; "goal" for money put aside for
   * a savings goal, which counts it itself.
   */
  source: string;
  /** Who is paid, for example the issuer of a card. */
  provider: string;
  category: string;
  recurrence: PaymentRecurrence;
  status: 'pending' | 'paid';
  remindDaysBefore: number;
  createdAtISO: string;
  /** When somebody last moved it to another day: its reminder may have to come sooner. */
  movedAtISO?: string;
  /** The agenda event and the notification that remind of it. */
  agendaId: string;
  notifId: string;
  /** When a one-off payment was paid. */
  paidISO: string;
  /** The debt that this payment pays off. */
  debtId: string;
  /** The savings goal that it is put aside for. */
  goalId?: string;
};
