import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { figure } from '#/i18n/figure';
import { spacing, type Typography } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { useTheme } from '#/ui/theme';
import { MAX_FONT_SCALE, Words } from './Words';

const SIZES = ['numericGiga', 'numericHuge', 'numericLarge', 'numeric'] as const;
export type NumberSize = (typeof SIZES)[number];

const UNIT: Record<NumberSize, keyof Typography> = {
  numericGiga: 'h3',
  numericHuge: 'bodyLarge',
  numericLarge: 'caption',
  numeric: 'caption',
};

/** The average width of digits in the font Lexend, relative to their size. */
const DIGIT = 0.62;
const POINT = 0.28;

/** The largest size in which the text fits. A number must not be wrapped or cut off. */
export function fitting(size: NumberSize, text: string, room: number, typography: Typography): NumberSize {
  const ems = [...text].reduce((sum, sign) => sum + (/[.,:\s]/.test(sign) ? POINT : DIGIT), 0);
  const fits = (one: NumberSize) => ems * (typography[one].fontSize ?? 0) <= room;
  return SIZES.slice(SIZES.indexOf(size)).find(fits) ?? 'numeric';
}

/**
 * A large number with its unit. Use the size `numericGiga` only once per screen. `room` is the available width, if it
 * is less than the column.
 */
export function BigNumber({
  children,
  unit,
  size = 'numericGiga',
  color,
  room,
  style,
}: {
  children: string | number;
  unit?: ReactNode;
  size?: NumberSize;
  color?: string;
  room?: number;
  style?: StyleProp<ViewStyle>;
}) {
  const text = typeof children === 'number' ? figure(children) : children;
  const { typography } = useTheme();
  const { width, gutter } = useFrame();
  const { fontScale } = useWindowDimensions();
  const column = room ?? width - 2 * (gutter + spacing.cardPad);
  const fits = fitting(size, text, column / Math.min(fontScale, MAX_FONT_SCALE), typography);
  return (
    <View
      style={[styles.row, UNIT[fits] === 'caption' && styles.near, !unit && styles.alone, style]}
      accessible
    >
      <Words as={fits} color={color} lines={1} style={styles.whole}>
        {text}
      </Words>
      {unit ? (
        <Words
          as={UNIT[fits]}
          tone={fits === 'numericGiga' ? 'text' : 'secondary'}
          lines={1}
          style={styles.unit}
        >
          {unit}
        </Words>
      ) : null}
    </View>
  );
}

const WIDER = 4;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', columnGap: 8 },
  near: { columnGap: 5 },
  // Text on one line is cut off at its edges, which would hide the end of the last digit and the lower end of a comma.
  whole: { paddingRight: WIDER, paddingBottom: 6, marginBottom: -6, flexShrink: 0, maxWidth: '100%' },
  unit: { marginLeft: -WIDER },
  alone: { marginRight: -WIDER },
});
