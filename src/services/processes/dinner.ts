/*
 * Turns the answers about a dinner into a plan of things to buy, perhaps an expense and a place in
 * the meal plan, and an agenda event. The dish, the guests and the date are settled first, each
 * with a fallback, because the ingredient lookup needs the first two. That lookup is the one wait,
 * and its result feeds both the shopping items and the meal plan entry. Deeds are only described
 * here, not carried out.
 */
import { dayKey, dayOf, daysBetween } from '#/core/days';
import { readNumber } from '#/core/read';
import { pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { momentOf } from '#/rules/agenda/record';
import { splitItems } from '#/rules/meals/macros';
import { aiModifyMealIngredients } from '#/services/ai/prompts/kitchen';
import { count, deed, nextEvening, type ProcessBlueprint, picked, tried, word } from './blueprint';
import { atTable, choices, question } from './questions';

const MOST_INGREDIENTS = 14;

/**
 * A failed lookup goes on as an empty text instead of an exception, so the caller has to cope with
 * a list that holds nothing useful.
 */
async function ingredientsFor(dish: string, guests: number): Promise<string[]> {
  const answer = await tried(() =>
    aiModifyMealIngredients({
      name: dish,
      ingredients: '',
      request: pick(
        `Lista los ingredientes con cantidades aproximadas para preparar "${dish}" para ${guests} persona(s).`,
        `List the ingredients with rough amounts to make "${dish}" for ${guests} people.`,
      ),
    }),
  );
  // Each item becomes a shopping deed of its own, so this cap also bounds the length of the plan.
  return splitItems(answer?.ingredients ?? '').slice(0, MOST_INGREDIENTS);
}

export const dinner = (currency: string): ProcessBlueprint => ({
  id: 'dinner',
  title: t('process.bp.dinner.title'),
  modules: ['ComidasTab', 'Shopping', 'Agenda', 'Budget'],
  steps: [
    question('dinner', 'dish', 'text', { isShort: true }),
    question('dinner', 'guests', 'number', { min: 1, max: 40, presets: [2, 4, 6, 8], defaultValue: 4 }),
    question('dinner', 'when', 'date', { mode: 'datetime', optional: true, defaultValue: nextEvening() }),
    question('dinner', 'shop', 'multi', {
      options: choices('dinner.shop', ['main', 'sides', 'drinks', 'dessert']),
      optional: true,
    }),
    question('dinner', 'budget', 'number', { min: 0, suffix: currency, optional: true }),
  ],
  async generate(answers) {
    const dish = word(answers.dish, t('process.bp.dinner.fallback.dish'));
    const guests = count(answers.guests, 2);
    // A missing answer reads as an empty text, which is why || is used here and not ??.
    const date = word(answers.when) || nextEvening();
    // A date that can't be read counts as today for the meal plan, while the agenda event still
    // gets the answer as it stands.
    const day = dayOf(momentOf(date)) ?? dayKey();
    // Negative for a day already past, so the meal plan check below needs its lower bound as well
    // as the upper one.
    const daysAway = daysBetween(dayKey(), day);
    const cost = readNumber(answers.budget) ?? 0;
    const ingredients = await ingredientsFor(dish, guests);
    const groups = picked(answers.shop);
    // The ingredients win over the chosen groups. With no ingredients and no group chosen, one
    // item remains: the dish with the text for "main".
    const toBuy = ingredients.length
      ? ingredients
      : (groups.length ? groups : ['main']).map(
          (group) => `${dish}: ${tx(`process.bp.dinner.shop.${group}`)}`,
        );
    return {
      title: dish,
      summary: atTable(guests),
      path: [
        ...toBuy.map((name) => deed('shopping.addItem', { name })),
        ...(cost > 0
          ? [
              deed('budget.addExpense', {
                amount: cost,
                category: 'comida',
                note: t('process.bp.dinner.event', { dish }),
              }),
            ]
          : []),
        // The meal plan holds one week: a later dinner would take the place of this Saturday's.
        ...(daysAway >= 0 && daysAway < 7
          ? [
              deed('mealplan.modifyMeal', {
                name: dish,
                slot: 'dinner',
                day,
                ingredients: ingredients.join(', '),
              }),
            ]
          : []),
        deed('agenda.addEvent', {
          title: t('process.bp.dinner.event', { dish }),
          date,
          category: 'activity',
        }),
      ],
    };
  },
});
