import { addDays, addMonths, type DayKey, dayKey, mondayOf } from '#/core/days';
import { numberOr, own, readText, recordsOf, textList, textOr } from '#/core/read';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { makePlan, PLAN_KINDS } from '#/rules/plan/saved';
import type { Goal, GoalPlan, GoalStep, GoalWeek } from './record';

/** The AI's answer as a plan; null without weeks. */
export function planOf(
  answer: { summary?: unknown; weeks?: unknown; linkedHabits?: unknown } | null,
  since: DayKey = dayKey(),
): GoalPlan | null {
  const weeks = recordsOf<GoalWeek>(answer?.weeks);
  if (!weeks.length) return null;
  return { summary: textOr(answer?.summary), weeks, linkedHabits: textList(answer?.linkedHabits), since };
}

/** An action a step. One that was ticked and stands in the new plan, too, stays ticked. */
export function stepsOf(plan: GoalPlan, before: readonly GoalStep[] = []): GoalStep[] {
  const done = new Map(before.filter((step) => step.done).map((step) => [step.text, step]));
  return plan.weeks.flatMap(({ week, actions }, at) =>
    textList(actions).map((text) => ({
      text,
      done: done.has(text),
      week: numberOr(week, at + 1),
      ...(done.get(text)?.brought && { brought: done.get(text)!.brought }),
    })),
  );
}

/** The Monday on which a step's week begins; null for a plan of old, which doesn't say when it was made. */
export const weekOfStep = ({ week }: GoalStep, { since }: GoalPlan): DayKey | null =>
  since && week ? addDays(mondayOf(since), 7 * (week - 1)) : null;

const MONTHS = { '1 mes': 1, '3 meses': 3, '6 meses': 6, '1 año': 12 };

/** The day that lies so far ahead; a month after 31 January is the last of February. */
export function rielDeadlineToYMD(answer: unknown, today: DayKey = dayKey()): DayKey | undefined {
  const months = own(MONTHS, answer);
  return months ? addMonths(today, months) : undefined;
}

/** The plan of a goal as one of the saved plans. */
export function savedPlanOf(goal: Goal, plan: GoalPlan) {
  const { summary, weeks, linkedHabits } = plan;
  const week = ({ week: number, focus, actions }: GoalWeek) => ({
    heading: facts(`${t('goals.weekAbbr')}${readText(number) ?? '?'}`, readText(focus)),
    items: textList(actions),
  });
  return makePlan({
    kind: PLAN_KINDS.GOAL,
    title: goal.title || t('goals.unnamed'),
    meta: goal.deadline ? { deadline: goal.deadline } : {},
    sections: [
      ...(summary ? [{ heading: t('goals.plan.summary'), items: [summary] }] : []),
      ...weeks.map(week),
      ...(linkedHabits.length ? [{ heading: t('goals.plan.habits'), items: linkedHabits }] : []),
    ],
    steps: (goal.steps ?? []).map(({ text, done }) => ({ task: text, done })),
    source: 'ai',
  });
}
