import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { challengeDisplayTitle } from '#/rules/community/challenges';
import { madeFor } from '#/rules/community/purpose';
import type { CommunityGroup, CommunityItem } from '#/rules/community/record';

/** The name of an item. If nobody has named it, that of its type in the user's language. */
export function itemTitle(item: CommunityItem): string {
  switch (item.type) {
    case 'couple_budget':
      return t('community.items.budget');
    case 'fast_circle':
      return t('community.fastCircle.title');
    case 'reunion':
      return t('community.reunion.itemTitle');
    case 'challenge':
      return challengeDisplayTitle(item, isEN());
    default:
      return item.title;
  }
}

/** The name of a group. One that the app has created itself is called by its purpose, in the user's language. */
export function groupTitle(group: Pick<CommunityGroup, 'name' | 'kind'> | null | undefined): string {
  const name = group?.name ?? '';
  const purpose = madeFor(group);
  if (purpose) return t(`community.given.${purpose}`);
  return name || t(`community.kind.${group?.kind === 'pair' ? 'pair' : 'group'}`);
}
