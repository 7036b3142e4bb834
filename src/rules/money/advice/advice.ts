import { round } from '#/core/read';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { money } from '../amount';
import type { FinancialState, MoneySignals } from './state';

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

/** What would be missing at the end of the month. */
export const shortfall = ({ projectedSpend, committed, income }: MoneySignals): number =>
  Math.max(0, money(projectedSpend + committed - income));

type Line = Omit<MoneyInsight, 'text'> & { values: Record<string, string | number> };

/** Every line that the signals call for. */
function linesFor(signals: MoneySignals, write: (amount: number) => string): Line[] {
  const { income, spentSoFar, dayOfMonth, teQueda, dti, emergencyMonths, essentialMonthly, savingsRate } =
    signals;
  const lines: Line[] = [];
  const say = (
    id: string,
    [tone, urgency, severity]: [MoneyInsight['tone'], number, MoneyInsight['severity']],
    values: Line['values'],
    meta: MoneyInsight['meta'],
  ) => lines.push({ id, tone, urgency, severity, values, meta });
  const percent = (fraction: number) => round(fraction * 100);

  if (signals.overdraftRisk && income > 0) {
    const { projectedSpend, committed } = signals;
    const over = shortfall(signals);
    say(
      'overdraftRisk',
      ['bad', 96, 'critical'],
      { amount: write(over) },
      { projectedSpend, committed, income, over },
    );
  }
  if (income > 0 && spentSoFar > 0 && dayOfMonth >= 3) {
    const left = { amount: write(Math.abs(teQueda)) };
    if (teQueda < 0) say('teQuedaNeg', ['warn', 84, 'warn'], left, { teQueda });
    else say('teQueda', ['neutral', 34, 'info'], left, { teQueda });
  }
  const fired = signals.firedCats[0];
  if (fired) {
    const { name, ...meta } = fired;
    say('catFired', ['warn', 74, 'warn'], { name, amount: write(fired.spent) }, meta);
  }
  if (dti != null && income > 0 && dti > HEAVY_DEBT) {
    const pct = percent(dti);
    if (dti > TOO_HEAVY_DEBT) say('dtiCrit', ['bad', 80, 'critical'], { pct }, { dti });
    else say('dtiHigh', ['warn', 66, 'warn'], { pct }, { dti });
  }
  if (emergencyMonths != null && essentialMonthly > 0 && emergencyMonths < 3) {
    const meta = { emergencyMonths, essentialMonthly };
    say('emergencyLow', ['info', 52, 'info'], { count: round(emergencyMonths) }, meta);
  }
  if (savingsRate != null && income > 0 && savingsRate >= 0 && savingsRate < 0.1)
    say('savingsLow', ['info', 44, 'info'], { pct: percent(savingsRate) }, { savingsRate });
  if (signals.subsAnnualShock > 0) {
    const { subsAnnualShock } = signals;
    say('subsShock', ['info', 46, 'info'], { amount: write(subsAnnualShock) }, { subsAnnualShock });
  }
  return lines;
}

/** A few lines of advice, what is critical first. */
export function buildMoneyInsights(
  { signals, currency }: Pick<FinancialState, 'signals' | 'currency'>,
  { max = MOST_LINES }: { max?: number } = {},
): MoneyInsight[] {
  return linesFor(signals, (amount) => fmtWhole(amount, currency))
    .map(({ values, ...line }) => ({ ...line, text: t(`budget.insight.${line.id as 'teQueda'}`, values) }))
    .sort((a, b) => SEVERITIES.indexOf(a.severity) - SEVERITIES.indexOf(b.severity) || b.urgency - a.urgency)
    .slice(0, max);
}
