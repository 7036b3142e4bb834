import { recordOr, textOr } from '#/core/read';
import {
  TRAVEL_BUDGET_LEVEL,
  TRAVEL_FOODIE,
  TRAVEL_INTERESTS,
  TRAVEL_LODGING_TYPES,
  TRAVEL_MOBILITY,
  TRAVEL_OWN_OR_RENT,
  TRAVEL_PACE,
  TRAVEL_TRANSPORT,
  TRIP_STYLES,
  type TravelOption,
} from '#/data/travel/options';
import { t } from '#/i18n/t';
import type {
  QuestionnaireAnswers,
  QuestionnaireSpec,
  QuestionnaireStep,
} from '#/rules/questionnaire/engine';
import { rentalsNear, topRatedNear } from '#/services/places';

const choices = (options: readonly TravelOption[]) =>
  options.map(({ id, labelKey, hintKey, icon }) => ({
    value: id,
    label: t(labelKey),
    hint: hintKey && t(hintKey),
    icon,
  }));

const one = (
  id: string,
  q: string,
  options: readonly TravelOption[],
  more: Partial<QuestionnaireStep> = {},
): QuestionnaireStep => ({ id, type: 'single', q, options: choices(options), ...more });

const cityOf = (answers: QuestionnaireAnswers) => textOr(answers.dest);

/** Questions about preferences. Each answer is stored in a field of the trip. */
export const tasteQuestions = (): QuestionnaireStep[] => [
  {
    id: 'interests',
    type: 'chips',
    optional: true,
    q: ({ travelers }) => t(Number(travelers) > 1 ? 'travel.ask.interestsMany' : 'travel.ask.interests'),
    help: t('travel.ask.interestsHelp'),
    options: choices(TRAVEL_INTERESTS),
  },
  one('tripStyle', t('travel.ask.tripStyle'), TRIP_STYLES, { optional: true }),
  one('pace', t('travel.ask.pace'), TRAVEL_PACE, { optional: true, help: t('travel.ask.paceHelp') }),
  one('foodieLevel', t('travel.ask.foodie'), TRAVEL_FOODIE, { optional: true }),
  one('budgetLevel', t('travel.ask.budget'), TRAVEL_BUDGET_LEVEL, { optional: true }),
  one('mobility', t('travel.ask.mobility'), TRAVEL_MOBILITY, { optional: true }),
];

/** The questions of the travel assistant, one per page. */
export const tripQuestions = (): QuestionnaireSpec => ({
  id: 'tripAssistant',
  steps: [
    {
      id: 'dest',
      type: 'text',
      isShort: true,
      q: t('travel.ask.dest'),
      help: t('travel.ask.destHelp'),
      placeholder: t('travel.form.destPlaceholder'),
    },
    {
      id: 'dates',
      type: 'single',
      q: t('travel.ask.start'),
      help: t('travel.ask.endHelp'),
      validate: (dates) => Boolean(recordOr(dates).start),
    },
    {
      id: 'travelers',
      type: 'number',
      q: t('travel.ask.travelers'),
      help: t('travel.ask.travelersHelp'),
      defaultValue: 1,
    },
    ...tasteQuestions(),
    one('transport', t('travel.ask.transport'), TRAVEL_TRANSPORT),
    one('ownOrRent', t('travel.ask.ownOrRent'), TRAVEL_OWN_OR_RENT, {
      showIf: ({ transport }) => transport === 'car',
    }),
    {
      id: 'rentals',
      type: 'text',
      optional: true,
      q: t('travel.ask.rentals'),
      help: t('travel.ask.rentalsHelp'),
      showIf: ({ transport, ownOrRent }) => transport === 'car' && ownOrRent === 'rent',
      prefetch: (answers) => rentalsNear({ city: cityOf(answers), limit: 6 }),
    },
    one('lodging', t('travel.ask.lodging'), TRAVEL_LODGING_TYPES),
    {
      id: 'area',
      type: 'text',
      isShort: true,
      optional: true,
      q: t('travel.ask.area'),
      help: t('travel.ask.areaHelp'),
      placeholder: t('travel.ask.areaPlaceholder'),
      prefetch: (answers) => topRatedNear({ city: cityOf(answers), limit: 8 }),
    },
  ],
});
