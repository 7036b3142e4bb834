import { capitalise } from '#/core/text';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { isLow, isMoneyTight } from './insights';
import type { ActionId } from './nextActions';
import type { Signals } from './signals';

const LOW_ENERGY = 45;
const GOOD_ENERGY = 72;

/** At most so much is said of a day. */
const MOST_CLAUSES = 2;

/**
 * The day in one sentence, said in the morning only; null where there is nothing to say of it. What is proposed right
 * below it isn't said twice.
 */
export function buildMorningBrief(
  signals: Signals,
  { proposed, isMeeting }: { proposed?: ActionId; isMeeting?: boolean } = {},
): string | null {
  const { time, readiness, finance, bills, agenda, trip, day } = signals;
  // Whoever comes from a night at work has to sleep first.
  if (day.wasUpAllNight) return null;
  if (time.partOfDay !== 'earlyMorning' && time.partOfDay !== 'morning') return null;
  const energy = readiness?.value ?? null;
  const { pendingCount: count } = agenda;
  const isToPay = bills.today !== null || bills.late !== null;
  const clauses = [
    energy !== null && energy < LOW_ENERGY && t('home.brief.lowEnergy'),
    // On the day of a funeral, or of losing a job, money isn't what comes first.
    !day.isHard && isMoneyTight(finance) && proposed !== 'lowBalanceEaseSpend' && t('home.brief.tightMoney'),
    agenda.overloaded && proposed !== 'agendaOverloaded' && t('home.brief.full'),
    !agenda.overloaded &&
      agenda.collisions > 0 &&
      proposed !== 'agendaOverlap' &&
      t('home.brief.overlap', { count: agenda.collisions }),
    !agenda.overloaded && count >= 3 && t('home.brief.things', { count }),
    energy !== null &&
      energy >= GOOD_ENERGY &&
      !readiness?.isDoubted &&
      !isLow(signals) &&
      t('home.brief.goodEnergy'),
    count === 0 &&
      agenda.hasData &&
      !agenda.isTaken &&
      !isMeeting &&
      !day.isHard &&
      !isToPay &&
      trip?.daysUntil !== 0 &&
      t('home.brief.clear'),
  ].filter((clause) => clause !== false);
  if (!clauses.length) return null;
  return `${capitalise(listed(clauses.slice(0, MOST_CLAUSES)))}.`;
}
