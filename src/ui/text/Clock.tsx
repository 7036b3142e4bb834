import { StyleSheet, View } from 'react-native';
import type { Typography } from '#/theme/tokens';
import { useTheme } from '#/ui/theme';
import { Words } from './Words';

/** The widths of a digit and a colon, relative to their size. */
const DIGIT = 0.74;
const LARGE_DIGIT = 0.69;
const COLON = 0.34;

/**
 * A running time. Digits have different widths in this font, so each has a cell of fixed width and the text doesn't
 * jump.
 */
export function Clock({
  children,
  as = 'numericHuge',
  size,
  color,
  label = children,
}: {
  children: string;
  as?: keyof Typography;
  /** The font size, for a time that is the main element of a page. */
  size?: number;
  color?: string;
  /** What a screen reader says instead of the bare time. */
  label?: string;
}) {
  const own = useTheme().typography[as];
  const fontSize = size ?? own.fontSize ?? 0;
  return (
    <View style={styles.row} accessible role="timer" aria-label={label}>
      {[...children].map((sign, at) => (
        <Words
          key={at}
          as={as}
          color={color}
          center
          maxFontSizeMultiplier={1}
          style={[
            styles.cell,
            size ? { fontSize, lineHeight: fontSize * 1.1 } : null,
            { width: fontSize * (/\d/.test(sign) ? (size ? LARGE_DIGIT : DIGIT) : COLON) },
          ]}
        >
          {sign}
        </Words>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, cell: { letterSpacing: 0 } });
