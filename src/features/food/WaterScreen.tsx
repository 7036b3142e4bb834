import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { fmtVolume } from '#/i18n/units';
import { mlForGlasses, mlOn } from '#/rules/food/water';
import { useApp, useLoaded } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { WATER } from '#/ui/food/water';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { useWater } from './water/useWater';
import { WaterGoal } from './water/WaterGoal';
import { WaterWeek } from './water/WaterWeek';
import { WaterWindow } from './water/WaterWindow';

/** Adds or removes a glass, or less where only a sip is left. The buttons are large, to be hit with wet hands. */
function Controls({ water, today, drink }: Pick<ReturnType<typeof useWater>, 'water' | 'today' | 'drink'>) {
  const isEmpty = mlOn(water, today) === 0;
  const { fill, ink, soft } = useAccentColours();
  return (
    <View style={styles.controls}>
      <ScalePressable
        accessibilityLabel={t('water.less')}
        disabled={isEmpty}
        haptic={10}
        onPress={() => drink(-1)}
        style={[styles.control, styles.less, { backgroundColor: soft }, isEmpty && styles.off]}
      >
        <Icon name="remove" size={28} color={ink} />
      </ScalePressable>
      <ScalePressable
        accessibilityLabel={t('water.more')}
        haptic={12}
        onPress={() => drink(1)}
        style={[styles.control, styles.more, { backgroundColor: fill }]}
      >
        <Icon name="add" size={28} color="#FFFFFF" />
        <Words as="h2" color="#FFFFFF">
          {t('water.oneGlass')}
        </Words>
      </ScalePressable>
    </View>
  );
}

/** The water of the day, glass by glass. */
export function WaterScreen({ route, embedded = false }: ScreenProps<'Water'>) {
  const { profile } = useApp();
  const isRead = useLoaded('water');
  const own = useWater();
  const { water, today, count, goal, drink } = own;
  const accent = route?.params?.accent ?? WATER;
  const left = goal - count;
  const volume = (glasses: number) => fmtVolume(mlForGlasses(glasses, water) || 0, profile?.units);
  const drunk = fmtVolume(mlOn(water, today), profile?.units);
  return (
    <Screen embedded={embedded} accent={accent} title={t('water.title')}>
      {/* Until then nobody knows whether there is a goal. */}
      {isRead && (
        <>
          <Hill embedded={embedded}>
            <View style={styles.hero}>
              <Words as="displayMedium" center aria-live="polite">
                {!goal ? t('water.doctor') : left > 0 ? t('water.left', { count: left }) : t('water.reached')}
              </Words>
              <WaterWindow share={goal ? Math.min(1, count / goal) : 0}>
                <BigNumber>{count}</BigNumber>
                <Words as="h3">{goal ? t('water.of', { goal }) : t('water.unit', { count })}</Words>
              </WaterWindow>
              <Words as="h4">{goal ? t('water.volume', { volume: drunk, goal: volume(goal) }) : drunk}</Words>
            </View>
          </Hill>
          <Controls water={water} today={today} drink={drink} />
          <WaterWeek water={water} today={today} goal={goal} />
          <WaterGoal {...own} />
          <ModuleHistory module="water" accent={accent} />
        </>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: spacing.md },
  controls: { flexDirection: 'row', gap: spacing.sm },
  control: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.pill,
  },
  less: { width: 72 },
  more: { flex: 1 },
  off: { opacity: 0.45 },
});
