import { addDays, at, dayKey } from '#/core/days';
import { recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import { madeFor } from '#/rules/community/purpose';
import { reunionStatus } from '#/rules/community/together';
import { rememberedUserId } from '#/services/backend';
import {
  type ReminderRequest,
  type ReminderSource,
  reminders,
  type Wish,
} from '#/services/reminders/registry';
import { liveGroup, seenParts } from './live';
import { knownMeetings, type Meeting } from './meetings';
import { knownGroups, refreshGroups } from './myGroups';

const BEFORE = [
  [7, 'notif7'],
  [1, 'notif1'],
  [0, 'notif0'],
] as const;

/** A meeting is announced a week and a day before, and on the day itself; one that was called off isn't. */
export const reunionReminders: ReminderSource = {
  async wishes() {
    const wishes: Wish[] = [];
    const meetings: Meeting[] = [];
    for (const group of (await knownGroups.get()) ?? []) {
      const { items = [] } = await seenParts(group.id);
      // The app names some groups itself, for a purpose that says nothing here.
      const name = madeFor(group) ? '' : group.name;
      for (const item of items) {
        const reunion = item.type === 'reunion' && item.status === 'active' ? reunionStatus(item) : null;
        if (!reunion) continue;
        const day = dayKey(new Date(reunion.dateISO));
        meetings.push({ groupId: group.id, itemId: item.id, day, group: name, place: reunion.place });
        for (const [days, text] of BEFORE) {
          // At noon, wherever the user is.
          const when = at(addDays(day, -days), '12:00');
          if (!when) continue;
          const request: ReminderRequest = {
            title: name || t('community.reunion.notifTitle'),
            body: [t(`community.reunion.${text}`), reunion.place].filter(Boolean).join(' '),
            data: { kind: 'reminder', groupId: group.id, itemId: item.id, opens: 'Community' },
          };
          wishes.push({ key: `${item.id}:${days}`, when, about: item.title, request });
        }
      }
    }
    // The home shows them, too, and must not have to read all that is known of the groups.
    if (JSON.stringify(await knownMeetings.get()) !== JSON.stringify(meetings))
      await knownMeetings.set(meetings);
    return wishes;
  },
};

/**
 * Asks the groups for their meetings: another member may have arranged one, or called it off, and nobody has opened the
 * group here since.
 */
export async function followReunions(): Promise<void> {
  // On a new phone the user is still in their groups, and nobody has asked yet which these are.
  if (!(await knownGroups.get()) && (await rememberedUserId())) await refreshGroups();
  const groups = (await knownGroups.get()) ?? [];
  for (const { id } of groups) {
    const live = liveGroup(id);
    const stop = live.watch(['items'], () => {});
    await live.reload().finally(stop);
  }
  if (groups.length) await reminders.arm();
}

/** What the reminders of a group depend on: when it changes, they are put in order again. */
export const reunionSign = (items: readonly { id: string; type: string; payload: unknown }[]): string =>
  items
    .filter(({ type }) => type === 'reunion')
    .map(({ id, payload }) => `${id}${recordOr(payload).dateISO}`)
    .join();
