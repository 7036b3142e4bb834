/*
 * Hands the wishes from the questions to water, fasting, budget and cycle; a missing or unusable
 * wish leaves its area unchanged.
 */
import { numberOr } from '#/core/read';
import { PROTOCOLS } from '#/data/fasting/protocols';
import { GOAL_KEY } from '#/rules/food/water';
import { firstBudget } from '#/rules/profile/firstPlan';
import type { assemblePrefs } from '#/rules/profile/onboarding';
import { useApp } from '#/state/app';

/** What was wished for single areas becomes their own setting. */
export function useKeepPrefs() {
  const { setWater, setFasting, setBudget, setCycle } = useApp();
  return ({ water, fasting, budget, cycle }: ReturnType<typeof assemblePrefs>) => {
    // A missing or unreadable number becomes 0 and isn't stored. A usable one replaces a goal that
    // is already set.
    const glasses = numberOr(water?.goalGlasses, 0);
    if (glasses > 0) setWater((log) => ({ ...log, [GOAL_KEY]: glasses }));

    // Both sides are lowercased just for the comparison; what gets stored is the id as PROTOCOLS
    // spells it.
    const wanted = String(fasting?.protocol ?? '').toLowerCase();
    const protocol = PROTOCOLS.find(({ id }) => id.toLowerCase() === wanted)?.id;
    // A fast that runs is finished as it was begun.
    if (protocol) setFasting((state) => (state.startedAt ? state : { ...state, protocol }));

    if (budget) {
      const { currency, monthlyBudget: monthly } = budget;
      setBudget((known) => firstBudget(known, { currency, monthly }));
    }

    const avgCycle = numberOr(cycle?.avgCycle, 0);
    if (avgCycle > 0) setCycle((state) => ({ ...state, avgCycle }));
  };
}
