import { remember } from '#/core/remember';
import { normalizeBudget } from '#/rules/money/normalized';
import type { Live } from './store';

/**
 * What every screen reads from the same place, so that all see the same numbers. Each is worked out when it is read,
 * and again only when what it stands on has changed.
 */
export function derivedValues(live: Live) {
  const budget = remember(normalizeBudget);
  return {
    get budgetNormalized() {
      return budget(live.budget);
    },
  };
}
