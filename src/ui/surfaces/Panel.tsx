import { Children, createContext, memo, type ReactNode, useEffect, useRef } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { sectionGlowStyle } from '#/theme/accents';
import { motion, radius, spacing } from '#/theme/tokens';
import { useAccentColours, useSectionGlow } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useColors } from '#/ui/theme';
import { HillContext, useOnHill } from './hillContext';

/**
 * What a row lies on. Rows with a line of their own leave it out in a panel, which draws the walls; on a sheet without
 * walls they stand closer together.
 */
export const PanelContext = createContext<'standing' | 'lying' | null>(null);

/** The paper under what still waits. When everything on it is done it fades, and the card lies down. */
function usePaper(lying: boolean) {
  const paper = useAnimatedValue(lying ? 0 : 1);
  const was = useRef(lying);
  useEffect(() => {
    if (was.current === lying) return;
    was.current = lying;
    Animated.timing(paper, {
      toValue: lying ? 0 : 1,
      duration: isMotionReduced() ? 0 : motion.duration.base,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [paper, lying]);
  return paper;
}

/** The paper itself, or the rim that lies over its rows. Drawn anew only when it changes, not with each of its rows. */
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
 * Rows or readings of one subject. They share walls, never gaps. `lying`: all of it is done, so it lies flat in the
 * colour of the place, without rim and walls. `plain`: it only informs or holds settings, so it has no rim.
 */
export function Panel({
  children,
  lying = false,
  plain = false,
  accent,
  onPress,
  label,
  style,
}: {
  children?: ReactNode;
  lying?: boolean;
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
  const paper = usePaper(lying);
  const rim = onHill || plain ? undefined : accent ? sectionGlowStyle(colours.accent) : glow;
  const rows = Children.toArray(children);
  const look = [
    styles.panel,
    { backgroundColor: colours.lying },
    lying && styles.lying,
    onHill && styles.onHill,
    style,
  ];
  const content = (
    <HillContext.Provider value={false}>
      <Sheet shown={paper} color={colors.surface} />
      <PanelContext.Provider value={lying ? 'lying' : 'standing'}>
        {rows.map((row, at) => (
          <View key={at} style={at > 0 && !lying && [styles.wall, { borderColor: colors.divider }]}>
            {row}
          </View>
        ))}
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

/** What is done, and its finished neighbours: one flat sheet. */
export const Lying = (props: Omit<Parameters<typeof Panel>[0], 'lying'>) => <Panel {...props} lying />;

/** Free content within a panel, in line with the rows around it. `tinted` for a strip that belongs to the row above. */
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

/** Not real yet: free time, a suggestion, a planned meal. */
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
  lying: { paddingVertical: spacing.xs },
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
