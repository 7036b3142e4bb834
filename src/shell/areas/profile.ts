import type { Area } from './area';

export const profile = {
  screens: {
    InterestsSettings: () =>
      import('#/features/onboarding/InterestsSettingsScreen').then((m) => m.InterestsSettingsScreen),
    MasterOnboarding: () =>
      import('#/features/onboarding/MasterOnboardingScreen').then((m) => m.MasterOnboardingScreen),
    Onboarding: () => import('#/features/onboarding/OnboardingScreen').then((m) => m.OnboardingScreen),
    Profile: () => import('#/features/profile/ProfileScreen').then((m) => m.ProfileScreen),
    MasTab: () => import('#/features/profile/MoreHomeScreen').then((m) => m.MoreHomeScreen),
  },
} satisfies Area;
