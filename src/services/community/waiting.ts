import { createQueue } from '#/core/queue';
import { oneOf, readList, textOr } from '#/core/read';
import { CHEER_KINDS, type CheerKind } from '#/rules/community/record';
import { uuid } from '#/services/device';
import { createStored } from '#/storage/stored';
import { isOutOfReach } from './call';
import { fetchCheers, sendCheer } from './items';

/** The backend keeps the `id` with the cheer, which tells whether a first try has arrived. */
type WaitingCheer = { id: string; groupId: string; to: string; kind: CheerKind };

/** Cheers that were given without a connection. */
export const waitingCheers = createStored<WaitingCheer[]>({
  key: 'gavro.community.cheers',
  initial: [],
  read: (stored) =>
    readList(stored, ({ id, groupId, to, kind }) => {
      const cheer = oneOf(kind, CHEER_KINDS, null);
      return cheer && { id: textOr(id) || uuid(), groupId: textOr(groupId), to: textOr(to), kind: cheer };
    }),
});

const inTurn = createQueue();

/** Sends what has waited. What is refused is dropped: it would be refused again. */
export const sendWaitingCheers = (): Promise<void> =>
  inTurn(async () => {
    for (const waiting of await waitingCheers.get()) {
      const { id, groupId, to, kind } = waiting;
      // It may have arrived the first time, and only the answer got lost.
      const known = await fetchCheers(groupId);
      const isThere = known.cheers.some(({ ref }) => ref?.id === id);
      const { ok, error } = !known.ok || isThere ? known : await sendCheer(groupId, to, kind, { id });
      if (!ok && isOutOfReach(error)) return;
      await waitingCheers.set((now) => now.filter((one) => one !== waiting));
    }
  });
