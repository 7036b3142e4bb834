import { own, readList, readText, recordOr, textList, textOr } from '#/core/read';
import { facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { catalogPromptContext, detectedConflictsBlock, mixingCheck } from '#/rules/assistant/care/mixing';
import { avoidedIn } from '#/rules/food/avoided';
import { foodIntakeOf } from '#/rules/food/diet';
import { targetsForChoice } from '#/rules/food/targets';
import type { ShoppingItem, WeeklyMealPlan } from '#/rules/meals/record';
import { categorize, missingOn, readShoppingItem } from '#/rules/meals/shopping';
import { DAILY_MEALS } from '#/rules/meals/slots';
import { cookedFor, peopleAtHome } from '#/rules/meals/week';
import { weekOfMeals } from '#/rules/plan/compose';
import type { MiPlanIntake, SavedPlanSection } from '#/rules/plan/record';
import { avoidedThings } from '#/rules/profile/avoids';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import { optionsOf, type QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { GEMINI_PRESET, orFailure, promptCall } from '#/services/ai/ask';
import { avoidedFood } from '#/services/ai/avoidedFood';
import { askAbout, fact } from '#/services/ai/facts';
import { inAppLanguage, jsonPrompt, wishesCount } from '#/services/ai/jsonPrompt';
import { eatersFact, healthFact, heedLimits } from '#/services/ai/person';
import { aiMealPlanAdvanced } from '#/services/ai/prompts/mealPlan';
import { aiTrainerPlan } from '#/services/ai/prompts/training';
import { AIError } from '#/services/ai/transport';
import { chosenIn, type WizardDefinition, type WizardKey } from './catalogue';

/** What a guide has written: a plan to follow, things to buy, or a week of dishes. */
export type Written = { notes?: string } & (
  | { kind: 'plan'; sections: SavedPlanSection[]; steps: string[] }
  | { kind: 'shopping'; items: ShoppingItem[] }
  | { kind: 'week'; week: WeeklyMealPlan }
);

/** For whom it is written, and what must not be proposed to them. */
export type WrittenFor = { safeProfile: UserProfile | null; limits: Limits };

type Write = (
  wizard: WizardDefinition,
  answers: QuestionnaireAnswers,
  person: WrittenFor,
) => Promise<Written>;

/** The answer, or the reason why there is nothing to show. */
function orNothing<T>(result: T | null | undefined, reason = t('guides.nothing')): T {
  if (!result) throw new AIError(reason);
  return result;
}

/** Every question with what was answered. Options go in by their ids, which say the same in both languages. */
const answered = ({ steps }: WizardDefinition, answers: QuestionnaireAnswers) =>
  steps.map(({ id, q }) => fact(textOr(q).replace(/[¿?]/g, ''), chosenIn(answers, id)));

/** The options chosen in a step, in the user's words. */
const labels = ({ steps }: WizardDefinition, answers: QuestionnaireAnswers, id: string) =>
  optionsOf(steps.find((step) => step.id === id) ?? {})
    .filter(({ value }) => chosenIn(answers, id).includes(String(value)))
    .map(({ label }) => label);

// ---------- routines ----------

type Routine = Extract<WizardKey, 'selfcare' | 'hair' | 'body'>;

const ROUTINES: Record<Routine, () => string> = {
  selfcare: () =>
    pick(
      'Escribes rutinas de cuidado facial: una sección para la mañana y otra para la noche, y otra para lo que no toca a diario.',
      'You write skincare routines for the face: one section for the morning, one for the night, and one for what isn’t for every day.',
    ),
  hair: () =>
    pick(
      'Escribes rutinas de cabello: una sección para los días de lavado, con los días que tocan, y otra para los demás.',
      'You write hair routines: one section for wash days, naming the days, and one for the others.',
    ),
  body: () =>
    pick(
      'Escribes rutinas para la piel del cuerpo: una sección para la ducha, otra para después y otra para la exfoliación, con sus días.',
      'You write routines for the skin of the body: one section for the shower, one for after it and one for exfoliation, with its days.',
    ),
};

/** Which answer names the products that somebody uses. */
const PRODUCTS: Partial<Record<WizardKey, string>> = { selfcare: 'currentProducts', body: 'notes' };

const routinePrompt = (key: Routine) =>
  jsonPrompt({
    task: ROUTINES[key](),
    answer: {
      sections: [
        {
          heading: pick(
            'cuándo, en pocas palabras: "Por la mañana"',
            'when, in a few words: "In the morning"',
          ),
          steps: [
            pick(
              'un paso: qué, dónde y cuánto, en 60 caracteres como mucho',
              'one step: what, where and how much, in at most 60 characters',
            ),
          ],
        },
      ],
    },
    rules: [
      pick(
        'De 2 a 4 secciones, con tantos pasos como tiempo quiere dedicar la persona. El orden es el de uso.',
        '2 to 4 sections, with as many steps as the time the person wants to spend. They stand in the order of use.',
      ),
      pick(
        'Nombra tipos de producto y activos, nunca marcas. Lo que ya usa va primero, si le conviene.',
        'Name kinds of products and actives, never brands. What the person already uses comes first, if it suits them.',
      ),
      pick(
        'Un solo activo nuevo, con prueba antes en una zona pequeña. Con piel o cuero cabelludo sensible, lo más suave.',
        'Only one new active, tried on a small area first. For a sensitive skin or scalp, the gentlest way.',
      ),
      pick(
        'Retinoides, hidroquinona y minoxidil nunca en el embarazo ni la lactancia; antes de los 20 años, solo con médico. Nada que necesite receta, salvo que ya lo use.',
        'Retinoids, hydroquinone and minoxidil never in pregnancy or while breastfeeding; under 20 only with a doctor. Nothing that needs a prescription, unless already in use.',
      ),
      pick(
        'Ningún diagnóstico. Con heridas, dolor, una mancha que cambia o una caída repentina, el primer paso es ir al dermatólogo.',
        'No diagnosis. With wounds, pain, a spot that changes or sudden hair loss, the first step is to see a dermatologist.',
      ),
      wishesCount(),
      inAppLanguage(),
    ],
  });

const readSection = (section: Record<string, unknown>): SavedPlanSection | null => {
  const items = textList(section.steps);
  return items.length ? { heading: textOr(section.heading, '', 80).replace(/:$/, ''), items } : null;
};

const writeRoutine: Write = async (wizard, answers, { limits }) => {
  const key = wizard.key as Routine;
  const products = PRODUCTS[key] && chosenIn(answers, PRODUCTS[key]).join();
  const sections = await promptCall({
    ...GEMINI_PRESET,
    system: [routinePrompt(key), key !== 'hair' && catalogPromptContext()].filter(Boolean).join('\n\n'),
    prompt: askAbout(
      [...answered(wizard, answers), await healthFact()],
      [
        products !== undefined && detectedConflictsBlock(products),
        pick('Crea la rutina.', 'Build the routine.'),
      ]
        .filter(Boolean)
        .join('\n\n'),
    ),
    maxTokens: 2400,
    read: (answer) => {
      const read = readList(recordOr(answer).sections, readSection);
      return read.length ? read : null;
    },
  });
  const written = orNothing(sections);
  // The warning is a section to read, not a step to tick off every day.
  const steps = written.flatMap(({ items }) => items);
  const check = mixingCheck(products ?? '', { isPregnant: limits.isPregnant, routine: steps.join(', ') });
  return {
    kind: 'plan',
    steps,
    sections: check ? [...written, check] : written,
  };
};

// ---------- training ----------

const writeTraining: Write = async (wizard, answers) => {
  const only = (id: string) => chosenIn(answers, id).join();
  const plan = recordOr(
    await aiTrainerPlan({
      equipment: labels(wizard, answers, 'equipment'),
      sessionMinutes: only('time'),
      daysPerWeek: only('days'),
      experience: only('level'),
      focus: labels(wizard, answers, 'goal'),
      limitations: only('limitations'),
    }),
  );
  const days = readList(plan.days, (day): SavedPlanSection | null => {
    const items = readList(day.exercises, ({ name, sets, reps }) => {
      const [count, times] = [sets, reps].map((value) => readText(String(value ?? '')));
      return readText(name) && facts(readText(name), count && times ? `${count} × ${times}` : times);
    });
    return items.length ? { heading: facts(readText(day.day), readText(day.focus)), items } : null;
  });
  const advice = textList([plan.progression, plan.notes]);
  return {
    kind: 'plan',
    steps: [],
    sections: [
      ...orNothing(days.length ? days : null),
      ...(advice.length ? [{ heading: t('guides.advice'), items: advice }] : []),
    ],
  };
};

// ---------- food ----------

/** What the food rules call it. */
const AVOIDED: Record<string, string> = { gluten_free: 'gluten', dairy_free: 'milk' };
/** For an answer, the ways to eat that it stands for. */
const STYLES: Record<string, readonly string[]> = {
  vegetarian: ['vegetarian'],
  vegan: ['vegan'],
  low_carb: ['lowCarb', 'keto'],
};
const MANY = 5;

type TellingOfFood = Parameters<typeof peopleAtHome>[0] & {
  profile: UserProfile | null;
  miplanIntake: MiPlanIntake | null;
};

/** What the guides for food open with: how somebody eats, and for how many they cook, they have told already. */
export function toldOfFood(
  { steps }: WizardDefinition,
  { profile, miplanIntake, children }: TellingOfFood,
): QuestionnaireAnswers {
  const asked = steps.find(({ id }) => id === 'restrictions');
  if (!asked) return {};
  const avoided = avoidedThings(profile, miplanIntake);
  const style = foodIntakeOf(profile).dietStyle ?? miplanIntake?.dietStyle ?? '';
  const restrictions = optionsOf(asked)
    .map(({ value }) => String(value))
    .filter((key) => avoided.includes(own(AVOIDED, key) ?? '') || own(STYLES, key)?.includes(style));
  const people = peopleAtHome({ profile, children });
  return {
    ...(restrictions.length && { restrictions }),
    ...(people > 1 && { people: people < MANY ? String(people) : `${MANY}+` }),
  };
}

function foodOf(wizard: WizardDefinition, answers: QuestionnaireAnswers) {
  const chosen = chosenIn(answers, 'restrictions');
  return {
    avoided: chosen.flatMap((key) => AVOIDED[key] ?? []),
    diet: labels(wizard, answers, 'restrictions').join(', ') || null,
  };
}

const writeShopping: Write = async (wizard, answers) => {
  const avoided = await avoidedFood(foodOf(wizard, answers).avoided);
  const list = await promptCall({
    ...GEMINI_PRESET,
    system: jsonPrompt({
      task: pick(
        'Escribes la lista de la compra de una casa: lo que hace falta para comer bien esos días, sin sobras.',
        'You write a household’s shopping list: what it takes to eat well on those days, with nothing left over.',
      ),
      answer: {
        items: [
          {
            name: pick('producto, como se compra', 'product, as it is bought'),
            qty: pick('cantidad con su unidad: "500 g", "6"', 'amount with its unit: "500 g", "6"'),
          },
        ],
        notes: pick('un consejo, en una frase', 'one tip, in one sentence'),
      },
      rules: [
        pick(
          'Como mucho 35 productos, cada uno una vez, sin marcas.',
          'At most 35 products, each of them once, without brands.',
        ),
        heedLimits(),
        wishesCount(),
        inAppLanguage(),
      ],
    }),
    prompt: askAbout(
      [
        ...answered(wizard, answers),
        fact(pick('Alergias y restricciones', 'Allergies and restrictions'), avoided.text),
        await eatersFact(),
      ],
      pick('Escribe la lista.', 'Write the list.'),
    ),
    maxTokens: 2600,
    read: (answer) => {
      const { items, notes } = recordOr(answer);
      const read = (Array.isArray(items) ? items : []).flatMap((item) => readShoppingItem(item) ?? []);
      const safe = missingOn([], read).filter(({ name }) => !avoidedIn(avoided, name).length);
      return safe.length ? { items: safe, notes: textOr(notes, '', 300) } : null;
    },
  });
  const { items, notes } = orNothing(list);
  return {
    kind: 'shopping',
    notes,
    items: items.map((item) => ({ ...item, category: categorize(item.name), fromAI: true })),
  };
};

const writeMeals: Write = async (wizard, given, { safeProfile, limits }) => {
  const isUnsafe = limits.keepsWeight && chosenIn(given, 'goal').includes('lose');
  const answers = isUnsafe ? { ...given, goal: 'maintain' } : given;
  const loses = chosenIn(answers, 'goal').includes('lose');
  const { avoided, diet } = foodOf(wizard, answers);
  const label = (id: string) => labels(wizard, answers, id).join(', ');
  const request = {
    diet,
    restrictions: avoided,
    people: chosenIn(answers, 'people').join(),
    goal: label('goal'),
    tastes: facts(label('cuisine'), `${pick('para cocinar', 'to cook')}: ${label('time')}`),
    dislikes: chosenIn(answers, 'avoid').join(),
    dailyTargets: targetsForChoice(safeProfile, limits, {
      primaryGoal: loses ? 'loseFat' : 'maintain',
      // None of the diets to choose from changes the share of carbohydrate.
      dietStyle: 'balanced',
    }),
  };
  const plan = await orFailure((onFailure) => aiMealPlanAdvanced(request, onFailure));
  const week = orNothing(weekOfMeals(plan, DAILY_MEALS), t('guides.noDish'));
  return { kind: 'week', week: cookedFor(week, request.people), notes: textOr(plan?.notes) };
};

const WRITERS: Record<WizardKey, Write> = {
  exercise: writeTraining,
  shopping: writeShopping,
  meals: writeMeals,
  selfcare: writeRoutine,
  hair: writeRoutine,
  body: writeRoutine,
};

/** Writes what a guide was asked for. What fails, and what can't be read, is thrown with words for the user. */
export const writeGuide: Write = (wizard, answers, person) => WRITERS[wizard.key](wizard, answers, person);
