import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { isAnswered, needsRecheck } from '#/rules/therapy/bodyCare';
import { regionName } from '#/rules/therapy/names';
import { programSummary } from '#/rules/therapy/program';
import { navigate } from '#/services/navigation';
import { withAlpha } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { SeeSomebody } from '#/ui/body/SeeSomebody';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { Bar } from '#/ui/charts/Progress';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { heatColor } from './heat';
import { useTherapy } from './useTherapy';

const MOST_REGIONS = 3;

const TRENDS = {
  better: { icon: 'trending-down', color: '#12B886' },
  worse: { icon: 'trending-up', color: '#FF7A3D' },
  same: { icon: 'remove', color: '#94A3B8' },
} as const;

/** The painful regions and the progress of the program, or a button that starts the questions. */
export function TherapyWellnessCard() {
  const { today, care, program, active } = useTherapy();
  const open = (jumpTo?: 'assess' | 'program') => navigate('Therapy', jumpTo ? { jumpTo } : {});
  if (care.stop) return <SeeSomebody />;
  if (!active.length) {
    return (
      <Panel>
        <Inset style={styles.card}>
          <View style={styles.line}>
            <Icon name="bandage-outline" size={22} />
            <Words as="h4" style={styles.grow}>
              {t('therapy.card.title')}
            </Words>
          </View>
          <Words tone="secondary">{t('therapy.card.invite')}</Words>
          <PrimaryButton
            variant="secondary"
            title={t('therapy.start.assess')}
            onPress={() => open('assess')}
          />
        </Inset>
      </Panel>
    );
  }
  const summary = programSummary(program, today);
  const day = Math.min(summary.totalDays, Math.max(1, summary.dayIndex));
  const peak = active[0]!.severity;
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.line}>
          <Icon name="pulse-outline" size={22} />
          <Words as="h4" style={styles.grow}>
            {t('therapy.card.title')}
          </Words>
          <View
            style={[
              styles.peak,
              {
                backgroundColor: withAlpha(heatColor(peak), 0.14),
                borderColor: withAlpha(heatColor(peak), 0.34),
              },
            ]}
          >
            <Words as="caption">{t('therapy.card.peak', { severity: round(peak, 1) })}</Words>
          </View>
        </View>
        <Words as="bodySmall" tone="secondary">
          {t('therapy.card.active')}
        </Words>
        {active.slice(0, MOST_REGIONS).map(({ region, severity, trend }) => (
          <View key={region} style={styles.line}>
            <View style={[styles.dot, { backgroundColor: heatColor(severity) }]} />
            <Words style={styles.grow}>{regionName(region)}</Words>
            {trend ? (
              <View style={styles.trend}>
                <Icon name={TRENDS[trend].icon} size={16} color={TRENDS[trend].color} />
                <Words as="caption" tone="secondary">
                  {t(`therapy.answered.${trend}`)}
                </Words>
              </View>
            ) : null}
            <Words as="numeric">{`${figure(severity, 1)}/10`}</Words>
          </View>
        ))}
      </Inset>
      {summary.active && !summary.needsReassess ? (
        <Thing
          icon="calendar-outline"
          title={t('therapy.card.program', {
            day,
            total: summary.totalDays,
            done: summary.todayDone,
            count: summary.todayTotal,
          })}
          note={<Bar share={day / summary.totalDays} />}
          onPress={() => open('program')}
        />
      ) : null}
      {active.some(({ region }) => needsRecheck(care, region) && !isAnswered(care, region, today)) ? (
        <Thing icon="help-circle-outline" title={t('therapy.card.recheck')} onPress={() => open()} />
      ) : null}
      <Inset>
        <SideBySide>
          <PrimaryButton
            variant="outline"
            title={t('therapy.card.tracking')}
            accessibilityLabel={t('therapy.card.trackingA11y')}
            onPress={() => open()}
            style={styles.grow}
          />
          <PrimaryButton
            title={t('therapy.card.session')}
            accessibilityLabel={t('therapy.card.sessionA11y')}
            onPress={() => open(summary.active ? 'program' : 'assess')}
            style={styles.grow}
          />
        </SideBySide>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  peak: { borderWidth: 1, borderRadius: radius.pill, paddingHorizontal: 10, paddingVertical: 3 },
  trend: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
