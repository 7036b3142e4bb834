import type { Area } from './area';

/** Continues travel plans that were interrupted, with the days that are still missing. */
const continuePlans = async () => {
  const [{ running }, { lookAfterPlans }] = await Promise.all([
    import('#/state/running'),
    import('#/state/actions/itinerary'),
  ]);
  await lookAfterPlans(running);
};

/** A trip that has begun is no longer saved for. */
const endSaving = async () => {
  const { running } = await import('#/state/running');
  const { store, state } = running;
  await store.load('financeGoals');
  // Most people save for no trip. Nothing more is loaded for them at the start.
  if (!state.financeGoals.some(({ tripId }) => tripId)) return;
  const [{ endSavingForTrips }] = await Promise.all([
    import('#/state/actions/debtsAndGoals'),
    store.load('payments', 'agenda'),
  ]);
  endSavingForTrips(state);
};

export const travel = {
  screens: {
    Nearby: () => import('#/features/travel/nearby/NearbyScreen').then((m) => m.NearbyScreen),
    Travel: () => import('#/features/travel/TravelScreen').then((m) => m.TravelScreen),
    Trip: () => import('#/features/travel/trip/TripScreen').then((m) => m.TripScreen),
    TripCost: () => import('#/features/travel/cost/TripCostScreen').then((m) => m.TripCostScreen),
  },
  widgets: {
    travel: () => import('#/features/travel/TravelWidget').then((m) => m.TravelWidget),
  },
  atStart: [continuePlans, endSaving],
  inFront: [continuePlans, endSaving],
} satisfies Area;
