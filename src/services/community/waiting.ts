import { createQueue } from '#/core/queue';
import { oneOf, readList, textOr } from '#/core/read';
import { CHEER_KINDS, type CheerKind } from '#/rules/community/record';
import { createStored } from '#/storage/stored';
import { isOutOfReach } from './call';
import { sendCheer } from './items';

type Waiting = { groupId: string; to: string; kind: CheerKind };

/** Cheers that were given without a connection. */
export const waitingCheers = createStored<Waiting[]>({
  key: 'gavro.community.cheers',
  initial: [],
  read: (stored) =>
    readList(stored, ({ groupId, to, kind }) => {
      const cheer = oneOf(kind, CHEER_KINDS, null);
      return cheer && { groupId: textOr(groupId), to: textOr(to), kind: cheer };
    }),
});

const inTurn = createQueue();

/** Sends what has waited. What is refused is dropped: it would be refused again. */
export const sendWaitingCheers = (): Promise<void> =>
  inTurn(async () => {
    for (const waiting of await waitingCheers.get()) {
      const { ok, error } = await sendCheer(waiting.groupId, waiting.to, waiting.kind);
      if (!ok && isOutOfReach(error)) return;
      await waitingCheers.set((now) => now.filter((one) => one !== waiting));
    }
  });
