import { DAY } from '#/core/days';
import { isRecord, listOr, readNumber, recordOr, textOr } from '#/core/read';
import { t } from '#/i18n/t';
import type { NotificationId } from '#/services/notifications/schedule';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import { type ReminderSource, reminders } from './registry';

/** Days before a deadline on which there is still something to be done about it. */
export const DEADLINE_OFFSETS: readonly number[] = [30, 15, 7, 1];

export type DeadlineReminderPlan = { key: string; whenMs: number; title: string; daysBefore: number };

type Options = { nowMs?: unknown; offsets?: unknown };

/** The reminders of these deadlines that still lie ahead. */
export function planDeadlineReminders(items: unknown, options?: Options): DeadlineReminderPlan[] {
  const { nowMs, offsets } = recordOr(options);
  const now = readNumber(nowMs) ?? Date.now();
  const days = listOr<number>(offsets).length ? listOr<number>(offsets) : DEADLINE_OFFSETS;
  return listOr(items).flatMap((item) => {
    const { id, title, dueMs } = recordOr(item);
    const due = readNumber(dueMs);
    if (due === null) return [];
    const name = id != null ? String(id) : textOr(title) || '?';
    return days
      .map((daysBefore) => ({
        key: `${name}:${due}:${daysBefore}`,
        whenMs: due - daysBefore * DAY,
        title: textOr(title),
        daysBefore,
      }))
      .filter(({ whenMs }) => whenMs > now);
  });
}

type Known = { items: unknown[]; offsets?: unknown };

/** The deadlines that were last told, by who told them: they can be scheduled anew without asking. */
const known = createStored<Record<string, Known>>({
  key: '@gavro:deadlines',
  initial: {},
  read: (value) =>
    Object.fromEntries(Object.entries(recordOr(value)).filter(([, told]) => isRecord(told))) as never,
});

/** What is scheduled: the id of each reminder by its key. */
const scheduled = createStored<Record<string, NotificationId>>({
  key: keyOf(STORAGE_KEYS.DEADLINE_REMINDERS),
  initial: {},
  read: (value) => recordOr(value) as Record<string, NotificationId>,
});

export const deadlineReminders: ReminderSource = {
  async wishes(now) {
    const plans = Object.values(await known.get()).flatMap(({ items, offsets }) =>
      planDeadlineReminders(items, { offsets, nowMs: now.getTime() }),
    );
    return plans.map(({ key, whenMs, title, daysBefore }) => ({
      key,
      when: new Date(whenMs),
      request: {
        title: t('notifications.deadline.title'),
        body: `${title} — ${t('notifications.deadline.left', { count: daysBefore })}`,
      },
    }));
  },
  keep: (ids) =>
    scheduled.set((known) => {
      const isSame =
        ids.size === Object.keys(known).length && [...ids].every(([key, id]) => known[key] === id);
      return isSame ? known : Object.fromEntries(ids);
    }),
};

/**
 * Takes the deadlines as they are now, all of them: what was moved or is gone is no longer called out. Who gathers
 * deadlines of their own names them with `of`, so that two lists don't cancel each other's reminders.
 * Answers how many reminders were scheduled that weren't before.
 */
export async function syncDeadlineReminders(
  items: unknown,
  { of = 'life', offsets }: { of?: string; offsets?: number[] } = {},
): Promise<number> {
  const before = await scheduled.get();
  await known.set((told) => ({ ...told, [of]: { items: listOr(items), offsets } }));
  await reminders.arm();
  return Object.keys(await scheduled.get()).filter((key) => !Object.hasOwn(before, key)).length;
}
