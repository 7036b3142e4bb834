/*
 * Proposes recipes for the food that spoils first, from the cache or from an AI.
 * `recipesFromExpiring` picks the names, builds a key from them and from the eaters' limits, and
 * asks only if the key is unknown or other recipes are wanted. Answers and stored entries pass
 * through the same `readRecipes`, so both obey the same rules. Failures come back as a `reason`
 * next to the names, not as an exception.
 */
import { DAY } from '#/core/days';
import { uid } from '#/core/ids';
import { readList, readText, textList, textOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { expiringFirst } from '#/rules/meals/expiring';
import { usable } from '#/rules/meals/pantry';
import type { PantryItem } from '#/rules/meals/record';
import { normalize } from '#/rules/meals/shopping';
import { asData, dataLine, failureText, GEMINI_PRESET, promptCall } from '#/services/ai/ask';
import { avoidedFood, dietFact } from '#/services/ai/avoidedFood';
import { inAppLanguage, jsonPrompt } from '#/services/ai/jsonPrompt';
import { eatersFact, heedLimits } from '#/services/ai/person';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

export type PantryRecipe = {
  /**
   * Made anew by `readRecipes` each time it reads, also from stored data, so it doesn't identify a
   * recipe for good.
   */
  id: string;
  name: string;
  category: string;
  area: string;
  ingredients: { name: string; measure: string }[];
  steps: string[];
};

export type ExpiringRecipes = {
  recipes: PantryRecipe[];
  /** What they are made of, soonest to spoil first. */
  usedNames: string[];
  /** "empty": nothing to cook with; "ai": nobody answered. */
  reason?: 'empty' | 'ai';
  /** Why, where the AI has said it. */
  problem?: string;
};

/**
 * Passed to `readList` as its limit, for fresh answers and stored ones alike.
 */
const MOST_RECIPES = 3;
const MOST_ITEMS = 6;

const answers = createCache<PantryRecipe[]>({
  key: keyOf(STORAGE_KEYS.RECIPE_FROM_PANTRY_CACHE),
  most: 24,
  maxAge: 7 * DAY,
  // Wrapped in a function because `readRecipes` is a constant declared further down: naming it
  // directly here would throw while the module loads.
  read: (stored) => readRecipes(stored),
});

const readRecipes = (answer: unknown): PantryRecipe[] =>
  readList(
    answer,
    (recipe) => {
      const name = readText(recipe.name);
      // A recipe without a name is dropped, while one without ingredients or steps is kept.
      if (!name) return null;
      const ingredients = (Array.isArray(recipe.ingredients) ? recipe.ingredients : []).flatMap(
        (one: unknown) => {
          // A plain string such as "2 eggs" becomes a name with an empty measure. `Object` turns
          // null into an empty object, so that taking it apart doesn't throw.
          const { name: said, measure } = typeof one === 'string' ? { name: one, measure: '' } : Object(one);
          const called = readText(said);
          // An empty list makes `flatMap` leave the ingredient out.
          return called ? [{ name: called, measure: textOr(measure) }] : [];
        },
      );
      return {
        id: `pantry-${uid()}`,
        name,
        category: textOr(recipe.category),
        area: textOr(recipe.area),
        ingredients,
        steps: textList(recipe.steps),
      };
    },
    MOST_RECIPES,
  );

const system = () =>
  jsonPrompt({
    task: pick(
      'Eres un cocinero de casa. Propones recetas sencillas para que no se eche a perder nada.',
      'You are a home cook. You propose simple recipes so that nothing spoils.',
    ),
    answer: {
      recipes: [
        {
          name: pick('nombre', 'name'),
          category: pick('tipo de plato', 'kind of dish'),
          area: pick('cocina de la que viene', 'cuisine it comes from'),
          ingredients: [{ name: pick('ingrediente', 'ingredient'), measure: pick('cantidad', 'amount') }],
          steps: [pick('un paso corto', 'one short step')],
        },
      ],
    },
    rules: [
      pick(
        '2 o 3 recetas de 3 a 6 pasos que usen los primeros ingredientes. Lo básico de cualquier cocina (sal, aceite, especias, agua) está en casa.',
        '2 or 3 recipes of 3 to 6 steps that use the first ingredients. What every kitchen has (salt, oil, spices, water) is at home.',
      ),
      heedLimits(),
      inAppLanguage(),
      dataLine(),
    ],
  });

/**
 * Two or three dishes out of what spoils first. The same pantry is asked about once a week, unless the user wants
 * `others` than they have seen. Never throws.
 */
export async function recipesFromExpiring(
  items: readonly PantryItem[],
  {
    topN = MOST_ITEMS,
    others = false,
    signal,
  }: { topN?: number; others?: boolean; signal?: AbortSignal } = {},
): Promise<ExpiringRecipes> {
  // The order matters: the prompt promises the soonest first, and the cut at `topN` must lose what
  // keeps longest.
  const usedNames = expiringFirst(usable(items))
    .slice(0, topN)
    .map(({ name }) => name);
  // An empty pantry is settled before the cache or the AI is touched.
  if (!usedNames.length) return { recipes: [], usedNames, reason: 'empty' };
  try {
    // Inside the `try`, so that a failure to read these facts ends as the reason "ai" too.
    const [{ text: avoided }, diet, health] = [await avoidedFood(), await dietFact(), await eatersFact()];
    // A new allergy or diet asks for other recipes, so they are part of the key.
    const id = [getLang(), usedNames.map(normalize).sort().join('|'), avoided, diet, health].join('#');
    // The names in the key are sorted, so milk before eggs and eggs before milk find the same
    // entry, though the prompt keeps their order.
    const known = await answers.get(id);
    // With `others` the known recipes aren't returned, but their names go into the prompt as those
    // to stay away from.
    if (known?.length && !others) return { recipes: known, usedNames };
    const recipes = await promptCall({
      ...GEMINI_PRESET,
      system: system(),
      prompt: [
        others && known
          ? `${pick('Otras que estas', 'Others than these')}: ${asData(known.map(({ name }) => name))}`
          : '',
        pick('A punto de caducar, lo primero antes:', 'About to expire, soonest first:'),
        asData(usedNames),
        avoided ? `${pick('No puede comer', 'Must not eat')}: ${asData(avoided)}` : '',
        diet ?? '',
        health ?? '',
      ].join('\n'),
      maxTokens: 1500,
      signal,
      // Takes a bare list as well as the record with `recipes` that was asked for. A list without
      // one usable recipe counts as no answer.
      read: (answer) => {
        const found = readRecipes(Array.isArray(answer) ? answer : Object(answer).recipes);
        return found.length ? found : null;
      },
    });
    // Nothing is stored here, so the next call asks again instead of finding an empty entry for a
    // week.
    if (!recipes) return { recipes: [], usedNames, reason: 'ai' };
    // Replaces the entry under this key: after `others`, the next round names only these new
    // recipes, not the ones before them.
    await answers.set(id, recipes);
    return { recipes, usedNames };
  } catch (error) {
    console.warn('The recipes for what spoils first could not be fetched', error);
    return { recipes: [], usedNames, reason: 'ai', problem: failureText(error, '') };
  }
}
