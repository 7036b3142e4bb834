import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtDuration } from '#/i18n/time';
import { fmtDistance } from '#/i18n/units';
import { measured } from '#/rules/health/day';
import { readingOf } from '#/rules/health/lastNight';
import { useApp } from '#/state/app';
import { Readings } from '#/ui/charts/Readings';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { useToday } from '#/ui/useToday';

/** What the watch has measured today and no other part of the page says. */
export function Measured() {
  const { healthDaily, healthLive, profile } = useApp();
  const today = useToday();
  const isLarge = useTextGrowth() > 1.2;
  const [live, day] = [readingOf(healthLive, today), healthDaily[today]];
  const pulse = measured(live?.heartRate);
  const hrv = measured(live?.hrv) || measured(day?.hrv);
  const oxygen = measured(live?.spo2) || measured(day?.spo2);
  const deep = measured(live?.sleepStages?.deep) || measured(day?.sleepDeep);
  const distance = measured(live?.distanceKm) || measured(day?.distanceKm);
  const items = [
    ...(pulse
      ? [{ label: t('health.measured.pulse'), value: figure(pulse, 0), unit: t('health.trends.bpm') }]
      : []),
    ...(hrv ? [{ label: t('health.measured.hrv'), value: figure(hrv, 0), unit: 'ms' }] : []),
    ...(oxygen ? [{ label: t('health.trends.name.spo2'), value: figure(oxygen, 0), unit: '%' }] : []),
    ...(deep ? [{ label: t('health.measured.deep'), value: fmtDuration(deep) }] : []),
    ...(distance
      ? [{ label: t('health.measured.distance'), value: fmtDistance(distance, profile?.units) }]
      : []),
  ];
  // In large text "1 h 12 min" doesn't fit into a third of the width.
  return items.length ? <Readings items={items} columns={isLarge ? 2 : 3} /> : null;
}
