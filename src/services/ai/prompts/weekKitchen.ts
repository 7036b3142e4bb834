import { WEEKDAYS } from '#/core/days';
import { isRecord, recordOr, recordsOf } from '#/core/read';
import { CATEGORY_ORDER } from '#/data/meals/grocery';
import { pick } from '#/i18n/pick';
import { DAYS } from '#/i18n/time';
import { dishesOf } from '#/rules/meals/eaten';
import type { DayMeals, WeeklyMealPlan } from '#/rules/meals/record';
import { isSnackSlot } from '#/rules/meals/slots';
import { GEMINI_PRESET, promptCall } from '../ask';
import { avoidedFood, dietFact } from '../avoidedFood';
import { askAbout, fact, told } from '../facts';
import { inAppLanguage, jsonPrompt, oneOfKeys, wishesCount } from '../jsonPrompt';
import { eatersFact, heedLimits } from '../person';

// What the kitchen does for a whole week: one cooking session, one shopping list.

const dishesIn = (day: DayMeals | null | undefined): string =>
  dishesOf(day)
    .filter(({ slot }) => !isSnackSlot(slot))
    .map(({ dish: { name, ingredients } }) => (ingredients ? `${name} (${ingredients})` : name))
    .join('; ');

/** The meals of the week on one line, snacks left out; empty when nothing is planned. */
export const summarizeWeekMeals = (plan: WeeklyMealPlan): string =>
  WEEKDAYS.map((day) => dishesIn(plan[day]))
    .filter(Boolean)
    .join('; ');

/** The same with the names of the days, for cooking ahead. */
const weekByDay = (plan: WeeklyMealPlan): string =>
  DAYS.map(({ key, label }) => told(dishesIn(plan[key]), (dishes) => `${label}: ${dishes}`))
    .filter(Boolean)
    .join('. ');

const SYS_MEALPREP = () =>
  jsonPrompt({
    task: pick(
      'Eres experto en cocinar por lotes para familias. Tus planes son prácticos, económicos y ordenados por plato y por día.',
      'You are an expert in batch cooking for families. Your plans are practical, budget-friendly and organised by dish and by day.',
    ),
    answer: {
      title: pick('título corto', 'short title'),
      servings: pick('número aproximado de raciones en total', 'approximate number of servings in all'),
      totalMinutes: pick('número', 'number'),
      dishes: [
        {
          name: pick('el plato', 'the dish'),
          days: [
            pick(
              'los días que cubre: "Lun", "Mar", "Mié", "Jue", "Vie", "Sáb", "Dom"',
              'the days it covers: "Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"',
            ),
          ],
          ingredients: [pick('ingrediente principal', 'main ingredient')],
        },
      ],
      steps: [
        {
          order: pick('número, desde 1', 'number, from 1'),
          task: pick('el paso completo, en 1 o 2 frases', 'the complete step, in 1 or 2 sentences'),
          minutes: pick('número', 'number'),
        },
      ],
      shopping: [
        {
          name: pick('producto', 'product'),
          qty: pick('cantidad para todo el plan', 'amount for the whole plan'),
        },
      ],
    },
    rules: [
      pick(
        'Los pasos van en el mejor orden para una sola sesión: lo que tarda más, primero; mientras, lo demás.',
        'The steps stand in the best order for one session: what takes longest first, the rest meanwhile.',
      ),
      pick(
        'Como mucho 6 platos, 5 ingredientes por plato, 10 pasos y 20 productos, para que la respuesta quepa entera.',
        'At most 6 dishes, 5 ingredients per dish, 10 steps and 20 products, so that the answer fits whole.',
      ),
      pick(
        'Lo cocinado aguanta tres días en la nevera, el arroz uno. Lo que se come más tarde tiene que poder congelarse, y el paso en que se guarda lo dice.',
        'Cooked food keeps for three days in the fridge, rice for one. What is eaten later must be fit for the freezer, and the step that packs it says so.',
      ),
      heedLimits(),
      wishesCount(),
      inAppLanguage(),
    ],
  });

type PrepOptions = { people?: unknown; restrictions?: unknown; extra?: unknown };

