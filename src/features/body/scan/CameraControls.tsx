import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

// Controls on top of the camera picture. They are white on dark glass in both themes.

export const GLASS = 'rgba(28,46,66,0.78)';

export function GlassButton({
  icon,
  title,
  label = title,
  color = '#FFFFFF',
  onPress,
}: {
  icon: string;
  title?: string;
  label?: string;
  color?: string;
  onPress: () => void;
}) {
  return (
    <ScalePressable
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.button, title ? styles.wide : styles.round]}
    >
      <Icon name={icon} size={22} color={color} />
      {title ? (
        <Words as="h4" color="#FFFFFF">
          {title}
        </Words>
      ) : null}
    </ScalePressable>
  );
}

const RING = 80;

/** The shutter button. Its ring fills up while the user stands still. */
export function Shutter({
  progress,
  color,
  label,
  onPress,
}: {
  progress: number;
  color: string;
  label: string;
  onPress: () => void;
}) {
  const r = RING / 2 - 3;
  const around = 2 * Math.PI * r;
  return (
    <ScalePressable accessibilityLabel={label} onPress={onPress} style={styles.shutter}>
      <Svg width={RING} height={RING} style={styles.ring}>
        <Circle
          cx={RING / 2}
          cy={RING / 2}
          r={r}
          stroke="#FFFFFF"
          strokeOpacity={0.25}
          strokeWidth={5}
          fill="none"
        />
        {progress > 0 && (
          <Circle
            cx={RING / 2}
            cy={RING / 2}
            r={r}
            stroke={color}
            strokeWidth={5}
            strokeLinecap="round"
            strokeDasharray={[around * progress, around]}
            transform={`rotate(-90 ${RING / 2} ${RING / 2})`}
            fill="none"
          />
        )}
      </Svg>
      <View style={styles.disc} />
    </ScalePressable>
  );
}

/** A card with a result and buttons. */
export const GlassCard = ({ children }: { children: ReactNode }) => (
  <View aria-live="polite" style={styles.card}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    height: 48,
    borderRadius: radius.full,
    backgroundColor: GLASS,
  },
  round: { width: 48 },
  wide: { paddingHorizontal: spacing.lg },
  shutter: { width: RING, height: RING, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute' },
  disc: { width: RING - 18, height: RING - 18, borderRadius: RING, backgroundColor: '#FFFFFF' },
  card: {
    padding: spacing.lg,
    gap: spacing.sm,
    borderRadius: radius.xl,
    backgroundColor: 'rgba(11,27,46,0.92)',
  },
});
