import { useCallback } from 'react';
import type { RouteName } from '#/data/routes';
import { routeVisible } from '#/services/modules';
import { useApp } from '#/state/app';
import { useHasAI } from '#/ui/useHasAI';

/** Whether a module can be offered, also one that the app had left out so far. Fasting isn't safe for everybody. */
export function useCanOffer(): (route: RouteName) => boolean {
  const { limits, activatedModules } = useApp();
  const hasAI = useHasAI();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the activated modules decide which screens are available
  return useCallback(
    (route) =>
      routeVisible(route) &&
      (route !== 'Fasting' || !limits.mustNotFast) &&
      // A guide is written by the AI.
      (route !== 'AIWizard' || hasAI),
    [limits, activatedModules, hasAI],
  );
}

/** Whether a button may open a screen: it exists, its module is activated, and the user hasn't hidden it. */
export function useCanOpen(
  isThere: (route: string) => boolean = routeVisible,
): (route: RouteName) => boolean {
  const { hiddenModules, activatedModules } = useApp();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the activated modules decide which screens are available
  return useCallback(
    (route) => isThere(route) && !hiddenModules.includes(route),
    [isThere, hiddenModules, activatedModules],
  );
}
