import { capitalise } from '#/core/text';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { dayPhase } from '#/rules/today/day';
import type { Signals } from './signals';

const LOW_ENERGY = 45;
const GOOD_ENERGY = 72;

/** At most so much is said of a day. */
const MOST_CLAUSES = 2;

/** The day in one sentence, said in the morning only; null where there is nothing to say of it. */
export function buildMorningBrief(signals: Signals): string | null {
  if (dayPhase(signals.now).key !== 'morning') return null;
  const { readiness, finance, bills, agenda } = signals;
  const energy = readiness?.value ?? null;
  const { pendingCount: count } = agenda;
  const isMoneyTight = finance.lowBalanceRisk || (finance.dailyAllowance ?? 0) < 0;
  const isToPay = bills.today !== null || bills.late !== null;
  const clauses = [
    energy !== null && energy < LOW_ENERGY && t('home.brief.lowEnergy'),
    isMoneyTight && t('home.brief.tightMoney'),
    agenda.overloaded && t('home.brief.full'),
    !agenda.overloaded && agenda.collisions > 0 && t('home.brief.overlap', { count: agenda.collisions }),
    !agenda.overloaded && count >= 3 && t('home.brief.things', { count }),
    energy !== null && energy >= GOOD_ENERGY && !readiness?.isDoubted && t('home.brief.goodEnergy'),
    count === 0 && agenda.hasData && !isToPay && t('home.brief.clear'),
  ].filter((clause) => clause !== false);
  if (!clauses.length) return null;
  return `${capitalise(listed(clauses.slice(0, MOST_CLAUSES)))}.`;
}
