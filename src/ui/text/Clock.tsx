import { StyleSheet, View } from 'react-native';
import type { Typography } from '#/theme/tokens';
import { useTheme } from '#/ui/theme';
import { Words } from './Words';

/** How wide a digit and a colon stand, as a share of their size. */
const DIGIT = 0.74;
const LARGE_DIGIT = 0.69;
const COLON = 0.34;

/** A running time. The typeface's digits differ in width, so each stands in a cell and none of them jumps. */
export function Clock({
  children,
  as = 'numericHuge',
  size,
  color,
}: {
  children: string;
  as?: keyof Typography;
  /** How high its digits are, where the time is the one thing on a stage. */
  size?: number;
  color?: string;
}) {
  const own = useTheme().typography[as];
  const fontSize = size ?? own.fontSize ?? 0;
  return (
    <View style={styles.row} accessible role="timer" aria-label={children}>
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
