import { round } from '#/core/read';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { FinancialState } from './state';

export type MoneyInsight = {
  id: string;
  text: string;
  tone: 'bad' | 'warn' | 'neutral' | 'info';
  /** 0 to 100. */
  urgency: number;
  severity: 'critical' | 'warn' | 'info';
  /** The figures behind it. */
  meta: Record<string, unknown>;
};

const SEVERITIES: readonly MoneyInsight['severity'][] = ['critical', 'warn', 'info'];
export const MOST_LINES = 3;

/** The part of an income that debt payments take: above the first it is heavy, above the second too heavy. */
const HEAVY_DEBT = 0.36;
const TOO_HEAVY_DEBT = 0.43;

/** Of the whole picture, what these lines are drawn from. */
export type Burdens = Pick<
  FinancialState,
  | 'currency'
  | 'month'
  | 'forecast'
  | 'overdraftRisk'
  | 'firedCats'
  | 'dti'
  | 'cushion'
  | 'essentialMonthly'
  | 'savingsRate'
  | 'subs'
>;

type Line = Omit<MoneyInsight, 'text'> & { values: Record<string, string | number> };

/** Every line that the picture calls for. */
function linesFor(picture: Burdens): Line[] {
  const { month, forecast, dti, essentialMonthly, savingsRate } = picture;
  const { income, totalSpent, availableAfterCommitted: left } = month;
  const lines: Line[] = [];
  const say = (
    id: string,
    [tone, urgency, severity]: [MoneyInsight['tone'], number, MoneyInsight['severity']],
    values: Line['values'],
    meta: MoneyInsight['meta'],
  ) => lines.push({ id, tone, urgency, severity, values, meta });
  const write = (amount: number) => fmtWhole(amount, picture.currency);
  const percent = (fraction: number) => round(fraction * 100);

  if (picture.overdraftRisk) {
    const over = -forecast.endBalance;
    say('overdraftRisk', ['bad', 96, 'critical'], { amount: write(over) }, { income, over });
  }
  if (month.availBase > 0 && totalSpent > 0 && month.pocket.dayOfMonth >= 3) {
    const values = { amount: write(Math.abs(left)) };
    if (left < 0) say('teQuedaNeg', ['warn', 84, 'warn'], values, { left });
    else say('teQueda', ['neutral', 34, 'info'], values, { left });
  }
  const fired = picture.firedCats[0];
  if (fired) {
    const { name, ...meta } = fired;
    say('catFired', ['warn', 74, 'warn'], { name, amount: write(fired.spent) }, meta);
  }
  if (dti !== null && dti > HEAVY_DEBT) {
    const pct = percent(dti);
    if (dti > TOO_HEAVY_DEBT) say('dtiCrit', ['bad', 80, 'critical'], { pct }, { dti });
    else say('dtiHigh', ['warn', 66, 'warn'], { pct }, { dti });
  }
  const emergencyMonths = picture.cushion?.months;
  if (emergencyMonths !== undefined && essentialMonthly > 0 && emergencyMonths < 3) {
    const meta = { emergencyMonths, essentialMonthly };
    say('emergencyLow', ['info', 52, 'info'], { count: round(emergencyMonths) }, meta);
  }
  if (savingsRate !== null && savingsRate >= 0 && savingsRate < 0.1)
    say('savingsLow', ['info', 44, 'info'], { pct: percent(savingsRate) }, { savingsRate });
  const { annualTotal } = picture.subs;
  if (annualTotal > 0)
    say('subsShock', ['info', 46, 'info'], { amount: write(annualTotal) }, { annualTotal });
  return lines;
}

/** A few lines of advice, what is critical first. */
export function buildMoneyInsights(
  picture: Burdens,
  { max = MOST_LINES }: { max?: number } = {},
): MoneyInsight[] {
  return linesFor(picture)
    .map(({ values, ...line }) => ({ ...line, text: t(`budget.insight.${line.id as 'teQueda'}`, values) }))
    .sort((a, b) => SEVERITIES.indexOf(a.severity) - SEVERITIES.indexOf(b.severity) || b.urgency - a.urgency)
    .slice(0, max);
}
