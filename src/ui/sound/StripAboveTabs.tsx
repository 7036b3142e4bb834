import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useEnter, useRise } from '#/ui/motion';
import { HillContext } from '#/ui/surfaces/hillContext';
import { useTheme } from '#/ui/theme';

/** How far the strip extends behind the tab bar, whose corners are round. */
const TUCKED = 30;
const ENTERING = { duration: 220, easing: Easing.out(Easing.quad) };

/** The coloured strip above the tab bar, for what continues on other screens: a sound, or a recording. */
export function StripAboveTabs({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { gradients } = useTheme();
  const rise = useRise(useEnter(0, null, ENTERING), 12);
  return (
    <HillContext.Provider value={true}>
      <Animated.View style={[styles.strip, rise]}>
        <LinearGradient
          colors={gradients.brand.colors as [string, string, string]}
          start={{ x: 0, y: 0.2 }}
          end={{ x: 1, y: 0.8 }}
          style={styles.face}
        >
          <View style={[styles.column, style]}>{children}</View>
        </LinearGradient>
      </Animated.View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  strip: { marginBottom: -TUCKED },
  face: {
    paddingBottom: TUCKED,
    paddingHorizontal: spacing.xl,
    borderTopLeftRadius: radius.xxl,
    borderTopRightRadius: radius.xxl,
  },
  column: { width: '100%', maxWidth: dimensions.columnMax, alignSelf: 'center' },
});
