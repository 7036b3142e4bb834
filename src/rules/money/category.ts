import { readText } from '#/core/read';
import { fold, hasAnyWord } from '#/core/text';
import {
  BLOCK_WORDS,
  type CategoryBlock,
  DEFAULT_CATEGORY_DEFS,
  EDUCATION_KEY,
  EVERYDAY_WORDS,
  OTHER_KEY,
} from '#/data/money/categories';
import { SUPPORTED } from '#/i18n/language';
import { tx } from '#/i18n/t';
import type { Budget, BudgetCategory, Expense } from './record';

/** Cached by spelling: tens of thousands of movements share a dozen categories. */
const keys = new Map<unknown, string>();

/** The key under which a category is kept. Education came in several spellings; it is one category. */
export function categoryKey(value: unknown): string {
  let key = keys.get(value);
  if (key === undefined) {
    const text = readText(value) ?? '';
    key = /^educa[ct]i[oó]n$/i.test(text) ? EDUCATION_KEY : text;
    keys.set(value, key);
  }
  return key;
}

/** The category that a key names: exactly, else whatever its case and accents. */
export function findCategory<T extends { key: string }>(
  categories: readonly T[],
  key: string | null | undefined,
): T | undefined {
  const wanted = categoryKey(key);
  if (!wanted) return undefined;
  return (
    categories.find((category) => category.key === wanted) ??
    categories.find((category) => fold(categoryKey(category.key)) === fold(wanted))
  );
}

/** The key that money for a freely named category is booked under: what has no category of its own is "otros". */
export const resolveBudgetCategory = (categories: readonly BudgetCategory[], key?: string | null): string =>
  findCategory(categories, key)?.key ?? findCategory(categories, OTHER_KEY)?.key ?? OTHER_KEY;

const blocks = new Map<string, CategoryBlock>();

/** Whether a category is one of needs, of wishes or of savings. */
export function blockOf(key: string): CategoryBlock {
  const name = categoryKey(key);
  let block = blocks.get(name);
  if (!block) {
    const words = name.replace(/_/g, ' ');
    block =
      DEFAULT_CATEGORY_DEFS.find((def) => def.key === fold(name))?.block ??
      (hasAnyWord(words, BLOCK_WORDS.save)
        ? 'save'
        : hasAnyWord(words, BLOCK_WORDS.needs)
          ? 'needs'
          : 'life');
    blocks.set(name, block);
  }
  return block;
}

/** Whether money goes there again and again. Rent, bills and fees are paid once a month. */
export const isEveryday = (key: string): boolean =>
  blockOf(key) === 'life' || hasAnyWord(key.replace(/_/g, ' '), EVERYDAY_WORDS);

/** The category that something was spent on; null where nothing says it. */
export function spentOn(categories: readonly BudgetCategory[], key: string): string | null {
  const known = resolveBudgetCategory(categories, key);
  return known === resolveBudgetCategory(categories) ? null : known;
}

const OF_THE_HOME: readonly (string | null)[] = ['hogar', 'servicios'];

/** Whether bills of two categories are of one kind: electricity stands under "home" with one person, under "utilities" with another. */
export const areOneKind = (one: string | null, other: string | null): boolean =>
  one === other || (OF_THE_HOME.includes(one) && OF_THE_HOME.includes(other));

/**
 * Whether a bill of one category may be what the bank's line says of another. Null, where nothing says what it was for,
 * fits all; but nobody gets a bill from a supermarket.
 */
export const isBillIn = (ofBill: string | null, ofBank: string | null): boolean =>
  areOneKind(ofBill, ofBank) || ofBank === null || (ofBill === null && !isEveryday(ofBank));

/** The block a movement belongs to: its own mark where it has one, else that of its category. */
export const blockOfExpense = (
  expense: Pick<Expense, 'category' | 'isSavings' | 'isEssential'>,
): CategoryBlock => {
  if (expense.isSavings === true) return 'save';
  return expense.isEssential === true ? 'needs' : blockOf(expense.category);
};

/** Whether money was put aside: the month has less, but nobody has spent it. */
export const isPutAside = (expense: Parameters<typeof blockOfExpense>[0]): boolean =>
  blockOfExpense(expense) === 'save';

const isDefault = (key: string) => DEFAULT_CATEGORY_DEFS.some((def) => def.key === key);

/** What a category is usually called in the app's language, else its key. */
export const usualName = (key: string): string => tx(`budget.cat.${key}`, { defaultValue: key });

/** The name a category is shown under: the user's own, else the usual name in the app's language. */
export function catDisplayLabel(
  category: Pick<BudgetCategory, 'key' | 'label' | 'customLabel'> | undefined,
): string {
  if (!category) return '';
  const { key, label } = category;
  const usual = `budget.cat.${key}`;
  const isUsual =
    (isDefault(key) && (!label || label === key)) ||
    SUPPORTED.some((lng) => label !== '' && label === tx(usual, { lng, defaultValue: '' }));
  return isUsual && category.customLabel !== true ? tx(usual, { defaultValue: label || key }) : label || key;
}

/** The name of the category with this key: the user's own name for it, else the usual one. */
export const categoryName = (categories: readonly BudgetCategory[], key: string): string =>
  catDisplayLabel(findCategory(categories, key)) || usualName(key);

/** "La ropa" is "Ropa", and "coche" somebody's own "El coche". */
const withoutArticle = (name: string): string => fold(name).replace(/^(?:el|la|los|las|the)\s+/, '');

/** The category that is meant, by its key or by the name that the user reads. */
export const categoryMeant = (
  categories: readonly BudgetCategory[],
  told: string,
): BudgetCategory | undefined =>
  findCategory(categories, told) ??
  categories.find((category) => withoutArticle(catDisplayLabel(category)) === withoutArticle(told)) ??
  findCategory(categories, withoutArticle(told));

/** The key of the category that an AI has named; "otros" where there is none of that name. */
export const keyMeant = (categories: readonly BudgetCategory[], told: string | null): string =>
  resolveBudgetCategory(categories, categoryMeant(categories, told ?? '')?.key);

/** The categories that a movement can have: before a budget is set up also those that every new one begins with. */
export function categoriesToChoose({
  categories,
  setup,
}: Pick<Budget, 'categories' | 'setup'>): BudgetCategory[] {
  if (setup) return categories;
  const keys = [...DEFAULT_CATEGORY_DEFS.map(({ key }) => key), EDUCATION_KEY, OTHER_KEY];
  const missing = keys.filter((key) => !findCategory(categories, key));
  return [...categories, ...missing.map((key) => ({ key, label: usualName(key), limit: 0, spent: 0 }))];
}

/** Before a budget is set up, what was bought brings its categories along: it would be "otros" for good. */
export function withCategoriesOf(
  budget: Budget,
  expenses: readonly { category?: string | null; flow?: string | null }[],
): Budget {
  const used = expenses.flatMap(({ category, flow }) => (flow === 'transfer' ? [] : category || []));
  const isUsed = (known: BudgetCategory) => used.some((key) => findCategory([known], key));
  const categories = categoriesToChoose(budget).filter(
    (category) => budget.categories.includes(category) || isUsed(category),
  );
  return categories.length > budget.categories.length ? { ...budget, categories } : budget;
}
