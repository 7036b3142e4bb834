import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { weightUnit } from '#/i18n/units';
import {
  askedDeficit,
  isHardPace,
  isPreset,
  paceOf,
  presetPaces,
  shownPace,
  stepPace,
} from '#/rules/profile/pace';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { SettingRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The pace of losing weight. Only shown to users with that goal. */
export function PaceFact() {
  const { profile } = useApp();
  const [isOpen, setOpen] = useState(false);
  const weight = `${figure(shownPace(paceOf(profile), profile?.units))} ${weightUnit(profile?.units)}`;
  return (
    <>
      <SettingRow
        icon="trending-down-outline"
        title={t('profile.field.rate')}
        value={t('profile.said.perWeek', { weight })}
        onPress={() => setOpen(true)}
      />
      <PaceSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

/** How fast the user wants to lose weight. Each tap is saved at once, and the energy target changes with it. */
export function PaceSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { profile, setProfile, dailyTargets } = useApp();
  const { dangerInk } = useColors();
  const units = profile?.units;
  const pace = paceOf(profile);
  const keep = (next: number) => setProfile({ goalRateKgPerWeek: next });
  const isHard = isHardPace(pace);
  const deficit = dailyTargets?.deficitKcal ?? askedDeficit(pace);

  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('profile.pace.title')} snapPoints={[560]}>
      <View style={styles.sheet}>
        <View style={styles.stepper}>
          <Step
            icon="remove"
            label={t('profile.pace.slower')}
            onPress={() => keep(stepPace(pace, -1, units))}
          />
          <View style={styles.pace} aria-live="polite">
            <Words as="numericGiga" center>
              {figure(shownPace(pace, units))}
            </Words>
            <Words tone="secondary" center>
              {t('profile.pace.unit', { unit: weightUnit(units) })}
            </Words>
          </View>
          <Step icon="add" label={t('profile.pace.faster')} onPress={() => keep(stepPace(pace, 1, units))} />
        </View>

        <View role="radiogroup" aria-label={t('profile.pace.title')} style={styles.slopes}>
          {presetPaces(units).map((preset, at) => (
            <Slope
              key={preset.shown}
              steepness={at}
              value={figure(preset.shown)}
              unit={weightUnit(units)}
              chosen={isPreset(preset.pace, pace)}
              onPress={() => keep(preset.pace)}
            />
          ))}
        </View>

        <View aria-live="polite" style={styles.follows}>
          <Words as="h3" center>
            {deficit > 0 ? t('profile.pace.less', { count: deficit }) : t('profile.you.noLess')}
          </Words>
          {deficit > 0 && (
            <View style={styles.note}>
              {isHard && <Icon name="warning" size={18} color={dangerInk} />}
              <Words center tone={isHard ? 'danger' : 'secondary'} style={styles.words}>
                {t(isHard ? 'profile.pace.hard' : 'profile.pace.hint')}
              </Words>
            </View>
          )}
        </View>
        <PrimaryButton size="lg" fullWidth title={t('common.done')} onPress={onClose} />
      </View>
    </BottomSheet>
  );
}

function Step({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) {
  const { surfaceMuted, border } = useColors();
  return (
    <ScalePressable
      aria-label={label}
      haptic={10}
      onPress={onPress}
      style={[styles.step, { backgroundColor: surfaceMuted, borderColor: border }]}
    >
      <Icon name={icon} size={24} />
    </ScalePressable>
  );
}

/** The height of each slope at its left edge, in a tile of 83 by 104. */
const HEIGHTS = [16, 22, 32, 46];

/** A pace as a slope: the faster, the steeper. */
function Slope({
  steepness,
  value,
  unit,
  chosen,
  onPress,
}: {
  steepness: number;
  value: string;
  unit: string;
  chosen: boolean;
  onPress: () => void;
}) {
  const { surfaceMuted, disabledText } = useColors();
  const { accent, ink, soft } = useAccentColours();
  const top = 104 - (HEIGHTS[steepness] ?? 16);
  return (
    <ScalePressable
      role="radio"
      aria-checked={chosen}
      aria-label={`${value} ${unit}`}
      haptic={10}
      onPress={onPress}
      style={[
        styles.slope,
        { backgroundColor: chosen ? soft : surfaceMuted, borderColor: chosen ? accent : 'transparent' },
      ]}
    >
      <Svg style={styles.way} width="100%" height="100%" viewBox="0 0 83 104" preserveAspectRatio="none">
        <Path
          d={`M0 ${top}C34 ${top} 40 96 76 96H83V104H0Z`}
          fill={chosen ? accent : disabledText}
          opacity={chosen ? 1 : 0.4}
        />
      </Svg>
      <Words as="numeric" color={chosen ? ink : undefined}>
        {value}
      </Words>
      <Words as="caption" color={chosen ? ink : undefined} tone="secondary">
        {unit}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.lg },
  stepper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  pace: { flex: 1 },
  step: {
    width: 52,
    height: 52,
    borderRadius: 26,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  slopes: { flexDirection: 'row', gap: spacing.sm },
  slope: {
    flex: 1,
    height: 104,
    borderRadius: radius.lg,
    borderWidth: 2,
    overflow: 'hidden',
    alignItems: 'center',
    paddingTop: spacing.md,
  },
  way: { position: 'absolute', top: 0, left: 0 },
  follows: { gap: 2 },
  note: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 6 },
  words: { flexShrink: 1 },
});
