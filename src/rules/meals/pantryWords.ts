import { parseDay } from '#/core/days';
import { decimalMark, figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { months, tx } from '#/i18n/t';
import { fmtQty } from './quantity';
import type { PantryItem, ShoppingItem } from './record';

export const PANTRY_UNITS = ['ud', 'kg', 'g', 'L', 'ml', 'paq'] as const;

const IN_ENGLISH: Readonly<Record<string, string>> = { ud: 'pc', paq: 'pkg', u: 'pc' };

export const pantryUnit = (unit: string): string =>
  pick(unit === 'u' ? 'ud' : unit, IN_ENGLISH[unit] ?? unit);

export const pantryAmount = ({ qty, unit }: Pick<PantryItem, 'qty' | 'unit'>): string =>
  `${figure(qty)} ${pantryUnit(unit)}`;

/** The same for a line of the shopping list: "1,5 kg"; "" where it has no quantity. */
export const shoppingAmount = (item: Pick<ShoppingItem, 'qty' | 'unit'>): string =>
  fmtQty(item).replace('.', decimalMark());

/** The name of an aisle of the shop, which is a shelf at home too. */
export const pantryAisleName = (category: string): string =>
  tx(`shopping.category.${category}`, { defaultValue: tx('shopping.category.otros') });

/** "21 may" */
export function fmtExpiry(day?: string | null): string {
  const date = parseDay(day);
  return date ? `${date.getDate()} ${months('short')[date.getMonth()]}` : '';
}
