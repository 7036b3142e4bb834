import { listOr, numberOr, recordOr, round } from '#/core/read';
import { getLang, type Lang } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { readPositive } from '#/rules/money/amount';
import type { QuestionnaireAnswers, QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { defineSectionIntake } from '#/rules/questionnaire/section';
import type { MoneyCategory } from './overview';
import type { FinancialPlan, PlanInput } from './plan';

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
  given: PlanInput | null | undefined,
  answered: QuestionnaireAnswers | null | undefined,
): PlanInput {
  const input = { ...(recordOr(given) as PlanInput) };
  const { risk, goal, priority } = recordOr(answered);
  const expenses = readPositive(input.monthlyExpenses);
  if (risk === 'low') input.starterBufferSaved = false;
  if (goal === 'payoff' && input.starterBufferSaved == null) {
    const saved = readPositive(input.emergencyFund ?? input.savedTotal);
    if (expenses > 0 && saved >= expenses) input.starterBufferSaved = true;
  }
  if ((goal === 'save' || priority === 'goal') && !listOr(input.goals).length) {
    const monthly = round(Math.max(0, readPositive(input.incomeMonthly) - expenses) / 2);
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

/** What the economist sees: where the month is over its limits, and what is saved of an income. */
export function buildAnalysisLines(
  plan: { summary?: Pick<FinancialPlan['summary'], 'savingsPct'> } | null | undefined,
  categories: readonly Pick<MoneyCategory, 'name' | 'over' | 'remaining'>[] | null | undefined,
  currency?: string,
): string[] {
  const over = listOr<MoneyCategory>(categories).filter((category) => category?.over);
  const [first, ...others] = over;
  const pct = round(numberOr(plan?.summary?.savingsPct, 0));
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

const REASONS: readonly unknown[] = ['thinHistory', 'fewMovements', 'volatileSpend'];

/** How far a forecast can be trusted, in words; null where it can. */
export function fcHedgeNote(
  forecast: { confidence?: string; confidenceReasons?: readonly string[]; historyMonths?: number } | null,
  isEN = getLang() === 'en',
): string | null {
  if (!forecast || forecast.confidence === 'high') return null;
  const lng: Lang = isEN ? 'en' : 'es';
  const clauses = listOr<string>(forecast.confidenceReasons)
    .filter((reason) => REASONS.includes(reason))
    .map((reason) =>
      reason === 'thinHistory' && !forecast.historyMonths
        ? t('moneyHub.hedge.firstMonth', { lng })
        : t(`moneyHub.hedge.${reason as 'thinHistory'}`, { lng, count: forecast.historyMonths ?? 0 }),
    );
  return clauses.length ? t('moneyHub.hedge.note', { lng, clauses: listed(clauses) }) : null;
}
