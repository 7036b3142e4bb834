import { DAY, dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { isRecord } from '#/core/read';
import type {
  CheckinDay,
  CommunityCheckin,
  CommunityCheer,
  CommunityGroup,
  CommunityItem,
  CommunityItemEntry,
  CommunityMembership,
  CommunitySharedPlan,
  SnapshotRow,
} from '#/rules/community/record';
import { rememberedUserId } from '#/services/backend';
import { COMMUNITY_SEEN } from '#/storage/keys';
import { createStored } from '#/storage/stored';
import {
  ensureCommunity,
  fetchGroup,
  fetchMembers,
  fetchSharedPlans,
  fetchSnapshots,
  subscribeGroup,
} from './groups';
import {
  fetchCheckinDays,
  fetchCheckins,
  fetchCheers,
  fetchEntries,
  fetchItems,
  subscribeVip,
  TOGETHER,
} from './items';

/** All that can be known of a group. Lists are in the order in which the backend's clients give them. */
export type GroupParts = {
  group: CommunityGroup | null;
  members: CommunityMembership[];
  snapshots: SnapshotRow[];
  plans: CommunitySharedPlan[];
  /** What the group does together; couples' money and shopping are parts of their own. */
  items: CommunityItem[];
  entries: CommunityItemEntry[];
  /** Of the last week. */
  cheers: CommunityCheer[];
  /** Since yesterday. */
  checkins: CommunityCheckin[];
  /** Of the last forty days. */
  days: CheckinDay[];
  expenses: CommunityItem[];
  budget: CommunityItem[];
  shopping: CommunityItem[];
};
export type GroupPart = keyof GroupParts;

const ago = (days: number) => dayKey(Date.now() - days * DAY);

type Read<T> = (groupId: string) => Promise<{ ok: boolean; error?: string; value: T }>;

const reader =
  <Name extends string, T>(
    name: Name,
    ask: (groupId: string) => Promise<{ ok: boolean; error?: string } & Record<Name, T>>,
  ): Read<T> =>
  async (groupId) => {
    const answer = await ask(groupId);
    return { ok: answer.ok, error: answer.error, value: answer[name] };
  };

const READERS: { [Part in GroupPart]: Read<GroupParts[Part]> } = {
  group: reader('group', fetchGroup),
  members: reader('members', fetchMembers),
  snapshots: reader('snapshots', fetchSnapshots),
  plans: reader('plans', fetchSharedPlans),
  items: reader('items', (id) => fetchItems(id, { types: TOGETHER })),
  entries: reader('entries', fetchEntries),
  cheers: reader('cheers', (id) =>
    fetchCheers(id, { sinceISO: new Date(Date.now() - 7 * DAY).toISOString() }),
  ),
  checkins: reader('checkins', (id) => fetchCheckins(id, { sinceDateKey: ago(1) })),
  days: reader('days', (id) => fetchCheckinDays(id, ago(40))),
  expenses: reader('items', (id) => fetchItems(id, { types: ['couple_expense'] })),
  budget: reader('items', (id) => fetchItems(id, { types: ['couple_budget'] })),
  shopping: reader('items', (id) => fetchItems(id, { types: ['shopping_item'] })),
};

export type Seen = {
  /** The user's id at the backend; null while it isn't known. */
  userId: string | null;
  /** Whatever has ever been read: a part that is missing isn't known, which is something else than empty. */
  parts: Partial<GroupParts>;
  /** Why the last reading failed, in the backend's words; null when it didn't. */
  problem: string | null;
  /** The parts that were read, and have been kept up to date since. The others may be from an earlier day. */
  read: ReadonlySet<GroupPart>;
};

export const NOTHING_SEEN: Seen = { userId: null, parts: {}, problem: null, read: new Set() };

/** Whether all of these parts have just been read. */
export const isFresh = ({ problem, read }: Seen, parts: readonly GroupPart[]): boolean =>
  problem === null && parts.every((part) => read.has(part));

export type LiveGroup = {
  peek: () => Seen;
  /** Keeps these parts up to date until it is stopped. */
  watch: (parts: readonly GroupPart[], tell: () => void) => () => void;
  /** Reads again, and ends when that is done: after something was changed here. */
  reload: () => Promise<void>;
};

/** Several rows that change at once are one reason to read, not several. */
const TOGETHER_WITHIN = 120;
/** What was seen is stored once the changes have calmed down. */
const CALM = 1500;

const seenOf = (groupId: string) =>
  createStored<Partial<GroupParts>>({
    key: COMMUNITY_SEEN + groupId,
    initial: {},
    read: (value) => (isRecord(value) ? (value as Partial<GroupParts>) : {}),
  });

function createLiveGroup(groupId: string): LiveGroup {
  const stored = seenOf(groupId);
  let seen = NOTHING_SEEN;
  const watchers = new Map<() => void, readonly GroupPart[]>();
  /** Of which reading each part is: an answer that comes late doesn't replace a newer one. */
  const readings = new Map<GroupPart, number>();
  let reading = 0;
  let stop: (() => void) | null = null;
  let soon: ReturnType<typeof setTimeout> | undefined;
  let keeping: ReturnType<typeof setTimeout> | undefined;

  function show(change: Partial<Seen>) {
    seen = { ...seen, ...change };
    for (const tell of [...watchers.keys()]) tell();
  }

  async function recall() {
    const [parts, userId] = await Promise.all([stored.get(), rememberedUserId()]);
    show({ userId: seen.userId ?? userId, parts: { ...parts, ...seen.parts } });
  }

  /** Not after everything was erased a moment ago: it would come back. */
  async function keep() {
    if ((await rememberedUserId()) === seen.userId) await stored.set(seen.parts);
  }

  async function readAll() {
    const own = ++reading;
    const channels = stop;
    const wanted = [...new Set([...watchers.values()].flat())];
    const userId = await ensureCommunity();
    const answers = await Promise.all(
      wanted.map(async (part) => ({ part, ...(await READERS[part](groupId)) })),
    );
    // Nobody has heard of changes meanwhile, so the answers may be outdated: whoever watches now has asked again.
    if (channels !== stop) return;
    // Whoever has the phone now sees nothing of what its former user was shown.
    const isSame = !userId || !seen.userId || userId === seen.userId;
    const parts: Partial<GroupParts> = isSame ? { ...seen.parts } : {};
    if (!isSame) readings.clear();
    for (const { part, ok, value } of answers) {
      if (!ok || own < (readings.get(part) ?? 0)) continue;
      readings.set(part, own);
      Object.assign(parts, { [part]: value });
    }
    const failed = answers.find(({ ok }) => !ok);
    const problem = failed ? (failed.error ?? 'not-configured') : null;
    const read = new Set(readings.keys());
    show({ userId: userId ?? seen.userId, parts, read, ...(own === reading && { problem }) });
    if (failed) return;
    clearTimeout(keeping);
    keeping = setTimeout(() => void keep().catch(noteFailure), CALM);
  }

  /** Asked for several times at once, as when a screen opens, it is one reading. */
  let starting: Promise<void> | null = null;
  const reload = () => {
    starting ??= Promise.resolve().then(() => {
      starting = null;
      return readAll();
    });
    return starting;
  };

  const reloadSoon = () => {
    clearTimeout(soon);
    soon = setTimeout(() => void reload(), TOGETHER_WITHIN);
  };

  function begin() {
    void recall().catch(noteFailure);
    const channels = [subscribeGroup(groupId, reloadSoon), subscribeVip(groupId, reloadSoon)];
    stop = () => {
      clearTimeout(soon);
      for (const end of channels) end();
    };
  }

  return {
    peek: () => seen,
    reload,
    watch(parts, tell) {
      const known = new Set([...watchers.values()].flat());
      const own = () => tell();
      watchers.set(own, parts);
      if (!stop) begin();
      if (!parts.every((part) => known.has(part))) void reload();
      return () => {
        watchers.delete(own);
        if (watchers.size) return;
        stop?.();
        stop = null;
        // From now on nobody hears of changes: whoever comes back to a group must not be sent away by what was read before.
        readings.clear();
        seen = { ...seen, read: NOTHING_SEEN.read };
      };
    },
  };
}

const groups = new Map<string, LiveGroup>();

/** What is known of a group without asking: for reminders, which come without a connection too. */
export async function seenParts(groupId: string): Promise<Partial<GroupParts>> {
  const live = groups.get(groupId)?.peek().parts;
  return live?.items ? live : seenOf(groupId).get();
}

/** One and the same for all who show this group. */
export function liveGroup(groupId: string): LiveGroup {
  const known = groups.get(groupId) ?? createLiveGroup(groupId);
  groups.set(groupId, known);
  return known;
}
