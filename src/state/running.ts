import { activityActions } from './actions/activity';
import { bodyActions } from './actions/body';
import { healthActions } from './actions/health';
import { layoutActions } from './actions/layout';
import { derivedValues } from './derived';
import { type Live, Store } from './store';

type Derived = Readonly<ReturnType<typeof derivedValues>>;

function actionsOf(live: Live & Derived) {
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
export type AppState = Live & Derived & Readonly<ReturnType<typeof actionsOf>>;

export type RunningApp = { store: Store; state: AppState };

export function createRunningApp(store: Store = new Store()): RunningApp {
  // Getters stay getters: a value that nobody reads is never worked out.
  const derived = Object.getOwnPropertyDescriptors(derivedValues(store.live));
  const live = Object.defineProperties(store.live, derived) as Live & Derived;
  return { store, state: Object.assign(live, actionsOf(live)) as AppState };
}

/** This run of the app, for code that isn't a component. A component uses `useApp`. */
export const running: RunningApp = createRunningApp();
