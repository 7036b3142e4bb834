import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Typography } from '#/theme/tokens';
import { Words } from './Words';

const SIZES = ['numericGiga', 'numericHuge', 'numericLarge', 'numeric'] as const;
type Size = (typeof SIZES)[number];

const UNIT: Record<Size, keyof Typography> = {
  numericGiga: 'h3',
  numericHuge: 'bodyLarge',
  numericLarge: 'caption',
  numeric: 'caption',
};

/** About as many characters as each size carries in a full row. */
const ROOM: Record<Size, number> = { numericGiga: 11, numericHuge: 17, numericLarge: 26, numeric: 40 };

/** A long amount takes the next smaller size, because a number that wraps can't be read. */
const fitting = (size: Size, length: number): Size =>
  SIZES.slice(SIZES.indexOf(size)).find((one) => length <= ROOM[one]) ?? 'numeric';

/**
 * The answer of a place: the number large, its unit small beside it. One `numericGiga` a screen.
 */
export function BigNumber({
  children,
  unit,
  size = 'numericGiga',
  color,
  style,
}: {
  children: string | number;
  unit?: ReactNode;
  size?: Size;
  color?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const text = String(children);
  const fits = fitting(size, text.length);
  return (
    <View style={[styles.row, style]} accessible>
      <Words as={fits} color={color} lines={1}>
        {text}
      </Words>
      {unit ? (
        <Words as={UNIT[fits]} tone={fits === 'numericGiga' ? 'text' : 'secondary'} lines={1}>
          {unit}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'baseline', columnGap: 8 } });
