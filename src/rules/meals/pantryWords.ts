import { parseDay } from '#/core/days';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { tx } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { isImperial } from '#/i18n/units';
import { fmtQty } from './quantity';
import type { PantryItem, ShoppingItem } from './record';

const METRIC = ['ud', 'kg', 'g', 'L', 'ml', 'paq'];
const IMPERIAL = ['ud', 'lb', 'oz', 'gal', 'fl oz', 'paq'];

/** What the pantry offers. A unit that an item has already stays among them. */
export function pantryUnits(units: string | null | undefined, own?: string): string[] {
  const offered = isImperial(units) ? IMPERIAL : METRIC;
  return own && !offered.includes(own) ? [...offered, own] : offered;
}

const IN_ENGLISH: Readonly<Record<string, string>> = { ud: 'pc', paq: 'pkg', u: 'pc' };

export const pantryUnit = (unit: string): string =>
  pick(unit === 'u' ? 'ud' : unit, IN_ENGLISH[unit] ?? unit);

export const pantryAmount = ({ qty, unit }: Pick<PantryItem, 'qty' | 'unit'>): string =>
  `${figure(qty)} ${pantryUnit(unit)}`;

/** The same for a line of the shopping list; "" where it has no quantity. */
export const shoppingAmount = (item: Pick<ShoppingItem, 'qty' | 'unit'>): string => fmtQty(item);

/** The name of an aisle of the shop, which is a shelf at home too. */
export const pantryAisleName = (category: string): string =>
  tx(`shopping.category.${category}`, { defaultValue: tx('shopping.category.otros') });

/** "21 may"; chickpeas that keep for a year need theirs, or they would seem to have expired yesterday. */
export function fmtExpiry(day?: string | null): string {
  const date = parseDay(day);
  return shortDay(date, { year: date !== null && date.getFullYear() !== new Date().getFullYear() });
}
