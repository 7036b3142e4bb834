import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { BigNumber } from '#/ui/text/BigNumber';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { longestWord, useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { DayColumns } from './DayColumns';

const CHART = 132;
const VALUE = 66;

/**
 * A value over the last month: its name, a column for each day, and the current figure. On a narrow phone the columns go
 * below the name, so that it isn't broken.
 */
export function TrendRow({
  title,
  note,
  values,
  value,
  unit,
  color,
  onPress,
}: {
  title: string;
  /** The change: "14 % más". */
  note?: string;
  values: readonly (number | null)[];
  value: string | number;
  unit?: string;
  color?: string;
  onPress?: () => void;
}) {
  const widthOf = useTextWidth();
  const { width, gutter } = useFrame();
  const growth = useTextGrowth(16);
  const room = width - 2 * (gutter + spacing.cardPad) - CHART - VALUE * growth - 2 * spacing.md;
  const isNarrow = widthOf(longestWord(title), 'h4') > room;
  const chart = (
    <DayColumns
      values={values}
      bright={7}
      color={color}
      height={26}
      gap={1.5}
      style={isNarrow ? styles.below : styles.chart}
    />
  );
  return (
    <Tappable
      accessibilityLabel={[title, note, value, unit].filter(Boolean).join(', ')}
      onPress={onPress}
      scaleTo={0.98}
      style={[styles.row, isNarrow && styles.wrapped]}
    >
      <View style={styles.words}>
        <Words as="h4">{title}</Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      {isNarrow ? null : chart}
      <BigNumber size="numeric" unit={unit} style={styles.value}>
        {value}
      </BigNumber>
      {isNarrow ? chart : null}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: dimensions.touchMin + 4,
    paddingHorizontal: spacing.cardPad,
  },
  /** In large text the chart stands below the words, as wide as the row. */
  wrapped: { flexWrap: 'wrap', rowGap: spacing.xs },
  words: { flex: 1 },
  chart: { width: CHART },
  below: { width: '100%' },
  value: { minWidth: VALUE, justifyContent: 'flex-end' },
});
