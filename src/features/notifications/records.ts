/*
 * Connects the user's collections with the functions that work out their reminders.
 * reminderSources returns one source per area, and each reads the state anew whenever it is asked,
 * so it doesn't keep old records. A source answers null while a collection it needs isn't loaded,
 * which is different from an empty list. Areas with a record per reminder go through ofRecords,
 * single records through ofOne, and the daily ones through everyDay.
 */
import { fmtMoney } from '#/i18n/money';
import {
  dailyTime,
  getNotifPrefs,
  isCategoryEnabled,
  type NotifCategory,
} from '#/services/notifications/prefs';
import { budgetLogReminder } from '#/services/reminders/budgetLog';
import { deadlineReminders } from '#/services/reminders/deadlines';
import { runningFast } from '#/services/reminders/fasting';
import { habits, medications, nextPeriod, petMedications } from '#/services/reminders/health';
import {
  choreReminders,
  exerciseReminders,
  payments,
  petAppointments,
  schoolPayments,
} from '#/services/reminders/household';
import { ofOne, ofRecords, type Want } from '#/services/reminders/owners';
import type { ClockTime, ReminderSource } from '#/services/reminders/registry';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { subscriptionReminders } from '#/services/reminders/subscriptions';
import { events, ownReminders, weeklyQuestion } from '#/services/reminders/time';
import type { CollectionName } from '#/state/collections';
import type { RunningApp } from '#/state/running';

/** The records that want the user reminded of something, and those that their reminders name. */
export const REMINDING: CollectionName[] = [
  ...(['agenda', 'reminders', 'children', 'freeTime', 'habits', 'exercise', 'cleaning'] as const),
  ...(['meds', 'cycle', 'fasting', 'pets', 'petMeds', 'petAppointments'] as const),
  ...(['school', 'payments', 'budget', 'subscriptions'] as const),
];

/**
 * Everything the user is reminded of, by the name under which it is remembered. An area that wants more adds a line
 * here, and schedules nothing itself.
 */
export function reminderSources({ store, state }: RunningApp): Record<string, ReminderSource> {
  // Wraps a reader so that it gives null until all the named collections are loaded. Without this,
  // a collection that is still loading would look like one without reminders. The names include
  // collections that only supply a detail, such as the children for the agenda.
  const once =
    <T>(names: CollectionName[], read: () => T) =>
    () =>
      store.isLoaded(...names) ? read() : null;
  // Returns a function, so the setting is looked up when it is needed and not when the sources are
  // created.
  const welcome = (category: NotifCategory) => () => isCategoryEnabled(category);

  /** Reminders of a whole collection, at one time of day that the user picks. */
  const everyDay = (
    category: 'cleaningDaily' | 'exerciseDaily',
    name: CollectionName,
    wants: (clock: ClockTime, now: Date) => Want[],
  ): ReminderSource => ({
    async wishes(now) {
      // Comes before the prefs are read, because without the records there is nothing to work out
      // yet.
      if (!store.isLoaded(name)) return null;
      const prefs = await getNotifPrefs();
      // A category that is switched off wants nothing and gives an empty list, not null.
      const wanted = prefs[category] ? wants(dailyTime(prefs, category), now) : [];
      // The part becomes the key of the wish, and the other fields stay as they are. Two wants
      // without a part would both get the key '', so a function that returns several must tell
      // them apart.
      return wanted.map(({ part = '', ...wish }) => ({ ...wish, key: part }));
    },
  });

  // Pets and children are passed as functions, so their current records are used each time. A
  // school payment without its own currency takes that of the budget, which is why both must be
  // loaded. An amount of 0 gives an empty text.
  return {
    agenda: ofRecords(
      once(['agenda', 'children'], () => state.agenda),
      state.setAgenda,
      events(() => state.children),
      welcome('agendaEvents'),
    ),
    reminders: ofRecords(
      once(['reminders'], () => state.reminders),
      state.setReminders,
      ownReminders,
    ),
    freeTime: ofOne(
      once(['freeTime'], () => state.freeTime),
      state.setFreeTime,
      weeklyQuestion,
    ),
    fasting: ofOne(
      once(['fasting'], () => state.fasting),
      state.setFasting,
      runningFast,
    ),
    habits: ofRecords(
      once(['habits'], () => state.habits),
      state.setHabits,
      habits,
    ),
    meds: ofRecords(
      once(['meds'], () => state.meds),
      state.setMeds,
      medications,
    ),
    cycle: ofOne(
      once(['cycle'], () => state.cycle),
      state.setCycle,
      nextPeriod,
    ),
    petMeds: ofRecords(
      once(['petMeds', 'pets'], () => state.petMeds),
      state.setPetMeds,
      petMedications(() => state.pets),
    ),
    petAppointments: ofRecords(
      once(['petAppointments', 'pets'], () => state.petAppointments),
      state.setPetAppointments,
      petAppointments(() => state.pets),
    ),
    school: ofRecords(
      once(['school', 'budget'], () => state.school),
      state.setSchool,
      schoolPayments(({ amount, currency }) =>
        amount > 0 ? fmtMoney(amount, currency ?? state.budget.currency) : '',
      ),
      welcome('schoolPayments'),
    ),
    payments: ofRecords(
      once(['payments'], () => state.payments),
      state.setPayments,
      payments,
    ),
    subscriptions: {
      // The currency and other details come from the budget record, so this source waits for both
      // collections.
      wishes: (now) =>
        store.isLoaded('subscriptions', 'budget')
          ? subscriptionReminders(state.subscriptions, state.budget, now)
          : null,
    },
    cleaning: everyDay('cleaningDaily', 'cleaning', (clock, now) =>
      choreReminders(state.cleaning, clock, now),
    ),
    exercise: everyDay('exerciseDaily', 'exercise', (clock, now) =>
      exerciseReminders(state.exercise, clock, now),
    ),
    budgetLog: budgetLogReminder,
    selfCare: selfCareReminder,
    deadlines: deadlineReminders,
  };
}
