import { oneOf } from '#/core/read';
import { BAR_TABS, type RouteName, type TabRoute } from '#/data/routes';
import type { TextKey } from '#/i18n/t';

export type TabMeta = { labelKey: TextKey; icon: string; outline: string };

/** The four sections in the bar, two on each side of the centre button. */
const BAR: Partial<Record<TabRoute, TabMeta>> = {
  Inicio: { labelKey: 'nav.home', icon: 'home', outline: 'home-outline' },
  MiPlanTab: { labelKey: 'nav.myplan', icon: 'reader', outline: 'reader-outline' },
  BudgetTab: { labelKey: 'nav.budget', icon: 'wallet', outline: 'wallet-outline' },
  HabitsTab: { labelKey: 'nav.habits', icon: 'heart', outline: 'heart-outline' },
};

export const buildVisibleTabs = (): TabRoute[] => [...BAR_TABS];

export const tabMeta = (name: string): TabMeta | undefined => BAR[name as TabRoute];

// The two tabs of the user's own choice, kept with the personalisation

export const TAB_ELIGIBLE: readonly TabRoute[] = [
  'MiPlanTab',
  'ComidasTab',
  'AgendaTab',
  'HabitsTab',
  'BudgetTab',
  'FastingTab',
  'ExerciseTab',
];

type Pair = [TabRoute, TabRoute];
export const DEFAULT_TAB_SLOTS: Readonly<Pair> = ['MiPlanTab', 'ComidasTab'];

/** For each tab, the route under which its screen is listed in `data/modules.ts`. */
export const TAB_TO_CATALOG_ROUTE: Partial<Record<TabRoute, RouteName>> = {
  ModulosTab: 'ModulosTab',
  MiPlanTab: 'MiPlanTab',
  ComidasTab: 'ComidasTab',
  AgendaTab: 'Agenda',
  HabitsTab: 'Habits',
  BudgetTab: 'Budget',
  FastingTab: 'Fasting',
  ExerciseTab: 'Exercise',
};

export const isEligibleTab = (value: unknown): value is TabRoute => TAB_ELIGIBLE.includes(value as TabRoute);

export const sanitizeTabSlots = (value: unknown): Pair =>
  DEFAULT_TAB_SLOTS.map((fallback, at) =>
    Array.isArray(value) && value.length === 2 ? oneOf(value[at], TAB_ELIGIBLE, fallback) : fallback,
  ) as Pair;
