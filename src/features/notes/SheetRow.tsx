import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';

/** A row of a long list. Only the visible rows are drawn, and together they look like one card. */
export function SheetRow({
  isFirst,
  isLast,
  plain = false,
  children,
}: {
  isFirst: boolean;
  isLast: boolean;
  /** White with lines between the rows, instead of the section's colour. */
  plain?: boolean;
  children: ReactNode;
}) {
  const { flat } = useAccentColours();
  const { surface, divider } = useColors();
  return (
    <View
      style={[
        { backgroundColor: plain ? surface : flat },
        plain && !isFirst && [styles.wall, { borderColor: divider }],
        isFirst && styles.top,
        isLast && styles.bottom,
        !plain && isFirst && styles.roomAbove,
        !plain && isLast && styles.roomBelow,
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  wall: { borderTopWidth: 1 },
  top: { borderTopLeftRadius: radius.xl, borderTopRightRadius: radius.xl },
  bottom: { borderBottomLeftRadius: radius.xl, borderBottomRightRadius: radius.xl },
  roomAbove: { paddingTop: spacing.xs },
  roomBelow: { paddingBottom: spacing.xs },
});
