import { type DayKey, dayKey } from '#/core/days';
import { uid } from '#/core/ids';
import {
  fieldsOf,
  isRecord,
  listOr,
  readAbove0,
  readAmount,
  readText,
  recordOr,
  textList,
  textOr,
} from '#/core/read';
import { remember } from '#/core/remember';
import { splitItems } from './macros';
import { daysUntilExpiry, runningLow, usable } from './pantry';
import { lacking, parseQty } from './quantity';
import type { PantryItem, SavedRecipe } from './record';
import { aggKey, groceryName, type IncomingItem } from './shopping';

export type RecipeIngredient = { name: string; measure: string };

/** How something is cooked, wherever it was found: the recipe database, a link, an AI, the user's own. */
export type Recipe = {
  id: string;
  name: string;
  /** Kind of dish and the cuisine it comes from; empty where nobody says. */
  category: string;
  area: string;
  thumb: string | null;
  ingredients: RecipeIngredient[];
  steps: string[];
  /** What one serving feeds, as far as the source knows. */
  calories?: number;
  protein_g?: number;
  carbs_g?: number;
  fat_g?: number;
  sourceUrl?: string;
  /** For how many its amounts are, where it says so. */
  servings?: number;
  /** Its name in the language it was written in. */
  original?: string;
  /** As in `MealPlanCell`. */
  isOwn?: true;
};

// ---------- from the recipe database ----------

const MARKER = /^\s*(?:step\s*\d+\s*[:.)-]?|\d+\s*[.)-])\s*/i;
const SENTENCE = /(?<=[.!?])\s+(?=[A-ZÁÉÍÓÚÑ0-9])/;

/** A text of instructions as steps: its lines, else its sentences. */
export function splitInstructions(text: string): string[] {
  const lines = text
    .replace(/\r/g, '')
    .split(/\n+/)
    .map((line) => line.replace(MARKER, '').trim())
    .filter((line) => line && !/^[\s.]*$/.test(line));
  if (lines.length !== 1) return lines;
  return lines[0]!
    .split(SENTENCE)
    .map((sentence) => sentence.trim())
    .filter(Boolean);
}

const said = (value: unknown) => {
  const text = textOr(value);
  return text.toLowerCase() === 'null' ? '' : text;
};

const MOST_INGREDIENTS = 20;

/** A record of the database: its ingredients stand in twenty numbered pairs of fields. */
export function readDatabaseMeal(value: unknown): Recipe | null {
  const record = recordOr(value);
  const [id, name] = [textOr(record.idMeal), textOr(record.strMeal)];
  if (!id || !name) return null;
  const ingredients = Array.from({ length: MOST_INGREDIENTS }, (_, at) => ({
    name: said(record[`strIngredient${at + 1}`]),
    measure: said(record[`strMeasure${at + 1}`]),
  }));
  return {
    id,
    name,
    category: textOr(record.strCategory),
    area: textOr(record.strArea),
    thumb: readText(record.strMealThumb),
    ingredients: ingredients.filter((one) => one.name),
    steps: splitInstructions(textOr(record.strInstructions)),
  };
}

const details = fieldsOf<Partial<Recipe>>({
  calories: readAmount,
  protein_g: readAmount,
  carbs_g: readAmount,
  fat_g: readAmount,
  sourceUrl: readText,
  servings: readAbove0,
  original: readText,
});

/** A stored recipe; null for what is none any more. */
export function readRecipe(value: unknown): Recipe | undefined {
  if (!isRecord(value)) return undefined;
  const [id, name] = [readText(value.id), readText(value.name)];
  if (!id || !name) return undefined;
  return {
    ...details(value),
    id,
    name,
    category: textOr(value.category),
    area: textOr(value.area),
    thumb: readText(value.thumb),
    ingredients: readIngredients(value.ingredients),
    steps: textList(value.steps),
  };
}

// ---------- from a page ----------

const firstText = (record: Record<string, unknown>, names: readonly string[]) =>
  textOr(names.map((name) => record[name]).find((value) => value != null));

function readIngredients(value: unknown): RecipeIngredient[] {
  return listOr(value)
    .map((one) =>
      isRecord(one)
        ? {
            name: firstText(one, ['name', 'ingredient', 'item']),
            measure: firstText(one, ['measure', 'amount', 'quantity']),
          }
        : { name: textOr(one), measure: '' },
    )
    .filter(({ name }) => name);
}

const NUTRIENTS = ['calories', 'protein_g', 'carbs_g', 'fat_g'] as const;

