import type { Pair } from '#/i18n/pick';
import type { SectionId } from '#/theme/accents';
import type { RouteName } from './routes';

/** A group of modules on the page of all modules; `accent` where its colour isn't that of the section. */
export type ModuleCategory = Pair & {
  key: string;
  icon: string;
  section: SectionId;
  accent?: 'selfCare';
  routes: readonly RouteName[];
};

const shelf = (
  key: string,
  icon: string,
  section: SectionId,
  [es, en]: readonly [string, string],
  routes: readonly RouteName[],
  accent?: ModuleCategory['accent'],
): ModuleCategory => ({ key, icon, section, es, en, routes, accent });

/** All modules, grouped as people look for them. */
export const MODULE_TAXONOMY: readonly ModuleCategory[] = [
  shelf(
    'health',
    'fitness',
    'bienestar',
    ['Cuerpo y salud', 'Body and health'],
    ['Exercise', 'Water', 'Meds', 'Body', 'Sleep', 'Fasting', 'Cycle', 'Health', 'Breathing', 'Pets'],
  ),
  shelf(
    'mind',
    'happy',
    'inicio',
    ['Mente y hábitos', 'Mind and habits'],
    ['DailyCoach', 'Habits', 'Mood', 'Journal', 'SelfCare', 'WeeklyReview', 'Community'],
    'selfCare',
  ),
  shelf(
    'food',
    'restaurant',
    'miplan',
    ['Comida', 'Food'],
    ['ComidasTab', 'MealPrep', 'Recipes', 'Shopping', 'FoodScanner'],
  ),
  shelf(
    'money',
    'wallet',
    'economia',
    ['Economía', 'Money'],
    ['Budget', 'FinanceGoals', 'Debt', 'Subscriptions', 'Registros', 'SchoolPayments'],
  ),
  shelf(
    'org',
    'calendar',
    'inicio',
    ['Organización', 'Getting organized'],
    ['Agenda', 'Reminders', 'Goals', 'Focus', 'University', 'Work', 'Travel'],
  ),
  shelf(
    'tools',
    'construct',
    'herramientas',
    ['Herramientas', 'Tools'],
    [
      'SmartCapture',
      'Documents',
      'Recorder',
      'Counter',
      'Species',
      'Vehicles',
      'Services',
      'Nearby',
      'Tools',
      'Calculators',
      'Converter',
      'Timers',
    ],
  ),
];

export const HUB_ROUTES: readonly RouteName[] = MODULE_TAXONOMY.flatMap(({ routes }) => routes);

/** The modules in "Your space" on the home until the user chooses their own. */
export const DEFAULT_SPACE: readonly RouteName[] = [
  'Travel',
  'DailyCoach',
  'MealPrep',
  'Exercise',
  'Budget',
  'Agenda',
];
