import { isRecord, readAmount, readList, readText, recordOr, round, textList, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import { pick } from '#/i18n/pick';
import type { MealSlot } from '#/rules/meals/record';
import { isMealSlot } from '#/rules/meals/slots';
import { asData, BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { dietFact } from '../avoidedFood';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, wishesCount } from '../jsonPrompt';
import { readNutrient } from '../nutrients';
import { foodLimitsFact, heedLimits } from '../person';

type Dish = {
  name?: unknown;
  /** A list, or one text. */
  ingredients?: unknown;
  diet?: unknown;
};

/** A dish with its ingredients, or with `without` where it has none. */
const dishFacts = ({ name, ingredients, diet }: Dish, label: string, without: string) => {
  const list = Array.isArray(ingredients) ? textList(ingredients).join(', ') : readText(ingredients);
  return [fact(pick('Plato', 'Dish'), name), fact(label, list || without), fact(pick('Dieta', 'Diet'), diet)];
};

// ---------- how a dish is made ----------

const SYS_MEAL_STEPS = () =>
  jsonPrompt({
    task: pick(
      'Eres chef y explicas un plato paso a paso a quien nunca ha cocinado.',
      'You are a chef who explains one dish step by step to someone who has never cooked.',
    ),
    answer: {
      steps: [
        pick(
          'un paso, en una frase corta y concreta: qué hacer, cantidades aproximadas, tiempo y fuego cuando hacen falta',
          'one step, in a short, concrete sentence: what to do, approximate amounts, time and heat where they matter',
        ),
      ],
    },
    rules: [
      pick(
        'De 4 a 8 pasos, en orden y con palabras sencillas.',
        '4 to 8 steps, in order and in plain words.',
      ),
      heedLimits(),
      inAppLanguage(),
    ],
  });

/** The steps of a dish; none where the model knows none. A failure of the connection is thrown. */
export const aiMealSteps = async (dish: Dish = {}): Promise<string[]> =>
  (await promptCall({
    system: SYS_MEAL_STEPS(),
    prompt: askAbout(
      [
        ...dishFacts(
          dish,
          pick('Ingredientes', 'Ingredients'),
          pick('los típicos del plato', 'the typical ones'),
        ),
        await foodLimitsFact(),
      ],
      pick('Dame la guía de preparación paso a paso.', 'Give me the step-by-step preparation guide.'),
    ),
    maxTokens: 700,
    read: (answer) => textList(recordOr(answer).steps),
  })) ?? [];

// ---------- a dish made otherwise ----------

const SYS_MODIFY_INGREDIENTS = () =>
  jsonPrompt({
    task: pick(
      'Eres chef y cambias los ingredientes de un plato como te piden: sin lácteos, más barato, vegetariano, con menos calorías…',
      'You are a chef who changes the ingredients of a dish as asked: dairy-free, cheaper, vegetarian, fewer calories…',
    ),
    answer: {
      name: pick(
        'el nombre del plato; otro solo si el cambio es grande',
        'the name of the dish; another one only when the change is big',
      ),
      ingredients: pick('los ingredientes, separados por comas', 'the ingredients, separated by commas'),
      kcal: pick('número, para una ración del plato cambiado', 'number, for one serving of the changed dish'),
    },
    rules: [heedLimits(), wishesCount(), inAppLanguage()],
  });

export type ModifiedDish = { name: string; ingredients: string; calories?: number };

/** The dish with the change that somebody wants; null when nothing came back. A failure of the connection is thrown. */
export const aiModifyMealIngredients = async (
  dish: Dish & { request?: unknown; calories?: number } = {},
): Promise<ModifiedDish | null> =>
  promptCall({
    system: SYS_MODIFY_INGREDIENTS(),
    prompt: askAbout(
      [
        ...dishFacts(
          dish,
          pick('Ingredientes actuales', 'Current ingredients'),
          pick('(sin lista)', '(none listed)'),
        ),
        fact(pick('kcal por ración', 'kcal per serving'), dish.calories),
        await foodLimitsFact(),
        fact(pick('Cambio que quiero', 'Change I want'), dish.request),
      ],
      pick(
        'Devuelve el plato con los ingredientes modificados.',
        'Return the dish with the modified ingredients.',
      ),
    ),
    maxTokens: 400,
    read: (answer) => {
      if (!isRecord(answer)) return null;
      const name = readText(answer.name) ?? textOr(dish.name);
      const { ingredients: said } = answer;
      const ingredients = Array.isArray(said) ? textList(said).join(', ') : textOr(said);
      const kcal = round(readNutrient(answer, 'kcal') ?? 0);
      return name || ingredients ? { name, ingredients, ...(kcal && { calories: kcal }) } : null;
    },
  });

// ---------- what can be made of the rest ----------

const SYS_LEFTOVERS = () =>
  jsonPrompt({
    task: pick(
      'Eres un chef práctico. Propones recetas rápidas con lo que hay en casa.',
      'You are a practical chef. You propose quick recipes from what is at home.',
    ),
    answer: {
      recipes: [
        {
          name: pick('nombre de la receta', 'name of the recipe'),
          minutes: pick('número: lo que se tarda', 'number: how long it takes'),
          steps: [pick('un paso corto', 'one short step')],
        },
      ],
    },
    rules: [
      pick(
        'Hasta 3 recetas. Solo lo que hay, con lo básico de cualquier cocina: aceite, sal, especias.',
        'At most 3 recipes. Only what is there, with what every kitchen has: oil, salt, spices.',
      ),
      heedLimits(),
      inAppLanguage(),
    ],
  });

export type LeftoverRecipe = { name: string; minutes: number; steps: string[] };

const readRecipe = ({ name: said, minutes, steps: list }: Record<string, unknown>): LeftoverRecipe | null => {
  const [name, steps] = [readText(said), textList(list)];
  return name && steps.length ? { name, minutes: round(readAmount(minutes) ?? 0), steps } : null;
};

/** Quick recipes for what somebody has. A failure of the connection is thrown. */
export const aiLeftovers = async (
  ingredientsText: unknown,
  { restrictions }: { restrictions?: unknown } = {},
): Promise<LeftoverRecipe[]> =>
  (await promptCall({
    system: SYS_LEFTOVERS(),
    prompt: askAbout(
      [fact(pick('Tengo', 'I have'), ingredientsText), await foodLimitsFact(restrictions), await dietFact()],
      pick('¿Qué cocino?', 'What should I cook?'),
    ),
    maxTokens: 800,
    read: (answer) => readList(recordOr(answer).recipes, readRecipe, 3),
  })) ?? [];

// ---------- what was eaten ----------

const SYS_LOG_MEAL = () => {
  const grams = pick('número, en gramos', 'number, in grams');
  return jsonPrompt({
    task: pick(
      'Eres nutricionista. Separas en alimentos lo que una persona dice que ha comido y estimas lo que aporta cada uno.',
      'You are a nutritionist. You split what a person says they ate into foods and estimate what each one provides.',
    ),
    answer: {
      items: [
        {
          name: pick('el alimento o el plato', 'the food or dish'),
          qty: pick(
            'la cantidad como se dice ("2 rebanadas"), o ""',
            'the amount as said ("2 slices"), or ""',
          ),
          meal: pick(
            '"breakfast", "lunch", "dinner" o "snack" si la frase nombra la comida, si no ""',
            '"breakfast", "lunch", "dinner" or "snack" where the phrase names the meal, else ""',
          ),
          kcal: pick('número, para esa cantidad', 'number, for that amount'),
          protein_g: grams,
          carbs_g: grams,
          fat_g: grams,
          fiber_g: grams,
        },
      ],
    },
    rules: [
      pick(
        'Un elemento por cada alimento que se nombra; ninguno que no se diga. Sin cantidad, una ración normal.',
        'One entry for each food mentioned; none that isn’t. Without an amount, a normal serving.',
      ),
      pick(
        'Las kcal cuadran con los gramos (4 por gramo de proteína y de carbohidratos, 9 por gramo de grasa).',
        'The kcal match the grams (4 per gram of protein and carbs, 9 per gram of fat).',
      ),
      inAppLanguage(),
    ],
  });
};

const EATEN = ['kcal', 'protein_g', 'carbs_g', 'fat_g', 'fiber_g'] as const;

/** `raw` is the whole sentence. */
export type MealTextItems = {
  items: ({ name: string; qty: string; raw: string; slot?: MealSlot } & Record<
    (typeof EATEN)[number],
    number
  >)[];
};

/** The foods in a sentence, with what they hold; none where it names no food. A failure of the connection is thrown. */
export async function aiLogMealFromText(phrase: unknown): Promise<MealTextItems> {
  const raw = readText(phrase);
  if (!raw) return { items: [] };
  const readItem = (item: Record<string, unknown>) => {
    const name = readText(item.name);
    if (!name) return null;
    const amounts = EATEN.map((field) => [field, round(readNutrient(item, field) ?? 0)]);
    const slot = isMealSlot(item.meal) ? { slot: item.meal } : {};
    return { name, qty: textOr(item.qty), ...slot, ...Object.fromEntries(amounts), raw };
  };
  const answer = await promptCall({
    ...GEMINI_PRESET,
    thinkingBudget: 512,
    system: SYS_LOG_MEAL(),
    prompt: [
      pick('Frase del usuario:', "User's phrase:"),
      asData(raw),
      pick('Pártela en ítems con sus macros estimados.', 'Break it into items with estimated macros.'),
    ].join('\n'),
    maxTokens: 1800,
    read: (said) => ({ items: readList(recordOr(said).items, readItem) }),
  });
  return answer ?? { items: [] };
}

// ---------- what the shopping costs ----------

const SYS_GROCERY_COST = () =>
  jsonPrompt({
    task: pick(
      'Estimas lo que cuesta hoy una compra en un supermercado normal del lugar que se dice.',
      'You estimate what groceries cost today at an ordinary supermarket of the place that is given.',
    ),
    answer: {
      currency: 'USD',
      perItem: [
        {
          name: pick('el producto, con el nombre que se da', 'the product, by the name given'),
          price: pick(
            'número: lo que cuesta el envase o la cantidad habitual',
            'number: what the usual pack or amount costs',
          ),
        },
      ],
    },
    rules: [
      pick(
        'Un precio por producto, todos en dólares estadounidenses.',
        'One price per product, all in US dollars.',
      ),
    ],
  });

export type GroceryCostEstimate = {
  perItem: { name: string; price: number; estimated: true }[];
  total: number;
  currency: string;
};

type Region = { city?: unknown; region?: unknown; country?: unknown } | null;

const isPriced = ({ price }: Record<string, unknown>) => typeof price === 'number' && Number.isFinite(price);

function readCosts(answer: unknown): GroceryCostEstimate {
  const said = recordOr(answer);
  const perItem = readList(said.perItem, (item) => {
    const [name, price] = [readText(item.name), readAmount(item.price)];
    return name && price !== null && isPriced(item) ? { name, price, estimated: true as const } : null;
  });
  const total = sum(perItem.map(({ price }) => price));
  return { perItem, total: round(total, 2), currency: textOr(said.currency, 'USD') };
}

/** What the products without a price would cost where the user lives. */
export async function aiEstimateGroceryCost(
  items: unknown,
  region: Region = null,
): Promise<GroceryCostEstimate> {
  const names = readList(items, (item) => (isPriced(item) ? null : readText(item.name)));
  if (!names.length) return { perItem: [], total: 0, currency: readText(region?.country) ? '' : 'USD' };
  const place = textList([region?.city, region?.region, region?.country]).join(', ');
  const costs = await promptCall({
    ...GEMINI_PRESET,
    system: SYS_GROCERY_COST(),
    prompt: [
      pick('Productos a estimar:', 'Products to estimate:'),
      asData(names),
      place
        ? `${pick('Ciudad/región del usuario', "User's city/region")}: ${place}.`
        : pick(
            '(Región desconocida; usa precios medios en USD.)',
            '(Region unknown; use average USD prices.)',
          ),
      pick('Estima el precio de cada uno.', 'Estimate the price of each one.'),
    ].join('\n'),
    maxTokens: 1200,
    ...BRIEFLY,
    read: readCosts,
  });
  return costs ?? readCosts(null);
}
