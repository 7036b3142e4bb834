import { withFirst, withoutId, withPatch } from '#/core/lists';
import type { SavedPlan } from '#/rules/plan/record';
import { withAllDone, withDailyCheck } from '#/rules/plan/saved';
import { withStepToggled } from '#/rules/today/savedPlans';
import type { Live } from '../store';

export const savePlan = (app: Live, plan: SavedPlan): void =>
  app.setSavedPlans((plans) => withFirst(plans, plan));

export const updatePlan = (app: Live, id: string, patch: Partial<SavedPlan>): void =>
  app.setSavedPlans((plans) => withPatch(plans, id, patch));

export const removePlan = (app: Live, id: string): void => app.setSavedPlans((plans) => withoutId(plans, id));

export const setPlanDone = (app: Live, id: string, done: boolean): void =>
  app.setSavedPlans((plans) => withPatch(plans, id, (plan) => withAllDone(plan, done)));

/** Ticks a step of a routine for one day, or takes its tick back. */
export const toggleDailyCheck = (app: Live, id: string, stepId: string, day: string): void =>
  app.setSavedPlans((plans) => withPatch(plans, id, (plan) => withDailyCheck(plan, stepId, day)));

/** Ticks a step, or opens it again: of a routine for today, of other plans for good. */
export const togglePlanStep = (app: Live, id: string, stepId: string): void =>
  app.setSavedPlans((plans) => withStepToggled(plans, id, stepId));
