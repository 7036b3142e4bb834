import { StyleSheet, View } from 'react-native';
import type { Typography } from '#/theme/tokens';
import { useTheme } from '#/ui/theme';
import { Words } from './Words';

/** How wide a digit and a colon stand, as a share of their size. */
const DIGIT = 0.74;
const COLON = 0.34;

/** A running time. The typeface's digits differ in width, so each stands in a cell and none of them jumps. */
export function Clock({
  children,
  as = 'numericHuge',
  color,
}: {
  children: string;
  as?: keyof Typography;
  color?: string;
}) {
  const { fontSize = 0 } = useTheme().typography[as];
  return (
    <View style={styles.row} accessible role="timer" aria-label={children}>
      {[...children].map((sign, at) => (
        <Words
          key={at}
          as={as}
          color={color}
          center
          maxFontSizeMultiplier={1}
          style={[styles.cell, { width: fontSize * (/\d/.test(sign) ? DIGIT : COLON) }]}
        >
          {sign}
        </Words>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, cell: { letterSpacing: 0 } });
