import { t } from '#/i18n/t';
import type { CommunityItemEntry, CommunityMembership } from '#/rules/community/record';

/**
 * The name by which others know a member, as their portrait shows it; also the user's own. People who have left have a
 * general one.
 */
export const displayNameOf = (members: readonly CommunityMembership[], id: string | null): string =>
  members.find(({ user_id }) => user_id === id)?.display_name || t('community.anon');

/** Returns a function for the names of members, in which the user is "Tú". */
export const namesOf =
  (members: readonly CommunityMembership[], userId: string | null) =>
  (id: string | null): string =>
    id && id === userId ? t('community.you') : displayNameOf(members, id);

export const idsOf = (members: readonly CommunityMembership[]): string[] =>
  members.map(({ user_id }) => user_id).filter(Boolean);

/** At most three names. In a larger group the third gives way: "Eva", "Hugo", "6 más". */
export const fewOf = (names: readonly string[]): readonly string[] =>
  names.length > 3 ? [...names.slice(0, 2), t('community.more', { count: names.length - 2 })] : names;

/** Without the answers of those who have left the group. */
export const ofMembers = (entries: readonly CommunityItemEntry[], memberIds: readonly string[]) =>
  entries.filter(({ user_id }) => memberIds.includes(user_id));
