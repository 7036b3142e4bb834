import { isRecord } from '#/core/read';
import { categoryLook } from '#/data/money/categories';
import { pickText } from '#/i18n/pick';
import { tx } from '#/i18n/t';
import type { Movement } from '#/rules/money/budget/movements';
import { categoryName } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';

type Categories = readonly BudgetCategory[];

const wordsOf = (value: unknown) => (isRecord(value) ? pickText(value as { es?: string; en?: string }) : '');

/** Its category, or where an income came from. */
export function movementGroup({ kind, entry }: Movement, categories: Categories): string {
  if (kind === 'income') return tx(`budget.income.src.${entry.source}`);
  return categoryName(categories, entry.category);
}

/** What a movement is called: by its note, by the feature that booked it, or by its category. */
export function movementName(movement: Movement, categories: Categories): string {
  const { note, origin } = movement.entry;
  if (note) return note;
  const booked = isRecord(origin) ? wordsOf(origin.note) || wordsOf(origin.label) : '';
  return booked || movementGroup(movement, categories);
}

export const movementIcon = ({ kind, entry }: Movement): string => {
  if (kind === 'transfer') return 'swap-horizontal';
  return kind === 'income' ? 'arrow-down' : categoryLook(entry.category).icon;
};
