import { addDays, type DayKey, dayKey, dayOf, nextAt } from '#/core/days';
import { listOr, readNumber, round, textOr } from '#/core/read';
import type { RouteName } from '#/data/routes';
import { localText, momentOf } from '#/rules/agenda/record';
import type { ToolAction } from '#/rules/assistant/record';
import type { UserProfile } from '#/rules/profile/record';
import type { QuestionnaireAnswers, QuestionnaireStep } from '#/rules/questionnaire/engine';
import type { WeeklyExercisePlan } from '#/rules/training/record';

/** One step of a plan: an action for the app, or a text to read. */
export type PathStep =
  { deed: ToolAction } | { title: string; detail?: string; icon?: string; when?: string };

/** The plan made from the answers. Nothing of it is carried out before the user agrees. */
export type ProcessPlan = { title: string; summary: string; path: PathStep[] };

/** What a plan has to know of its user. */
export type Context = {
  profile: UserProfile | null;
  exercise: WeeklyExercisePlan;
  /** How many eat at home. */
  people: number;
};

export type ProcessBlueprint = {
  id: string;
  title: string;
  /** The screens where its results appear, in the order of the plan. */
  modules: readonly RouteName[];
  steps: readonly QuestionnaireStep[];
  generate(answers: QuestionnaireAnswers, context: Context): Promise<ProcessPlan>;
};

export const deed = (toolId: string, params: Record<string, unknown>): PathStep => ({
  deed: { toolId, params },
});

// Answers, read as what they should be.

export const word = (answer: unknown, fallback = ''): string => textOr(answer, fallback);

export const count = (answer: unknown, fallback: number, least = 1): number =>
  Math.max(least, round(readNumber(answer) ?? fallback));

export const picked = (answer: unknown): string[] =>
  listOr(answer)
    .map((item) => textOr(item))
    .filter(Boolean);

/** Whatever an AI or a server can't answer is left out of a plan; the rest of it stands. */
export async function tried<T>(asked: () => Promise<T | null>): Promise<T | null> {
  try {
    return await asked();
  } catch (error) {
    console.warn('A part of a process could not be looked up', error);
    return null;
  }
}

// Moments, "YYYY-MM-DDTHH:MM".

export const inDays = (days: number, time: string): string => `${addDays(dayKey(), days)}T${time}`;

/** This evening at eight or another hour, or tomorrow's when it has passed. */
export const nextEvening = (hour = 20): string => localText(nextAt(hour, 0));

/** So many days later at the same hour; a bare day ends at six. */
export function shifted(moment: string, days: number): string {
  const day: DayKey = dayOf(momentOf(moment)) ?? dayKey();
  return `${addDays(day, days)}${moment.slice(10) || 'T18:00'}`;
}
