import { isRecord, listOr, readText, textList } from '#/core/read';
import { fold } from '#/core/text';
import { getLang, type Lang } from '#/i18n/language';
import type { Recipe } from '#/rules/meals/recipes';
import { asData, dataLine, GEMINI_PRESET, promptCall } from '#/services/ai/ask';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

// The recipe database is in English. Translations are cached apart from the recipes, which many short names would push
// out.

const names = createCache<string>({
  key: keyOf('recipe_names'),
  most: 600,
  read: (stored) => readText(stored) ?? undefined,
});
const dishes = createCache<Record<string, unknown>>({
  key: keyOf('recipe_translations'),
  most: 60,
  read: (stored) => (isRecord(stored) ? stored : undefined),
});

const LANGUAGES: Partial<Record<Lang, string>> = { es: 'Spanish' };
const languageOf = (lang: Lang) => LANGUAGES[lang] ?? lang;

type Asking = {
  signal?: AbortSignal;
  /** Takes only what is there already: an answer of the AI can last. */
  onlyKnown?: boolean;
};

/** The list with the names of its dishes in the language of the app: all that are new in one question. */
export async function withNames<T extends { name: string; original?: string }>(
  list: readonly T[],
  { signal, onlyKnown = false }: Asking = {},
): Promise<T[]> {
  const lang = getLang();
  if (lang === 'en' || !list.length) return [...list];
  const idOf = (name: string) => `${lang}:${fold(name)}`;
  const known = new Map<string, string>();
  for (const name of new Set(list.map((item) => item.name))) {
    const translated = await names.get(idOf(name));
    if (translated) known.set(name, translated);
  }
  const missing = [...new Set(list.filter((item) => !item.original).map((item) => item.name))].filter(
    (name) => !known.has(name),
  );
  if (missing.length && !onlyKnown) {
    const answer = await promptCall({
      ...GEMINI_PRESET,
      system: [
        `Translate these dish names to ${languageOf(lang)}. Return ONLY a JSON array of strings, SAME length and SAME order, no prose. A cook would say it that way; keep proper names sensible.`,
        dataLine(),
      ].join('\n'),
      prompt: asData(missing),
      maxTokens: 900,
      signal,
      read: (said) => (Array.isArray(said) ? said : null),
      otherwise: () => null,
    });
    // A name that the answer left out stays in English, and isn't asked for again.
    for (const [at, name] of answer ? missing.entries() : []) {
      const translated = readText(answer![at]) ?? name;
      known.set(name, translated);
      await names.set(idOf(name), translated);
    }
  }
  return list.map((item) => {
    const name = known.get(item.name);
    return name ? { ...item, name, original: item.original ?? item.name } : item;
  });
}

/** What somebody looks for, in the language of the database; as it was typed where nobody can say. */
export async function inEnglish(typed: string, signal?: AbortSignal): Promise<string> {
  const id = `to en:${fold(typed)}`;
  const known = getLang() === 'en' ? typed : await names.get(id);
  if (known) return known;
  const answer = await promptCall({
    ...GEMINI_PRESET,
    system: [
      'Translate this dish or ingredient to English, as one would look for it in a recipe database: one or two words. Return ONLY a JSON array with that one string.',
      dataLine(),
    ].join('\n'),
    prompt: asData(typed),
    maxTokens: 200,
    signal,
    read: (said) => readText(Array.isArray(said) ? said[0] : said),
    otherwise: () => null,
  });
  if (answer) await names.set(id, answer);
  return answer ?? typed;
}

/** A whole recipe in the language of the app; as it was written where nobody could translate it. */
export async function translated(
  recipe: Recipe,
  { signal, onlyKnown = false }: Asking = {},
): Promise<Recipe> {
  const lang = getLang();
  // One that has its own words already isn't asked for again.
  if (lang === 'en' || recipe.original) return recipe;
  const { name, category, area, ingredients, steps } = recipe;
  const original = { name, category, area, ingredients: ingredients.map((one) => one.name), steps };
  // Two dishes may have the same name, so the ingredients are part of the key.
  const id = `${lang}:${recipe.id}:${fold(original.ingredients.join('|'))}`;
  const known = await dishes.get(id);
  const answer =
    known ??
    (onlyKnown
      ? null
      : await promptCall({
          ...GEMINI_PRESET,
          system: [
            `Translate this cooking recipe to ${languageOf(lang)}. Return ONLY valid JSON, no prose, EXACTLY this shape:`,
            '{"name":"...","category":"...","area":"...","ingredients":["..."],"steps":["..."]}',
            'Keep the SAME number of ingredients and steps, in the SAME order. Translate names naturally (a cook would say it that way).',
            dataLine(),
          ].join('\n'),
          prompt: asData(original),
          maxTokens: 2400,
          signal,
          read: (said) => (isRecord(said) ? said : null),
          otherwise: () => null,
        }));
  if (!answer) return recipe;
  if (!known) await dishes.set(id, answer);
  const told = listOr(answer.ingredients);
  const newSteps = textList(answer.steps);
  return {
    ...recipe,
    name: readText(answer.name) ?? name,
    original: recipe.original ?? name,
    category: readText(answer.category) ?? category,
    area: readText(answer.area) ?? area,
    ingredients: ingredients.map((one, at) => ({ ...one, name: readText(told[at]) ?? one.name })),
    steps: newSteps.length ? newSteps : steps,
  };
}
