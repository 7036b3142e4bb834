import { addDays, at, dayKey } from '#/core/days';
import { recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import { reunionStatus } from '#/rules/community/together';
import type { ReminderRequest, ReminderSource, Wish } from '#/services/reminders/registry';
import { seenParts } from './live';
import { knownGroups } from './myGroups';

const BEFORE = [
  [7, 'notif7'],
  [1, 'notif1'],
  [0, 'notif0'],
] as const;

/** A meeting is announced a week and a day before, and on the day itself; one that was called off isn't. */
export const reunionReminders: ReminderSource = {
  async wishes() {
    const wishes: Wish[] = [];
    for (const { id } of (await knownGroups.get()) ?? []) {
      const { items = [] } = await seenParts(id);
      for (const item of items) {
        const reunion = item.type === 'reunion' && item.status === 'active' ? reunionStatus(item) : null;
        if (!reunion) continue;
        for (const [days, text] of BEFORE) {
          // At noon, wherever the user is.
          const when = at(addDays(dayKey(new Date(reunion.dateISO)), -days), '12:00');
          if (!when) continue;
          const request: ReminderRequest = {
            title: t('community.reunion.notifTitle'),
            body: t(`community.reunion.${text}`, { place: reunion.place }),
            data: { kind: 'reminder', opens: 'Community' },
          };
          wishes.push({ key: `${item.id}:${days}`, when, about: item.title, request });
        }
      }
    }
    return wishes;
  },
};

/** What the reminders of a group depend on: when it changes, they are put in order again. */
export const reunionSign = (items: readonly { id: string; type: string; payload: unknown }[]): string =>
  items
    .filter(({ type }) => type === 'reunion')
    .map(({ id, payload }) => `${id}${recordOr(payload).dateISO}`)
    .join();
