import { DAY, type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';
import type { SavedPlan, SavedPlanStep } from '#/rules/plan/record';

/** The kinds of plan whose steps belong in a day. */
const DAILY_KINDS = ['meals', 'exercise', 'selfcare', 'habits'];

const WEEK = 7 * DAY;

/** A step waits until it is ticked, and counts as done for the rest of that day. */
export const belongsTo = (step: { done?: unknown; doneOn?: unknown }, today: DayKey): boolean =>
  !step.done || step.doneOn === today;

/** Whether a saved plan belongs in today's checklist: on the day it asks for, or in its first week. */
export function isDuePlanToday(plan: unknown, now: Date = new Date()): boolean {
  const { kind, remindOn, steps, source, createdAt } = recordOr(plan);
  if (!DAILY_KINDS.includes(kind as string)) return false;
  if ((remindOn as DayKey) === dayKey(now)) return true;
  // The cheap questions first: with every tick, the plans of ten years are looked through.
  if (source !== 'ai') return false;
  const made = readDate(createdAt);
  const age = made ? now.getTime() - made.getTime() : Number.NaN;
  if (!(age >= 0 && age <= WEEK)) return false;
  return listOr(steps).some((step) => isRecord(step) && belongsTo(step, dayKey(now)));
}

const ticked = (step: SavedPlanStep, today: DayKey): SavedPlanStep => {
  const { doneOn: _, ...rest } = step;
  return step.done ? { ...rest, done: false } : { ...rest, done: true, doneOn: today };
};

/** A plan is done when all its steps are. */
const withSteps = <P extends SavedPlanLike>(plan: P, steps: SavedPlanStep[]): P => ({
  ...plan,
  steps,
  done: steps.length > 0 && steps.every((step) => step?.done),
});

type SavedPlanLike = Pick<SavedPlan, 'id' | 'steps' | 'done'>;

/** The plans with a step ticked or unticked. */
export const withStepToggled = <P extends SavedPlanLike>(
  plans: readonly P[],
  planId: string,
  stepId: string,
  today: DayKey = dayKey(),
): P[] =>
  listOr<P>(plans).map((plan) =>
    plan?.id === planId
      ? withSteps(
          plan,
          listOr<SavedPlanStep>(plan.steps).map((step) => (step?.id === stepId ? ticked(step, today) : step)),
        )
      : plan,
  );

/** The plans after something was done that one of today's steps asked for. The same list where none did. */
export function withDeedTicked(plans: SavedPlan[], deed: string, now: Date = new Date()): SavedPlan[] {
  for (const plan of listOr<SavedPlan>(plans)) {
    const step = listOr<SavedPlanStep>(plan?.steps).find((one) => !one.done && one.deeds?.includes(deed));
    if (step && isDuePlanToday(plan, now)) return withStepToggled(plans, plan.id, step.id, dayKey(now));
  }
  return plans;
}
