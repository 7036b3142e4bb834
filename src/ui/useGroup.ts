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
  /** Nothing is known yet, and there was no response. */
  isLoading: boolean;
  /** The reason why the last request failed. Data from earlier requests is still shown. */
  problem: string | null;
  /** Everything was just loaded, so nothing is outdated. */
  isFresh: boolean;
  /** Whether this part was ever loaded. If not, an empty list doesn't mean that there is nothing. */
  knows: (part: GroupPart) => boolean;
  reload: () => Promise<void>;
};

/**
 * The data of a group. It is loaded again when something in the group changes, when there is a connection again, and
 * when the app comes to the foreground. `parts` lists what the screen shows and must be a constant.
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
