/*
 * Sets out what the food hub can show: notices under `hero` and areas under `panels`, each built
 * from functions that turn the current state or the user's answers into text. A notice has a
 * `when`, whose truthy result means that it applies, and its `text` relies on that check having
 * passed. A panel has no such condition and gives an empty summary when there is nothing to tell.
 * The code keeps no state and draws nothing, so it depends entirely on the values passed in and on
 * the language at the time of the call.
 */
import { capitalise, facts } from '#/core/text';
import { MODULES } from '#/data/modules';
import { countWord } from '#/i18n/countWord';
import { getLang } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { dietStyleText, type FoodIntake } from '#/rules/food/diet';
import { restrictionLabel } from '#/rules/food/restrictions';
import type { FoodState } from '#/rules/meals/foodDay';
import { daysUntilExpiry, isExpired } from '#/rules/meals/pantry';
import { fmtMins } from '#/rules/meals/prep';
import type { SectionConfig } from '#/rules/profile/section';

/** Additional values that the areas show. */
type HubState = FoodState & {
  toBuy: number;
  saved: number;
  /** The minutes of the current cooking session, or else of the last one. */
  prepMinutes: number | null;
};

/** "3 comidas al día · vegetariana · sin gluten" */
export const tunedProfileText = (
  { mealsPerDay, dietStyle, restrictions }: FoodIntake,
  withRestrictions = true,
): string =>
  facts(
    mealsPerDay && t('foodHub.meals', { count: mealsPerDay }),
    dietStyle && dietStyleText(dietStyle, getLang()),
    withRestrictions &&
      restrictions.length > 0 &&
      t('foodHub.avoid', { labels: restrictions.map((key) => restrictionLabel(key, getLang())).join(', ') }),
  );

/**
 * Returns a function, so the name is picked when a title is asked for. Picking it while the module
 * loads would hold on to the language of that moment.
 */
const nameOf = (route: 'Pantry' | 'Recipes' | 'Shopping' | 'MealPrep') => () => pickText(MODULES[route]);

/** The notices and areas of the food section. */
export const FOOD_SECTION_CONFIG: SectionConfig<HubState, FoodIntake> = {
  maxHero: 2,
  hero: [
    {
      id: 'expiring',
      // Only the first item is looked at, so the list has to start with the one that expires
      // soonest. A missing day count is read as 1 and gives no notice, while 0 (today) and
      // negative counts do.
      when: ({ state }) => {
        const [first] = state.pantry.expiring;
        return first && (daysUntilExpiry(first) ?? 1) <= 0;
      },
      // The `!` holds only because `when` has already found a first item.
      text: ({ state }) => {
        const [first] = state.pantry.expiring;
        return t(isExpired(first!) ? 'foodHub.pantryPast' : 'foodHub.pantryToday', { name: first!.name });
      },
      icon: 'leaf-outline',
      urgency: 80,
      cta: { route: 'Pantry' },
    },
    {
      id: 'week',
      // Both 0 and a missing count are falsy, so a full week and an unknown one give no notice.
      when: ({ state }) => state.open,
      text: ({ state }) =>
        capitalise(t('foodHub.weekLine', { count: state.open!, words: countWord(state.open!) })),
      icon: 'calendar-outline',
      urgency: 60,
      cta: { route: 'Meals' },
    },
    {
      id: 'low',
      // The length is the condition itself: 0 hides the notice, and from 1 on `low[0]` exists for
      // the text below.
      when: ({ state }) => state.pantry.low.length,
      text: ({ state }) =>
        t('foodHub.low', { count: state.pantry.low.length, name: state.pantry.low[0]!.name }),
      icon: 'cart-outline',
      urgency: 40,
      cta: { route: 'Pantry' },
    },
    {
      id: 'tuned',
      // The text is its own condition, so an empty one gives no notice.
      when: ({ answers }) => tunedProfileText(answers),
      text: ({ answers }) => tunedProfileText(answers),
      icon: 'options-outline',
      urgency: 10,
    },
  ],
  panels: [
    {
      key: 'pantry',
      title: nameOf('Pantry'),
      summary: ({ state }) =>
        state.pantry.total ? t('foodHub.products', { count: state.pantry.total }) : '',
      icon: 'file-tray-stacked',
      relevance: 90,
      cta: { route: 'Pantry' },
    },
    {
      key: 'recipes',
      title: nameOf('Recipes'),
      summary: ({ state }) => (state.saved ? t('foodHub.saved', { count: state.saved }) : ''),
      icon: 'book',
      relevance: 80,
      cta: { route: 'Recipes' },
    },
    {
      key: 'shopping',
      title: () => t('shopping.title'),
      summary: ({ state }) => (state.toBuy ? t('foodHub.toTake', { count: state.toBuy }) : ''),
      icon: 'cart',
      relevance: 70,
      cta: { route: 'Shopping' },
    },
    {
      key: 'week',
      title: () => t('foodHub.week'),
      // Has three outcomes: 3 open gives the missing text, exactly 0 gives the full text, and a
      // missing value gives an empty summary. The strict comparison with 0 keeps "nothing open"
      // apart from "not known".
      summary: ({ state }) =>
        state.open
          ? t('foodHub.weekMissing', { count: state.open })
          : state.open === 0
            ? t('foodHub.weekFull')
            : '',
      icon: 'calendar',
      relevance: 60,
      cta: { route: 'Meals' },
    },
    {
      key: 'diary',
      title: () => t('foodHub.diary'),
      // Names just the meals marked as done, in the order of the day's list.
      summary: ({ state }) => listed(state.meals.filter(({ done }) => done).map(({ name }) => name)),
      icon: 'restaurant',
      relevance: 50,
      cta: { route: 'FoodDiary' },
    },
    {
      key: 'prep',
      title: nameOf('MealPrep'),
      // Null and 0 minutes both give an empty summary.
      summary: ({ state }) => (state.prepMinutes ? fmtMins(state.prepMinutes) : ''),
      icon: 'fast-food',
      relevance: 40,
      cta: { route: 'MealPrep' },
    },
  ],
};
