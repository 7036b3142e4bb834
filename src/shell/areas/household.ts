import type { Area } from './area';

/**
 * Synchronises the shared cleaning plan. Also runs when the app comes to the foreground, because there may have been no
 * connection at the start.
 */
const followSharedPlan = async () => {
  const { followSharedPlan: follow, readJoinedPlan } = await import('#/features/household/shared/follow');
  await follow();
  await readJoinedPlan();
};

export const household = {
  screens: {
    Cleaning: () => import('#/features/household/cleaning/CleaningScreen').then((m) => m.CleaningScreen),
    CleaningIntake: () =>
      import('#/features/household/cleaning/CleaningIntakeScreen').then((m) => m.CleaningIntakeScreen),
    HogarSection: () => import('#/features/household/HogarSectionScreen').then((m) => m.HogarSectionScreen),
    SchoolPayments: () =>
      import('#/features/household/school/SchoolPaymentsScreen').then((m) => m.SchoolPaymentsScreen),
    Services: () => import('#/features/household/services/ServicesScreen').then((m) => m.ServicesScreen),
    SharedPlan: () => import('#/features/household/shared/SharedPlanScreen').then((m) => m.SharedPlanScreen),
    HogarTab: () => import('#/features/household/HogarSectionScreen').then((m) => m.HogarTab),
  },
  widgets: {
    Services: () => import('#/features/household/services/ServicesWidget').then((m) => m.ServicesWidget),
  },
  home: {
    household: () => import('#/features/household/HouseholdBlock').then((m) => m.HouseholdBlock),
  },
  atStart: [followSharedPlan],
  inFront: [followSharedPlan],
  reminders: () => import('#/features/household/reminders').then((m) => m.reminders),
} satisfies Area;
