import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { HogarState } from '#/rules/household/hogar';
import type { Allowance } from '#/rules/money/thisMonth/now';
import type { MealEntry } from '#/rules/today/checklist';

/** A big section of the app, and how it stands today. */
export type SectionLine = {
  key: 'miplan' | 'economia' | 'bienestar' | 'hogar' | 'comunidad';
  route: 'MiPlanTab' | 'BudgetTab' | 'HabitsTab' | 'HogarSection' | 'Community';
  line: string;
};

export type SectionState = {
  meals: readonly Pick<MealEntry, 'done'>[];
  /** The dish that is eaten next; null when nothing more is. */
  nextMeal: string | null;
  allowance: Allowance | null;
  currency: string;
  /** "7,4 h" */
  asleep: string;
  steps: number;
  household: HogarState;
  /** Sections whose day stands elsewhere on the page: their line says what they are good for. */
  isSaid?: (section: SectionLine['key']) => boolean;
};

function mealLine({ meals, nextMeal }: SectionState): string {
  if (!meals.length) return t('home.sections.miplan');
  const count = { done: meals.filter(({ done }) => done).length, total: meals.length };
  const meal = t('home.sections.meals', count);
  if (count.done === count.total) return t('home.sections.mealsDone', count);
  return nextMeal ? `${t('home.sections.next', { name: nextMeal })} · ${meal}` : meal;
}

/** The chores of today, or else what comes up next for car, school and pets. */
function householdLine({ household }: SectionState): string {
  const { tasksDone, tasksTotal, streak } = household;
  if (tasksTotal > 0) {
    const chores = t('home.sections.chores', { done: tasksDone, count: tasksTotal });
    return streak ? `${chores} · ${t('home.sections.streak', { count: streak })}` : chores;
  }
  if (streak) return t('home.sections.cleanDays', { count: streak });
  const coming = {
    vehicle: household.nextVehicle,
    schoolPayment: household.nextPayment,
    petCare: household.nextPetCare,
  };
  for (const kind of ['vehicle', 'schoolPayment', 'petCare'] as const) {
    const days = coming[kind]?.daysLeft;
    if (days === undefined) continue;
    const when = days < 0 ? 'overdue' : days === 0 ? 'today' : 'ahead';
    return t(`home.sections.${kind}.${when}`, { count: days });
  }
  return t('home.sections.hogar');
}

/** A line for each of the five sections: what matters in it now or, where that is said or nothing is known, what it is good for. */
export function buildSectionLines(state: SectionState): SectionLine[] {
  const { allowance, currency, asleep, steps, isSaid = () => false } = state;
  const body = [
    asleep && t('home.sections.asleep', { time: asleep }),
    steps > 0 && t('home.sections.steps', { count: steps }),
  ].filter(Boolean);
  const lines: SectionLine[] = [
    { key: 'miplan', route: 'MiPlanTab', line: mealLine(state) },
    {
      key: 'economia',
      route: 'BudgetTab',
      line:
        allowance === null
          ? t('home.sections.economia')
          : t(`home.sections.money.${allowance.kind}`, { money: fmtWhole(allowance.amount, currency) }),
    },
    { key: 'bienestar', route: 'HabitsTab', line: body.join(' · ') || t('home.sections.bienestar') },
    { key: 'hogar', route: 'HogarSection', line: householdLine(state) },
    { key: 'comunidad', route: 'Community', line: t('home.sections.comunidad') },
  ];
  return lines.map((one) => (isSaid(one.key) ? { ...one, line: t(`home.sections.${one.key}`) } : one));
}
