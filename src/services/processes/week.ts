import { addDays, dayKey, type WeekdayKey, weekdayKey } from '#/core/days';
import { clamp } from '#/core/read';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { dishesOf } from '#/rules/meals/eaten';
import { planToMeals } from '#/rules/meals/week';
import { limitsOf } from '#/rules/profile/safety';
import { comingDate, isWorkoutDone } from '#/rules/training/day';
import { restedDays, weekdaysFrom } from '#/rules/training/weekdays';
import { aiMealPlanAdvanced } from '#/services/ai/prompts/mealPlan';
import { aiTrainerPlan } from '#/services/ai/prompts/training';
import { toldOfHealth } from '#/services/ai/storedPerson';
import { type Context, count, deed, type PathStep, type ProcessBlueprint, tried, word } from './blueprint';
import { choices, question } from './questions';

const KINDS = ['gym', 'home', 'cardio'];

const EQUIPMENT: Record<string, () => string> = {
  gym: () =>
    pick('gimnasio completo (máquinas, mancuernas y barra)', 'full gym (machines, dumbbells and barbell)'),
  home: () => pick('peso corporal y bandas en casa', 'body weight and bands at home'),
  cardio: () => pick('cardio al aire libre, sin equipo', 'outdoor cardio, no equipment'),
};

/** The weekdays that are still to come, today's first; without those whose workout is done already. */
const ahead = ({ exercise }: Context): WeekdayKey[] =>
  weekdaysFrom(weekdayKey(dayKey())).filter((day) => !isWorkoutDone(exercise, day, comingDate(day)));

/**
 * The training plan is there next week, too: a workout that the AI has written takes the place of a planned one for one
 * day. What remains goes to free days, and so does everything where there is no AI.
 */
async function workouts(days: number, type: string, context: Context): Promise<PathStep[]> {
  const { profile, exercise } = context;
  const limits = limitsOf(await toldOfHealth());
  if (limits.mustRest) return [];
  const plan = await tried(() =>
    aiTrainerPlan({
      daysPerWeek: days,
      equipment: (EQUIPMENT[type] ?? EQUIPMENT.home!)(),
      profile,
      focus: pick('forma física y energía', 'fitness and energy'),
    }),
  );
  const written = plan?.days?.slice(0, days) ?? [];
  const isPlanned = (day: WeekdayKey) => (exercise[day]?.type ?? 'rest') !== 'rest';
  const planned = ahead(context).filter(isPlanned);
  const free = ahead(context).filter((day) => !isPlanned(day));
  const missing = (written.length || days) - planned.length;
  const added = restedDays(free, planned, Math.max(0, missing));
  // Nobody sends an ill heart to the gym.
  const mustWalk = limits.hasWeakHeart || limits.isRecovering;
  const own = mustWalk
    ? { type: 'cardio', focus: t('exercise.session.walk'), duration: 20 }
    : { type, duration: 30 };
  if (!written.length)
    return mustWalk && (limits.usesWheelchair || limits.hasHurtLeg)
      ? []
      : added.map((day) => deed('exercise.setDay', { day, ...own }));
  const places = ahead(context).filter((day) => planned.includes(day) || added.includes(day));
  return places.slice(0, written.length).map((day, at) => {
    const { focus, exercises } = written[at]!;
    const workout = { day, type, duration: 40, focus: focus || t('process.bp.week.move'), exercises };
    return deed(isPlanned(day) ? 'exercise.adjustDay' : 'exercise.setDay', workout);
  });
}

async function dishes(days: number, context: Context): Promise<PathStep[]> {
  const plan = await tried(() =>
    aiMealPlanAdvanced({
      goal: pick('comer sano y equilibrado', 'eating healthy and balanced'),
      people: context.people,
      mealsPerDay: 3,
    }),
  );
  const week = plan ? planToMeals(plan) : {};
  // The dishes of one of its days, for one that is still to come.
  const coming = weekdaysFrom(weekdayKey(addDays(dayKey(), 1)));
  return coming.slice(0, Math.min(days, 3)).flatMap((day) =>
    dishesOf(week[day])
      .filter(({ slot }) => slot === 'lunch' || slot === 'dinner')
      .map(({ slot, dish: { name, ingredients } }) =>
        deed('mealplan.modifyMeal', { day, slot, name, ingredients }),
      ),
  );
}

export const week = (): ProcessBlueprint => ({
  id: 'week',
  title: t('process.bp.week.title'),
  modules: ['ExerciseTab', 'ComidasTab', 'Sleep'],
  steps: [
    question('week', 'focus', 'single', { options: choices('week.focus', ['all', 'move', 'eat', 'rest']) }),
    question('week', 'days', 'number', {
      min: 1,
      max: 7,
      presets: [2, 3, 4, 5],
      defaultValue: 3,
      showIf: ({ focus }) => focus !== 'rest',
    }),
    question('week', 'workout', 'single', {
      options: choices('week.workout', KINDS),
      showIf: ({ focus }) => focus === 'move' || focus === 'all',
    }),
    question('week', 'bedtime', 'single', {
      options: ['22:00', '22:30', '23:00', '23:30', '00:00'].map((value) => ({
        value,
        label: () => fmtTime(value),
      })),
      showIf: ({ focus }) => focus === 'rest' || focus === 'all',
    }),
    question('week', 'habit', 'text', { optional: true, isShort: true }),
  ],
  async generate(answers, context) {
    const focus = word(answers.focus, 'all');
    const days = clamp(count(answers.days, 3), 1, 7);
    const wants = (part: string) => focus === part || focus === 'all';
    const habit = word(answers.habit);
    const time = fmtTime(word(answers.bedtime, '23:00'));
    const sleepHabit = { name: t('process.bp.week.habit.sleep', { time }), emoji: '🌙' };
    return {
      title: t('process.bp.week.plan.title'),
      summary: t('process.bp.week.plan.summary', { count: days }),
      path: [
        ...(wants('move') ? await workouts(days, word(answers.workout, 'home'), context) : []),
        ...(wants('eat') ? [deed('habits.add', { name: t('process.bp.week.habit.eat'), emoji: '🥗' })] : []),
        ...(focus === 'eat' ? await dishes(days, context) : []),
        ...(wants('rest') ? [deed('habits.add', sleepHabit)] : []),
        ...(habit ? [deed('habits.add', { name: habit, emoji: '✨' })] : []),
      ],
    };
  },
});
