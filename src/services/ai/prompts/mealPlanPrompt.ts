/*
 * Builds the texts that ask a model for a week of meals: a system prompt with the JSON shape and
 * the standing rules, and a prompt that carries one person's request. planPrompt turns the request
 * into a list of facts and a run of rules, adds the daily targets and the training-day amounts
 * where there are some, and hands it all to askAbout. The wording goes through pick with the
 * Spanish text first and the English second, so a change to one has to be made in the other as
 * well. Nothing here sends anything.
 */
import type { WeekdayKey } from '#/core/days';
import { oneOf, own, readNumber, readText, recordOr, round } from '#/core/read';
import { pick } from '#/i18n/pick';
import type { DailyTargets } from '#/rules/food/record';
import { mealSlotsFor } from '#/rules/meals/slots';
import { askAbout, fact, told } from '../facts';
import { inAppLanguage, jsonPrompt, wishesCount } from '../jsonPrompt';
import { heedLimits } from '../person';

/**
 * Any field may be left out. The two counts may come as text: mealsPerDay is read as a number
 * before use, while people goes into the prompt as it is.
 */
export type MealPlanRequest = {
  diet?: string | null;
  goal?: string | null;
  people?: string | number | null;
  tastes?: string | null;
  ingredients?: string | null;
  restrictions?: string | readonly string[] | null;
  dislikes?: string | null;
  budget?: string | null;
  /** What the week's groceries may cost, as "60 €". */
  weeklyBudget?: string | null;
  /** In words, as "12:00 to 20:00". */
  eatingWindow?: string | null;
  /**
   * Partial, because an amount that is missing drops only its own part of the targets and leaves
   * the others in force.
   */
  dailyTargets?: Partial<DailyTargets> | null;
  /** The same for weekdays that have targets of their own. */
  trainingDays?: Partial<Record<WeekdayKey, DailyTargets>>;
  mealsPerDay?: number | string | null;
  conditions?: string | null;
  /** What is known of the person's health beside them. */
  health?: string | null;
  /** Dishes of earlier weeks. */
  avoidRepeats?: string | null;
  /** One more rule for this week, as a sentence of the app. */
  weekNote?: string | null;
};

/**
 * A function rather than a constant, so that pick chooses the wording when the prompt is needed
 * and not when the module loads.
 */
export const SYS_MEALPLAN_ADV = () => {
  // The macros are asked for the grams given, not per 100 g, so that the totals of a dish are
  // plain sums over its ingredients.
  const ingredient = {
    name: pick('ingrediente crudo, como se compra', 'raw ingredient, as it is bought'),
    grams: pick('número, para una ración', 'number, for one serving'),
    carbs_g: pick('número, en esos gramos', 'number, in those grams'),
    protein_g: pick('número, en esos gramos', 'number, in those grams'),
    fat_g: pick('número, en esos gramos', 'number, in those grams'),
  };
  const dish = {
    name: pick('el plato concreto, en una línea', 'the concrete dish, on one line'),
    ingredients: [ingredient],
  };
  // Only one meal is spelled out in full; the other meals and the second day stand as '{…}', which
  // shows the shape without repeating it. The day keys and snack keys missing from this sample are
  // named in the first rule, so a change of keys has to be made in both places.
  return jsonPrompt({
    task: pick(
      'Eres nutricionista experto. Diseñas planes de comidas semanales a medida, con cantidades y macronutrientes reales de cada ingrediente.',
      'You are an expert nutritionist. You design weekly meal plans made to measure, with the real amounts and macros of each ingredient.',
    ),
    answer: {
      lun: { breakfast: dish, lunch: '{…}', dinner: '{…}' },
      mar: '{…}',
      calorieTargetPerDay: pick('número, kcal al día', 'number, kcal a day'),
      macroTargets: {
        carbs_pct: pick('número', 'number'),
        protein_pct: pick('número', 'number'),
        fat_pct: pick('número; los tres suman 100', 'number; the three add up to 100'),
      },
      notes: pick('un consejo práctico, en 1 o 2 frases', 'one practical tip, in 1 or 2 sentences'),
    },
    rules: [
      pick(
        'Días: lun, mar, mie, jue, vie, sab, dom. Comidas: breakfast, lunch, dinner; snack y snack2 solo si se piden 4 o 5 comidas. Estas claves no se traducen.',
        'Days: lun, mar, mie, jue, vie, sab, dom. Meals: breakfast, lunch, dinner; snack and snack2 only when 4 or 5 meals are asked for. These keys are never translated.',
      ),
      pick(
        'De 3 a 6 ingredientes por plato. Cada nombre es lo que se compra ("pechuga de pollo"), nunca lo ya cocinado ("pollo asado"): con ellos se hace la lista de la compra. La preparación va en el nombre del plato.',
        '3 to 6 ingredients a dish. Each name is what one buys ("chicken breast"), never a cooked form ("roast chicken"): the shopping list is made of them. The preparation belongs in the name of the dish.',
      ),
      pick(
        'Sin kcal ni macros del plato: la app suma los de los ingredientes. Elige los gramos para que el día sume su objetivo.',
        'No kcal or macros of a dish: the app adds up those of its ingredients. Choose the grams so that the day adds up to its target.',
      ),
      pick(
        'Los platos siguen la dieta y el objetivo: en keto, los propios ingredientes son bajos en carbohidratos.',
        'The dishes follow the diet and the goal: in keto the ingredients themselves are low in carbohydrate.',
      ),
      pick(
        'Un ingrediente que sustituye a uno prohibido lo dice en su nombre ("pan sin gluten").',
        'An ingredient that replaces a forbidden one says so in its name ("gluten-free bread").',
      ),
      pick(
        'Varía los platos de un día a otro. Sé conciso para que la respuesta quepa entera.',
        'Vary the dishes from day to day. Be concise so that the answer fits whole.',
      ),
      heedLimits(),
      wishesCount(),
      inAppLanguage(),
    ],
  });
};

