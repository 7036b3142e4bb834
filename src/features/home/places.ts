import { createContext, useCallback, useContext } from 'react';
import type { RouteName } from '#/data/routes';
import { routeVisible } from '#/services/modules';
import { useApp } from '#/state/app';

/** Whether a place is there yet; the shell knows. */
export const BuiltContext = createContext<(route: string) => boolean>(() => true);

/** Whether the user can open a place: it is there, switched on, and they haven't hidden it. */
export function useCanOpen(): (route: RouteName) => boolean {
  const isBuilt = useContext(BuiltContext);
  const { hiddenModules, activatedModules: _ } = useApp();
  return useCallback(
    (route) => isBuilt(route) && routeVisible(route) && !hiddenModules.includes(route),
    [isBuilt, hiddenModules],
  );
}
