import { own } from '#/core/read';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { challengeDisplayTitle } from '#/rules/community/challenges';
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

/** Groups that the app creates itself have these names, which are translated for display. */
const GIVEN = { Nuestro: 'ours', Compras: 'shopping' } as const;

/** The purpose of a group that was created for a shared list or a couple's money. */
export const madeFor = (group: Pick<CommunityGroup, 'name'> | null | undefined) =>
  own(GIVEN, group?.name) ?? null;

export function groupTitle(group: Pick<CommunityGroup, 'name' | 'kind'> | null | undefined): string {
  const name = group?.name ?? '';
  const purpose = madeFor(group);
  if (purpose) return t(`community.given.${purpose}`);
  return name || t(`community.kind.${group?.kind === 'pair' ? 'pair' : 'group'}`);
}