/** A target as a number above 0; null where it isn't known. */
export const target = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : null;

/** How binding the day's energy is. For two it is only the least: how much more, the months of a pregnancy decide. */
const ENERGY = {
  exact: [
    '- calorieTargetPerDay es exactamente # kcal, y las comidas de cada día suman eso con un margen de ±10 %.',
    '- calorieTargetPerDay is exactly # kcal, and the meals of each day add up to it within ±10%.',
  ],
  carrying: [
    '- Las comidas de cada día suman al menos # kcal.',
    '- The meals of each day add up to at least # kcal.',
  ],
  nursing: [
    '- Las comidas de cada día suman al menos # kcal, mejor unos cientos más.',
    '- The meals of each day add up to at least # kcal, better a few hundred more.',
  ],
} as const;

/** What the day must hold, as the device has worked it out; empty where it binds nothing. */
export function _hardTargetsBlock(dailyTargets: unknown): string {
  // The argument may be anything, so each amount is checked on its own through `target` before it
  // gets a sentence.
  const day = recordOr(dailyTargets);
  // Gives the sentence with the rounded amount in place of '#', or '' when `target` refuses the
  // value. A proteinG of 143.6 gives "protein ≈ 144 g", while 0, NaN or the text "144" gives ''.
  // Only the first '#' is replaced, so a sentence can hold just one.
  const line = (value: unknown, es: string, en: string) => {
    const amount = target(value);
    return amount === null ? '' : pick(es, en).replace('#', String(round(amount)));
  };
  // Drops the empty strings, so that an unknown amount leaves neither a stray comma nor a blank
  // line behind.
  const lines = (...all: string[]) => all.filter(Boolean);
  // isLeast names the wording for the energy: "carrying" and "nursing" turn it into a minimum, and
  // a value that isn't a key of ENERGY falls back to the exact figure.
  const [es, en] = own<readonly [string, string]>(ENERGY, day.isLeast) ?? ENERGY.exact;
  // With protein and carbs known but no fat, this reads "protein ≈ 144 g, carbs ≈ 200 g". With
  // none of them it is '', and the sentence about grams below drops out with it.
  const grams = lines(
    line(day.proteinG, 'proteína ≈ # g', 'protein ≈ # g'),
    line(day.fatG, 'grasa ≈ # g', 'fat ≈ # g'),
    line(day.carbG, 'carbohidratos ≈ # g', 'carbs ≈ # g'),
  ).join(', ');
  // These are the amounts that decide whether there is a block at all: energy, grams and the
  // ceiling for net carbs.
  const binding = lines(
    line(day.kcal, es, en),
    grams &&
      pick(
        `- Gramos al día, lo más cerca posible: ${grams}. Los porcentajes de macroTargets les corresponden.`,
        `- Daily grams, as close as possible: ${grams}. The percentages of macroTargets match them.`,
      ),
    line(
      day.netCarbCeilingG,
      '- Carbohidratos netos: nunca más de # g al día. Cada comida tiene tan pocos que el día queda por debajo. Va antes que todo lo demás, salvo las alergias.',
      '- Net carbs: never more than # g a day. Each meal has so few that the day stays under it. This comes before everything except allergies.',
    ),
  );
  // Fiber, added sugar and sodium are added only after this test, so they never make a block by
  // themselves: a day with nothing but sodiumMg 2000 gives ''.
  if (!binding.length) return '';
  return lines(
    pick(
      'OBJETIVOS DIARIOS OBLIGATORIOS (restricción dura — REEMPLAZAN cualquier objetivo que inventarías):',
      'MANDATORY DAILY TARGETS (hard constraint — these REPLACE any target you would invent):',
    ),
    ...binding,
    line(day.fiberG, '- Fibra: al menos # g al día.', '- Fiber: at least # g a day.'),
    line(day.addedSugarG, '- Azúcar añadido: menos de # g al día.', '- Added sugar: under # g a day.'),
    line(day.sodiumMg, '- Sodio: alrededor de # mg al día o menos.', '- Sodium: around # mg a day or less.'),
  ).join('\n');
}

