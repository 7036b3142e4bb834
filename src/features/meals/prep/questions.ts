/*
 * Builds the list of questions that the test component asks before a session is planned. The texts
 * are translated when `prepQuestions` is called, not when the module loads, so a new call picks up
 * the current language. Number questions share one helper, while restrictions and free text are
 * written out.
 */
import { t } from '#/i18n/t';
import { NO_RESTRICTION } from '#/state/actions/kitchen';
import type { MiniTestQuestion } from '#/ui/questions/MiniTest';

/**
 * Each key needs two translations, a label under `opt` and a value under `restriction`. The answer
 * is the translated value, not the key.
 */
const RESTRICTIONS = ['vegetarian', 'glutenFree', 'dairyFree', 'budget', 'highProtein'] as const;

/**
 * The label is only shown, and the number is the answer. A range gives its lower end: '3-4'
 * answers 3 and '5+' answers 5.
 */
const single = (
  id: 'people' | 'dishesPerDay' | 'daysPerWeek' | 'dishesCount' | 'minutes',
  options: readonly (readonly [label: string, value: number])[],
): MiniTestQuestion => ({
  id,
  type: 'single',
  q: t(`mealPrep.test.${id}.q`),
  options: options.map(([label, value]) => ({ label, value })),
});

/** The questions before a cooking session is made. The last two are optional. */
export const prepQuestions = (): MiniTestQuestion[] => [
  single('people', [
    ['1', 1],
    ['2', 2],
    ['3-4', 3],
    ['5+', 5],
  ]),
  single('dishesPerDay', [
    ['1', 1],
    ['2', 2],
    ['3', 3],
  ]),
  single('daysPerWeek', [
    ['3', 3],
    ['5', 5],
    ['7', 7],
  ]),
  single('dishesCount', [
    ['2', 2],
    ['3', 3],
    ['4', 4],
    ['5', 5],
  ]),
  {
    ...single('minutes', [
      ['30 min', 30],
      ['60 min', 60],
      ['90 min', 90],
      ['120 min', 120],
    ]),
    help: t('mealPrep.test.minutes.help'),
  },
  {
    id: 'restrictions',
    type: 'chips',
    optional: true,
    q: t('mealPrep.test.restrictions.q'),
    help: t('mealPrep.test.restrictions.help'),
    options: [
      ...RESTRICTIONS.map((key) => ({
        label: t(`mealPrep.opt.${key}`),
        value: t(`mealPrep.restriction.${key}`),
      })),
      { label: t('mealPrep.opt.none'), value: NO_RESTRICTION },
    ],
  },
  {
    id: 'extra',
    type: 'text',
    optional: true,
    q: t('mealPrep.test.extra.q'),
    placeholder: t('mealPrep.test.extra.placeholder'),
  },
];
