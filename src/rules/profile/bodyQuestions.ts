import { isGiven, recordOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { RESTRICTION_KEYS } from '#/data/food/restrictions';
import { figure } from '#/i18n/figure';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { fmtWeight, type UnitSystem, weightUnit } from '#/i18n/units';
import { restrictionLabel } from '#/rules/food/restrictions';
import { newAnswers, type QuestionnaireAnswers, type QuestionnaireStep } from '#/rules/questionnaire/engine';
import { firstDoubt } from './plausible';
import { EXPERIENCES, JOB_ACTIVITIES, PRIMARY_GOALS, SEXES, type UserProfile } from './record';

const MEASURES = ['age', 'heightCm', 'weightKg', 'goalWeightKg'] as const;
export type Measures = { units: UnitSystem } & Partial<Record<(typeof MEASURES)[number], number>>;

/** The figures of a body as they were answered; metric units until others are chosen. */
export const measuresOf = ({ measures }: QuestionnaireAnswers): Measures => {
  const said = recordOr(measures);
  return { ...said, units: said.units === 'imperial' ? 'imperial' : 'metric' };
};

/** From this age on nobody is asked about pregnancies and periods. */
const PAST_PERIODS = 60;
export const mayHavePeriods = (answers: QuestionnaireAnswers): boolean =>
  (measuresOf(answers).age ?? 0) < PAST_PERIODS;

/** Somebody who wants to stay as they are has no weight to reach. */
const wantsChange = ({ primaryGoal }: QuestionnaireAnswers) => primaryGoal !== 'maintain';

const ACTIVITY_ICONS = ['desktop', 'walk', 'bicycle', 'barbell', 'flame'];
const GOAL_ICONS = ['trending-down', 'remove', 'barbell', 'sync'];
const SEX_ICONS = ['female', 'male', 'transgender'];
const RATES = { 0.25: 'rateSlow', 0.5: 'rateSteady', 0.75: 'rateFast' } as const;
export const DIETS = ['balanced', 'highProtein', 'mediterranean', 'vegetarian', 'vegan', 'keto'] as const;

const outlined = (icons: readonly string[], at: number) => `${icons[at]}-outline`;

/** Like `fmtWeight`, but with two decimals: 0.25 kg a week isn't 0.3. */
const paceText = (kg: number, units: UnitSystem) =>
  units === 'imperial' ? fmtWeight(kg, units) : `${figure(kg)} ${weightUnit(units)}`;

/** What daily targets need to know of a body, on one page. It is answered with the fields of the profile. */
export const measuresStep = (more: Partial<QuestionnaireStep> = {}): QuestionnaireStep => ({
  id: 'measures',
  type: 'measures',
  optional: true,
  q: () => t('onboarding.measuresQ'),
  help: () => t('onboarding.measuresHelp'),
  doubt: (answers) => firstDoubt(measuresOf(answers)),
  ...more,
});

/** Everything that food and training are fitted to. */
export const bodySteps = (): QuestionnaireStep[] => [
  {
    id: 'sex',
    type: 'single',
    optional: true,
    q: () => t('onboarding.sexQ'),
    help: () => t('onboarding.sexHelp'),
    options: () =>
      SEXES.map((value, at) => ({
        value,
        label: t(`profile.opt.sex.${value}`),
        icon: outlined(SEX_ICONS, at),
      })),
  },
  {
    id: 'primaryGoal',
    type: 'single',
    optional: true,
    q: () => t('onboarding.goalQ'),
    options: () =>
      PRIMARY_GOALS.map((value, at) => ({
        value,
        label: t(`profile.opt.goal.${value}`),
        icon: outlined(GOAL_ICONS, at),
      })),
  },
  measuresStep({ options: (answers) => (wantsChange(answers) ? ['goalWeightKg'] : []) }),
  {
    id: 'goalRateKgPerWeek',
    type: 'single',
    optional: true,
    showIf: wantsChange,
    q: () => t('onboarding.rateQ'),
    help: () => t('onboarding.rateHelp'),
    options: (answers) =>
      Object.entries(RATES).map(([rate, name]) => ({
        value: Number(rate),
        label: t(`onboarding.${name}`),
        hint: t('onboarding.rateHint', { weight: paceText(Number(rate), measuresOf(answers).units) }),
      })),
  },
  {
    id: 'jobActivity',
    type: 'single',
    optional: true,
    q: () => t('onboarding.activityQ'),
    help: () => t('onboarding.activityHelp'),
    options: () =>
      JOB_ACTIVITIES.map((value, at) => ({
        value,
        label: t(`profile.opt.activity.${value}`),
        icon: outlined(ACTIVITY_ICONS, at),
      })),
  },
  {
    id: 'trainingExperience',
    type: 'single',
    optional: true,
    q: () => t('onboarding.experienceQ'),
    options: () => EXPERIENCES.map((value) => ({ value, label: t(`profile.opt.experience.${value}`) })),
  },
  {
    id: 'dietStyle',
    type: 'single',
    optional: true,
    q: () => t('onboarding.dietQ'),
    options: () => DIETS.map((value) => ({ value, label: t(`profile.opt.diet.${value}`) })),
  },
  {
    id: 'restrictions',
    type: 'chips',
    optional: true,
    q: () => t('onboarding.restrictionsQ'),
    help: () => t('onboarding.restrictionsHelp'),
    options: () =>
      RESTRICTION_KEYS.map((value) => ({ value, label: capitalise(restrictionLabel(value, getLang())) })),
  },
];

const FACTS = [
  'sex',
  'primaryGoal',
  'goalRateKgPerWeek',
  'jobActivity',
  'trainingExperience',
  'dietStyle',
  'restrictions',
] as const;

/** What the questions open with: the profile's own facts. */
export function bodyAnswersOf(profile: UserProfile | null, units: UnitSystem): QuestionnaireAnswers {
  const { age, heightCm, weightKg, goalWeightKg, ...known } = profile ?? {};
  return {
    ...Object.fromEntries(FACTS.map((fact) => [fact, known[fact] ?? null])),
    restrictions: known.restrictions ?? [],
    measures: { units: known.units ?? units, age, heightCm, weightKg, goalWeightKg } satisfies Measures,
  };
}

/** Only what was answered anew: a question that was passed over changes nothing. */
export function bodyPatch(
  answers: QuestionnaireAnswers,
  before: QuestionnaireAnswers = {},
): Partial<UserProfile> {
  const { measures, ...facts } = newAnswers(answers, before);
  const said: QuestionnaireAnswers = { ...facts, ...recordOr(measures) };
  return {
    units: measuresOf(answers).units,
    ...Object.fromEntries(
      [...FACTS, ...MEASURES].filter((field) => isGiven(said[field])).map((field) => [field, said[field]]),
    ),
  };
}
