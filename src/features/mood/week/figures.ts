import { own, round } from '#/core/read';
import { figure } from '#/i18n/figure';
import { fmtWhole } from '#/i18n/money';
import { pickText, type TextPair } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Unfitting } from '#/rules/habits/unfit';
import type { Budget } from '#/rules/money/record';
import { moodBand, type WeeklyMetrics } from '#/rules/mood/week';
import type { ModuleKey } from '#/theme/tokens';
import type { Reading } from '#/ui/charts/Readings';

const OF_WEEK = () => t('week.ofDays');
const feeling = ({ mood }: WeeklyMetrics) => t(`week.mood.${moodBand(mood.avg) ?? 'okay'}`);

export type Headline = { key: string; value: string; unit: string; label: string };

/** The two most important figures of the week, if there are as many. */
export function headlineOf(week: WeeklyMetrics): Headline[] {
  const { habits, mood, exercise, cleaning } = week;
  const candidates: (Headline | false)[] = [
    habits.due > 0 && { key: 'habits', value: figure(habits.pct), unit: '%', label: t('week.habitsDone') },
    mood.count > 0 && {
      key: 'mood',
      value: figure(round(mood.avg, 1), 1),
      unit: t('week.of5'),
      label: t('week.moodIs', { mood: feeling(week) }),
    },
    exercise > 0 && {
      key: 'exercise',
      value: figure(exercise),
      unit: OF_WEEK(),
      label: t('week.activeDays'),
    },
    habits.bestStreak > 0 && {
      key: 'streak',
      value: figure(habits.longest),
      unit: t('week.streak', { count: habits.longest }),
      label: t('week.bestStreak'),
    },
    cleaning > 0 && {
      key: 'cleaning',
      value: figure(cleaning),
      unit: t('week.tasks', { count: cleaning }),
      label: t('week.homeTasks'),
    },
  ];
  return candidates.filter((one) => one !== false).slice(0, 2);
}

/** The other areas with data, except what the headline already shows. */
export function readingsOf(week: WeeklyMetrics, budget: Budget, said: readonly Headline[]): Reading[] {
  const { agenda, habits, exercise, water, mood, cleaning, selfcare } = week;
  const readings: [string, number, Reading][] = [
    ['exercise', exercise, { label: t('week.training'), value: exercise, unit: OF_WEEK() }],
    ['water', water, { label: t('week.water'), value: water, unit: OF_WEEK() }],
    [
      'budget',
      week.budget.count,
      { label: t('week.spent'), value: fmtWhole(week.budget.total, budget.currency) },
    ],
    [
      'cleaning',
      cleaning,
      { label: t('week.home'), value: cleaning, unit: t('week.tasks', { count: cleaning }) },
    ],
    [
      'selfcare',
      selfcare,
      { label: t('week.selfcare'), value: selfcare, unit: t('week.times', { count: selfcare }) },
    ],
    ['agenda', agenda, { label: t('week.agenda'), value: agenda, unit: t('week.events', { count: agenda }) }],
    ['habits', habits.due, { label: t('week.habits'), value: `${habits.done}/${habits.due}` }],
    [
      'mood',
      mood.count,
      { label: t('mood.title'), value: figure(round(mood.avg, 1), 1), unit: t('week.of5') },
    ],
  ];
  return readings.flatMap(([key, count, reading]) =>
    count > 0 && !said.some((one) => one.key === key) ? [reading] : [],
  );
}

export type Highlight = { key: string; icon: string; module: ModuleKey; label: string };

const CATEGORIES: Readonly<Record<string, TextPair>> = {
  comida: { es: 'comida', en: 'food' },
  transporte: { es: 'transporte', en: 'transport' },
  hogar: { es: 'hogar', en: 'home' },
  salud: { es: 'salud', en: 'health' },
  educacion: { es: 'educación', en: 'education' },
  educación: { es: 'educación', en: 'education' },
  ocio: { es: 'ocio', en: 'leisure' },
  servicios: { es: 'servicios', en: 'services' },
  ropa: { es: 'ropa', en: 'clothing' },
  otros: { es: 'otras cosas', en: 'other things' },
};

function categoryName(key: string, { categories }: Budget): string {
  const category = categories.find((one) => one.key === key);
  const usual = category?.customLabel ? undefined : own(CATEGORIES, key);
  return usual ? pickText(usual) : (category?.label ?? key);
}

/** Things to praise, or to pay attention to. */
export function highlightsOf(week: WeeklyMetrics, budget: Budget, limits: Unfitting): Highlight[] {
  const { agenda, habits, exercise, water, mood, cleaning } = week;
  const { bestStreak: count, bestHabit: name, pct } = habits;
  const top = week.budget.topCategory;
  const all: [boolean, Highlight][] = [
    [
      count >= 2,
      { key: 'streak', icon: 'flame', module: 'exercise', label: t('week.streakOf', { name, count }) },
    ],
    [
      habits.due > 0 && pct >= 70,
      { key: 'habitpct', icon: 'checkmark-circle', module: 'cleaning', label: t('week.pctOf', { pct }) },
    ],
    [
      exercise > 0 && !limits.mustNotMoveMore,
      { key: 'ex', icon: 'barbell', module: 'exercise', label: t('week.trained', { count: exercise }) },
    ],
    [
      water >= 3,
      { key: 'water', icon: 'water', module: 'cleaning', label: t('week.hydrated', { count: water }) },
    ],
    [
      ['good', 'great'].includes(moodBand(mood.avg) ?? ''),
      { key: 'mood', icon: 'happy', module: 'selfCare', label: t('week.felt', { mood: feeling(week) }) },
    ],
    [
      cleaning > 0,
      { key: 'clean', icon: 'sparkles', module: 'cleaning', label: t('week.cleaned', { count: cleaning }) },
    ],
    [
      top !== null,
      {
        key: 'budget',
        icon: 'wallet',
        module: 'shopping',
        label: t('week.spentMost', { category: top === null ? '' : categoryName(top, budget) }),
      },
    ],
    [
      agenda > 0,
      { key: 'agenda', icon: 'calendar', module: 'agenda', label: t('week.met', { count: agenda }) },
    ],
  ];
  return all.flatMap(([isTrue, highlight]) => (isTrue ? [highlight] : []));
}
