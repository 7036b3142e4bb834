import { WEEKDAYS } from '#/core/days';
import { clamp, listOr, readAmount, recordOr, round, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { isEN } from '#/i18n/language';
import { t, tx } from '#/i18n/t';
import { readMealCell } from '#/rules/meals/dish';
import { splitItems } from '#/rules/meals/macros';
import { addQty, parseQty } from '#/rules/meals/quantity';
import { recipeOfSaved, toBuy } from '#/rules/meals/recipes';
import type { DayMeals, MealPlanCell, SavedRecipe, WeeklyMealPlan } from '#/rules/meals/record';
import { categorize, groceryName, type IncomingItem, mergeIntoList, normalize } from '#/rules/meals/shopping';
import { readExercisePlan } from '#/rules/training/day';
import { focusLabelFor, weeklySplit } from '#/rules/training/engine';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { weekdaysFor } from '#/rules/training/weekdays';
import type { PlanInputs } from './inputs';
import type { SavedPlan, SavedPlanSection } from './record';
import { makePlan, PLAN_KINDS } from './saved';

// What an AI answers, made into the records of a week.

const hasDish = (day: DayMeals) => Object.values(day).some(Boolean);

/** An AI's week with these meal slots. Days that it left out repeat those it gave; null where it gave none. */
export function weekOfMeals(answer: unknown, slots: readonly string[]): WeeklyMealPlan | null {
  const days = WEEKDAYS.map((day): DayMeals => {
    const dishes = recordOr(recordOr(answer)[day]);
    return Object.fromEntries(slots.map((slot) => [slot, readMealCell(dishes[slot])]));
  });
  const given = days.filter(hasDish);
  if (!given.length) return null;
  return Object.fromEntries(
    WEEKDAYS.map((day, at) => [day, hasDish(days[at]!) ? days[at]! : { ...given[at % given.length]! }]),
  ) as unknown as WeeklyMealPlan;
}

const dishesOf = (week: WeeklyMealPlan): MealPlanCell[] =>
  WEEKDAYS.flatMap((day) => Object.values(week[day] ?? {}).flatMap((dish) => dish ?? []));

type Needed = { name: string; qty?: number | null; unit?: string | null };

/** What so many people need of a recipe; where nobody knows for how many it is written, no amount is said. */
function shareOf({ qty, unit, name }: Needed, servings: number | undefined, people: number): Needed {
  if (!qty || !servings) return { name };
  const share = (qty * people) / servings;
  // 300 g, not 0.3 kg.
  const inWords = addQty({ qty: 0, unit }, { qty: unit === 'u' ? Math.ceil(share) : share, unit });
  return { name, ...(inWords ?? { unit, qty: round(share, 2) }) };
}

/** "200 g" of an ingredient that a dish, or the user's recipe for it, knows by weight, else what its words say. */
function ingredientsOf(
  { name: dish, ingredientsDetailed, ingredients }: MealPlanCell,
  recipes: readonly SavedRecipe[],
  people: number,
): Needed[] {
  if (!ingredientsDetailed?.length) {
    const own = recipes.find(
      (recipe) =>
        fold(recipe.name) === fold(dish) &&
        recipe.ingredients === ingredients &&
        recipe.measures?.some(Boolean),
    );
    return own
      ? toBuy(recipeOfSaved(own).ingredients).map((need) => shareOf(need, own.servings, people))
      : splitItems(ingredients).map((line) => parseQty(line));
  }
  return ingredientsDetailed.map(({ name, grams }) => ({ name, qty: grams, unit: grams ? 'g' : null }));
}

/** What a week of dishes needs, each product once, and the dishes of which nobody knows what they are made of. */
export function groceriesOf(
  week: WeeklyMealPlan,
  recipes: readonly SavedRecipe[] = [],
  people = 1,
): { needs: IncomingItem[]; unknown: string[] } {
  const dishes = dishesOf(week).map((dish) => ({
    name: dish.name,
    ingredients: ingredientsOf(dish, recipes, people),
  }));
  const items = dishes.flatMap(({ ingredients }) =>
    ingredients.flatMap(({ name, qty, unit }) => {
      const product = groceryName(name);
      return normalize(product)
        ? [{ name: product, qty, unit, category: categorize(product), fromMeals: true }]
        : [];
    }),
  );
  const unknown = dishes.filter(({ ingredients }) => !ingredients.length).map(({ name }) => name);
  return {
    needs: mergeIntoList([], items).next.map(({ id: _, done: __, ...need }) => need),
    unknown: [...new Set(unknown)],
  };
}

// ---------- training ----------

export type TrainingWeek = {
  exercise: WeeklyExercisePlan;
  sections: SavedPlanSection[];
  days: number;
  split: string;
};

/** The week of an AI trainer; null where it has no day with exercises. */
export function weekOfTraining(
  answer: unknown,
  { training }: Pick<PlanInputs, 'training'>,
  equipment: readonly string[],
): TrainingWeek | null {
  const given = listOr(recordOr(answer).days)
    .map(recordOr)
    .filter((day) => listOr(day.exercises).length);
  if (!given.length) return null;
  const { daysPerWeek, sessions, split } = weeklySplit({ days: training.days });
  const days = sessions.map((session, at) => {
    const day = given[at % given.length]!;
    const focus = textOr(day.focus) || focusLabelFor(session.focus, isEN());
    return { ...day, focus, exercises: listOr(day.exercises) };
  });
  const isAtHome = equipment.every((item) => item === 'bodyweight');
  // A day that is repeated needs a place of its own.
  const places = weekdaysFor(
    days.map((day, at) => (at < given.length ? textOr((day as { day?: unknown }).day) : '')),
  );
  const week = Object.fromEntries(
    WEEKDAYS.map((weekday) => {
      const day = days[places.indexOf(weekday)] as Record<string, unknown> | undefined;
      if (!day) return [weekday, { type: 'rest' }];
      const exercises = listOr(day.exercises).map((item) =>
        typeof item === 'string' ? { name: item } : recordOr(item),
      );
      const minutes = readAmount(day.durationMin) || 9 * exercises.length;
      return [
        weekday,
        {
          type: isAtHome ? 'home' : 'gym',
          focus: day.focus,
          duration: clamp(round(minutes), 20, 90),
          blocks: exercises,
          warmup: day.warmup,
          finisher: day.finisher,
          planSource: 'miplan',
        },
      ];
    }),
  );
  const exercise = readExercisePlan(week);
  const sections = places.map((weekday, at) => ({
    heading: `${weekday} · ${days[at]!.focus}`,
    items: (exercise[weekday]?.blocks ?? []).map(({ name, sets, reps }) =>
      sets ? `${name} — ${sets}×${reps}` : name,
    ),
  }));
  const splitInWords = textOr(recordOr(answer).split) || tx(`miplan.split.${split}`);
  return { exercise, sections, days: daysPerWeek, split: splitInWords };
}

// ---------- the saved plans ----------

export const trainingPlanOf = ({ sections, days, split }: TrainingWeek): SavedPlan =>
  makePlan({
    kind: PLAN_KINDS.EXERCISE,
    title: t('miplan.saved.training'),
    meta: { split, daysPerWeek: t('miplan.saved.days', { count: days }) },
    sections,
  });

/**
 * The whole program in one page. It keeps the id of its training plan, so that a new program replaces both.
 */
export function programOf(
  { nutrition, fasting, training }: PlanInputs,
  exercisePlanId: string | null,
): SavedPlan {
  const { kcal, macros } = nutrition;
  const window = fasting.protocol === 'none' ? null : fasting.protocol;
  return makePlan({
    kind: PLAN_KINDS.PROGRAM,
    title: t(`miplan.goals.${nutrition.goal}`),
    meta: { exercisePlanId },
    sections: [
      {
        heading: t('miplan.saved.nutrition'),
        items: kcal
          ? [
              t('miplan.saved.energy', { kcal }),
              t('miplan.saved.grams', { protein: macros.proteinG, carbs: macros.carbG, fat: macros.fatG }),
            ]
          : [],
      },
      ...(window ? [{ heading: t('miplan.saved.fasting'), items: [window] }] : []),
      ...(exercisePlanId
        ? [{ heading: t('miplan.saved.training'), items: [t('miplan.saved.days', { count: training.days })] }]
        : []),
    ],
  });
}

/** The two parts of a plan that an AI writes. */
export type PlanPart = 'meals' | 'exercise';

/** Why no new week came back, or which part of it didn't. */
export const PLAN_PROBLEMS = [
  'empty',
  'network',
  'stopped',
  'unknown',
  'meals',
  'exercise',
  'injured',
  'unwell',
] as const;
export type PlanProblem = (typeof PLAN_PROBLEMS)[number];
