import { StyleSheet, View } from 'react-native';
import { clamp, round } from '#/core/read';
import type { WellbeingSignal } from '#/data/mood/driverWords';
import { t } from '#/i18n/t';
import { withWrittenNights } from '#/rules/health/sleepStats';
import { type MoodDriver, wellbeingDrivers } from '#/rules/mood/drivers';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const SIGNS: Record<WellbeingSignal, string> = {
  sleepMin: 'bed-outline',
  steps: 'walk-outline',
  activeKcal: 'flame-outline',
  restHR: 'heart-outline',
  waterMl: 'water-outline',
};

/** The minimum length of a bar in percent, so that a weak link stays visible. */
const LEAST = 8;

function Driver({ driver: { key, dir, phrase, strength } }: { driver: MoodDriver }) {
  const { success, danger, successInk, dangerInk } = useColors();
  const isUp = dir === 'up';
  const ink = isUp ? successInk : dangerInk;
  return (
    <Thing icon={SIGNS[key]} title={phrase}>
      <View style={styles.strength}>
        <View style={styles.bar}>
          <Bar share={clamp(round(strength * 100), LEAST, 100) / 100} color={isUp ? success : danger} />
        </View>
        <Icon name={isUp ? 'arrow-up' : 'arrow-down'} size={14} color={ink} />
        <Words as="caption" color={ink}>
          {t(`mood.drivers.${dir}`)}
        </Words>
      </View>
    </Thing>
  );
}

/** What improves and worsens the user's mood, once there are three weeks of data. */
export function Drivers() {
  const { healthDaily: watched, sleep, mood, water, limits } = useAppLater();
  const healthDaily = withWrittenNights(watched, sleep);
  const { available, drivers } = wellbeingDrivers({ healthDaily, mood, water, limits });
  if (!available) return null;
  return (
    <>
      <Heading note={t('mood.drivers.note')}>{t('mood.drivers.title')}</Heading>
      <Panel plain>
        {drivers.map((driver) => (
          <Driver key={driver.key} driver={driver} />
        ))}
      </Panel>
      <Words as="bodySmall" tone="secondary" style={styles.foot}>
        {t('mood.drivers.foot')}
      </Words>
    </>
  );
}

const styles = StyleSheet.create({
  strength: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 6 },
  bar: { flex: 1 },
  foot: { paddingHorizontal: spacing.cardPad },
});
