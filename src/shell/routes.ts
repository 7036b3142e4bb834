import { isTabRoute, type RouteName } from '#/data/routes';
import { knowScreens } from '#/services/modules';
import { type AREAS, everyArea } from './areas';
import type { LoadScreen } from './areas/area';
import { HomeTab } from './HomeTab';

type Areas = typeof AREAS;
type Taken = {
  [Name in keyof Areas]: Areas[Name] extends { screens: infer Screens } ? keyof Screens : never;
}[keyof Areas];

/** The compiler names a route here that no area has taken. */
const MISSING: Record<Exclude<RouteName, Taken | 'Inicio' | 'Tabs'>, never> = {};

const SCREENS: Readonly<Record<string, LoadScreen>> = Object.assign(
  // Nearly every launch begins here, so it needs no file of its own. It is read and drawn right after the tab bar: a tap
  // there is answered sooner, and the home fades in anyway.
  { Inicio: async () => HomeTab, ...MISSING },
  ...everyArea.map(({ screens }) => screens),
  // While the app is being built, "/Kit" shows every component in its tones and states.
  __DEV__ && { Kit: () => import('#/features/kit/Kit').then((m) => m.Kit) },
);

/** All that can be opened above the tabs. */
export const STACK_ROUTES: readonly string[] = Object.keys(SCREENS).filter((name) => !isTabRoute(name));

export const isRoute = (name: string): name is RouteName => Object.hasOwn(SCREENS, name);

knowScreens(isRoute);

export const loaderOf = (name: string): LoadScreen => SCREENS[name]!;
