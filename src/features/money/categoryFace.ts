import { categoryLook } from '#/data/money/categories';
import { catDisplayLabel } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';

/** The name of a category with the emoji that the user chose for it, or else with its usual icon. */
export function categoryFace(category: BudgetCategory): { name: string; icon?: string } {
  const name = catDisplayLabel(category) || category.key;
  return category.emoji
    ? { name: `${category.emoji} ${name}` }
    : { name, icon: categoryLook(category.key).icon };
}
