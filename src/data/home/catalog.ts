import type { Pair } from '#/i18n/pick';
import { SECTION_ACCENTS } from '#/theme/accents';
import { MODULES } from '../modules';
import type { RouteName } from '../routes';

export type ModuleCatalogEntry = Pair & { key: RouteName; route: RouteName; icon: string };

/** The modules that can be opened from the home, in the order in which they are offered. */
const OPENED_FROM_HOME = [
  'Timeline',
  'Processes',
  'MiPlanTab',
  'ComidasTab',
  'DailyCoach',
  'Agenda',
  'Habits',
  'Exercise',
  'Water',
  'Meds',
  'Mood',
  'Fasting',
  'Body',
  'Sleep',
  'Journal',
  'Notes',
  'Breathing',
  'Health',
  'Pets',
  'MealPrep',
  'Shopping',
  'FoodScanner',
  'Recipes',
  'Pantry',
  'Budget',
  'FinanceGoals',
  'Debt',
  'Subscriptions',
  'Goals',
  'Travel',
  'University',
  'Work',
  'Registros',
  'Focus',
  'WeeklyReview',
  'Tools',
  'Calculators',
  'Converter',
  'Timers',
  'Vehicles',
  'Services',
  'Reminders',
  'SmartCapture',
  'Documents',
  'Recorder',
  'Counter',
  'Species',
] as const;

function entryOf(route: RouteName): ModuleCatalogEntry {
  const { icon, es, en } = MODULES[route];
  return { key: route, route, icon, es, en };
}

export const MODULE_CATALOG: readonly ModuleCatalogEntry[] = OPENED_FROM_HOME.map(entryOf);

export const catalogByRoute = (route?: string | null): ModuleCatalogEntry | null =>
  MODULE_CATALOG.find((entry) => entry.route === route) ?? null;

// Widgets

/** Widgets whose stored name isn't that of their route. Stored boards use these names, so they stay. */
const KEYS = {
  registros: 'Registros',
  rides: 'RideBilling',
  water: 'Water',
  Shopping: 'Shopping',
  fasting: 'Fasting',
  exercise: 'Exercise',
  meds: 'Meds',
  mood: 'Mood',
  notes: 'Notes',
  travel: 'Travel',
  documents: 'Documents',
  therapy: 'Therapy',
  meditation: 'Meditation',
  community: 'Community',
} as const satisfies Record<string, RouteName>;

/** They show other widgets, or what the home shows already. */
const WITHOUT_WIDGET = ['MiPlanTab', 'DailyCoach', 'Timeline', 'Processes'] as const;

/** Two modules of the home wear a colour of their own among its widgets. */
const OWN_COLOURS: Partial<Record<RouteName, string>> = { Travel: '#1E6FB0', Community: '#0E9F6E' };

type NamedByRoute = Exclude<
  (typeof OPENED_FROM_HOME)[number],
  (typeof KEYS)[keyof typeof KEYS] | (typeof WITHOUT_WIDGET)[number]
>;
export type WidgetKey = keyof typeof KEYS | NamedByRoute;

export type WidgetCatalogEntry = Pair & { key: WidgetKey; route: RouteName; icon: string; color: string };

function widgetOf(key: WidgetKey, route: RouteName): WidgetCatalogEntry {
  const { icon, es, en, section } = MODULES[route];
  return { key, route, icon, es, en, color: OWN_COLOURS[route] ?? SECTION_ACCENTS[section].light };
}

const isIn = (list: readonly string[], route: string): boolean => list.includes(route);

/** Every widget. */
export const WIDGET_CATALOG: readonly WidgetCatalogEntry[] = [
  ...Object.entries(KEYS).map(([key, route]) => widgetOf(key as WidgetKey, route)),
  ...OPENED_FROM_HOME.filter((route) => !isIn([...Object.values(KEYS), ...WITHOUT_WIDGET], route)).map(
    (route) => widgetOf(route as NamedByRoute, route),
  ),
];

export const widgetById = (key?: string | null): WidgetCatalogEntry | null =>
  WIDGET_CATALOG.find((entry) => entry.key === key) ?? null;
