import type { RouteName } from '#/data/routes';
import type { SectionId } from '#/theme/accents';

/** Shown to everybody. The first ones need no preparation, for users who haven't answered any question. */
export const CORE_MODULES: readonly RouteName[] = [
  'Water',
  'Agenda',
  'Habits',
  'ComidasTab',
  'Budget',
  'Exercise',
  'Mood',
  'Sleep',
  'Shopping',
  'Goals',
  'Reminders',
  'Notes',
  'Health',
  'Cleaning',
  'DailyCoach',
];

/** Useful to some people only: hidden until an answer or a record shows that the user needs them. */
export const DEFAULT_HIDDEN_CANDIDATES: readonly RouteName[] = [
  'Pets',
  'Vehicles',
  'Cycle',
  'Travel',
  'University',
  'Work',
  'SchoolPayments',
  'CoupleFinance',
  'RideBilling',
];

export const DEFAULT_SECTION_ORDER: readonly SectionId[] = [
  'inicio',
  'miplan',
  'economia',
  'bienestar',
  'hogar',
  'herramientas',
];

/** The blocks of the home, and the places whose day each of them shows. */
export const HOME_BLOCK_ROUTES: Readonly<Record<string, readonly RouteName[]>> = {
  progress: ['MyPlan', 'MiPlanTab', 'Habits', 'HabitsTab', 'Goals'],
  morningEnergy: ['Sleep', 'Health', 'Mood', 'Breathing', 'Meditation'],
  agenda: ['Agenda', 'AgendaTab', 'Reminders'],
  routine: ['SelfCare'],
  glance: ['Budget', 'BudgetTab', 'Payments', 'Subscriptions', 'FinanceGoals', 'Debt', 'CoupleFinance'],
  shopping: ['Shopping'],
  hogar: ['HogarSection', 'HogarTab', 'Cleaning', 'Pets', 'Vehicles', 'SchoolPayments'],
  estudio: ['University', 'Work', 'Focus', 'Notes', 'Documents'],
  rings: ['ComidasTab', 'Meals', 'Exercise', 'ExerciseTab', 'Fasting', 'FastingTab', 'Water', 'Body'],
  companion: ['Companion'],
  sectionsNav: ['ModulosTab', 'Community'],
};

export type Intent =
  'money' | 'loseWeight' | 'train' | 'sleepStress' | 'organizeDay' | 'couple' | 'study' | 'health';

type IntentPlan = {
  section: SectionId;
  /** What serves it, the most telling first. */
  modules: readonly RouteName[];
  /** The parts of life that it is about. */
  areas: readonly string[];
  /** A tool that saves work from the first day on. */
  tool: RouteName;
};

/** What somebody needs who wants this of the app. */
export const INTENT_PLANS: Readonly<Record<Intent, IntentPlan>> = {
  money: {
    section: 'economia',
    modules: ['Budget', 'Payments', 'Subscriptions', 'FinanceGoals', 'Debt'],
    areas: ['budget'],
    tool: 'SmartCapture',
  },
  loseWeight: {
    section: 'miplan',
    modules: ['ComidasTab', 'FoodDiary', 'Water', 'Body', 'Exercise'],
    areas: ['nutrition', 'fitness', 'water'],
    tool: 'FoodScanner',
  },
  train: {
    section: 'miplan',
    modules: ['Exercise', 'ComidasTab', 'Body', 'Water'],
    areas: ['fitness', 'nutrition'],
    tool: 'BodyScan',
  },
  sleepStress: {
    section: 'bienestar',
    modules: ['Sleep', 'Breathing', 'Mood', 'Meditation', 'Journal'],
    areas: ['sleep', 'mindfulness', 'mood'],
    tool: 'Breathing',
  },
  organizeDay: {
    section: 'inicio',
    modules: ['Agenda', 'Habits', 'Reminders', 'Focus', 'Shopping'],
    areas: ['habits'],
    tool: 'QuickAdd',
  },
  couple: {
    section: 'hogar',
    modules: ['Community', 'Agenda', 'SharedPlan', 'Shopping'],
    areas: ['habits'],
    tool: 'SharedPlan',
  },
  study: {
    section: 'herramientas',
    modules: ['Focus', 'University', 'Work', 'Notes', 'Documents'],
    areas: ['study', 'work'],
    tool: 'Recorder',
  },
  health: {
    section: 'bienestar',
    modules: ['Health', 'Meds', 'Sleep', 'Body', 'Water'],
    areas: ['health', 'sleep', 'water'],
    tool: 'Meds',
  },
};

/** The module that helps with the user's biggest difficulty, by what they want of the app first. */
export const BIG_ROCK_MODULES: Readonly<Partial<Record<Intent, Readonly<Record<string, RouteName>>>>> = {
  money: {
    'gasto sin control': 'Budget',
    deudas: 'Debt',
    'no ahorro': 'FinanceGoals',
    suscripciones: 'Subscriptions',
  },
  loseWeight: { 'bajar grasa': 'ComidasTab', 'ganar musculo': 'Exercise', mantener: 'Habits' },
  train: { 'ganar musculo': 'Exercise', 'bajar grasa': 'ComidasTab', mantener: 'Exercise' },
  sleepStress: { estres: 'Breathing', sueno: 'Sleep', animo: 'Mood' },
};