/** What the days must hold on which the person trains: "lun 2500 kcal (proteína 144 g, …)". */
function trainingDaysLine(days: MealPlanRequest['trainingDays'] = {}): string {
  // Unlike the daily targets, these amounts are neither rounded nor checked, so they have to
  // arrive complete and ready to print. The days keep the order of the object's keys.
  const amounts = Object.entries(days).map(([day, { kcal, proteinG, fatG, carbG }]) =>
    pick(
      `${day} ${kcal} kcal (proteína ${proteinG} g, grasa ${fatG} g, carbohidratos ${carbG} g)`,
      `${day} ${kcal} kcal (protein ${proteinG} g, fat ${fatG} g, carbs ${carbG} g)`,
    ),
  );
  if (!amounts.length) return '';
  // Days are parted by semicolons because the amounts within one day already contain commas.
  return `${pick(
    '- Los días que entreno, estas cantidades en lugar de las de arriba:',
    '- On the days I train, these amounts instead of those above:',
  )} ${amounts.join('; ')}.`;
}

/**
 * Functions, so that the language is chosen when the prompt is built. The keys are also the values
 * that planPrompt accepts as request.budget, so a level added here is accepted there too.
 */
const BUDGETS = {
  low: () =>
    pick(
      'BAJO: solo ingredientes económicos y de temporada; NADA premium (salmón, frutos rojos importados, cortes caros).',
      'LOW: only cheap, in-season ingredients; NOTHING premium (salmon, imported berries, expensive cuts).',
    ),
  medium: () => pick('MEDIO: equilibrio coste/variedad.', 'MEDIUM: balance cost/variety.'),
  high: () => pick('ALTO: variedad amplia, sin límite de coste.', 'HIGH: wide variety, no cost limit.'),
};

/**
 * Gives null for anything but a whole number from 1 to 5, so 6 or 2.5 leads to a prompt that
 * doesn't fix the number of meals.
 */
const mealCount = (value: unknown) => oneOf(readNumber(value), [1, 2, 3, 4, 5], null);

