import type { ReactNode } from 'react';
import {
  Animated,
  Modal,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { KeyboardRoom } from './KeyboardRoom';
import { FILL } from './layout';
import { ToastHost } from './ToastHost';
import { useTheme } from './theme';
import { useSheetMotion } from './useSheetMotion';
import { Words } from './Words';

type Props = {
  visible: boolean;
  /** The user asks to close. The sheet goes when its owner says so. */
  onClose?: () => void;
  children?: ReactNode;
  /** The first is how far the sheet travels, and the most height it takes. */
  snapPoints?: number[];
  title?: string;
  /** Said when the sheet opens, where no title is drawn. */
  accessibilityLabel?: string;
  showHandle?: boolean;
  dismissable?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** How far a sheet comes up and how high it may be in a window of this height. */
export function sheetSize(windowHeight: number, snapPoints?: number[]) {
  const travel = Number(snapPoints?.[0]) || Math.round(windowHeight * 0.6);
  return { travel, maxHeight: Math.min(travel, windowHeight * 0.92) };
}

export function BottomSheet({
  visible,
  onClose,
  children,
  snapPoints,
  title,
  accessibilityLabel,
  showHandle = true,
  dismissable = true,
  style,
}: Props) {
  const { colors, shadows } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { travel, maxHeight } = sheetSize(useWindowDimensions().height, snapPoints);
  const close = dismissable && visible ? onClose : undefined;
  const { shown, shift, dim, pull } = useSheetMotion(visible, travel, close);
  if (!shown) return null;

  return (
    <Modal
      visible
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => close?.()}
    >
      <View style={styles.window} accessibilityViewIsModal aria-label={title || accessibilityLabel}>
        <Animated.View
          style={[FILL, { backgroundColor: colors.overlay, opacity: dim }]}
          pointerEvents={visible ? 'auto' : 'none'}
        >
          <Pressable
            style={styles.window}
            accessibilityRole="button"
            accessibilityLabel={t('cmpBottomSheet.a11y.closeScrim')}
            onPress={close}
          />
        </Animated.View>
        <KeyboardRoom style={styles.room}>
          <Animated.View
            style={[
              styles.panel,
              shadows.floating,
              {
                backgroundColor: colors.surface,
                maxHeight,
                paddingBottom: spacing.lg + bottom,
                transform: [{ translateY: shift }],
              },
              style,
            ]}
          >
            <View {...pull}>
              {showHandle ? (
                <Pressable
                  accessibilityRole="button"
                  accessibilityLabel={t('cmpBottomSheet.a11y.closeSheet')}
                  onPress={close}
                  style={styles.grip}
                >
                  <View style={[styles.handle, { backgroundColor: colors.borderStrong }]} />
                </Pressable>
              ) : null}
              {title ? (
                <Words as="h3" role="heading" lines={1} style={styles.title}>
                  {title}
                </Words>
              ) : null}
            </View>
            {children}
          </Animated.View>
        </KeyboardRoom>
        {visible ? <ToastHost /> : null}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  room: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  panel: {
    width: '100%',
    maxWidth: dimensions.columnMax,
    flexShrink: 1,
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
    paddingHorizontal: spacing.xl,
  },
  grip: { alignSelf: 'center', paddingTop: 12, paddingBottom: 8, paddingHorizontal: 60 },
  handle: { width: 44, height: 5, borderRadius: radius.pill },
  title: { marginBottom: spacing.md },
});
