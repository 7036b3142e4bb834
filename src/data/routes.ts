// What the screens of `data/modules.ts` can be opened with. The screens themselves are wired in `shell/areas/`.

import type { DayKey } from '#/core/days';
import type { Zone } from './household/zones';
import type { MODULES } from './modules';

export type RouteName = keyof typeof MODULES;

/** Any screen takes the colour of the place it is opened from. */
export type Accented = { accent?: string; section?: string };

type Highlight = { highlight?: string | readonly string[] };
/** Opens with the form for a new record. */
type Adding = { add?: boolean };
type OneItem = { groupId: string; itemId: string };
/** The meal that the user is logging, and the day on which they began to. */
export type FoodAsked = { slot?: string; day?: DayKey };

/** The parameters of each screen that has some. */
type ParamsOfScreens = {
  /** `text` is put into the message field, ready to be sent. */
  AIAssistant: { text?: string };
  Accounts: Adding;
  AIWizard: { wizardKey?: string };
  /** `day` is the one it opens on, in place of today. */
  Agenda: { mode?: 'plan' | 'overview' | 'rebalance' | 'soften' | 'new' | 'hours' | 'daysOff'; day?: DayKey };
  /** With `ts`, the moment of the tap, the session begins at once. */
  Breathing: { protocol?: string; minutes?: number; ts?: number };
  /** `market` opens the shares, gold and currencies that somebody follows. */
  BudgetTab: { market?: boolean };
  Budget: Highlight & {
    quickAdd?: 'expense' | 'income' | 'voice';
    openScan?: boolean;
    openImport?: boolean;
    openInbox?: boolean;
    analyze?: boolean;
    plan?: boolean;
    setup?: boolean;
  };
  Cleaning: { action?: 'generate' | 'template' | 'voice' | 'write'; zone?: Zone };
  /** The code of an invitation: whoever opens its link is asked whether to join. */
  Community: { code?: string };
  CommunityGroup: { groupId: string; group?: object };
  CommunityItem: OneItem;
  CoupleFinance: { code?: string };
  Debt: Adding & { scan?: boolean };
  /** Opens a walk to be logged, or the gentle workout that My Plan has prepared. */
  Exercise: { type?: 'walk' | 'gentle' };
  /** `ts` is the time of the tap: with it a coach that is already open notices a new request. */
  DailyCoach: { autoPlay?: boolean; focus?: 'reflection'; ts?: number };
  Document: { id: string };
  FastCircle: OneItem;
  FoodCamera: FoodAsked;
  /** `fund`: an amount to put into a goal. */
  FinanceGoals: Adding & { fund?: number };
  FoodScanner: FoodAsked;
  Habits: Highlight;
  Meds: Adding;
  MealPrepDetail: { prepId: string };
  Meals: { openPanel?: 'voice' };
  Meditation: { programId?: string };
  /** `round`: only these questions, and back. `tellsOnly`: whatever the answers are, no fasting begins. */
  MiPlanIntake: { round?: 'fasting'; tellsOnly?: boolean };
  /** Scrolls to today's workout. */
  MiPlanTab: { focus?: 'training' };
  /** `day` is the one it opens on, in place of today. */
  Mood: { day?: DayKey };
  PetAppointment: { petId?: string };
  /** `focus` opens the form of a new medicine. */
  PetDetail: { petId: string; focus?: 'meds' };
  PetFood: { petId?: string };
  /** `highlight` where a plan has just been put on the shelf. */
  PlanDetail: { planId?: string; highlight?: string[] };
  PlanHistory: { kind?: string; title?: string };
  Processes: { blueprintId?: string };
  /** `erase` asks whether to erase everything. */
  Profile: { erase?: boolean };
  QrTools: { mode?: 'generate' | 'scan' };
  Recording: { id: string };
  RegistroDetail: { id: string };
  Subscriptions: Adding;
  SharedPlan: { token: string; ts?: number };
  Shopping: Highlight;
  Therapy: { jumpTo?: 'assess' | 'program' };
  TicketChat: { category?: string };
  /** What to look for: a kind of place, or any words. */
  Nearby: { category?: string; query?: string };
  /** `add` opens the form of a new one, `plan` the questions of the assistant. */
  Travel: { add?: boolean; plan?: boolean };
  Trip: { tripId: string };
  TripCost: { tripId: string };
  VehicleDetail: { vehicleId: string };
  VehicleDiagnosis: { vehicleId?: string };
};

/** What a screen is asked to do when it opens. A reload of the page must not ask for it again. */
const ASKED_ONCE: { [Name in keyof ParamsOfScreens]?: readonly (keyof ParamsOfScreens[Name])[] } = {
  AIAssistant: ['text'],
  Accounts: ['add'],
  Agenda: ['mode', 'day'],
  Budget: ['analyze', 'highlight', 'openImport', 'openInbox', 'openScan', 'plan', 'quickAdd', 'setup'],
  Cleaning: ['action'],
  DailyCoach: ['autoPlay'],
  Debt: ['add', 'scan'],
  Exercise: ['type'],
  FinanceGoals: ['add', 'fund'],
  Meals: ['openPanel'],
  Meds: ['add'],
  MiPlanTab: ['focus'],
  Mood: ['day'],
  PetDetail: ['focus'],
  Profile: ['erase'],
  Subscriptions: ['add'],
  Travel: ['add', 'plan'],
};

/** The parameters that say what a screen shows. `ts` marks the moment of a tap. */
export function lastingParams(name: string, params: object = {}): Record<string, unknown> {
  const asked: readonly string[] = ['ts', ...(ASKED_ONCE[name as keyof ParamsOfScreens] ?? [])];
  return Object.fromEntries(Object.entries(params).filter(([key]) => !asked.includes(key)));
}

/** The sections' main screens. Four of them stand in the tab bar, the others are opened by name. */
export const TAB_ROUTES = [
  'Inicio',
  'ModulosTab',
  'ComidasTab',
  'MiPlanTab',
  'AgendaTab',
  'HogarTab',
  'HabitsTab',
  'BudgetTab',
  'FastingTab',
  'ExerciseTab',
  'MasTab',
] as const satisfies RouteName[];
export type TabRoute = (typeof TAB_ROUTES)[number];

/** The four sections in the bar, always within reach. */
export const BAR_TABS = ['Inicio', 'MiPlanTab', 'BudgetTab', 'HabitsTab'] as const satisfies TabRoute[];

export const isTabRoute = (name: unknown): name is TabRoute => TAB_ROUTES.includes(name as TabRoute);

/** The screens that open above the tabs. */
export type StackRoute = Exclude<RouteName, TabRoute>;

export type RouteParams<Name extends RouteName = RouteName> = Accented &
  (Name extends keyof ParamsOfScreens ? ParamsOfScreens[Name] : unknown);

/** Screens that can be opened without parameters. */
export type OpenRoute = {
  [Name in RouteName]: object extends RouteParams<Name> ? Name : never;
}[RouteName];

/**
 * What a screen gets, from the navigator or from the widget or sheet it is drawn in (`embedded`: without a frame
 * and header of its own). Other screens are opened with `navigate` of services/navigation.
 */
export type ScreenProps<Name extends RouteName = RouteName> = {
  route: { name?: string; key?: string; params?: RouteParams<Name> };
  embedded?: boolean;
};
