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

/** The same getters, but while all components look for what has changed, each is asked once. */
function askedOnce(getters: PropertyDescriptorMap, { keeper }: Store): PropertyDescriptorMap {
  const once = (name: string, get: () => unknown) =>
    function (this: unknown) {
      const { answers } = keeper;
      if (!answers) return get.call(this);
      if (!answers.has(name)) answers.set(name, get.call(this));
      return answers.get(name);
    };
  return Object.fromEntries(
    Object.entries(getters).map(([name, { get, ...rest }]) => [
      name,
      get ? { ...rest, get: once(name, get) } : rest,
    ]),
  );
}

export function createRunningApp(store: Store = new Store()): RunningApp {
  // Getters stay getters: a value that nobody reads is never worked out.
  const derived = askedOnce(Object.getOwnPropertyDescriptors(derivedValues(store.live)), store);
  const live = Object.defineProperties(store.live, derived) as Live & Derived;
  return { store, state: Object.assign(live, actionsOf(live)) as AppState };
}

/** This run of the app, for code that isn't a component. A component uses `useApp`. */
export const running: RunningApp = createRunningApp();
