/*
 * Turns a link into a recipe: the page is reduced to text, an AI rebuilds the recipe from it, and
 * the result is kept for a day. `importFromUrl` runs the steps from cheap to costly and stops at
 * the first that fails, naming it in `reason`. `readPage` hides whether the text came through the
 * proxy or straight from the site. The cache is the only state that outlasts a call, and only
 * finished recipes enter it.
 */
import { DAY } from '#/core/days';
import { isRecord, readText, textOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { canFetchPages } from '#/platform/pages';
import { extractThumb } from '#/rules/meals/pagePicture';
import { type Recipe, readImported, readRecipe } from '#/rules/meals/recipes';
import { asData, dataLine, failureText, GEMINI_PRESET, promptCall } from '#/services/ai/ask';
import { findAI } from '#/services/ai/hasAI';
import { htmlToText } from '#/services/ai/vision/htmlText';
import { isProxyConfigured, proxyPost } from '#/services/proxy';
import { request } from '#/services/request';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

/**
 * One reason for each step that can fail, in the order in which `importFromUrl` takes them.
 */
export type ImportProblem = 'invalid_url' | 'no_ai' | 'no_text' | 'ai_unavailable' | 'no_recipe';
export type Imported = { ok: true; meal: Recipe } | { ok: false; reason: ImportProblem; problem?: string };

const TIMEOUT_MS = 12_000;
/**
 * In characters. Of a page with 20,000 the last 4,000 are never shown to the AI.
 */
const MOST_TEXT = 16_000;
/** A page with less text than this has no recipe. */
const LEAST_TEXT = 120;

const imports = createCache<Recipe>({
  key: keyOf('recipe_imports'),
  most: 40,
  maxAge: DAY,
  read: readRecipe,
});

/**
 * `thumb` is the address of a picture or whatever else the reader gave for it; it is passed on to
 * `readImported` unchecked here.
 */
type Page = { text: string; thumb: string };

/** The text of a page and its picture; null where it can't be read. */
async function readPage(url: string, signal?: AbortSignal): Promise<Page | null> {
  // The proxy goes first. If it fails or sends no text, the page is fetched directly below, where
  // the platform allows that.
  if (isProxyConfigured()) {
    const answer = await proxyPost('/fetchurl', ({ deviceId }) => ({ url, deviceId }), {
      timeoutMs: TIMEOUT_MS,
      signal,
    });
    // A failed call becomes an empty record, which isn't a "no" from the server and so leads on to
    // the direct fetch.
    const said = answer.ok && isRecord(answer.data) ? answer.data : {};
    // Here the server did answer and said no, so the direct fetch is skipped.
    if (said.ok === false) return null;
    const text = readText(said.text);
    if (text) return { text, thumb: textOr(said.thumb) };
  }
  if (!canFetchPages) return null;
  const page = await request(url, {
    as: 'text',
    headers: { 'User-Agent': 'Mozilla/5.0 (compatible; TOLVEX)' },
    timeoutMs: TIMEOUT_MS,
    signal,
  });
  return page.ok ? { text: htmlToText(page.data), thumb: extractThumb(page.data) } : null;
}

/**
 * A function, not a constant, so that `pick` chooses the language at the time of the import.
 */
const system = () =>
  [
    pick(
      'Eres un chef experto y un extractor de recetas. Abajo está el texto extraído de una página web o de un vídeo de cocina (su título, descripción y cualquier transcripción/subtítulo). Reconstruye la RECETA a partir de él.',
      'You are an expert chef and recipe parser. Below is the text extracted from a web page or a cooking video (its title, description and any transcript/caption). Reconstruct the RECIPE from it.',
    ),
    pick(
      `Devuelve SOLO JSON válido, sin prosa, EXACTAMENTE esta forma:
{"name":"nombre del plato","category":"p. ej. Postre/Pollo/Pasta o ''","area":"cocina/origen p. ej. Italiana o ''","ingredients":[{"name":"ingrediente","measure":"cantidad p. ej. 2 tazas o ''"}],"steps":["paso 1","paso 2"],"servings":para_cuántas_personas_o_null,"macros":{"calories":número_o_null,"protein_g":número_o_null,"carbs_g":número_o_null,"fat_g":número_o_null}}
Reglas: escribe todo el texto en Spanish. Mantén el "name" del ingrediente LIMPIO (sin la cantidad dentro; la cantidad va en "measure"). Parte el método en "steps" numerados y claros (una acción cada uno). Estima "macros" POR PORCIÓN si razonablemente puedes; si no, usa null en cada campo. Si el texto NO contiene una receta real (ni ingredientes NI pasos), devuelve {"name":null,"ingredients":[],"steps":[]}. Nada de texto fuera del JSON.`,
      `Return ONLY valid JSON, no prose, EXACTLY this shape:
{"name":"dish name","category":"e.g. Dessert/Chicken/Pasta or ''","area":"cuisine/origin e.g. Italian or ''","ingredients":[{"name":"ingredient","measure":"amount e.g. 2 cups or ''"}],"steps":["step 1","step 2"],"servings":for_how_many_people_or_null,"macros":{"calories":number_or_null,"protein_g":number_or_null,"carbs_g":number_or_null,"fat_g":number_or_null}}
Rules: write all text in English. Keep ingredient "name" CLEAN (no quantity inside it; put the amount in "measure"). Split the method into clear numbered "steps" (one action each). Estimate "macros" PER SERVING if you reasonably can; otherwise use null for each. If the text does NOT contain an actual recipe (no ingredients AND no steps), return {"name":null,"ingredients":[],"steps":[]}. No text outside the JSON.`,
    ),
    dataLine(),
  ].join('\n\n');

/** The recipe of a page or a cooking video. The same link is read once a day. Never throws. */
export async function importFromUrl(
  link: string,
  { signal }: { signal?: AbortSignal } = {},
): Promise<Imported> {
  const url = link.trim();
  // It has to start with http or https, in upper or lower case, and contain no space: a link with
  // words after it is refused.
  if (!/^https?:\/\/\S+$/i.test(url)) return { ok: false, reason: 'invalid_url' };
  // The recipe is written in the app's language, so the same link is kept once for each language.
  const id = `${getLang()}:${url}`;
  const known = await imports.get(id);
  if (known) return { ok: true, meal: known };
  // Asked only after the cache, so a recipe that is already known opens without any AI.
  if (!(await findAI())) return { ok: false, reason: 'no_ai', problem: t('errors.noAi') };
  const page = await readPage(url, signal);
  // 119 characters are too few, 120 are enough. This also spares the AI call for pages that hold
  // next to nothing.
  if (!page || page.text.length < LEAST_TEXT) return { ok: false, reason: 'no_text' };
  // Filled by `otherwise` during the call, and handed out only if there is no answer.
  let problem = '';
  const answer = await promptCall({
    ...GEMINI_PRESET,
    system: system(),
    prompt: `SOURCE URL: ${url}\n\n${asData(page.text.slice(0, MOST_TEXT), MOST_TEXT)}`,
    maxTokens: 2048,
    signal,
    // The wrapper keeps two cases apart: an AI that says null still yields an object here, while
    // null from `otherwise` means that the call failed.
    read: (said) => ({ said }),
    otherwise(error) {
      problem = failureText(error, '');
      return null;
    },
  });
  if (!answer) return { ok: false, reason: 'ai_unavailable', problem };
  const meal = readImported(answer.said, { sourceUrl: url, thumb: page.thumb });
  // The AI did answer, but `readImported` found no recipe in it. The prompt asks for a null name
  // and empty lists in that case.
  if (!meal) return { ok: false, reason: 'no_recipe' };
  // Failures return before this line, so the same link can be tried again at once.
  await imports.set(id, meal);
  return { ok: true, meal };
}
