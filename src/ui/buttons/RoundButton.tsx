import { memo } from 'react';
import { type GestureResponderEvent, StyleSheet, type ViewStyle } from 'react-native';
import { radius, onHill as white } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { ScalePressable } from './ScalePressable';

/** These icons consist of two lines and look smaller than others, so they are drawn larger. */
const THIN = new Set<string>(['add', 'close']);

/** The visible size. The tappable area is larger. */
const SIDE = 40;
const SLOP = 12;

/** A round button with an icon, beside a title or in a card. `label` is read by screen readers. */
export const RoundButton = memo(function RoundButton({
  icon,
  label,
  onPress,
  disabled = false,
  color,
  size = THIN.has(icon) ? 24 : 20,
  style,
}: {
  icon: IconName | (string & {});
  label: string;
  onPress?: (event: GestureResponderEvent) => void;
  disabled?: boolean;
  color?: string;
  size?: number;
  style?: ViewStyle;
}) {
  const colors = useColors();
  const { onGround } = useFrame();
  const onHill = useOnHill();
  // White on the sky, grey on a card, translucent white on a hill.
  const face = onHill
    ? { backgroundColor: white.pill, borderColor: 'transparent' }
    : { backgroundColor: onGround ? colors.surface : colors.surfaceMuted, borderColor: colors.border };
  return (
    <ScalePressable
      accessibilityLabel={label}
      onPress={onPress}
      disabled={disabled}
      haptic={10}
      hitSlop={SLOP}
      dim={0.6}
      style={[styles.circle, face, style]}
    >
      <Icon
        name={icon}
        size={size}
        color={disabled ? colors.disabledText : (color ?? (onHill ? white.text : colors.text))}
      />
    </ScalePressable>
  );
});

const styles = StyleSheet.create({
  circle: {
    width: SIDE,
    height: SIDE,
    borderRadius: radius.full,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
