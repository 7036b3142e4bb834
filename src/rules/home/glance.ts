/*
 * Turns what is known of today into two lists for display: small tiles with a number each, and
 * bars that tell how far an area of the day has come. Neither builder stores anything; what they
 * know comes in as arguments, and the wording from t. In buildGlanceTiles each candidate is a tile
 * or a falsy value, the order of the array is the order on display, and a last filter drops the
 * gaps. buildAreaBars spreads one bar or nothing for each area instead, so that a share is never
 * divided by an empty list.
 */
import { type DayKey, dayKey } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import type { RouteName } from '#/data/routes';
import { figure, percentText } from '#/i18n/figure';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { weightDisplay, weightUnit } from '#/i18n/units';
import { dosesInAll } from '#/rules/health/medicationDay';
import type { Allowance } from '#/rules/money/thisMonth/now';
import { moodOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import { planTodayExercise } from '#/rules/plan/progress';
import type { UserProfile } from '#/rules/profile/record';
import type { TodayItems, WaterEntry } from '#/rules/today/checklist';
import type { NutritionRing, WeightRing } from '#/rules/today/rings';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { type BodyToday, sleepText } from './body';

/** One of today's numbers. */
export type GlanceTile = {
  key: string;
  icon: string;
  /**
   * Ready for display: a formatted number, a text such as 2/3, an emoji or a check mark. Nothing
   * should be calculated from it.
   */
  value: string;
  /** Small beside the value. */
  unit?: string;
  /** What it is, below it. */
  label: string;
  /** A fixed colour, or that of the place it leads to. */
  color?: string;
  route: RouteName;
};

export type GlanceInput = {
  items: TodayItems;
  /**
   * Null leaves out both the kcal and the protein tile. Protein also needs a target above 0.
   */
  nutrition: NutritionRing | null;
  weight: WeightRing | null;
  /**
   * Only null hides the tile: an amount of 0 is still told.
   */
  allowance: Allowance | null;
  currency: string;
  /**
   * A figure of 0 counts as unknown here: steps, restHR, activeKcal and asleep make a tile only
   * above it.
   */
  body: BodyToday;
  moods: readonly MoodEntry[];
  exercise: WeeklyExercisePlan;
  /**
   * Read for its units alone. Without a profile the weight helpers are given undefined.
   */
  profile: UserProfile | null;
};

/**
 * Two of three entries done give 2/3. An empty list would give 0/0, so the callers look at the
 * length first.
 */
const done = (list: readonly { done: boolean }[]) =>
  `${list.filter((entry) => entry.done).length}/${list.length}`;

/**
 * Today's numbers, the most asked for first. What nobody knows is left out, and so are the day's list and the streak,
 * which stand on the hill.
 */
export function buildGlanceTiles(input: GlanceInput, today: DayKey = dayKey()): GlanceTile[] {
  const { items, nutrition, weight, allowance, currency, moods, exercise, profile } = input;
  const { water, habits, meds } = items;
  const { steps, restHR, activeKcal, asleep } = input.body;
  const mood = moodOn(moods, today);
  // A day of rest is an object too, not null, so the tile tests for both. A completed workout
  // shows a check mark without a unit, one still ahead its minutes.
  const workout = planTodayExercise(exercise, today);
  // The conditions compare with 0 instead of testing the bare number: a 0 left in the array would
  // pass the filter below, which removes just false and null.
  const tiles: (GlanceTile | false | null)[] = [
    water.goal > 0 && {
      key: 'water',
      icon: 'water',
      value: figure(water.count),
      label: t('today.glance.water', { count: water.goal }),
      route: 'Water',
    },
    allowance !== null && {
      key: 'allowance',
      icon: 'wallet',
      value: fmtWhole(allowance.amount, currency),
      label: t(allowance.kind === 'short' ? 'today.glance.short' : 'today.glance.allowance'),
      route: 'Budget',
      ...(allowance.kind === 'short' && { color: '#DC2626' }),
    },
    steps > 0 && {
      key: 'steps',
      icon: 'walk',
      value: figure(steps),
      label: t('today.glance.steps'),
      route: 'Health',
      color: '#16A34A',
    },
    restHR > 0 && {
      key: 'restHR',
      icon: 'heart',
      value: figure(restHR),
      label: t('today.glance.restHR'),
      route: 'Health',
    },
    nutrition && {
      key: 'kcal',
      icon: 'restaurant',
      value: figure(nutrition.kcal.value),
      label: t('today.glance.kcal', { target: round(nutrition.kcal.target) }),
      route: 'FoodDiary',
    },
    nutrition !== null &&
      nutrition.protein.target > 0 && {
        key: 'protein',
        icon: 'egg',
        value: figure(nutrition.protein.value),
        unit: 'g',
        label: t('today.glance.protein'),
        route: 'FoodDiary',
        color: '#C2410C',
      },
    mood && {
      key: 'mood',
      icon: 'happy',
      value: mood.emoji,
      label: t('today.glance.mood'),
      route: 'Mood',
      color: '#BE3A7A',
    },
    activeKcal > 0 && {
      key: 'activeKcal',
      icon: 'flame',
      value: figure(activeKcal),
      label: t('today.glance.activeKcal'),
      route: 'Health',
      color: '#EA580C',
    },
    asleep > 0 && {
      key: 'sleep',
      icon: 'moon',
      value: sleepText(asleep),
      label: t('today.glance.sleep'),
      route: 'Sleep',
      color: '#2F5C9E',
    },
    weight && {
      key: 'weight',
      icon: 'body',
      value: figure(Number(weightDisplay(weight.currentKg, profile?.units)), 1),
      unit: weightUnit(profile?.units),
      label: t('today.glance.weight'),
      route: 'Body',
    },
    habits.length > 0 && {
      key: 'habits',
      icon: 'repeat',
      value: done(habits),
      label: t('today.glance.habits'),
      route: 'Habits',
    },
    dosesInAll(meds) > 0 && {
      key: 'meds',
      icon: 'medkit',
      value: `${meds.filter((dose) => dose.done).length}/${dosesInAll(meds)}`,
      label: t('today.glance.meds'),
      route: 'Meds',
    },
    workout !== null &&
      !workout.isRest && {
        key: 'exercise',
        icon: 'barbell',
        value: workout.completed ? '✓' : figure(workout.duration),
        ...(!workout.completed && { unit: 'min' }),
        label: t(workout.completed ? 'today.glance.workout' : 'today.glance.workoutAhead'),
        route: 'Exercise',
      },
  ];
  return tiles.filter((tile) => tile !== false && tile !== null);
}

/** One area of the day, and how far it has come. */
export type AreaBar = {
  key: 'miplan' | 'bienestar' | 'agenda';
  label: string;
  value: string;
  /**
   * From 0 to 1, while value tells the same progress as text.
   */
  share: number;
};

/** The day by its parts: the planned meals, what does the body good, and the calendar. */
export function buildAreaBars({
  meals,
  habits,
  selfcare,
  water,
  agenda,
}: Pick<TodayItems, 'meals' | 'habits' | 'selfcare' | 'agenda'> & {
  /**
   * Null, or a goal of 0, keeps water out of the average altogether; it doesn't count as nothing
   * drunk.
   */
  water: Pick<WaterEntry, 'count' | 'goal'> | null;
}): AreaBar[] {
  // One of four done gives 0.25. An empty list would give NaN, hence the checks of length before
  // each use.
  const shareOf = (list: readonly { done: boolean }[]) =>
    list.filter((entry) => entry.done).length / list.length;
  // As 1 or 0, so that each routine weighs as much as the others, and as much as the whole of the
  // water.
  const routines = [...habits, ...selfcare].map((entry) => Number(entry.done));
  // Glasses alone say little of how somebody looks after themselves.
  const care = [
    ...routines,
    ...(routines.length && water && water.goal > 0 ? [Math.min(1, water.count / water.goal)] : []),
  ];
  // Four routines of which three are done, with 4 of 8 glasses, give (1 + 1 + 1 + 0 + 0.5) / 5 =
  // 0.7, shown as 70 percent. Ten glasses of eight would still add just 1.
  const wellbeing = care.length ? sum(care) / care.length : 0;
  return [
    ...(meals.length
      ? [
          {
            key: 'miplan' as const,
            label: t('today.areas.miplan'),
            value: done(meals),
            share: shareOf(meals),
          },
        ]
      : []),
    ...(care.length
      ? [
          {
            key: 'bienestar' as const,
            label: t('today.areas.bienestar'),
            value: percentText(round(wellbeing * 100)),
            share: wellbeing,
          },
        ]
      : []),
    ...(agenda.length
      ? [
          {
            key: 'agenda' as const,
            label: t('today.areas.agenda'),
            value: done(agenda),
            share: shareOf(agenda),
          },
        ]
      : []),
  ];
}
