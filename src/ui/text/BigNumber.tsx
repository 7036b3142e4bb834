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

/** How wide Lexend's figures run, as a share of their size. */
const DIGIT = 0.62;
const POINT = 0.28;

/** A long amount takes the next smaller size, because a number that wraps or is cut off can't be read. */
export function fitting(size: NumberSize, text: string, room: number, typography: Typography): NumberSize {
  const ems = [...text].reduce((sum, sign) => sum + (/[.,:\s]/.test(sign) ? POINT : DIGIT), 0);
  const fits = (one: NumberSize) => ems * (typography[one].fontSize ?? 0) <= room;
  return SIZES.slice(SIZES.indexOf(size)).find(fits) ?? 'numeric';
}

/**
 * The answer of a place: the number large, its unit small beside it. One `numericGiga` a screen. `room` is how wide
 * it may run where that is less than the column.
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
  // A single line hides what reaches over its edge. The letters stand closer than they are wide, so the last digit
  // does, and the foot of a comma too.
  // Where both don't fit, the unit gives way.
  whole: { paddingRight: WIDER, paddingBottom: 6, marginBottom: -6, flexShrink: 0, maxWidth: '100%' },
  unit: { marginLeft: -WIDER },
  alone: { marginRight: -WIDER },
});
