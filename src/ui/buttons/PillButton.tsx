import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { dimensions, radius, spacing, onHill as white } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { ScalePressable } from './ScalePressable';

/** Small beside a heading; larger if it is filled, which marks the main action. */
const SIZES = {
  quiet: { minHeight: 32, paddingHorizontal: 11 },
  full: { minHeight: 36, paddingHorizontal: 14 },
};

/** A small button that belongs to a heading, a row or a hill. */
export const PillButton = memo(function PillButton({
  title,
  icon,
  onPress,
  filled = false,
  color,
  label,
}: {
  title: string;
  icon?: IconName | (string & {});
  onPress?: () => void;
  filled?: boolean;
  color?: string;
  label?: string;
}) {
  const colours = useAccentColours(color);
  const onHill = useOnHill();
  const ink = onHill || filled ? '#FFFFFF' : colours.ink;
  const size = onHill || filled ? SIZES.full : SIZES.quiet;
  const face = onHill ? white.pill : filled ? colours.fill : colours.soft;
  return (
    <ScalePressable
      accessibilityLabel={label ?? title}
      onPress={onPress}
      haptic={10}
      hitSlop={(dimensions.touchMin - size.minHeight) / 2}
      style={[styles.pill, size, { backgroundColor: face }]}
    >
      {icon && <Icon name={icon} size={14} color={ink} />}
      <Words as="pill" color={ink} lines={2} style={styles.title}>
        {title}
      </Words>
    </ScalePressable>
  );
});

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: spacing.xs,
    borderRadius: radius.pill,
    maxWidth: '100%',
  },
  title: { flexShrink: 1 },
});
