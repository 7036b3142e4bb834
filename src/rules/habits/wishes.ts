import { SUGGESTION_GOALS } from '#/data/habits/wishes';
import { t } from '#/i18n/t';
import type { Habit } from './record';
import { buildSeededHabits, legacyPicks } from './seeds';

/** What somebody wants more of, as one sentence for the AI. */
export function composeGoalText(keys: readonly string[], en: boolean): string {
  const chosen = SUGGESTION_GOALS.filter(({ key }) => keys.includes(key));
  const wishes = chosen
    .map((goal) => (en ? goal.en : goal.es))
    .join(', ')
    .toLowerCase();
  if (wishes) return en ? `I want: ${wishes}` : `Quiero: ${wishes}`;
  return en ? 'feel better and build a healthier routine' : 'sentirme mejor y construir una rutina más sana';
}

/** The same wishes as the older profile answers from which habits are picked without the AI. */
export const goalToIntake = (keys: readonly string[]) => ({
  goal: 'maintain',
  conditions: [...(keys.includes('stress') ? ['estres'] : []), ...(keys.includes('sleep') ? ['sueno'] : [])],
  intents: [...(keys.includes('focus') ? ['study'] : []), ...(keys.includes('health') ? ['health'] : [])],
});

/** Ready-made habits for these wishes. What the wishes brought comes before what everybody is offered. */
export function seedsFor(keys: readonly string[], injuries?: readonly string[]): Habit[] {
  const usual = new Set(legacyPicks(goalToIntake([])).map(({ key }) => key));
  const rank = ({ seedKey = '' }: Habit) => Number(usual.has(seedKey));
  const makeId = (key: string) => key;
  return buildSeededHabits({ ...goalToIntake(keys), injuries }, { makeId }).sort((a, b) => rank(a) - rank(b));
}

/** What was answered to the coach's questions, by their ids. */
export type HabitGoalAnswers = {
  objetivo?: string[];
  areas?: string[];
  minutes?: number;
  momento?: string;
  nivel?: string;
};

/** Those answers as one text for the AI. `labelOf` turns the value of an option into its words. */
export function composeHabitGoalText(
  { objetivo, areas, minutes, momento, nivel }: HabitGoalAnswers = {},
  labelOf: (value: string) => string = String,
): string {
  const labels = (values: readonly string[]) => values.map(labelOf).join(', ');
  const parts = [
    objetivo?.length && t('habits.goal.want', { goal: labels(objetivo).toLowerCase() }),
    areas?.length && t('habits.goal.areas', { areas: labels(areas) }),
    minutes && t('habits.goal.minutes', { minutes }),
    momento && t('habits.goal.moment', { moment: labelOf(momento) }),
    nivel && t('habits.goal.level', { level: labelOf(nivel) }),
  ].filter(Boolean);
  return parts.join('. ') || t('habits.goal.fallback');
}
