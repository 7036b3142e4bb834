/*
 * Asks a model for dishes to fill the gaps in a week of meals, and returns those that can be
 * matched to a gap and pass the checks on harm. aiMissingMeals gathers the foods to avoid, the
 * eaters and the dishes already planned, sends them in one question, and then walks through the
 * gaps rather than the answer to build its result. A gap can therefore stay open, and callers have
 * to expect fewer dishes than they asked for.
 */
import type { WeekdayKey } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { avoidedFood } from '../avoidedFood';
import { fact } from '../facts';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { eatersFact, heedLimits } from '../person';
import { type AiMealCell, readDay, withoutHarm } from './mealPlanDishes';

/** A place of the week that has no dish yet. */
export type OpenMeal = { day: WeekdayKey; slot: string };

/**
 * The day and the slot are asked back exactly as given, because aiMissingMeals finds the dish for
 * a gap by comparing both; a translated key would match nothing.
 */
const SYS_MISSING_MEALS = () =>
  jsonPrompt({
    task: pick(
      'Eres nutricionista y completas la semana de comidas de una persona.',
      'You are a nutritionist who completes a person’s week of meals.',
    ),
    answer: {
      dishes: [
        {
          day: pick('la clave del día, como se da', 'the key of the day, as given'),
          slot: pick('la clave de la comida, como se da', 'the key of the meal, as given'),
          name: pick('el plato concreto, en una línea', 'the concrete dish, on one line'),
          ingredients: [
            {
              name: pick('ingrediente crudo, como se compra', 'raw ingredient, as it is bought'),
              grams: pick('número, para una ración', 'number, for one serving'),
              carbs_g: pick('número, en esos gramos', 'number, in those grams'),
              protein_g: pick('número, en esos gramos', 'number, in those grams'),
              fat_g: pick('número, en esos gramos', 'number, in those grams'),
            },
          ],
        },
      ],
    },
    rules: [
      pick(
        'Un plato para cada hueco y ninguno más. De 3 a 6 ingredientes. Que pegue con los demás de la semana sin repetirlos.',
        'One dish for each gap and no others. 3 to 6 ingredients. It goes with the others of the week without repeating them.',
      ),
      heedLimits(),
      inAppLanguage(),
    ],
  });

/** Dishes for the meals that a week still misses, and only for those. A failure of the connection is thrown. */
export async function aiMissingMeals(
  open: readonly OpenMeal[],
  {
    known,
    diet,
    atHome = [],
    signal,
  }: { known: readonly string[]; diet?: string | null; atHome?: readonly string[]; signal?: AbortSignal },
): Promise<(OpenMeal & { dish: AiMealCell })[]> {
  // Fetched once for two uses: its text goes into the prompt, and the whole of it into the limits
  // by which the answer is checked.
  const avoided = await avoidedFood();
  const limits = { avoided, netCarbCeilingG: null };
  const found = await promptCall({
    ...GEMINI_PRESET,
    system: SYS_MISSING_MEALS(),
    prompt: [
      `${pick('Huecos', 'Gaps')}: ${JSON.stringify(open)}`,
      fact(pick('Dieta', 'Diet'), diet),
      fact(pick('Alergias y restricciones', 'Allergies and restrictions'), avoided.text),
      await eatersFact(),
      `${pick('Ya están en la semana', 'Already in the week')}: ${asData(known)}`,
      atHome.length
        ? `${pick('En casa, lo que caduca antes', 'At home, soonest to spoil first')}: ${asData(atHome)}`
        : null,
    ]
      .filter(Boolean)
      .join('\n'),
    maxTokens: 2600,
    signal,
    // Entries that aren't records are dropped here, so the search below can read `day` and `slot`
    // from each one.
    read: (answer) => listOr(recordOr(answer).dishes).filter(isRecord),
  });
  // A dish for a place that wasn't asked for is ignored, and of two dishes for the same place the
  // first counts. Without an answer the result is an empty list.
  return open.flatMap(({ day, slot }) => {
    const answer = found?.find((one) => one.day === day && one.slot === slot);
    // readDay expects a day keyed by slot, so the single dish is wrapped as such a day and taken
    // out again by the same key. If nothing is left under it, the gap is skipped.
    const dishes = answer && readDay({ [slot]: answer }, limits);
    const dish = dishes && withoutHarm(dishes, limits)?.[slot];
    return dish ? [{ day, slot, dish }] : [];
  });
}
