import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { rank } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fmtDuration } from '#/i18n/time';
import { liesAwake } from '#/rules/health/sleepStats';
import {
  isReportDue,
  type MetricKey,
  type WeeklyMetric,
  type WeeklyReport,
  weeklyReport,
} from '#/rules/mood/report';
import { useApp } from '#/state/app';
import { slots } from '#/state/slots';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

const SIGNS: Record<MetricKey, string> = {
  sleepDebt: 'moon-outline',
  mood: 'happy-outline',
  readiness: 'battery-charging-outline',
  impulseSpend: 'card-outline',
  vazuXp: 'sparkles-outline',
};

const nameOf = ({ key, approx }: WeeklyMetric) => (approx ? 'allSpend' : key);

/** A value with its unit. */
function written({ key }: WeeklyMetric, amount: number, currency: string): string {
  if (key === 'sleepDebt') return fmtDuration(amount);
  if (key === 'impulseSpend') return fmtWhole(amount, currency);
  return figure(amount, key === 'mood' ? 1 : 0);
}

const UNITS: Partial<Record<MetricKey, string>> = { mood: ' / 5', vazuXp: ' XP' };

function changeOf(metric: WeeklyMetric, currency: string): string {
  const { key, delta, dir } = metric;
  if (delta === null) return t('wellness.report.first');
  if (dir === 'flat') return t('wellness.report.same');
  const amount = written(metric, Math.abs(delta), currency);
  const name = nameOf(metric);
  if (name === 'sleepDebt' || name === 'impulseSpend' || name === 'allSpend')
    return t(`wellness.report.${delta < 0 ? 'less' : 'more'}.${name}`, { amount });
  return t(`wellness.report.change.${key as 'mood'}`, { amount: `${delta < 0 ? '−' : '+'}${amount}` });
}

function Metric({ metric, currency }: { metric: WeeklyMetric; currency: string }) {
  const { successInk, warningInk, textSecondary } = useColors();
  const { key, current, delta, dir, better, approx } = metric;
  const color = dir === 'flat' ? textSecondary : better ? successInk : warningInk;
  return (
    <Thing
      icon={SIGNS[key]}
      title={t(`wellness.report.name.${nameOf(metric)}`)}
      trailing={<Words as="numeric">{`${written(metric, current, currency)}${UNITS[key] ?? ''}`}</Words>}
    >
      <View style={styles.change}>
        {dir === 'flat' ? null : (
          <Icon name={(delta ?? 0) < 0 ? 'arrow-down' : 'arrow-up'} size={14} color={color} />
        )}
        <Words as="bodySmall" color={color} style={styles.words}>
          {changeOf(metric, currency)}
        </Words>
      </View>
      {approx ? (
        <Words as="caption" tone="secondary">
          {t('wellness.report.approx')}
        </Words>
      ) : null}
    </Thing>
  );
}

function missingOf({ keys, nights, moods, calibration, hasSpending }: WeeklyReport['missing']): string[] {
  const isMissing = (key: MetricKey) => keys.includes(key);
  return [
    isMissing('sleepDebt') &&
      (nights ? t('wellness.report.nights', { count: nights }) : t('wellness.report.fewNights')),
    isMissing('mood') &&
      (moods ? t('wellness.report.moods', { count: moods }) : t('wellness.report.fewMoods')),
    isMissing('readiness') && calibration > 0 && t('wellness.report.normal', { count: calibration }),
    isMissing('impulseSpend') && !hasSpending && t('wellness.report.noSpending'),
  ].filter((line) => line !== false);
}

/** What went best this week, in words that a group may read. */
function toShare(metrics: readonly WeeklyMetric[], currency: string): string {
  const [best] = rank(
    metrics.filter(({ better, dir }) => better && dir !== 'flat'),
    ({ deltaPct }) => Math.abs(deltaPct ?? 0),
  );
  return best
    ? t('community.share.weekBest', { change: changeOf(best, currency) })
    : t('community.share.weekDone');
}

/** This week compared with the last one. Shown at the end of the week, or as soon as most of its days have data. */
export function Report() {
  const { sleep, mood, healthDaily, healthLive, budget, activityLog, profile, limits } = useApp();
  const today = useToday();
  const report = useMemo(() => {
    const state = { sleep, mood, healthDaily, healthLive, budget, activityLog, profile, limits };
    return isReportDue(state, today) ? weeklyReport(state, today) : null;
  }, [sleep, mood, healthDaily, healthLive, budget, activityLog, profile, limits, today]);
  if (!report) return null;
  const { hasData, metrics, focus, missing } = report;
  return (
    <>
      <Heading note={t('wellness.report.note')}>{t('wellness.report.title')}</Heading>
      {hasData ? (
        <>
          <Panel plain>
            {metrics.map((metric) => (
              <Metric key={metric.key} metric={metric} currency={budget.currency} />
            ))}
          </Panel>
          <View style={styles.column}>
            <Words>
              <Strong>{t('wellness.report.next')}</Strong>
              {t(
                focus === 'sleepDebt' && liesAwake(sleep, limits, today)
                  ? 'wellness.report.focus.awake'
                  : `wellness.report.focus.${(focus ?? 'none') as 'mood'}`,
              )}
            </Words>
            <Words as="caption" tone="secondary">
              {t('wellness.report.foot')}
            </Words>
            {slots.shareMoment && (
              <View style={styles.change}>
                <PillButton
                  icon="people-outline"
                  title={t('community.share.week')}
                  onPress={() =>
                    slots.shareMoment?.({
                      text: toShare(metrics, budget.currency),
                      source: 'wellness.weekly',
                    })
                  }
                />
              </View>
            )}
          </View>
        </>
      ) : (
        <View style={styles.column}>
          <Words as="h4">{t('wellness.report.learning')}</Words>
          <Words tone="secondary">{t('wellness.report.learningText')}</Words>
          {missingOf(missing).map((line) => (
            <View key={line} style={styles.change}>
              <Icon name="hourglass-outline" size={16} />
              <Words as="bodySmall">{line}</Words>
            </View>
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  change: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  words: { flexShrink: 1 },
  column: { gap: spacing.sm, paddingHorizontal: spacing.cardPad },
});
