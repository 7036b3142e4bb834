import { activityActions } from './actions/activity';
import { bodyActions } from './actions/body';
import { healthActions } from './actions/health';
import { layoutActions } from './actions/layout';
import { derivedValues } from './derived';
import { type Live, Store } from './store';

function actionsOf(live: Live) {
  const activity = activityActions(live);
  return {
    ...activity,
    ...bodyActions(live),
    ...healthActions(live),
    ...layoutActions(live, activity.activateModule),
  };
}

/**
 * The one record in which every screen finds what it reads. What can be done are functions to import from `actions/`,
 * which take it as their first argument: `drinkWater(app, 1)`.
 */
export type AppState = Live &
  Readonly<ReturnType<typeof derivedValues>> &
  Readonly<ReturnType<typeof actionsOf>>;

export type RunningApp = { store: Store; state: AppState };

export function createRunningApp(store: Store = new Store()): RunningApp {
  const { live } = store;
  // Getters stay getters: a value that nobody reads is never worked out.
  Object.defineProperties(live, Object.getOwnPropertyDescriptors(derivedValues(live)));
  return { store, state: Object.assign(live, actionsOf(live)) as AppState };
}

/** This run of the app, for code that isn't a component. A component uses `useApp`. */
export const running: RunningApp = createRunningApp();
