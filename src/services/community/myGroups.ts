import { recordsOf } from '#/core/read';
import type { CommunityGroup } from '#/rules/community/record';
import { COMMUNITY_SEEN } from '#/storage/keys';
import { createStored } from '#/storage/stored';
import { listMyGroups } from './groups';

/** The user's groups as they were last seen, newest first; null while nobody has ever asked. */
export const knownGroups = createStored<CommunityGroup[] | null>({
  key: `${COMMUNITY_SEEN}groups`,
  initial: null,
  read: (stored) => recordsOf<CommunityGroup>(stored),
});

/** Asks again. Answers why that failed, or null. */
export async function refreshGroups(): Promise<string | null> {
  const { ok, groups, error } = await listMyGroups();
  if (!ok) return error ?? 'unknown';
  await knownGroups.set((now) => (JSON.stringify(now) === JSON.stringify(groups) ? now : groups));
  return null;
}
