import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useIsTextLarge } from './textGrowth';
import { useWordRoom } from './textWidth';

/**
 * The words of a row and what stands at its `end`. Very large text needs the width for itself: what takes more than a
 * small part of it, or would break a long word, then goes below the words.
 */
export function Beside({
  children,
  end,
  style,
  ...words
}: Omit<ViewProps, 'style'> & { children?: ReactNode; end?: ReactNode; style?: StyleProp<ViewStyle> }) {
  const mayWrap = useIsTextLarge();
  const roomOf = useWordRoom();
  const left = (
    <View {...words} style={[styles.words, mayWrap && [styles.most, { flexBasis: roomOf(children) }], style]}>
      {children}
    </View>
  );
  return mayWrap ? (
    <View style={styles.wrapping}>
      {left}
      {end}
    </View>
  ) : (
    <>
      {left}
      {end}
    </>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1 },
  wrapping: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.md,
    rowGap: spacing.xs,
  },
  most: { minWidth: '62%' },
});
