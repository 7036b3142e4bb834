import { t } from '#/i18n/t';
import type { ScoredNight, StageBand } from '#/rules/health/sleepScore';

const SHORT_NIGHT = 420;

const isBelow = (share: number | null, band: StageBand | null) =>
  share !== null && band !== null && share < band.lo;

const bandName = (band: StageBand | null) =>
  t(band?.personal ? 'sleep.tip.ownBand' : 'sleep.tip.referenceBand');

/** What would have improved the night. After a bad night or week, and on a hard day, nobody hears that all is well. */
export function tipFor(
  { score, sleepMin, deepPct, remPct, ideals: { deep, rem } }: ScoredNight,
  mayPraise: boolean,
): string | null {
  if (score >= 80) return mayPraise ? t('sleep.tip.great') : null;
  if (sleepMin < SHORT_NIGHT) return t('sleep.tip.short');
  if (isBelow(deepPct, deep)) return t('sleep.tip.deep', { band: bandName(deep) });
  if (isBelow(remPct, rem)) return t('sleep.tip.rem', { band: bandName(rem) });
  return t('sleep.tip.rhythm');
}
