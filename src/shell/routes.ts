import type { ComponentType } from 'react';
import { isTabRoute, type ScreenProps, type StackRoute, type TabRoute } from '#/data/routes';
import { HomeTab } from './HomeTab';

// The one table of screens, each loaded when it is first opened. A new screen takes the place of its route's `soon`:
//   Water: () => import('#/features/food/WaterScreen').then((m) => m.WaterScreen),

// biome-ignore lint/suspicious/noExplicitAny: each screen knows its own parameters; the table holds them all
export type Screen = ComponentType<ScreenProps<any>>;
type Load = () => Promise<Screen>;

/** Stands for every screen that isn't built yet. */
const soon: Load = () => import('./Soon').then((m) => m.Soon);

/** The tabs themselves come with the navigator: nearly every launch begins there. */
export const STACK_SCREENS: Record<Exclude<StackRoute, 'Tabs'>, Load> = {
  // the shell
  CustomizeFan: () => import('./CustomizeFanScreen').then((m) => m.CustomizeFanScreen),
  Licenses: () => import('#/features/support/LicensesScreen').then((m) => m.LicensesScreen),
  Suggestions: () => import('#/features/support/SuggestionsScreen').then((m) => m.SuggestionsScreen),
  TicketChat: () => import('#/features/support/TicketChatScreen').then((m) => m.TicketChatScreen),

  // notifications and backup
  Backup: () => import('#/features/backup/BackupScreen').then((m) => m.BackupScreen),
  NotificationSettings: () =>
    import('#/features/notifications/NotificationSettingsScreen').then((m) => m.NotificationSettingsScreen),

  // today
  Activity: soon,
  Recap: soon,
  Timeline: soon,

  // profile
  InterestsSettings: () =>
    import('#/features/onboarding/InterestsSettingsScreen').then((m) => m.InterestsSettingsScreen),
  MasterOnboarding: () =>
    import('#/features/onboarding/MasterOnboardingScreen').then((m) => m.MasterOnboardingScreen),
  MiPlanIntake: soon,
  Onboarding: () => import('#/features/onboarding/OnboardingScreen').then((m) => m.OnboardingScreen),
  Profile: () => import('#/features/profile/ProfileScreen').then((m) => m.ProfileScreen),

  // assistant
  AIAssistant: soon,
  AIWizard: soon,
  Processes: soon,

  // coach
  CoachHistory: soon,
  DailyCoach: soon,

  // food
  FoodCamera: () => import('#/features/food/FoodCameraScreen').then((m) => m.FoodCameraScreen),
  FoodDiary: () => import('#/features/food/FoodDiaryScreen').then((m) => m.FoodDiaryScreen),
  FoodScanner: () => import('#/features/food/FoodScannerScreen').then((m) => m.FoodScannerScreen),
  Water: () => import('#/features/food/WaterScreen').then((m) => m.WaterScreen),

  // meals
  MealPrep: soon,
  MealPrepDetail: soon,
  MealPrepHistory: soon,
  Meals: soon,
  Pantry: soon,
  Recipes: soon,
  Shopping: soon,

  // training
  Exercise: soon,

  // fasting
  Fasting: soon,

  // plan
  MyPlan: soon,
  PlanDetail: soon,
  PlanHistory: soon,

  // body
  Body: soon,
  BodyScan: soon,

  // habits
  Goals: soon,
  Habits: soon,
  SelfCare: soon,

  // health
  Cycle: soon,
  Health: soon,
  Meds: soon,
  Sleep: soon,

  // mood
  Journal: soon,
  Mood: soon,
  WeeklyReview: soon,

  // therapy
  Breathing: soon,
  Meditation: soon,
  Therapy: soon,

  // companion
  Companion: soon,

  // agenda
  Agenda: soon,
  Reminders: soon,

  // travel
  Nearby: soon,
  Travel: soon,

  // work
  Focus: soon,
  University: soon,
  Work: soon,

  // household
  Cleaning: soon,
  CleaningIntake: soon,
  HogarSection: soon,
  SchoolPayments: soon,
  Services: soon,
  SharedPlan: soon,

  // pets
  PetAppointment: soon,
  PetDetail: soon,
  PetFood: soon,
  PetVets: soon,
  Pets: soon,

  // vehicles
  VehicleDetail: soon,
  VehicleDiagnosis: soon,
  Vehicles: soon,

  // money
  Accounts: soon,
  BankConnect: soon,
  Budget: soon,
  Debt: soon,
  EmailSync: soon,
  FinanceGoals: soon,
  Payments: soon,
  Subscriptions: soon,

  // community
  Community: soon,
  CommunityGroup: soon,
  CommunityItem: soon,
  CoupleFinance: soon,
  FastCircle: soon,

  // records
  RegistroDetail: soon,
  Registros: soon,
  RideBilling: soon,
  RideInvoice: soon,

  // tools
  Calculators: soon,
  Converter: soon,
  Counter: soon,
  QrTools: soon,
  SmartTools: soon,
  Species: soon,
  Timers: soon,
  Tools: soon,

  // notes
  Documents: soon,
  Notes: soon,
  QuickAdd: soon,
  Recorder: soon,
  SmartCapture: soon,
};

// While the app is being built, "/Kit" shows every component in its tones and states.
if (__DEV__) Object.assign(STACK_SCREENS, { Kit: () => import('#/features/kit/Kit').then((m) => m.Kit) });

const TAB_SCREENS: Record<TabRoute, Load> = {
  // Comes with the app: nearly every launch begins here.
  Inicio: async () => HomeTab,
  ModulosTab: soon,
  ComidasTab: soon,
  MiPlanTab: soon,
  AgendaTab: soon,
  HogarTab: soon,
  HabitsTab: soon,
  BudgetTab: soon,
  FastingTab: soon,
  ExerciseTab: soon,
  MasTab: () => import('#/features/profile/ProfileScreen').then((m) => m.ProfileScreen),
};

export const loaderOf = (name: string): Load =>
  isTabRoute(name) ? TAB_SCREENS[name] : (STACK_SCREENS[name as keyof typeof STACK_SCREENS] ?? soon);

/** Whether there is more behind a route than the word that it will come. */
export const isBuilt = (name: string): boolean => loaderOf(name) !== soon;
