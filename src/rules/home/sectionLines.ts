import { dayOf } from '#/core/days';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { computeStreak } from '#/rules/habits/streak';
import { doneToday, todaySummary } from '#/rules/household/cleaningState';
import type { CleaningTask } from '#/rules/household/record';
import type { Allowance } from '#/rules/money/now';
import type { MealEntry } from '#/rules/today/checklist';
import type { HomeAgendaItem } from './agenda';

/** A big section of the app, and how it stands today. */
export type SectionLine = {
  key: 'miplan' | 'economia' | 'bienestar' | 'hogar' | 'comunidad';
  route: 'MiPlanTab' | 'BudgetTab' | 'HabitsTab' | 'HogarSection' | 'Community';
  line: string;
};

export type SectionState = {
  meals: readonly Pick<MealEntry, 'name' | 'done'>[];
  allowance: Allowance | null;
  currency: string;
  /** "7,4 h" */
  asleep: string;
  steps: number;
  cleaning: readonly CleaningTask[];
  agenda: readonly HomeAgendaItem[];
};

function mealLine({ meals }: SectionState): string {
  if (!meals.length) return t('home.sections.miplan');
  const next = meals.find(({ done }) => !done);
  const count = { done: meals.filter(({ done }) => done).length, total: meals.length };
  const meal = t('home.sections.meals', count);
  if (!next) return t('home.sections.mealsDone', count);
  return next.name ? `${t('home.sections.next', { name: next.name })} · ${meal}` : meal;
}

/** The chores of today, or else what comes up next for car, school and pets. */
function householdLine({ cleaning, agenda }: SectionState): string {
  const left = todaySummary(cleaning).dueTodayCount;
  const done = cleaning.filter((task) => doneToday(task)).length;
  const { current: streak } = computeStreak(cleaning.map(({ done_at }) => dayOf(done_at)));
  if (left + done > 0) {
    const chores = t('home.sections.chores', { done, total: left + done });
    return streak ? `${chores} · ${t('home.sections.streak', { count: streak })}` : chores;
  }
  if (streak) return t('home.sections.cleanDays', { count: streak });
  for (const kind of ['vehicle', 'schoolPayment', 'petCare'] as const) {
    const next = agenda.find((item) => item.kind === kind);
    if (next) {
      const when = next.days < 0 ? 'overdue' : next.days === 0 ? 'today' : 'ahead';
      return t(`home.sections.${kind}.${when}`, { count: next.days });
    }
  }
  return t('home.sections.hogar');
}

/** The five sections, each with what matters of it now; for a new user, with what it is good for. */
export function buildSectionLines(state: SectionState): SectionLine[] {
  const { allowance, currency, asleep, steps } = state;
  const body = [
    asleep && t('home.sections.asleep', { time: asleep }),
    steps > 0 && t('home.sections.steps', { count: steps }),
  ].filter(Boolean);
  return [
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
}