/** The recipe that an AI has read out of a page; null where there is none on it. */
export function readImported(
  value: unknown,
  { sourceUrl, thumb }: { sourceUrl: string; thumb?: string },
): Recipe | null {
  const record = recordOr(value);
  const name = textOr(record.name);
  const ingredients = readIngredients(record.ingredients);
  const steps = listOr(record.steps)
    .map((step) => (isRecord(step) ? firstText(step, ['text', 'step']) : textOr(step)))
    .filter(Boolean);
  if (!name || !(ingredients.length || steps.length)) return null;
  const macros = recordOr(record.macros);
  const servings = readAbove0(record.servings);
  const known = NUTRIENTS.flatMap((key) => {
    const amount = readAmount(macros[key]);
    return amount === null ? [] : [[key, amount] as const];
  });
  return {
    id: `import_${uid()}`,
    name,
    category: textOr(record.category),
    area: textOr(record.area),
    thumb: thumb || null,
    ingredients,
    steps,
    ...Object.fromEntries(known),
    ...(servings && { servings }),
    sourceUrl,
  };
}

// ---------- and the kitchen it is cooked in ----------

/** A dish that the user kept, to be read like any other recipe. */
export const recipeOfSaved = ({ measures = [], ...saved }: SavedRecipe): Recipe => ({
  id: saved.id,
  name: saved.name,
  category: '',
  area: '',
  thumb: null,
  ingredients: splitItems(saved.ingredients).map((name, at) => ({ name, measure: measures[at] ?? '' })),
  steps: saved.steps,
  ...(saved.servings && { servings: saved.servings }),
  ...Object.fromEntries(NUTRIENTS.filter((key) => saved[key] > 0).map((key) => [key, saved[key]])),
  ...(saved.isOwn && { isOwn: true }),
});

export type AtHome = RecipeIngredient & {
  /** Today is its last day. */
  isUrgent: boolean;
};

const keyOf = (name: string) => aggKey(groceryName(name));

/** All packs of each product. */
function stockOf(items: readonly PantryItem[]): (name: string) => readonly PantryItem[] {
  const stock = new Map<string, PantryItem[]>();
  for (const item of items) {
    const key = keyOf(item.name);
    stock.set(key, [...(stock.get(key) ?? []), item]);
  }
  return (name) => stock.get(keyOf(name)) ?? [];
}

/** What can still be eaten. It is the same for every recipe that is compared with the pantry. */
const usableStock = remember((pantry: readonly PantryItem[], today: DayKey) =>
  stockOf(usable(pantry, today)),
);

/** What of a recipe is in the pantry, and what has to be bought. */
export function compareWithPantry(
  { ingredients }: Pick<Recipe, 'ingredients'>,
  pantry: readonly PantryItem[],
  today: DayKey = dayKey(),
): { home: AtHome[]; missing: RecipeIngredient[] } {
  const stock = usableStock(pantry, today);
  const home: AtHome[] = [];
  const missing: RecipeIngredient[] = [];
  for (const ingredient of ingredients) {
    const packs = stock(ingredient.name);
    const isThere = packs.length > 0 && !lacking(toBuy([ingredient])[0]!, packs);
    if (isThere)
      home.push({ ...ingredient, isUrgent: packs.some((pack) => daysUntilExpiry(pack, today) === 0) });
    else missing.push(ingredient);
  }
  return { home, missing };
}

/** How much of these products isn't at home. What runs low or should have been eaten is bought anew. */
export function notAtHome<T extends IncomingItem>(
  needs: readonly T[],
  pantry: readonly PantryItem[],
  today: DayKey = dayKey(),
): T[] {
  const low = new Set(runningLow(pantry, today).map(({ name }) => keyOf(name)));
  const stock = stockOf(usable(pantry, today).filter(({ name }) => !low.has(keyOf(name))));
  return needs.flatMap((need) => {
    const packs = stock(need.name);
    if (!packs.length) return [need];
    const rest = lacking(need, packs);
    return rest ? [{ ...need, ...rest }] : [];
  });
}

const SPOONS: readonly (string | null)[] = ['tbsp', 'tsp', 'cda', 'cdta'];

/** What to buy for them. An amount in spoons or pinches is nothing one asks for in a shop. */
export const toBuy = (ingredients: readonly RecipeIngredient[]): IncomingItem[] =>
  ingredients.map(({ name, measure }) => {
    const bought = groceryName(name);
    const { qty, unit, name: rest } = parseQty(`${measure} ${bought}`);
    return qty && !SPOONS.includes(unit) && aggKey(rest) === aggKey(bought)
      ? { name: bought, qty, unit }
      : { name: bought };
  });

/** The same dish in the user's own collection, in their words. */
export const savedFrom = (recipe: Recipe): SavedRecipe => ({
  id: uid(),
  name: recipe.name.trim(),
  // A comma within a name would make two ingredients of it.
  ingredients: recipe.ingredients.map(({ name }) => splitItems(name).join(' ')).join(', '),
  measures: recipe.ingredients.map(({ measure }) => measure),
  calories: recipe.calories ?? 0,
  carbs_g: recipe.carbs_g ?? 0,
  protein_g: recipe.protein_g ?? 0,
  fat_g: recipe.fat_g ?? 0,
  steps: recipe.steps,
  ...(recipe.servings && { servings: recipe.servings }),
  createdAt: new Date().toISOString(),
  ...(recipe.isOwn && { isOwn: true }),
});
