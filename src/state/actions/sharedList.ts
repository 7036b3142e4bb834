import { t } from '#/i18n/t';
import { fmtQty, parseQty } from '#/rules/meals/quantity';
import { aggKey, categorize } from '#/rules/meals/shopping';
import { problemText } from '#/services/community/problem';
import {
  changeSharedList,
  knownSharedList,
  type SharedShoppingItem,
  type ShoppingChange,
  shoppingGroup,
} from '#/services/community/sharedShopping';
import { uuid } from '#/services/device';
import { forgetPurchase, learnPurchase } from '#/services/meals/purchases';
import { showToast } from '#/services/toast';
import type { Live } from '../store';
import { withUndo } from '../undo';
import { addMissing, removeFromShopping } from './shopping';

/** "2 kg arroz" as a line of the shared list, in the aisle of its product. */
export const sharedLine = (name: string): SharedShoppingItem => ({
  id: uuid(),
  name,
  category: categorize(parseQty(name).name || name),
  done: false,
});

/** What the shared list has refused is still to be bought. */
export async function takeBack(app: Live, names: readonly string[]): Promise<void> {
  const given = names.map((text) => {
    const { name, qty, unit } = parseQty(text);
    return { name: name || text, qty, unit };
  });
  addMissing(app, given);
  const message = t('community.shopping.cameBack', { count: names.length, name: names[0] ?? '' });
  showToast({ message, tone: 'error' });
}

/**
 * These lines of the user's own list go to the one that is shared. What stands there already isn't added twice. From now
 * on somebody else may buy them: they count as bought, or the planned week would ask for them again.
 */
export async function handOver(app: Live, ids: readonly string[]): Promise<void> {
  const groupId = await shoppingGroup.get();
  if (!groupId) return;
  const known = await knownSharedList(groupId);
  // Only read now: a second tap finds nothing left to hand over.
  const own = app.shopping.filter(({ id, done }) => !done && ids.includes(id));
  if (!own.length) return;
  const there = new Set(known.filter(({ done }) => !done).map(({ name }) => aggKey(parseQty(name).name)));
  const lines = own
    .filter(({ name }) => !there.has(aggKey(name)))
    .map((item) => sharedLine(`${fmtQty(item)} ${item.name}`.trim()));
  const change = async (what: ShoppingChange['what']) => {
    const refusal = await changeSharedList(groupId, what, lines);
    // Products that were refused come back by themselves, and the user is told.
    if (refusal && what !== 'add') showToast({ message: problemText(refusal), tone: 'error' });
  };
  for (const item of own) void learnPurchase(item);
  withUndo(
    app,
    t('community.shopping.moved', { count: own.length }),
    () => {
      for (const { id } of own) removeFromShopping(app, id);
    },
    () => {
      for (const item of own) void forgetPurchase(item);
      void change('remove');
    },
  );
  void change('add');
}
