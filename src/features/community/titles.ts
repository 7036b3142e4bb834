import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { challengeDisplayTitle } from '#/rules/community/challenges';
import type { CommunityItem } from '#/rules/community/record';

/** What nobody has named is called by what it is, in the reader's language. */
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
