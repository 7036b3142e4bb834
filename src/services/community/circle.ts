import { HOUR, readDate } from '#/core/days';
import { createQueue } from '#/core/queue';
import { isRecord, numberOr, readAbove0, textOr } from '#/core/read';
import type { CommunityItem } from '#/rules/community/record';
import type { FastingState } from '#/rules/fasting/record';
import { getCommunityUserId } from '#/services/backend';
import { createStored } from '#/storage/stored';
import { type Answer, isOutOfReach } from './call';
import { addItemEntry, fetchEntries, fetchItems, removeItemEntry } from './items';

/** The fast that the user is doing together with a group. Later ones are theirs alone. */
type CircleFast = {
  groupId: string;
  itemId: string;
  /** How long the circle fasts. */
  hours: number;
  /** The start in the user's own log, which keeps its id when it is corrected. */
  fastId: string;
  startedAt: string;
  /** The circle knows that it has ended. The user may still undo that. */
  isOver?: boolean;
};

export const circleFast = createStored<CircleFast | null>({
  key: 'gavro.community.fast',
  initial: null,
  read: (stored) =>
    isRecord(stored) && textOr(stored.itemId)
      ? {
          groupId: textOr(stored.groupId),
          itemId: textOr(stored.itemId),
          hours: numberOr(stored.hours, 16),
          fastId: textOr(stored.fastId),
          startedAt: textOr(stored.startedAt),
          isOver: stored.isOver === true,
        }
      : null,
});

type Place = Pick<CircleFast, 'groupId' | 'itemId'>;

/** Takes back all that the user has said in a circle: an end from before would make a new fast look finished. */
async function clear({ groupId, itemId }: Place): Promise<Answer> {
  const userId = await getCommunityUserId();
  const found = await fetchEntries(groupId, { itemId, kinds: ['tick'] });
  if (!found.ok) return { ok: false, error: found.error ?? 'unknown' };
  for (const { id } of found.entries.filter(({ user_id }) => user_id === userId)) {
    const gone = await removeItemEntry(id);
    if (!gone.ok) return gone;
  }
  return { ok: true };
}

async function say(fast: CircleFast): Promise<Answer> {
  const cleared = await clear(fast);
  if (!cleared.ok) return cleared;
  const added = await addItemEntry(fast.itemId, fast.groupId, 'tick', { startedAt: fast.startedAt });
  if (added.ok) await circleFast.set(fast);
  return added;
}

/** How long a circle fasts, if that is set. */
const hoursOf = (circle: CommunityItem | undefined) => readAbove0(circle?.payload.hours);

/** Brings the fast that runs into a circle. */
export async function enterCircle(item: CommunityItem, { log }: FastingState): Promise<Answer> {
  const start = log.findLast(({ type }) => type === 'fast');
  if (!start) return { ok: false, error: 'bad-args' };
  return say({
    groupId: item.group_id,
    itemId: item.id,
    hours: hoursOf(item) ?? 16,
    fastId: start.id,
    startedAt: start.atISO,
  });
}

const inTurn = createQueue();

/**
 * Tells the circle what has become of the fast since. Who arrived is done; who ended earlier takes their start back, and
 * is in again after undoing that. Without a connection it is told the next time.
 */
export const syncCircle = (readFasting: () => FastingState): Promise<void> =>
  inTurn(async () => {
    const fast = await circleFast.get();
    if (!fast) return;
    const { log, startedAt } = readFasting();
    const at = log.findIndex(({ id }) => id === fast.fastId);
    const start = log[at];
    const end = start && log.slice(at + 1).find(({ type }) => type === 'eat');
    if (start && !end) {
      if (startedAt && (fast.isOver || start.atISO !== fast.startedAt))
        await say({ ...fast, startedAt: start.atISO, isOver: false });
      return;
    }
    if (fast.isOver) return;
    // Somebody may have changed the circle's plan meanwhile.
    const plan = await fetchItems(fast.groupId, { types: ['fast_circle'] });
    if (!plan.ok && isOutOfReach(plan.error)) return;
    const hours = hoursOf(plan.items.find(({ id }) => id === fast.itemId)) ?? fast.hours;
    // Until the circle has answered, nobody knows what it has heard: if the app is closed meanwhile, it is told again.
    await circleFast.set({ ...fast, startedAt: '' });
    const lasted = start && end ? readDate(end.atISO)!.getTime() - readDate(start.atISO)!.getTime() : 0;
    const told =
      lasted >= hours * HOUR
        ? await addItemEntry(fast.itemId, fast.groupId, 'tick', { done: true })
        : await clear(fast);
    // A circle that refuses to hear it, because the user has left the group, would refuse it every time.
    if (told.ok || !isOutOfReach(told.error)) await circleFast.set({ ...fast, isOver: true });
  });
