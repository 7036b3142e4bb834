import { useCallback } from 'react';
import type { RouteName } from '#/data/routes';
import { routeVisible } from '#/services/modules';
import { useApp } from '#/state/app';

/** Whether a button may lead to a place: there is something to see, it is switched on, and the user hasn't hidden it. */
export function useCanOpen(
  isThere: (route: string) => boolean = routeVisible,
): (route: RouteName) => boolean {
  const { hiddenModules, activatedModules } = useApp();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is switched on decides what is there
  return useCallback(
    (route) => isThere(route) && !hiddenModules.includes(route),
    [isThere, hiddenModules, activatedModules],
  );
}
