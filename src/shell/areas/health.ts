import type { Area } from './area';

const followClock = async () => {
  const [{ running }, { followClock }] = await Promise.all([
    import('#/state/running'),
    import('#/state/actions/zone'),
  ]);
  await followClock(running);
};

export const health = {
  screens: {
    Cycle: () => import('#/features/health/cycle/CycleScreen').then((m) => m.CycleScreen),
    Health: () => import('#/features/health/HealthScreen').then((m) => m.HealthScreen),
    Meds: () => import('#/features/health/meds/MedsScreen').then((m) => m.MedsScreen),
    Sleep: () => import('#/features/health/SleepScreen').then((m) => m.SleepScreen),
  },
  widgets: {
    Health: () => import('#/features/health/HealthWidget').then((m) => m.HealthWidget),
    Sleep: () => import('#/features/health/SleepWidget').then((m) => m.SleepWidget),
    meds: () => import('#/features/health/MedsWidget').then((m) => m.MedsWidget),
  },
  reminders: () => import('#/features/health/reminders').then((m) => m.reminders),
  atStart: [followClock],
  inFront: [followClock],
} satisfies Area;
