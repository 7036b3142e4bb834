import { LinearGradient } from 'expo-linear-gradient';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/t';
import { gradientStops } from '#/theme/tokens';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import { ScalePressable } from './ScalePressable';

type Props = {
  onPress?: (event: GestureResponderEvent) => void;
  icon?: string;
  /** At least two colours; anything else gives the default gradient. */
  gradient?: readonly string[];
  haptic?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

/** The floating button that creates something. It is the only floating element of a screen. */
export function FabButton({
  onPress,
  icon = 'add',
  gradient,
  haptic = true,
  size = 54,
  style,
  accessibilityLabel,
}: Props) {
  const { colors, gradients, shadows } = useTheme();
  const stops = gradientStops(gradient && gradient.length > 1 ? gradient : gradients.brand2);
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={[styles.lifted, style]}>
      <ScalePressable
        aria-label={accessibilityLabel ?? t('quickActions.create')}
        haptic={haptic ? 12 : 0}
        hitSlop={8}
        onPress={onPress}
        style={[circle, styles.ring, shadows.floating, { backgroundColor: colors.primary }]}
      >
        <LinearGradient
          colors={stops}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[FILL, styles.fill, { borderRadius: size / 2 }]}
        />
        <Icon name={icon} size={Math.round(0.46 * size)} color="#FFFFFF" />
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  lifted: { alignSelf: 'flex-start', transform: [{ translateY: -12 }] },
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 4, borderColor: '#FFFFFF' },
  fill: { pointerEvents: 'none' },
});
