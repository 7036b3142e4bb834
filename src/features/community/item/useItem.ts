import { useMemo, useRef } from 'react';
import { t } from '#/i18n/t';
import type { CommunityItem, CommunityItemEntry, EntryKind } from '#/rules/community/record';
import { createSendingId } from '#/services/community/call';
import { addItemEntry, changeItem, type ItemChange } from '#/services/community/items';
import type { GroupPart } from '#/services/community/live';
import { problemText } from '#/services/community/problem';
import { showToast } from '#/services/toast';
import { forgetAdded } from '#/state/actions/activity';
import { noteInGroup } from '#/state/actions/groups';
import { useAppNow } from '#/state/app';
import { type GroupLook, useGroup } from '#/ui/useGroup';
import { idsOf, namesOf } from '../names';

const PARTS: readonly GroupPart[] = ['group', 'members', 'items', 'entries'];

export type ItemLook = GroupLook & {
  item: CommunityItem;
  /** Only the entries of this item. */
  entries: CommunityItemEntry[];
  memberIds: string[];
  nameOf: (id: string | null) => string;
  /** Adds an entry. Returns whether it was saved on the server; until then the input must be kept. */
  send: (kind: EntryKind, value: object) => Promise<boolean>;
  /** Changes the item itself. Changes that others have made meanwhile are kept. */
  change: (change: ItemChange) => Promise<boolean>;
};

export function useItem(groupId?: string, itemId?: string) {
  const look = useGroup(itemId ? groupId : null, PARTS);
  const sending = useRef(createSendingId()).current;
  const app = useAppNow();
  const item = look.items.find(({ id }) => id === itemId) ?? null;
  return useMemo(() => {
    if (!item) return { look, shown: null };
    const told = async (answer: { ok: boolean; error?: string }) => {
      if (answer.ok) {
        sending.done();
        await look.reload();
      } else {
        showToast({ title: t('community.error.title'), message: problemText(answer.error), tone: 'error' });
        // Without a connection this takes a while, and what was typed comes back after it.
        void look.reload();
      }
      return answer.ok;
    };
    const shown: ItemLook = {
      ...look,
      item,
      entries: look.entries.filter(({ item_id }) => item_id === item.id),
      memberIds: idsOf(look.members),
      nameOf: namesOf(look.members, look.userId),
      send: async (kind, value) => {
        const id = await sending.of([kind, value]);
        const isSent = await told(await addItemEntry(item.id, item.group_id, kind, value, { id }));
        // The line of a plan can be ticked again and again: it goes by its own id.
        const { itemId: ref = id, done = true } = value as { itemId?: string; done?: boolean };
        if (isSent && done) noteInGroup(app, kind === 'rsvp' ? 'answer' : 'tick', ref);
        else if (isSent) forgetAdded(app, ref);
        return isSent;
      },
      change: async (change) => told(await changeItem(item, change)),
    };
    return { look, shown };
  }, [app, look, item, sending]);
}
