import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { createCode } from '#/ui/code';
import { Strong, Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { useWater } from './water/useWater';
import { MiniCup, WaterGlass } from './water/WaterGlass';

const screen = createCode(() => import('./WaterScreen').then((m) => m.WaterScreen));

const COLOR = SECTION_ACCENTS.bienestar.light;
/** With a goal of more glasses than this, the cups no longer fit in a row. */
const MOST_CUPS = 12;

/** Today's glasses; a tap on a cup changes how many were drunk. */
export function WaterWidget() {
  const { count, goal, drink, tapGlass } = useWater();
  return (
    <WidgetShell
      iconName="water"
      color={COLOR}
      title={t('water.title')}
      subtitle={goal ? t('water.widget.subtitle') : undefined}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <View style={styles.body}>
        <View>
          <WaterGlass count={count} goal={goal} />
          <View style={styles.inGlass}>
            <Words as="numericLarge" color={goal && count / goal > 0.35 ? '#FFFFFF' : undefined}>
              {count}
            </Words>
          </View>
        </View>
        <View style={styles.side}>
          <Words as="bodySmall" tone="secondary">
            {t('water.widget.before')}
            <Strong>{goal ? `${count}/${goal}` : count}</Strong>
            {goal ? t('water.widget.after') : ` ${t('water.unit', { count })}`}
          </Words>
          <View style={styles.cups}>
            {Array.from({ length: Math.min(goal, MOST_CUPS) }, (_, at) => at + 1).map((number) => (
              <ScalePressable
                key={number}
                accessibilityLabel={t('water.glasses', { count: number })}
                haptic={8}
                onPress={() => tapGlass(number)}
                style={styles.cup}
              >
                <MiniCup full={number <= count} />
              </ScalePressable>
            ))}
          </View>
          <View style={styles.action}>
            <PillButton
              filled
              icon="add"
              title={t('water.oneGlass')}
              label={t('water.more')}
              onPress={() => drink(1)}
            />
          </View>
        </View>
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  inGlass: { position: 'absolute', left: 0, right: 0, bottom: 18, alignItems: 'center' },
  side: { flex: 1, gap: spacing.md },
  /** Without gaps, so that no tap falls between two cups. */
  cups: { flexDirection: 'row', marginVertical: -10 },
  cup: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  action: { flexDirection: 'row' },
});
