import { remember } from '#/core/remember';
import { adaptiveSuggestion } from '#/rules/body/adaptive';
import { normalizeGoals } from '#/rules/habits/goalNormalized';
import { cyclePhase } from '#/rules/health/cyclePhase';
import { normalizeBudget } from '#/rules/money/normalized';
import { topInsights } from '#/rules/today/insights';
import type { Live } from './store';

/**
 * What every screen reads from the same place, so that all see the same numbers. Each is worked out when it is read,
 * and again only when what it stands on has changed. A question is a value too: it is another function once its
 * answer may have changed, and so the component that asks draws again.
 */
export function derivedValues(live: Live) {
  const budget = remember(normalizeBudget);
  const goals = remember(normalizeGoals);
  const insights = remember((all: Live['insights']) => (count?: number) => topInsights(all, count));
  const phase = remember((cycle: Live['cycle']) => (when?: unknown) => cyclePhase(cycle, when));
  const adaptive = remember((profile: Live['profile'], body: Live['body']) => {
    const suggestion = remember(() => adaptiveSuggestion(profile, body.weightLog));
    return () => suggestion();
  });
  return {
    get budgetNormalized() {
      return budget(live.budget);
    },
    get goalsNormalized() {
      return goals(live.goals);
    },
    get topInsights() {
      return insights(live.insights);
    },
    get cyclePhase() {
      return phase(live.cycle);
    },
    get adaptiveSuggestion() {
      return adaptive(live.profile, live.body);
    },
  };
}
