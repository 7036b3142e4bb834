import { DAY, type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';

/** The kinds of plan whose steps belong in a day. */
const DAILY_KINDS = ['meals', 'exercise', 'selfcare', 'habits'];

const WEEK = 7 * DAY;

/** Whether a saved plan belongs in today's checklist: on the day it asks for, or in its first week. */
export function isDuePlanToday(plan: unknown, now: Date = new Date()): boolean {
  const { kind, remindOn, steps, source, createdAt } = recordOr(plan);
  if (!DAILY_KINDS.includes(kind as string)) return false;
  if ((remindOn as DayKey) === dayKey(now)) return true;
  const made = readDate(createdAt);
  const age = made ? now.getTime() - made.getTime() : Number.NaN;
  const isOpen = listOr(steps).some((step) => isRecord(step) && !step.done);
  return isOpen && source === 'ai' && age >= 0 && age <= WEEK;
}

type Step = { id: string; done: boolean };

/** The plans with a step ticked or unticked. A plan is done when all its steps are. */
export function withStepToggled<P extends { id: string; steps: Step[]; done: boolean }>(
  plans: readonly P[],
  planId: string,
  stepId: string,
): P[] {
  return listOr<P>(plans).map((plan) => {
    if (plan?.id !== planId) return plan;
    const steps = listOr<Step>(plan.steps).map((step) =>
      step?.id === stepId ? { ...step, done: !step.done } : step,
    );
    return { ...plan, steps, done: steps.length > 0 && steps.every((step) => step?.done) };
  });
}
