import { t } from '#/i18n/t';
import type { CommunityMembership } from '#/rules/community/record';

/** Returns a function for the names of members: "Tú" for the user, and a general name for people who have left. */
export const namesOf =
  (members: readonly CommunityMembership[], userId: string | null) =>
  (id: string | null): string =>
    id && id === userId
      ? t('community.you')
      : members.find((member) => member.user_id === id)?.display_name || t('community.anon');

/** The name by which others know a member, as their portrait shows it; also the user's own. */
export const displayNameOf = (members: readonly CommunityMembership[], id: string): string =>
  members.find(({ user_id }) => user_id === id)?.display_name || t('community.anon');

export const idsOf = (members: readonly CommunityMembership[]): string[] =>
  members.map(({ user_id }) => user_id).filter(Boolean);

/** At most three names. In a larger group the third gives way: "Eva", "Hugo", "6 más". */
export const fewOf = (names: readonly string[]): readonly string[] =>
  names.length > 3 ? [...names.slice(0, 2), t('community.more', { count: names.length - 2 })] : names;
