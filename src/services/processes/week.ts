import { WEEKDAYS } from '#/core/days';
import { clamp, readNumber, recordOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { dishesOf } from '#/rules/meals/eaten';
import { planToMeals } from '#/rules/meals/week';
import { aiMealPlanAdvanced } from '#/services/ai/prompts/mealPlan';
import { aiTrainerPlan } from '#/services/ai/prompts/training';
import { type Context, count, deed, type PathStep, type ProcessBlueprint, tried, word } from './blueprint';
import { choices, question } from './questions';

const KINDS = ['gym', 'home', 'cardio'];

const EQUIPMENT: Record<string, () => string> = {
  gym: () =>
    pick('gimnasio completo (máquinas, mancuernas y barra)', 'full gym (machines, dumbbells and barbell)'),
  home: () => pick('peso corporal y bandas en casa', 'body weight and bands at home'),
  cardio: () => pick('cardio al aire libre, sin equipo', 'outdoor cardio, no equipment'),
};

async function workouts(days: number, type: string, { profile }: Context): Promise<PathStep[]> {
  const plan = await tried(() =>
    aiTrainerPlan({
      daysPerWeek: days,
      equipment: (EQUIPMENT[type] ?? EQUIPMENT.home!)(),
      profile,
      focus: pick('forma física y energía', 'fitness and energy'),
    }),
  );
  const planned = plan?.days?.slice(0, days) ?? [];
  return WEEKDAYS.slice(0, planned.length || days).map((day, at) => {
    const { focus, exercises } = planned[at] ?? {};
    return deed('exercise.setDay', {
      day,
      type,
      duration: planned.length ? 40 : 30,
      ...(planned.length && { focus: focus || t('process.bp.week.move'), exercises }),
    });
  });
}

async function dishes(days: number, { profile }: Context): Promise<PathStep[]> {
  const { householdSize, people } = recordOr(profile);
  const plan = await tried(() =>
    aiMealPlanAdvanced({
      goal: pick('comer sano y equilibrado', 'eating healthy and balanced'),
      people: readNumber(householdSize) ?? readNumber(people) ?? 1,
      mealsPerDay: 3,
    }),
  );
  const week = plan ? planToMeals(plan) : {};
  return WEEKDAYS.slice(0, Math.min(days, 3)).flatMap((day) =>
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
