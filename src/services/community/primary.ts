import { isRecord, textOr } from '#/core/read';
import type { GroupKind } from '#/rules/community/record';
import { createStored } from '#/storage/stored';

export type CommunityPrimaryGroup = { groupId: string; name: string; kind: GroupKind };

/** The group that the home and the money section show: the one that was opened or made last. */
export const primaryGroup = createStored<CommunityPrimaryGroup | null>({
  key: 'gavro.community.primary',
  initial: null,
  read: (stored) =>
    isRecord(stored) && textOr(stored.groupId)
      ? {
          groupId: textOr(stored.groupId),
          name: textOr(stored.name),
          kind: stored.kind === 'pair' ? 'pair' : 'group',
        }
      : null,
});

export const makePrimary = ({ id, name, kind }: { id: string; name?: string; kind?: GroupKind }) =>
  primaryGroup.set({ groupId: id, name: name ?? '', kind: kind ?? 'group' });
