import { oneOf, recordsOf, textOr } from '#/core/read';
import { HABIT_SEEDS } from '#/data/habits/seeds';
import { pickText } from '#/i18n/pick';
import { RECURRENCE } from '#/rules/agenda/routine';
import { VALID_HABIT_ICONS } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { seedsFor } from '#/rules/habits/wishes';
import type { HabitSuggestion } from '#/services/ai/prompts/habits';

/** A suggested habit and the reason for it. */
export type Suggested = { habit: Partial<Habit> & { name: string }; why: string };

const MOST = 15;

/** The AI's suggestions, with invalid values replaced or left out. */
export const readSuggestions = (answer: readonly HabitSuggestion[]): Suggested[] =>
  recordsOf<HabitSuggestion>(answer)
    .map(({ name, icon, recurrence, why }) => ({
      habit: {
        name: textOr(name),
        icon: VALID_HABIT_ICONS.has(icon as string) ? (icon as string) : 'sparkles',
        recurrence: oneOf(recurrence, Object.values(RECURRENCE), RECURRENCE.DAILY),
        // The AI doesn't name the day of a weekly habit. It begins today, and the user can choose another one.
        ...(recurrence === RECURRENCE.WEEKLY && { days: [new Date().getDay()] }),
      },
      why: textOr(why),
    }))
    .filter(({ habit }) => habit.name)
    .slice(0, MOST);

/** The app's own suggestions, which work without a connection. */
export const readyMade = (wishes: readonly string[], injuries?: readonly string[]): Suggested[] =>
  seedsFor(wishes, injuries).map(({ id: _, ...habit }) => ({
    habit,
    why: pickText(HABIT_SEEDS[habit.seedKey ?? '']?.why ?? {}),
  }));
