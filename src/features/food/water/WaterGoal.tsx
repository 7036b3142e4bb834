import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { fmtVolume, isImperial, weightDisplay, weightToKg, weightUnit } from '#/i18n/units';
import { glassesForWeight, glassMl } from '#/rules/food/water';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DecimalField } from '#/ui/fields/DecimalField';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import type { useWater } from './useWater';

const GOALS = [6, 8, 10, 12];
const GLASSES = [200, 250, 330, 500];
/** 8, 12 and 16 fluid ounces. */
const GLASSES_IN_OUNCES = [237, 355, 473];

/** Suggests a daily goal based on the user's weight. */
function ByWeight({ water, setGoal }: Pick<ReturnType<typeof useWater>, 'water' | 'setGoal'>) {
  const { profile } = useApp();
  const { accent } = useAccent();
  const units = profile?.units;
  const [typed, setTyped] = useState<number | null>();
  const weight = typed === undefined ? weightDisplay(profile?.weightKg, units) : typed;
  const glasses = glassesForWeight(weightToKg(weight, units), water);
  return (
    <Inset style={styles.group}>
      <Words as="h4">{t('water.byWeight')}</Words>
      <View style={styles.row}>
        <DecimalField
          value={weight}
          onChange={setTyped}
          suffix={weightUnit(units)}
          accessibilityLabel={t('water.yourWeight')}
          accent={accent}
          style={styles.wide}
        />
        <PrimaryButton
          title={glasses ? t('water.use', { count: glasses }) : t('water.calculate')}
          variant="secondary"
          disabled={!glasses}
          onPress={() => glasses && setGoal(glasses)}
        />
      </View>
      <Words as="bodySmall" tone="secondary">
        {t('water.formula')}
      </Words>
    </Inset>
  );
}

/** The daily goal and the size of a glass. */
export function WaterGoal({
  water,
  goal,
  setGoal,
  setGlassMl,
}: Pick<ReturnType<typeof useWater>, 'water' | 'goal' | 'setGoal' | 'setGlassMl'>) {
  const { profile } = useApp();
  const { accent } = useAccent();
  const glasses = isImperial(profile?.units) ? GLASSES_IN_OUNCES : GLASSES;
  const own = (presets: number[], value: number) =>
    presets.includes(value) ? presets : [...presets, value].sort((a, b) => a - b);
  return (
    <>
      {goal > 0 && <Heading note={t('water.inGlasses')}>{t('water.goal')}</Heading>}
      <Panel>
        {goal > 0 && (
          <Inset style={styles.group}>
            <PillChoice
              label={t('water.goal')}
              options={own(GOALS, goal).map((glasses) => ({ key: glasses, label: String(glasses) }))}
              value={goal}
              onChange={setGoal}
              accent={accent}
            />
          </Inset>
        )}
        <Inset style={styles.group}>
          <Words as="h4">{t('water.yourGlass')}</Words>
          <PillChoice
            label={t('water.yourGlass')}
            options={own(glasses, glassMl(water)).map((ml) => ({
              key: ml,
              label: fmtVolume(ml, profile?.units),
            }))}
            value={glassMl(water)}
            onChange={setGlassMl}
            accent={accent}
          />
        </Inset>
        {goal > 0 && <ByWeight water={water} setGoal={setGoal} />}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  wide: { flexGrow: 1, flexShrink: 1, flexBasis: 110 },
});
