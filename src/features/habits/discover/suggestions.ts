import { oneOf, recordsOf, textOr } from '#/core/read';
import { HABIT_SEEDS } from '#/data/habits/seeds';
import { pickText } from '#/i18n/pick';
import { RECURRENCE } from '#/rules/agenda/routine';
import { VALID_HABIT_ICONS } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { seedsFor } from '#/rules/habits/wishes';
import type { HabitSuggestion } from '#/services/ai/prompts/habits';

/** A habit worth having, and why. */
export type Suggested = { habit: Partial<Habit> & { name: string }; why: string };

const MOST = 15;

/** What the AI proposes, without what makes no sense. */
export const readSuggestions = (answer: readonly HabitSuggestion[]): Suggested[] =>
  recordsOf<HabitSuggestion>(answer)
    .map(({ name, icon, recurrence, why }) => ({
      habit: {
        name: textOr(name),
        icon: VALID_HABIT_ICONS.has(icon as string) ? (icon as string) : 'sparkles',
        // "Weekly" says nothing of the days; once it is there, its owner picks them.
        recurrence: oneOf(recurrence, [RECURRENCE.DAILY, RECURRENCE.WEEKDAYS], RECURRENCE.DAILY),
      },
      why: textOr(why),
    }))
    .filter(({ habit }) => habit.name)
    .slice(0, MOST);

/** The app's own ready-made habits, which need no connection. */
export const readyMade = (wishes: readonly string[]): Suggested[] =>
  seedsFor(wishes).map(({ id: _, ...habit }) => ({
    habit,
    why: pickText(HABIT_SEEDS[habit.seedKey ?? '']?.why ?? {}),
  }));
