import { type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import { dailyTime, getNotifPrefs } from '#/services/notifications/prefs';
import { createStored } from '#/storage/stored';
import { keyed, repeated } from './owners';
import type { ReminderRequest, ReminderSource } from './registry';

/** Entries of the activity log by which the user has written down money. */
export const BUDGET_LOG_KINDS: readonly string[] = Object.freeze(['budget.expense.add', 'budget.income.add']);

export const localDayKey = (ms: unknown): string | null =>
  typeof ms === 'number' && readDate(ms) ? dayKey(ms) : null;

/** The day of an entry's date: a day as text, an instant as text, or milliseconds. */
export function entryDayKey(value: unknown): string | null {
  if (typeof value !== 'string') return localDayKey(value);
  const text = value.trim();
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return text;
  const date = readDate(text);
  return date && dayKey(date);
}

export function alreadyLoggedToday({
  budget,
  activityLog,
  today = dayKey(),
}: {
  budget?: unknown;
  activityLog?: unknown;
  today?: DayKey;
}): boolean {
  const isToday = (field: string) => (entry: unknown) =>
    isRecord(entry) && entryDayKey(entry[field]) === today;
  const { expenses, incomes } = recordOr(budget);
  return (
    listOr(expenses).some(isToday('date')) ||
    listOr(incomes).some(isToday('date')) ||
    listOr(activityLog).some(
      (entry) =>
        isRecord(entry) && BUDGET_LOG_KINDS.includes(String(entry.kind)) && isToday('createdAt')(entry),
    )
  );
}

/** Under which id the reminder is scheduled; nothing while it isn't. */
export const budgetLogReminderId = createStored<string | null>({
  key: '@gavro:budgetLogReminderId',
  initial: null,
  bare: true,
  read: String,
});

/** The evening reminder to log the day's expenses. `read` answers null until the records have been read. */
export const budgetLogReminder = (
  read: () => { budget: unknown; activityLog: unknown } | null,
): ReminderSource => ({
  async wishes(now) {
    const prefs = await getNotifPrefs();
    const logged = read();
    if (!logged) return null;
    const request: ReminderRequest = {
      title: t('notifications.budgetLog.notifTitle'),
      body: t('notifications.budgetLog.notifBody'),
      data: { kind: 'budget-log', opens: 'Budget' },
    };
    const isDone = (next: Date) => alreadyLoggedToday({ ...logged, today: dayKey(next) });
    const times = prefs.budgetLogDaily ? repeated(dailyTime(prefs, 'budgetLogDaily'), { isDone, now }) : [];
    return keyed(times.map((time) => ({ ...time, about: request.title, request })));
  },
  keep: ([first]) => budgetLogReminderId.set(first?.[1] ?? null),
});
