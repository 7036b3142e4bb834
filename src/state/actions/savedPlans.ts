import { type DayKey, dayKey } from '#/core/days';
import { withFirst, withoutId, withPatch } from '#/core/lists';
import type { SavedPlan } from '#/rules/plan/record';
import { stepsOn, withAllDone } from '#/rules/plan/saved';
import { withStepToggled } from '#/rules/today/savedPlans';
import type { Live } from '../store';
import { noteTick } from './activity';

export const savePlan = (app: Live, plan: SavedPlan): void =>
  app.setSavedPlans((plans) => withFirst(plans, plan));

export const updatePlan = (app: Live, id: string, patch: Partial<SavedPlan>): void =>
  app.setSavedPlans((plans) => withPatch(plans, id, patch));

export const removePlan = (app: Live, id: string): void => app.setSavedPlans((plans) => withoutId(plans, id));

export const setPlanDone = (app: Live, id: string, done: boolean): void =>
  app.setSavedPlans((plans) => withPatch(plans, id, (plan) => withAllDone(plan, done)));

/** Ticks a step, or opens it again: of a routine for one day, of other plans for good. */
export function togglePlanStep(app: Live, id: string, stepId: string, day: DayKey = dayKey()): void {
  const plan = app.savedPlans.find((one) => one.id === id);
  const step = plan && stepsOn(plan, day).find((one) => one.id === stepId);
  if (!step) return;
  app.setSavedPlans((plans) => withStepToggled(plans, id, stepId, day));
  noteTick(app, !step.done, `${id}:${stepId}:${day}`, {
    module: 'myplan',
    kind: 'myplan.step',
    title: step.task,
    subtitle: plan.title,
    ref: id,
    day,
  });
}

/** The same for a step of a routine. */
export const toggleDailyCheck = (app: Live, id: string, stepId: string, day: DayKey): void =>
  togglePlanStep(app, id, stepId, day);
