import { uid } from '#/core/ids';
import { withFirst, withoutId, withPatch } from '#/core/lists';
import { t } from '#/i18n/t';
import { clampQty, readPantryItem } from '#/rules/meals/pantry';
import { fmtExpiry, pantryAisleName, pantryAmount } from '#/rules/meals/pantryWords';
import { withoutStored } from '#/rules/meals/purchases';
import { stepOf } from '#/rules/meals/quantity';
import type { PantryItem } from '#/rules/meals/record';
import { aggKey } from '#/rules/meals/shopping';
import { purchaseHistory } from '#/services/meals/purchases';
import type { Live } from '../store';
import { logActivity } from './activity';

export type PantryDraft = Pick<PantryItem, 'name' | 'qty' | 'unit' | 'category' | 'lowAt' | 'expiresISO'> & {
  id?: string;
};

/**
 * A new product stands first, in the place of the same one where that has run out; more of one that is there and keeps
 * as long is added to it. A corrected one keeps what the form doesn't know. Null without a name.
 */
export function savePantryItem(app: Live, { expiresISO, ...draft }: PantryDraft): PantryItem | null {
  // What comes anew begins to age today, where nobody knows its date.
  const addedAt = new Date().toISOString();
  const written = readPantryItem({ ...draft, id: draft.id ?? uid(), ...(expiresISO && { expiresISO }) });
  if (!written) return null;
  if (draft.id) {
    app.setPantry((items) =>
      items.map((known) => {
        if (known.id !== draft.id) return known;
        const { expiresISO: _, ...rest } = known;
        return { ...rest, ...written, ...(written.qty > known.qty && { addedAt }) };
      }),
    );
    return written;
  }
  const isSame = ({ name }: PantryItem) => aggKey(name) === aggKey(written.name);
  const isUsedUp = (known: PantryItem) => known.qty <= 0 && isSame(known);
  // Running low at 200 g says nothing of kilos.
  const alike = app.pantry.filter((known) => isSame(known) && known.unit === written.unit);
  const there = alike.find(({ qty, expiresISO }) => qty > 0 && expiresISO === written.expiresISO);
  const before = there ?? alike.find(isUsedUp);
  const item = {
    ...written,
    ...(there && { id: there.id, name: there.name, category: there.category }),
    qty: clampQty(written.qty + (there?.qty ?? 0)),
    addedAt,
    lowAt: written.lowAt || (before?.lowAt ?? 0),
  };
  app.setPantry((items) => {
    const others = items.filter((known) => !isUsedUp(known));
    return withFirst(others, item);
  });
  logActivity(app, () => {
    const amount = pantryAmount(written);
    return {
      module: 'pantry',
      kind: 'pantry.item.add',
      title: item.name,
      subtitle: amount,
      source: 'user',
      detail: {
        [t('pantry.form.qty')]: amount,
        [t('pantry.form.category')]: pantryAisleName(item.category),
        [t('pantry.form.lowAt')]: pantryAmount({ qty: item.lowAt, unit: item.unit }),
        ...(item.expiresISO && { [t('pantry.form.expires')]: fmtExpiry(item.expiresISO) }),
      },
    };
  });
  return item;
}

export function changePantryAmount(app: Live, id: string, steps: number): void {
  const addedAt = new Date().toISOString();
  app.setPantry((items) =>
    withPatch<PantryItem>(items, id, ({ qty, unit }) => ({
      qty: clampQty(qty + steps * stepOf(unit)),
      ...(steps > 0 && { addedAt }),
    })),
  );
}

export const emptyPantryItem = (app: Live, id: string): void =>
  app.setPantry((items) => withPatch(items, id, { qty: 0 }));

export function removePantryItem(app: Live, id: string): void {
  const item = app.pantry.find((known) => known.id === id);
  app.setPantry((items) => withoutId(items, id));
  if (item) void purchaseHistory.set((history) => withoutStored(history, item));
}
