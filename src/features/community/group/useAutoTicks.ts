import { useEffect, useRef } from 'react';
import { dayKey, lastDays } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { vibrate } from '#/platform/haptics';
import { pendingAutoTicks, staleAutoTicks } from '#/rules/community/challenges';
import { addItemEntry, removeItemEntry } from '#/services/community/items';
import { useApp, useLoaded } from '#/state/app';
import type { GroupLook } from '#/ui/useGroup';

/** Whoever hasn't opened the group for so long still gets all their days. */
const DAYS_BACK = 30;

/** Ticks the days on which the user has done what a challenge asks for. If they undo it today, the tick is removed. */
export function useAutoTicks({
  group,
  items,
  entries,
  userId,
  isFresh,
  reload,
}: Pick<GroupLook, 'group' | 'items' | 'entries' | 'userId' | 'isFresh' | 'reload'>): void {
  const { water, healthDaily, workoutLog, habits, fasting, activityLog } = useApp();
  /** What was already sent from this screen, so that nothing is sent twice. */
  const sent = useRef(new Set<string>()).current;
  const groupId = group?.id;
  // Without the user's own records, today's ticks would look wrong and be removed.
  const isRead = useLoaded('water', 'healthDaily', 'workoutLog', 'habits', 'fasting', 'activityLog');
  const isReady = Boolean(isRead && groupId && userId && items.length && isFresh);
  useEffect(() => {
    if (!isReady || !groupId) return;
    let isHere = true;
    const stores = { water, healthDaily, workoutLog, habits, fasting, activityLog };
    const today = dayKey();
    const known = { items, entries, userId, stores };
    const owed = pendingAutoTicks({ ...known, dateKeys: lastDays(today, DAYS_BACK) });
    const stale = staleAutoTicks({ ...known, dateKey: today });
    const run = async () => {
      let isChanged = false;
      for (const { itemId, dateKey } of owed) {
        const key = `${itemId}:${dateKey}`;
        if (!isHere) return;
        if (sent.has(key)) continue;
        sent.add(key);
        const answer = await addItemEntry(itemId, groupId, 'tick', { dateKey, auto: true });
        if (!answer.ok) sent.delete(key);
        // The group's page, which is still open below, may have ticked the same day.
        else if (!answer.dup) vibrate(10);
        isChanged ||= answer.ok;
      }
      for (const { entryId, itemId } of stale) {
        if (!isHere) return;
        const { ok } = await removeItemEntry(entryId);
        if (ok) sent.delete(`${itemId}:${today}`);
        isChanged ||= ok;
      }
      if (isChanged) await reload();
    };
    void run().catch(noteFailure);
    return () => {
      isHere = false;
    };
  }, [
    isReady,
    groupId,
    userId,
    items,
    entries,
    water,
    healthDaily,
    workoutLog,
    habits,
    fasting,
    activityLog,
    sent,
    reload,
  ]);
}
