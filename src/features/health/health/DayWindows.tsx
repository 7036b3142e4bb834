import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { round } from '#/core/read';
import { t } from '#/i18n/t';
import { DAY_WEIGHTS, type DayPart } from '#/rules/health/dayScore';
import type { DayWindow } from '#/rules/health/windows';
import { mix } from '#/theme/colour';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useGrownValues } from '#/ui/charts/marks';
import { Words } from '#/ui/text/Words';

const HEIGHT = 120;
const WAVE = 8;
/** With less light than this, the number stands above it instead of in it. */
const LEAST = 40;

/** The lit part of a window, from the bottom up. */
function Light({ height }: { height: number }) {
  const { hill } = useAccentColours();
  const isFull = height >= HEIGHT - 1;
  return (
    <View style={[styles.light, { height }]} aria-hidden>
      {isFull ? null : (
        <Svg width="100%" height={WAVE} viewBox={`0 0 100 ${WAVE}`} preserveAspectRatio="none">
          <Path d="M0 4C18 6 30 8 48 5S82 -1 100 2V9H0Z" fill="#FFFFFF" />
        </Svg>
      )}
      <LinearGradient colors={['#FFFFFF', mix('#FFFFFF', hill, 0.28)]} style={styles.rest} />
    </View>
  );
}

/**
 * Today's score as lit windows. A window's width is the weight of its part in the score, its light what was reached, so
 * the lit area is the score.
 */
export function DayWindows({
  windows,
  chosen,
  onChoose,
}: {
  windows: readonly DayWindow[];
  chosen: DayPart | null;
  onChoose: (key: DayPart) => void;
}) {
  const { hillFoot } = useAccentColours();
  const lit = useGrownValues(
    windows.map((window) => window.lit),
    { fromNothing: true },
  );
  return (
    <View style={styles.row}>
      {windows.map(({ key, points, weight, note }, at) => {
        const height = round(HEIGHT * (lit[at] ?? 0));
        const name = t(`health.part.${key}`);
        const isDark = height < LEAST;
        return (
          <ScalePressable
            key={key}
            accessibilityLabel={t('health.a11y.window', { name, points, note })}
            aria-selected={chosen === key}
            haptic={8}
            onPress={() => onChoose(key)}
            style={{ flexGrow: weight, flexBasis: 0, minWidth: 44 }}
          >
            <View style={styles.window}>
              {height > 0 ? <Light height={height} /> : null}
              <Words
                as="numericLarge"
                center
                color={isDark ? undefined : hillFoot}
                maxFontSizeMultiplier={1.1}
                style={[styles.points, isDark && { bottom: height + 4 }]}
              >
                {points}
              </Words>
            </View>
            <Words as={chosen === key ? 'h4' : 'caption'} center lines={1} maxFontSizeMultiplier={1.1}>
              {name}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

/** Dark windows, shown while there is no score. */
export function DarkWindows() {
  return (
    <View style={styles.row} aria-hidden>
      {(Object.keys(DAY_WEIGHTS) as DayPart[]).map((key) => (
        <View key={key} style={{ flexGrow: DAY_WEIGHTS[key], flexBasis: 0, minWidth: 44 }}>
          <View style={styles.window} />
          <Words as="caption" center lines={1} maxFontSizeMultiplier={1.1}>
            {t(`health.part.${key}`)}
          </Words>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6, marginTop: spacing.sm },
  window: {
    height: HEIGHT,
    marginBottom: 6,
    borderRadius: 18,
    overflow: 'hidden',
    justifyContent: 'flex-end',
    backgroundColor: onHill.pill,
  },
  light: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  rest: { flex: 1, marginTop: -1 },
  points: { position: 'absolute', left: 0, right: 0, bottom: 10 },
});
