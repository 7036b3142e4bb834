import { listOr } from '#/core/read';
import type { Pair } from '#/i18n/pick';
import type { SectionId } from '#/theme/accents';

/** Where people look for a function, in the order in which the areas are shown. */
export const AREA_LABEL: Record<SectionId, Pair> = {
  inicio: { es: 'Inicio', en: 'Home' },
  miplan: { es: 'Mi Plan', en: 'My Plan' },
  economia: { es: 'Economía', en: 'Money' },
  bienestar: { es: 'Bienestar', en: 'Wellness' },
  hogar: { es: 'Hogar', en: 'Home & family' },
  herramientas: { es: 'Herramientas', en: 'Tools' },
};

export const AREA_ORDER = Object.keys(AREA_LABEL) as SectionId[];

/** Not always the section that colours a screen: habits have the colour of wellness, but are looked for beside goals. */
const ROUTES: Partial<Record<SectionId, string>> = {
  inicio: `Home Timeline QuickAdd DailyCoach CoachHistory AIAssistant Recap Activity Companion SmartCapture Agenda
    Reminders Community Profile Onboarding InterestsSettings MasTab Backup NotificationSettings CustomizeFan
    ModulosTab Suggestions TicketChat Travel AIWizard Licenses`,
  miplan: `MiPlanTab MyPlan MiPlanIntake WeeklyReview Exercise Habits HabitsTab Fasting ComidasTab Meals Recipes
    FoodScanner FoodCamera FoodDiary MealPrep MealPrepHistory PlanHistory Shopping Pantry Goals`,
  economia: `BudgetTab Budget Debt Accounts FinanceGoals Subscriptions Payments CoupleFinance Registros RideBilling
    RideInvoice BankConnect EmailSync Ledger EventBudgets`,
  bienestar:
    'Body BodyScan Sleep Mood Water Meds Health Cycle Breathing Meditation Therapy Journal SelfCare Focus',
  hogar: `HogarSection Cleaning CleaningIntake Pets PetFood PetVets PetAppointment Species Vehicles VehicleDiagnosis
    SchoolPayments Services Nearby Processes`,
};

const AREAS = new Map(
  AREA_ORDER.flatMap((area) => (ROUTES[area]?.split(/\s+/) ?? []).map((route) => [route, area] as const)),
);

/** Everything else is a tool. */
export const areaForRoute = (route?: string | null): SectionId => AREAS.get(route ?? '') ?? 'herramientas';

export type AreaGroup<Cap> = { area: SectionId; caps: Cap[] };

/** By area, in the order of the areas; within one they keep their own. What leads nowhere lies in none. */
export function groupByArea<Cap extends { route?: string }>(list: readonly Cap[]): AreaGroup<Cap>[] {
  const leading = listOr<Cap>(list).filter((cap) => cap?.route);
  return AREA_ORDER.map((area) => ({
    area,
    caps: leading.filter(({ route }) => areaForRoute(route) === area),
  })).filter(({ caps }) => caps.length > 0);
}
