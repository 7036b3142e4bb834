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
  /** A colour for a special day: the one the heading is about, today, or one that is overdue. */
  color?: string;
  onPress?: () => void;
};

const GAP = 3;
/** The height of a day without any. */
const DOT = 4;

/**
 * How many things there were on each day, one brick for each. If a day has too many, all bricks get thinner. Set
 * `names` to false if the days are named elsewhere.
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
  /** The height of a brick. */
  brick?: number;
  /** How many bricks fit before they get thinner. */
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
    <View
      {...(days.some(({ onPress }) => onPress) ? { role: 'group', 'aria-label': label } : spoken(label))}
      style={[styles.days, style]}
    >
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
              maxFontSizeMultiplier={1}
              style={styles.name}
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
  /** May reach over the gaps beside its column. */
  name: { marginHorizontal: -spacing.sm, maxWidth: '160%' },
  stack: { gap: GAP, alignItems: 'center' },
  brick: { width: '100%', maxWidth: 40 },
  none: { width: DOT, height: DOT, borderRadius: DOT / 2, marginBottom: 4 },
});
