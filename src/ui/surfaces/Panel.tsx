import { Children, createContext, memo, type ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { sectionGlowStyle } from '#/theme/accents';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours, useSectionGlow } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { AT_ONCE, Rows } from '#/ui/lists/Rows';
import { useFollowing } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useColors } from '#/ui/theme';
import { HillContext, useOnHill } from './hillContext';

/**
 * Whether a row is in a panel with lines between its rows ('raised') or on a flat background without lines ('flat').
 * In the first case rows draw no lines of their own, in the second they are closer together.
 */
export const PanelContext = createContext<'raised' | 'flat' | null>(null);

/** The background or the outline of a panel. Memoised, so that it isn't drawn again with each row. */
const Sheet = memo(function Sheet({
  shown,
  color,
  rim,
}: {
  shown: Animated.Value;
  color?: string;
  rim?: ViewStyle;
}) {
  return (
    <Animated.View
      style={[FILL, styles.paper, color ? { backgroundColor: color } : null, rim, { opacity: shown }]}
    />
  );
});

/**
 * A card with rows or values of one subject, separated by lines. `flat` means that everything on it is done: it is
 * flat, without outline and lines. `plain` means that it only informs or contains settings: it has no outline.
 */
export function Panel({
  children,
  flat = false,
  plain = false,
  accent,
  onPress,
  label,
  style,
}: {
  children?: ReactNode;
  flat?: boolean;
  plain?: boolean;
  accent?: string;
  onPress?: () => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const colors = useColors();
  const colours = useAccentColours(accent);
  const glow = useSectionGlow();
  const onHill = useOnHill();
  const paper = useFollowing(flat ? 0 : 1);
  const rim = onHill || plain ? undefined : accent ? sectionGlowStyle(colours.accent) : glow;
  const rows = Children.toArray(children).map((row, at) => (
    <View key={at} style={at > 0 && !flat && [styles.wall, { borderColor: colors.divider }]}>
      {row}
    </View>
  ));
  const look = [
    styles.panel,
    { backgroundColor: colours.flat },
    flat && styles.flat,
    onHill && styles.onHill,
    style,
  ];
  const content = (
    <HillContext.Provider value={false}>
      <Sheet shown={paper} color={colors.surface} />
      <PanelContext.Provider value={flat ? 'flat' : 'raised'}>
        {rows.length > AT_ONCE ? <Rows>{rows}</Rows> : rows}
      </PanelContext.Provider>
      {rim ? <Sheet shown={paper} rim={rim} /> : null}
    </HillContext.Provider>
  );
  return (
    <Tappable onPress={onPress} accessibilityLabel={label} ripple={colors.divider} style={look}>
      {content}
    </Tappable>
  );
}

/** A flat background for completed items. */
export const FlatPanel = (props: Omit<Parameters<typeof Panel>[0], 'flat'>) => <Panel {...props} flat />;

/** Any content inside a panel, aligned with its rows. `tinted` is for a strip that belongs to the row above. */
export function Inset({
  children,
  tinted,
  accent,
  style,
}: {
  children?: ReactNode;
  tinted?: boolean;
  accent?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const { soft } = useAccentColours(accent);
  return <View style={[styles.inset, tinted && { backgroundColor: soft }, style]}>{children}</View>;
}

/** A dashed outline for something that doesn't exist yet: free time, a suggestion, a planned meal. */
export function Dashed({
  children,
  onPress,
  label,
  style,
}: {
  children?: ReactNode;
  onPress?: () => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const { borderStrong } = useColors();
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={label}
      style={[styles.dashed, { borderColor: borderStrong }, style]}
    >
      {children}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  panel: { borderRadius: radius.xl, overflow: 'hidden' },
  flat: { paddingVertical: spacing.xs },
  paper: { borderRadius: radius.xl, pointerEvents: 'none' },
  onHill: { marginHorizontal: -spacing.cardPad },
  wall: { borderTopWidth: 1 },
  inset: { paddingHorizontal: spacing.cardPad, paddingVertical: 14 },
  dashed: {
    borderRadius: radius.xl,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    paddingHorizontal: spacing.cardPad - 1.5,
    paddingVertical: spacing.md,
  },
});
