import { StyleSheet, View } from 'react-native';
import { dimensions, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { DayColumns } from './DayColumns';

/** A value over the last month: its name, a column for each day, and the current figure. */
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
  return (
    <Tappable
      accessibilityLabel={[title, note, value, unit].filter(Boolean).join(', ')}
      onPress={onPress}
      scaleTo={0.98}
      style={styles.row}
    >
      <View style={styles.words}>
        <Words as="h4">{title}</Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      <DayColumns values={values} bright={7} color={color} height={26} gap={1.5} style={styles.chart} />
      <BigNumber size="numeric" unit={unit} style={styles.value}>
        {value}
      </BigNumber>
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
  words: { flex: 1 },
  chart: { width: 132 },
  value: { minWidth: 66, justifyContent: 'flex-end' },
});
