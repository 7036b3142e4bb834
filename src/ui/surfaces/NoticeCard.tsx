import type { ReactNode } from 'react';
import {
  Animated,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { withAlpha } from '#/theme/colour';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useTabBarRoom } from '#/ui/sound/useTabBarRoom';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';

const ABOVE_BAR = 8;
/** The distance from the bottom, above the tab bar. */
export const NOTICE_BOTTOM = dimensions.tabBarClearance + ABOVE_BAR;

type Props = {
  icon: string;
  color: string;
  motion: {
    opacity: Animated.Value;
    translateY: Animated.Value;
    /** Stops the time while pointer or focus is on the message. */
    held?: Pick<ViewProps, 'onPointerMove' | 'onPointerLeave' | 'onFocus' | 'onBlur'>;
  };
  /** Makes the whole card a button with `label` as its name. */
  onPress?: () => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A message above the tab bar. Taps beside it reach the screen below. */
export function NoticeCard({ icon, color, motion, onPress, label, style, children }: Props) {
  const { colors, shadows } = useTheme();
  const { opacity, translateY, held } = motion;
  const bottom = useTabBarRoom() + ABOVE_BAR;
  const content = (
    <>
      <View style={[styles.disc, { backgroundColor: withAlpha(color, 0.14) }]}>
        <Icon name={icon} size={18} color={color} />
      </View>
      {children}
    </>
  );
  return (
    <View pointerEvents="box-none" style={[styles.place, { bottom }, style]}>
      <Animated.View
        {...held}
        style={[
          styles.card,
          shadows.lg,
          { backgroundColor: colors.surface, borderColor: color, opacity, transform: [{ translateY }] },
        ]}
      >
        {onPress ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={label}
            onPress={onPress}
            style={styles.row}
          >
            {content}
          </Pressable>
        ) : (
          <View style={styles.row}>{content}</View>
        )}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: spacing.screenPad,
    right: spacing.screenPad,
    alignItems: 'center',
    zIndex: 200,
  },
  card: { width: '100%', maxWidth: dimensions.columnMax, borderRadius: radius.lg, borderWidth: 1.5 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 54,
    paddingVertical: spacing.md,
    paddingHorizontal: 14,
  },
  disc: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
});
