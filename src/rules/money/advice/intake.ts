import { round } from '#/core/read';
import { getLang, type Lang } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { BalanceForecast } from '#/rules/money/thisMonth/forecast';
import type { QuestionnaireAnswers, QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { defineSectionIntake } from '#/rules/questionnaire/section';
import type { FinancialPlan, PlanInput } from './plan';
import type { FinancialState, MoneyCategory } from './state';

type Known = Pick<FinancialState, 'cushion' | 'currency'> & {
  categories: readonly Pick<MoneyCategory, 'name' | 'over' | 'remaining'>[];
};

const QUESTIONS = {
  goal: { save: 'wallet-outline', payoff: 'card-outline', organize: 'list-outline' },
  risk: { low: 'shield-outline', medium: 'options-outline', high: 'trending-up-outline' },
  couple: { yes: 'heart-outline', no: 'person-outline' },
  priority: {
    budget: 'pie-chart-outline',
    payments: 'calendar-outline',
    goal: 'flag-outline',
    cut: 'cut-outline',
  },
  market: {
    stocks: 'trending-up-outline',
    gold: 'ellipse-outline',
    forex: 'swap-horizontal-outline',
    alerts: 'notifications-outline',
  },
} as const;

/** The questions that tune the money section to its user. All of them can be skipped; `without` are not asked. */
export function buildMoneyIntakeSpec(
  isEN = getLang() === 'en',
  { without = [] }: { without?: readonly (keyof typeof QUESTIONS)[] } = {},
): QuestionnaireSpec {
  const lng: Lang = isEN ? 'en' : 'es';
  const ids = (Object.keys(QUESTIONS) as (keyof typeof QUESTIONS)[]).filter((id) => !without.includes(id));
  return defineSectionIntake(
    'money',
    ids.map((id) => {
      const say = (part: string) => t(`moneyHub.intake.${id}.${part}` as 'moneyHub.intake.goal.q', { lng });
      return {
        id,
        type: id === 'market' ? 'multi' : 'single',
        ...(id === 'market' && { max: 4 }),
        optional: true,
        q: say('q'),
        ...(id !== 'priority' && { help: say('help') }),
        options: Object.entries(QUESTIONS[id]).map(([value, icon]) => ({ value, icon, label: say(value) })),
      };
    }),
    { title: t('moneyHub.title', { lng }) },
  );
}

/** What the planner works from, in the light of the answers. */
export function adaptPlanInputToAnswers(
  given: PlanInput,
  { risk, goal, priority }: QuestionnaireAnswers,
): PlanInput {
  const input = { ...given };
  const { incomeMonthly = 0, monthlyExpenses: expenses = 0, emergencyFund: saved = 0 } = input;
  if (risk === 'low') input.starterBufferSaved = false;
  if (goal === 'payoff' && input.starterBufferSaved === undefined && expenses > 0 && saved >= expenses)
    input.starterBufferSaved = true;
  if ((goal === 'save' || priority === 'goal') && !input.goals?.length) {
    const monthly = round(Math.max(0, incomeMonthly - expenses) / 2);
    if (monthly > 0)
      input.goals = [
        {
          name: t('moneyHub.savings'),
          target: 12 * monthly,
          saved: 0,
          deadlineISO: null,
          monthlyContribution: 0,
        },
      ];
  }
  return input;
}

/**
 * What the economist sees: where the month is over its limits, and what is saved of an income. Before a month has passed
 * nobody knows that: nearly all of the income is still there, which isn't the same as saving it.
 */
export function buildAnalysisLines(
  plan: { summary: Pick<FinancialPlan['summary'], 'savingsPct'> },
  { categories, cushion, currency }: Known,
): string[] {
  const [first, ...others] = categories.filter(({ over }) => over);
  const pct = cushion ? round(plan.summary.savingsPct) : 0;
  return [
    ...(first
      ? [
          t('moneyHub.analysis.over', {
            name: first.name,
            more: others.length ? t('moneyHub.analysis.more', { more: others.length }) : '',
            amount: fmtWhole(Math.abs(first.remaining), currency),
          }),
        ]
      : []),
    ...(pct > 0 ? [t('moneyHub.analysis.saves', { pct })] : []),
  ];
}

/** How far a forecast can be trusted, in words; null where it can. */
export function fcHedgeNote(
  {
    confidence,
    confidenceReasons,
    historyMonths,
  }: Pick<BalanceForecast, 'confidence' | 'confidenceReasons' | 'historyMonths'>,
  isEN = getLang() === 'en',
): string | null {
  if (confidence === 'high' || !confidenceReasons.length) return null;
  const lng: Lang = isEN ? 'en' : 'es';
  const clauses = confidenceReasons.map((reason) =>
    reason === 'thinHistory' && !historyMonths
      ? t('moneyHub.hedge.firstMonth', { lng })
      : t(`moneyHub.hedge.${reason}`, { lng, count: historyMonths }),
  );
  return t('moneyHub.hedge.note', { lng, clauses: listed(clauses) });
}