/** A plan as the model gives it: `normalizePrep` makes it one that can be kept. */
async function askForPrep(facts: (string | null)[], request: string, options: PrepOptions) {
  const { text } = await avoidedFood(options.restrictions);
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_MEALPREP(),
    prompt: askAbout(
      [
        ...facts,
        told(options.people, (n) => pick(`Somos ${n} persona(s).`, `We are ${n} person(s).`)),
        fact(pick('Restricciones', 'Restrictions'), text || pick('ninguna', 'none')),
        await eatersFact(),
        await dietFact(),
        told(options.extra, (extra) => extra),
      ],
      request,
    ),
    maxTokens: 2600,
    read: (answer) => (isRecord(answer) ? answer : null),
  });
}

/** A cooking session from scratch. A failure of the connection is thrown. */
export const aiMealPrepPlan = (
  options: PrepOptions & {
    minutes?: unknown;
    dishesPerDay?: unknown;
    daysPerWeek?: unknown;
    dishesCount?: unknown;
    budget?: unknown;
  } = {},
): Promise<Record<string, unknown> | null> =>
  askForPrep(
    [
      told(options.minutes, (n) =>
        pick(`Tengo ${n} minutos para cocinar en lote.`, `I have ${n} minutes to batch cook.`),
      ),
      told(options.dishesPerDay, (n) => pick(`Como ${n} comida(s) al día.`, `I eat ${n} meal(s) a day.`)),
      told(options.daysPerWeek, (n) =>
        pick(`Quiero cubrir ${n} día(s) de la semana.`, `I want to cover ${n} day(s) of the week.`),
      ),
      told(options.dishesCount, (n) =>
        pick(`Quiero preparar ${n} plato(s) distinto(s).`, `I want to prepare ${n} different dish(es).`),
      ),
      fact(pick('Presupuesto aproximado', 'Approximate budget'), options.budget),
    ],
    pick('Organiza mi sesión de cocina.', 'Organise my cooking session.'),
    options,
  );

/** One cooking session for all that the week has planned; null for an empty week. A failure of the connection is thrown. */
export async function aiWeekMealPrep(
  plan: WeeklyMealPlan,
  options: PrepOptions = {},
): Promise<Record<string, unknown> | null> {
  const week = weekByDay(plan);
  if (!week) return null;
  return askForPrep(
    [
      fact(
        pick(
          'Estas son las comidas que mi plan tiene para esta semana',
          'These are the meals my plan set for this week',
        ),
        week,
      ),
    ],
    pick(
      'Organiza UNA sola sesión de cocina que las deje todas preparadas: agrupadas por plato, con los días que cubre cada uno, los pasos en el mejor orden con sus minutos y una única lista de la compra para toda la semana.',
      'Organise ONE single batch-cooking session that prepares them all: grouped by dish with the weekdays each covers, the steps in the best order with their minutes, and one consolidated shopping list for the whole week.',
    ),
    options,
  );
}

const SYS_SHOPPING_FROM_PLAN = () =>
  jsonPrompt({
    task: pick(
      'Haces la lista de la compra de una semana de comidas, ordenada por los pasillos del supermercado.',
      'You make the shopping list for a week of meals, grouped by supermarket aisle.',
    ),
    answer: {
      items: [
        {
          name: pick('producto', 'product'),
          qty: pick(
            'cantidad aproximada en total ("500 g"); "" si no se puede estimar',
            'approximate amount in all ("500 g"); "" when it can’t be estimated',
          ),
          category: oneOfKeys(CATEGORY_ORDER),
        },
      ],
    },
    rules: [
      pick(
        'Un ingrediente que se repite va en una sola línea, con sus cantidades sumadas. Por categorías; 40 productos como mucho.',
        'An ingredient that comes back stands on one line, its amounts added up. Sorted by category; at most 40 products.',
      ),
      inAppLanguage(),
    ],
  });

export type PlanShopping = { items: { name?: unknown; qty?: unknown; category?: unknown }[] };

/** What the week's meals take, aisle by aisle. A failure of the connection is thrown. */
export async function aiShoppingFromMealPlan(plan: WeeklyMealPlan): Promise<PlanShopping> {
  const week = summarizeWeekMeals(plan);
  if (!week) return { items: [] };
  const list = await promptCall({
    ...GEMINI_PRESET,
    system: SYS_SHOPPING_FROM_PLAN(),
    prompt: askAbout(
      [fact(pick('Plan de comidas de la semana', "This week's meal plan"), week)],
      pick(
        'Genera mi lista de compras consolidada por pasillo.',
        'Generate my consolidated shopping list grouped by aisle.',
      ),
    ),
    maxTokens: 1400,
    read: (answer) => ({ items: recordsOf<PlanShopping['items'][number]>(recordOr(answer).items) }),
  });
  return list ?? { items: [] };
}
