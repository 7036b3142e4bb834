import { nextAt } from '#/core/days';
import { isRecord, listOr } from '#/core/read';
import { setClockPref } from '#/i18n/time';
import { watchAppPhase } from '#/platform/appState';
import { weightSyncPatch } from '#/rules/body/weight';
import { cleanShoppingList, groceryName } from '#/rules/meals/shopping';
import { noteActiveDay, seedActiveDays } from '#/rules/today/activeDays';
import { setUserActivatedModules } from '#/services/modules';
import type { CollectionName } from './collections';
import type { RunningApp } from './running';
import { slots } from './slots';

/** Editing a medication changes it many times: its notices are put in order once the user is done. */
const SWEEP_AFTER = 4000;

/** A first picture of the user's life is drawn as soon as one of these holds something. */
const LIFE = ['children', 'agenda', 'habits', 'goals', 'savedPlans', 'meals', 'profile'] as const;
const hasLife = (state: RunningApp['state']) => LIFE.some((name) => Object.keys(state[name] ?? {}).length);

const hasIntents = (profile: unknown): boolean => {
  const { interests, intents } = isRecord(profile) ? profile : {};
  return listOr(isRecord(interests) ? interests.intents : null).length > 0 || listOr(intents).length > 0;
};

/** What the app does by itself when its records change. All of it works on records that have been read. */
export function startJobs({ store, state }: RunningApp): () => void {
  const stops: (() => void)[] = [];

  /** Runs once these collections are there, or all with `needs` empty, and again after every change of one. */
  const whenever = (names: CollectionName[], run: () => void, needs = names) => {
    let seen: unknown[] | null = null;
    const look = () => {
      if (!store.isLoaded(...needs)) return;
      const now = names.map((name) => state[name]);
      if (seen?.every((value, at) => Object.is(value, now[at]))) return;
      seen = now;
      run();
    };
    stops.push(store.keeper.subscribe(look));
    look();
  };

  const once = (names: CollectionName[], run: () => boolean, needs = names) => {
    let done = false;
    const tryAgain = () => {
      if (done) return;
      // What it changes itself is no reason to run it again.
      done = true;
      done = run();
    };
    whenever(names, tryAgain, needs);
  };

  whenever(['activatedModules'], () => setUserActivatedModules(state.activatedModules));
  whenever(['profile'], () => setClockPref(state.profile?.clock));

  whenever(['profile', 'body'], () => {
    const patch = weightSyncPatch(state.profile, state.body);
    if (patch) state.setProfile(patch);
  });

  // "Pollo a la plancha" is bought as "Pollo"; what the user typed stays as they typed it.
  whenever(['shopping'], () => {
    const { changed } = cleanShoppingList(state.shopping.filter((item) => item.fromMeals));
    if (!changed) return;
    state.setShopping((list) =>
      list.map((item) => (item.fromMeals ? { ...item, name: groceryName(item.name) } : item)),
    );
  });

  let sweep: ReturnType<typeof setTimeout> | undefined;
  whenever(['meds'], () => {
    clearTimeout(sweep);
    sweep = setTimeout(() => {
      slots
        .sweepMedicationNotices?.(state.meds)
        .catch((error) => console.warn('Old medication notices could not be cancelled', error));
    }, SWEEP_AFTER);
  });
  stops.push(() => clearTimeout(sweep));

  const seedGraph = () => {
    const { graph } = state;
    if (Object.keys(graph.nodes ?? {}).length || Object.keys(graph.edges ?? {}).length) return true;
    if (!slots.seedGraph || !hasLife(state)) return false;
    try {
      const seeded = slots.seedGraph(state);
      if (Object.keys(seeded.nodes ?? {}).length) state.setGraph(seeded);
    } catch (error) {
      console.warn('graph backfill error', error);
    }
    return true;
  };
  once(['graph', ...LIFE], seedGraph, []);

  once(['profile', 'userBlueprint'], () => {
    if (!hasIntents(state.profile)) return false;
    state.reorchestrate();
    slots.askFirstPermissions?.().catch(() => undefined);
    return true;
  });

  const greetDay = () => {
    if (!store.isLoaded('activeDays', 'activityLog')) return;
    const seeded = seedActiveDays(state.activeDays, state.activityLog);
    const noted = noteActiveDay(seeded.days);
    if (seeded.changed || noted.changed) state.setActiveDays(noted.days);
    void state.refreshHealth();
    slots.nudgeHealthScore?.(state).catch(() => undefined);
  };
  once(['activeDays', 'activityLog'], () => {
    greetDay();
    return true;
  });
  stops.push(watchAppPhase((phase) => phase === 'active' && greetDay()));

  // Today's figures are others after midnight, though no record has changed.
  let midnight: ReturnType<typeof setTimeout>;
  const awaitMidnight = () => {
    midnight = setTimeout(() => {
      awaitMidnight();
      store.keeper.tell();
      greetDay();
    }, nextAt(0, 0).getTime() - Date.now());
  };
  awaitMidnight();
  stops.push(() => clearTimeout(midnight));

  return () => {
    for (const stop of stops) stop();
  };
}
