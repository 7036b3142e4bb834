import { categoryLook } from '#/data/money/categories';
import { catDisplayLabel } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';

/** How a category shows itself on a line: under the user's own sign, else under its usual one. */
export function categoryFace(category: BudgetCategory): { name: string; icon?: string } {
  const name = catDisplayLabel(category) || category.key;
  return category.emoji
    ? { name: `${category.emoji} ${name}` }
    : { name, icon: categoryLook(category.key).icon };
}
