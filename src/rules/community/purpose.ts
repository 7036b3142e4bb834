import { own } from '#/core/read';
import type { CommunityGroup } from './record';

/** Groups that the app creates itself have these names, which are translated for display. */
const GIVEN = { Nuestro: 'ours', Compras: 'shopping' } as const;

/** The purpose of a group that was created for a shared list or a couple's money. */
export const madeFor = (group: Pick<CommunityGroup, 'name'> | null | undefined) =>
  own(GIVEN, group?.name) ?? null;
