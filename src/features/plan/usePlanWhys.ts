import { useEffect, useState } from 'react';
import type { PlanWhys } from '#/rules/plan/explain';
import { aiPlanWhys } from '#/services/ai/prompts/planWhys';
import type { MyPlan } from './useMyPlan';

/** The plan's reasons: its own words at once, the AI's from the moment they are there, unless a new plan came. */
export function usePlanWhys({ plan, whys }: MyPlan): PlanWhys | null {
  const [better, setBetter] = useState<{ of: PlanWhys; whys: PlanWhys } | null>(null);
  useEffect(() => {
    if (!plan || !whys || !plan.nutrition.kcal) return;
    let isHere = true;
    aiPlanWhys(plan, whys).then(
      (said) => said && isHere && setBetter({ of: whys, whys: said }),
      (error) => console.warn('The reasons of the plan stay as they are', error),
    );
    return () => {
      isHere = false;
    };
  }, [plan, whys]);
  return better && better.of === whys ? better.whys : whys;
}
