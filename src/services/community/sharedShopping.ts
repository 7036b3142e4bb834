import { oneOf, recordsOf, textOr } from '#/core/read';
import { CATEGORY_ORDER } from '#/data/meals/grocery';
import type { CommunityItem } from '#/rules/community/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import type { Answer } from './call';
import { createGroup, joinByCode } from './groups';
import { changeItem, createItem, deleteItem, fetchItems, subscribeVip } from './items';

/** A line of a list that several people write together: its name, its aisle and whether it is in the cart. */
export type SharedShoppingItem = { id: string; name: string; done: boolean; category: string };

const OTHER = 'otros';

/** The group whose list this phone writes; null while there is none. */
export const shoppingGroup = createStored<string | null>({
  key: keyOf(STORAGE_KEYS.SHOPPING_GROUP),
  initial: null,
  read: (stored) => textOr(stored) || null,
});

type Result<T extends object> = Promise<Answer<T>>;

export async function createSharedList(
  alias = 'Yo',
  id?: string,
): Result<{ groupId: string; joinCode: string }> {
  const made = await createGroup({ id, kind: 'group', name: 'Compras', alias });
  return made.ok ? { ok: true, groupId: made.group.id, joinCode: made.group.join_code } : made;
}

export const joinSharedList = (code: unknown, alias = 'Yo'): Result<{ groupId: string }> =>
  joinByCode(code, alias, 'group');

type Line = { id?: string; name?: string; category?: string; done?: boolean };

const payloadOf = ({ name, category, done }: Line) => ({
  name: name ?? '',
  category: category || OTHER,
  done: done === true,
});

export const pushSharedItem = (groupId: string, line: Line): Result<{ item: CommunityItem }> =>
  createItem(groupId, {
    id: line.id,
    type: 'shopping_item',
    title: line.name || 'Producto',
    payload: payloadOf(line),
  });

/** Two who are in the shop at the same time keep what both have ticked. */
export function updateSharedItem(
  item: SharedShoppingItem,
  changes: Partial<Pick<SharedShoppingItem, 'done' | 'category'>> = {},
): Result<{ item: CommunityItem }> {
  const before = payloadOf(item);
  const { category = item.category, done = item.done } = changes;
  return changeItem({ id: item.id, payload: before }, { payload: payloadOf({ ...item, category, done }) });
}

export const removeSharedItem = (itemId: string): Promise<Answer> => deleteItem(itemId);

export const resolveShoppingItem = ({ id, title, payload }: CommunityItem): SharedShoppingItem => ({
  id,
  name: title || textOr(payload.name),
  done: payload.done === true,
  category: oneOf(payload.category, CATEGORY_ORDER as readonly string[], OTHER),
});

export const resolveShoppingList = (rows: unknown): SharedShoppingItem[] =>
  recordsOf<CommunityItem>(rows)
    .filter(({ type }) => type === 'shopping_item')
    .map(resolveShoppingItem);

export const fetchSharedList = async (groupId: string): Promise<SharedShoppingItem[]> =>
  resolveShoppingList((await fetchItems(groupId, { types: ['shopping_item'] })).items);

export const subscribeShopping = subscribeVip;
