import { useEffect, useState } from 'react';
import type { PlanWhys } from '#/rules/plan/explain';
import { aiPlanWhys } from '#/services/ai/prompts/planWhys';
import { useMayAskUnasked } from '#/ui/useHasAI';
import type { MyPlan } from './useMyPlan';

/** The reasons for the plan: written by the app at first, and by the AI once its text has arrived. */
export function usePlanWhys({ plan, whys }: MyPlan): PlanWhys | null {
  const [better, setBetter] = useState<{ of: PlanWhys; whys: PlanWhys } | null>(null);
  const mayAsk = useMayAskUnasked();
  useEffect(() => {
    if (!mayAsk || !plan || !whys || !plan.nutrition.kcal) return;
    let isHere = true;
    // What somebody has told of their health stays here: that fasting is ruled out is part of the fasting.
    const { safety: _, ...told } = plan;
    aiPlanWhys(told, whys).then(
      (said) => said && isHere && setBetter({ of: whys, whys: said }),
      (error) => console.warn('The reasons of the plan stay as they are', error),
    );
    return () => {
      isHere = false;
    };
  }, [mayAsk, plan, whys]);
  return better && better.of === whys ? better.whys : whys;
}
