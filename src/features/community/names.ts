import { t } from '#/i18n/t';
import type { CommunityMembership } from '#/rules/community/record';

/** Returns a function for the names of members: "Tú" for the user, and a general name for people who have left. */
export const namesOf =
  (members: readonly CommunityMembership[], userId: string | null) =>
  (id: string | null): string =>
    id && id === userId
      ? t('community.you')
      : members.find((member) => member.user_id === id)?.display_name || t('community.anon');

export const idsOf = (members: readonly CommunityMembership[]): string[] =>
  members.map(({ user_id }) => user_id).filter(Boolean);
