import { StyleSheet, View } from 'react-native';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { regionName } from '#/rules/therapy/names';
import { programSummary } from '#/rules/therapy/program';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { heatColor } from './heat';
import { TherapyWellnessCard } from './TherapyWellnessCard';
import { useTherapy } from './useTherapy';

const COLOR = SECTION_ACCENTS.bienestar.light;

/** The current day of the program, or the region that hurts most. */
export function TherapyWidget() {
  const { today, care, program, active } = useTherapy();
  const summary = programSummary(program, today);
  const [worst] = active;
  const day = Math.min(summary.totalDays, Math.max(1, summary.dayIndex));
  const glance = care.stop
    ? null
    : summary.active && !summary.needsReassess && program
      ? {
          color: COLOR,
          name: t('therapy.widget.day', {
            region: regionName(program.region),
            day,
            total: summary.totalDays,
          }),
          value: `${summary.todayDone}/${summary.todayTotal}`,
        }
      : worst && {
          color: heatColor(worst.severity),
          name: regionName(worst.region),
          value: `${figure(worst.severity, 1)}/10`,
        };
  return (
    <WidgetShell
      iconName="bandage"
      color={COLOR}
      title={t('therapy.title')}
      subtitle={t('therapy.widget.subtitle')}
      renderExpanded={<TherapyWellnessCard />}
    >
      {glance ? (
        <View style={styles.line}>
          <View style={[styles.dot, { backgroundColor: glance.color }]} />
          <Words lines={1} style={styles.grow}>
            {glance.name}
          </Words>
          <Words as="numeric">{glance.value}</Words>
        </View>
      ) : (
        <Words tone="secondary">{t(care.stop ? 'therapy.blocked.title' : 'therapy.widget.none')}</Words>
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  grow: { flex: 1 },
});
