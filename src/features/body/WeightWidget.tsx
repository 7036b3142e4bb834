import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtWeight, weightDisplay, weightUnit } from '#/i18n/units';
import { buildWeightProgress } from '#/rules/body/weight';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { WeightSheet } from '#/ui/body/WeightSheet';
import { PillButton } from '#/ui/buttons/PillButton';
import { WeekLine } from '#/ui/charts/WeekLine';
import { createCode } from '#/ui/code';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { changeInWords } from './changeInWords';

const screen = createCode(() => import('./BodyScreen').then((m) => m.BodyScreen));

const COLOR = SECTION_ACCENTS.miplan.light;

/** The latest weight and the trend. */
export function WeightWidget() {
  const { body, safeProfile, limits } = useApp();
  const [isLogging, setLogging] = useState(false);
  const units = safeProfile?.units;
  const { hasData, current, goalKg, series } = useMemo(
    () => buildWeightProgress(body.weightLog, { goalKg: safeProfile?.goalWeightKg }),
    [body.weightLog, safeProfile?.goalWeightKg],
  );
  // After an eating disorder neither the kilos nor their line, as on the page itself.
  const isUnsaid = limits.hadEatingDisorder;
  const change = !isUnsaid && changeInWords(body.weightLog, units);
  return (
    <WidgetShell
      iconName="speedometer-outline"
      color={COLOR}
      title={t('body.widget.title')}
      subtitle={goalKg ? `${t('body.widget.goal')} ${fmtWeight(goalKg, units)}` : t('body.widget.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {hasData ? (
        <View style={styles.row}>
          <View style={styles.figures}>
            <BigNumber size="numericHuge" unit={weightUnit(units)}>
              {figure(Number(weightDisplay(current, units)), 1)}
            </BigNumber>
            {change ? (
              <Words as="caption" tone="secondary">
                {change}
              </Words>
            ) : null}
          </View>
        </View>
      ) : (
        <Words tone="secondary">{t('body.widget.empty')}</Words>
      )}
      {series.length > 1 && !isUnsaid && (
        <WeekLine height={72} values={series.map(({ kg }) => Number(weightDisplay(kg, units)))} />
      )}
      <View style={styles.action}>
        <PillButton filled icon="add" title={t('body.log')} onPress={() => setLogging(true)} />
      </View>
      <WeightSheet visible={isLogging} onClose={() => setLogging(false)} />
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
  figures: { gap: 2 },
  action: { flexDirection: 'row', marginTop: spacing.sm },
});
