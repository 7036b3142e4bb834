import { listOr, readText, recordOr, textList } from '#/core/read';
import { fold } from '#/core/text';
import { settings } from '#/platform/settings';
import { type Recipe, readDatabaseMeal, readRecipe } from '#/rules/meals/recipes';
import { request } from '#/services/request';
import { keyOf } from '#/storage/storage';
import { createCache, createStored } from '#/storage/stored';
import { inEnglish, translated, withNames } from './translations';

// A public database of recipes. What was looked at last is there without a connection too. All of it is told in the
// words that are known: whoever shows it has the rest translated afterwards.

const TIMEOUT_MS = 12_000;

const readRecipes = (stored: unknown) => listOr(stored).flatMap((one) => readRecipe(one) ?? []);

const lists = createCache<Recipe[]>({ key: keyOf('recipe_lists'), most: 30, read: readRecipes });
const recipeCache = createCache<Recipe>({ key: keyOf('recipes_cache'), most: 60, read: readRecipe });
const categoryNames = createStored<string[]>({
  key: keyOf('recipe_categories'),
  initial: [],
  read: (stored) => textList(stored),
});

/** The recipes that were opened last, the newest first. */
export const lastRecipes = createStored<Recipe[]>({
  key: keyOf('recipes_last'),
  initial: [],
  read: readRecipes,
});
const MOST_LAST = 24;

export const noteOpened = (recipe: Recipe): Promise<boolean> =>
  lastRecipes.set((known) => [recipe, ...known.filter(({ id }) => id !== recipe.id)].slice(0, MOST_LAST));

/** The records of an answer; null where nobody answered. */
async function ask(path: string, signal?: AbortSignal): Promise<unknown[] | null> {
  const answer = await request(settings.recipesUrl + path, { timeoutMs: TIMEOUT_MS, signal });
  return answer.ok ? listOr(recordOr(answer.data).meals) : null;
}

const readMeals = (records: unknown[]) => records.flatMap((record) => readDatabaseMeal(record) ?? []);

export type Found = {
  recipes: Recipe[];
  /** Nobody answered: these are from the last time. */
  isOld: boolean;
};

async function found(id: string, path: string, signal?: AbortSignal): Promise<Found> {
  const records = await ask(path, signal);
  const recipes = records ? readMeals(records) : ((await lists.get(id)) ?? []);
  if (records) await lists.set(id, recipes);
  return { recipes: await withNames(recipes, { onlyKnown: true }), isOld: !records };
}

/** By the name of a dish; without one, something to look at. */
export async function searchMeals(typed: string, signal?: AbortSignal): Promise<Found> {
  const query = typed.trim();
  if (!query) return found('search:', '/search.php?f=a', signal);
  const search = (words: string) =>
    found(`search:${fold(words)}`, `/search.php?s=${encodeURIComponent(words)}`, signal);
  const told = await search(query);
  if (told.recipes.length) return told;
  // The database is in English: it knows "paella", but not "pollo".
  const words = await inEnglish(query, signal);
  return fold(words) === fold(query) ? told : search(words);
}

/** The dishes of a kind; what they are made of comes with `mealById`. */
export async function filterByCategory(category: string, signal?: AbortSignal): Promise<Found> {
  const told = await found(`cat:${fold(category)}`, `/filter.php?c=${encodeURIComponent(category)}`, signal);
  return { ...told, recipes: told.recipes.map((recipe) => ({ ...recipe, category })) };
}

export async function listCategories(): Promise<string[]> {
  const records = await ask('/list.php?c=list');
  const names = (records ?? []).flatMap((record) => readText(recordOr(record).strCategory) ?? []);
  if (names.length) await categoryNames.set(names);
  return names.length ? names : categoryNames.get();
}

/** A recipe with all it says; null where it was never seen and nobody answers. */
export async function mealById(id: string, signal?: AbortSignal): Promise<Recipe | null> {
  const [record] = readMeals((await ask(`/lookup.php?i=${encodeURIComponent(id)}`, signal)) ?? []);
  if (record) await recipeCache.set(id, record);
  const recipe = record ?? (await recipeCache.get(id));
  return recipe && translated(recipe, { onlyKnown: true });
}

/** Any dish; the last one where nobody answers. */
export async function randomMeal(signal?: AbortSignal): Promise<Recipe | null> {
  const [record] = readMeals((await ask('/random.php', signal)) ?? []);
  if (record) await recipeCache.set('random', record);
  const recipe = record ?? (await recipeCache.get('random'));
  return recipe && translated(recipe, { onlyKnown: true });
}
