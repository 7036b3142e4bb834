import { StyleSheet, View } from 'react-native';
import { mix } from '#/theme/colour';
import { onHill, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { type Spoken, spoken, useMarks } from './marks';

export type BrickDay = {
  key: string;
  name: string;
  count: number;
  /** The day that the heading names, or one with a meaning of its own: today, late. */
  color?: string;
  onPress?: () => void;
};

const GAP = 3;
/** An empty day is a dot. */
const DOT = 4;

/**
 * Things that are counted, stacked on their days: a brick each. More things make thinner bricks, never a taller column.
 * Without `names` the days are named elsewhere, as on the hill they stand on.
 */
export function DayBricks({
  days,
  brick = 12,
  most = 10,
  names = true,
  color,
  label,
  style,
}: Spoken & {
  days: readonly BrickDay[];
  /** How high one is. */
  brick?: number;
  /** How many stand on each other before they get thinner. */
  most?: number;
  names?: boolean;
  color?: string;
}) {
  const white = useOnHill();
  const { textSecondary } = useColors();
  const { full, track, paper } = useMarks(color);
  const highest = Math.max(most, ...days.map((day) => day.count));
  const height = most * (brick + GAP);
  const each = height / highest - GAP;
  const plain = white ? 'rgba(255,255,255,0.5)' : mix(paper, full, 0.5);
  return (
    <View {...spoken(label)} style={[styles.days, style]}>
      {days.map((day) => (
        <Tappable
          key={day.key}
          accessibilityLabel={`${day.name}: ${day.count}`}
          onPress={day.onPress}
          dim={0.7}
          style={styles.day}
        >
          <View style={styles.stack}>
            {day.count === 0 ? <View style={[styles.none, { backgroundColor: track }]} /> : null}
            {Array.from({ length: day.count }, (_, at) => (
              <View
                key={at}
                style={[
                  styles.brick,
                  { height: each, borderRadius: each / 2.4, backgroundColor: day.color ?? plain },
                ]}
              />
            ))}
          </View>
          {names ? (
            <Words
              as="caption"
              center
              lines={1}
              maxFontSizeMultiplier={1.1}
              color={day.color ?? (white ? onHill.textSoft : textSecondary)}
            >
              {day.name}
            </Words>
          ) : null}
        </Tappable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
  day: { flex: 1, gap: 6 },
  stack: { gap: GAP, alignItems: 'center' },
  brick: { width: '100%', maxWidth: 40 },
  none: { width: DOT, height: DOT, borderRadius: DOT / 2, marginBottom: 4 },
});
