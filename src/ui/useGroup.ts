import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { type GroupPart, type GroupParts, isFresh, liveGroup, NOTHING_SEEN } from '#/services/community/live';

const EMPTY: GroupParts = {
  group: null,
  members: [],
  snapshots: [],
  plans: [],
  items: [],
  entries: [],
  cheers: [],
  checkins: [],
  days: [],
  expenses: [],
  budget: [],
  shopping: [],
};

export type GroupLook = GroupParts & {
  userId: string | null;
  /** Nothing is known yet, and nobody has answered. */
  isLoading: boolean;
  /** Why the last reading failed; what was seen before is shown all the same. */
  problem: string | null;
  /** All of it has just been read: nothing is from an earlier day. */
  isFresh: boolean;
  /** Whether this part was ever read. Without it an empty list may as well be one that couldn't be read. */
  knows: (part: GroupPart) => boolean;
  reload: () => Promise<void>;
};

/**
 * A group, kept up to date while the screen is open: it is read again when anything in it changes, when the connection
 * is back and when the app comes to the front. `parts` is a constant list of what the screen shows.
 */
export function useGroup(groupId: string | null | undefined, parts: readonly GroupPart[]): GroupLook {
  const live = groupId ? liveGroup(groupId) : null;
  const watch = useCallback(
    (tell: () => void) => live?.watch(parts, tell) ?? (() => undefined),
    [live, parts],
  );
  const peek = () => live?.peek() ?? NOTHING_SEEN;
  const seen = useSyncExternalStore(watch, peek, peek);
  return useMemo(
    () => ({
      ...EMPTY,
      ...seen.parts,
      userId: seen.userId,
      isLoading: live !== null && seen.problem === null && !parts.every((part) => part in seen.parts),
      problem: seen.problem,
      isFresh: isFresh(seen, parts),
      knows: (part) => part in seen.parts,
      reload: async () => live?.reload(),
    }),
    [live, seen, parts],
  );
}