/** The request in words. `withIngredients` is off for a second try: a long list confuses some models. */
export function planPrompt(
  request: MealPlanRequest,
  avoided: string,
  { withIngredients = true } = {},
): string {
  // A budget that matches no key becomes null, and its sentence is then left out instead of
  // assuming a level.
  const budget = oneOf(request.budget, Object.keys(BUDGETS) as (keyof typeof BUDGETS)[], null);
  const meals = mealCount(request.mealsPerDay);
  // Used only in the sentence guarded by `meals &&`, so what comes out for null never reaches the
  // prompt.
  const slots = mealSlotsFor(meals).join(', ');
  // Ties a sentence to the field it speaks of, so that a rule such as the one on the eating window
  // depends on that window's value. The wording is handed to `told` as a function.
  const rule = (value: unknown, es: string, en: string) => told(value, () => pick(es, en));
  // The allergies are taken from `avoided`, which the caller has to put into words first, and not
  // from request.restrictions. An empty `avoided` is written as "none", so the first rule below
  // has a fact to refer to. request.health gets no label here and must therefore come as a
  // finished line.
  const facts = [
    fact(pick('Tipo de dieta', 'Diet type'), request.diet),
    fact(pick('Objetivo', 'Goal'), request.goal),
    fact(pick('Personas/porciones', 'People/servings'), request.people),
    fact(pick('Gustos/preferencias', 'Tastes/preferences'), request.tastes),
    withIngredients
      ? fact(
          pick('Ingredientes que tengo o quiero usar', 'Ingredients I have or want to use'),
          request.ingredients,
        )
      : null,
    fact(pick('Alergias y restricciones', 'Allergies and restrictions'), avoided || pick('ninguna', 'none')),
    fact(pick('Alimentos que no quiero', 'Foods I don’t want'), request.dislikes),
    fact(pick('Ventana para comer', 'Eating window'), request.eatingWindow),
    fact(
      pick('Presupuesto para la compra de la semana', 'Budget for the week’s groceries'),
      request.weeklyBudget,
    ),
    fact(pick('Condiciones de salud', 'Health conditions'), request.conditions),
    request.health ?? null,
    fact(pick('Platos de semanas anteriores', 'Dishes of previous weeks'), request.avoidRepeats),
  ];
  // Entries that are null, empty or otherwise falsy are filtered out, and the rest is joined by
  // spaces into one paragraph, so each entry has to be a full sentence. The order counts: the
  // self-check speaks of "these rules", which is why the week's own note stands before it.
  const rules = [
    pick(
      'REGLAS INVIOLABLES: lo que excluyen las alergias y restricciones aparece CERO veces, ni como traza ni como guarnición, y la dieta se respeta por completo. Si se rompe una, el plan no vale.',
      'INVIOLABLE RULES: what the allergies and restrictions rule out appears ZERO times, not even as traces or sides, and the diet is honoured completely. Breaking one makes the plan invalid.',
    ),
    rule(
      request.dislikes,
      'Nunca incluyas los alimentos que no quiero.',
      'Never include the foods I don’t want.',
    ),
    budget && `${pick('Presupuesto', 'Budget')} ${BUDGETS[budget]()}`,
    rule(
      request.eatingWindow,
      'Todas las comidas caben en la ventana para comer; nada fuera de ella.',
      'Every meal fits the eating window; nothing outside it.',
    ),
    rule(
      request.conditions,
      'Ten en cuenta las condiciones de salud y prefiere lo que les conviene (con diabetes, carbohidratos equilibrados y de índice glucémico bajo; con hipertensión, menos sodio). No es consejo médico.',
      'Consider the health conditions and favour what suits them (with diabetes balanced, low-glycaemic carbs; with hypertension less sodium). This is no medical advice.',
    ),
    rule(
      request.avoidRepeats,
      'Haz esta semana distinta: no repitas los platos de semanas anteriores y varía cocinas, proteínas y formas de cocinar.',
      'Make this week different: don’t repeat the dishes of previous weeks, and vary cuisines, proteins and cooking styles.',
    ),
    readText(request.weekNote),
    pick(
      'Antes de devolver, autovalida el plan contra estas reglas y regenéralo si alguna falla.',
      'Before returning, self-check the plan against these rules and regenerate if any fails.',
    ),
    meals &&
      pick(
        `Hago ${meals} comida(s) al día: rellena solo ${slots}; las demás son null. Toda la energía y los macros del día van en esas comidas.`,
        `I eat ${meals} meal(s) a day: fill only ${slots}; the others are null. The day’s full calories and macros go into those meals.`,
      ),
    pick('Diseña mi plan de comidas semanal.', 'Design my weekly meal plan.'),
    pick(
      'Cada plato, ingrediente y nota, en español: nada en inglés.',
      'Every dish name, ingredient and note in English.',
    ),
  ];
  // The training days say "instead of those above", so they have to come after the daily targets.
  const targets = [_hardTargetsBlock(request.dailyTargets), trainingDaysLine(request.trainingDays)];
  // The rules make one line and the targets follow on lines of their own; the second filter keeps
  // an empty target from leaving a blank line.
  return askAbout(facts, [rules.filter(Boolean).join(' '), ...targets].filter(Boolean).join('\n'));
}

/**
 * An addition for a request that covers only part of the week. The keys are written untranslated,
 * as they must come back in the JSON: "lun" and "mar" give "EXACTLY these keys: lun, mar". Pass at
 * least one day, as an empty list would leave the sentence without keys.
 */
export const onlyTheseDays = (days: readonly WeekdayKey[]) =>
  pick(
    `IMPORTANTE: genera SOLO estos días y devuelve un JSON con EXACTAMENTE estas claves: ${days.join(', ')}. No incluyas otros días.`,
    `IMPORTANT: generate ONLY these days and return a JSON with EXACTLY these keys: ${days.join(', ')}. Do not include other days.`,
  );
