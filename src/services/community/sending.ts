import type { Stored } from '#/storage/stored';
import { type Answer, isOutOfReach } from './call';
import { type GroupPart, isFresh, liveGroup } from './live';

/** Something that was changed on this phone and that its group doesn't show yet. */
export type Waiting = {
  id: string;
  groupId: string;
  /** The group has it, and the phone hasn't read that yet: until then it is added to what the group says. */
  isSent?: boolean;
};

/** Whether a change is done with, has to wait while the others go on, or all of them have to wait. */
type Outcome = 'sent' | 'refused' | 'out of reach';

/**
 * Sends a group's changes one after the other, in the order in which they were made. Without a connection the rest waits.
 * Each is sent once, also where the group can't be read afterwards: a second time it would undo what others do meanwhile.
 * Answers the changes with which the group was read now.
 */
export async function sendWaiting<Change extends Waiting>(
  groupId: string,
  parts: readonly GroupPart[],
  changes: Stored<Change[]>,
  send: (change: Change) => Promise<Outcome>,
): Promise<Change[]> {
  const live = liveGroup(groupId);
  const read: Change[] = [];
  /** Once the group was read with them, sent changes needn't be added to what it says. */
  const forgetRead = async () => {
    const isRead = (one: Change) => one.isSent === true && one.groupId === groupId;
    const known = isFresh(live.peek(), parts) ? changes.peek().filter(isRead) : [];
    read.push(...known);
    if (known.length) await changes.set((now) => now.filter((one) => !isRead(one)));
  };
  await changes.get();
  await forgetRead();
  let isNew = false;
  for (const change of changes.peek()) {
    if (change.isSent || change.groupId !== groupId) continue;
    const outcome = await send(change);
    if (outcome === 'out of reach') break;
    if (outcome === 'refused') continue;
    isNew = true;
    await changes.set((now) => now.map((one) => (one.id === change.id ? { ...one, isSent: true } : one)));
  }
  if (!isNew) return read;
  const stop = live.watch(parts, () => undefined);
  await live.reload();
  await forgetRead();
  stop();
  return read;
}

/** What became of a change: one whose item others have deleted meanwhile is done with. */
export const outcomeOf = (answer: Answer): Outcome => {
  if (answer.ok || answer.error === 'missing') return 'sent';
  return isOutOfReach(answer.error) ? 'out of reach' : 'refused';
};
