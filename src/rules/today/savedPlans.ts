import { DAY, type DayKey, dayKey, readDate } from '#/core/days';
import type { SavedPlan, SavedPlanStep } from '#/rules/plan/record';
import { isDailyRoutine, stepsOn, withDailyCheck } from '#/rules/plan/saved';

/** The kinds of plan whose steps belong in a day. */
const DAILY_KINDS = ['meals', 'exercise', 'selfcare', 'habits'];

const WEEK = 7 * DAY;

/** A step waits until it is ticked, and counts as done for the rest of that day. */
export const belongsTo = (step: SavedPlanStep, today: DayKey): boolean => !step.done || step.doneOn === today;

/** Whether a saved plan belongs in today's checklist: on the day it asks for, or in its first week. */
export function isDuePlanToday(plan: SavedPlan, now: Date = new Date()): boolean {
  const { kind, remindOn, steps, source, createdAt } = plan;
  if (!DAILY_KINDS.includes(kind)) return false;
  if (remindOn === dayKey(now)) return true;
  // The cheap questions first: with every tick, the plans of ten years are looked through.
  if (source !== 'ai') return false;
  const made = readDate(createdAt);
  const age = made ? now.getTime() - made.getTime() : Number.NaN;
  if (!(age >= 0 && age <= WEEK)) return false;
  return steps.some((step) => belongsTo(step, dayKey(now)));
}

const ticked = (step: SavedPlanStep, today: DayKey): SavedPlanStep => {
  const { doneOn: _, ...rest } = step;
  return step.done ? { ...rest, done: false } : { ...rest, done: true, doneOn: today };
};

/** The plan with a step ticked or unticked. It is done when all its steps are, unless it begins anew every day. */
function toggled(plan: SavedPlan, stepId: string, today: DayKey): SavedPlan {
  if (isDailyRoutine(plan)) return { ...plan, ...withDailyCheck(plan, stepId, today) };
  const steps = plan.steps.map((step) => (step.id === stepId ? ticked(step, today) : step));
  return { ...plan, steps, done: steps.length > 0 && steps.every(({ done }) => done) };
}

export const withStepToggled = (
  plans: readonly SavedPlan[],
  planId: string,
  stepId: string,
  today: DayKey = dayKey(),
): SavedPlan[] => plans.map((plan) => (plan.id === planId ? toggled(plan, stepId, today) : plan));

/** The plans after something was done that one of today's steps asked for. The same list where none did. */
export function withDeedTicked(plans: SavedPlan[], deed: string, now: Date = new Date()): SavedPlan[] {
  const today = dayKey(now);
  for (const plan of plans) {
    if (!plan.steps.some(({ deeds }) => deeds?.includes(deed)) || !isDuePlanToday(plan, now)) continue;
    const step = stepsOn(plan, today).find(({ done, deeds }) => !done && deeds?.includes(deed));
    if (step) return withStepToggled(plans, plan.id, step.id, today);
  }
  return plans;
}
