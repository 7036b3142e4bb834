import { useState } from 'react';
import {
  Animated,
  type DimensionValue,
  Easing,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { inOutQuad, useLoop } from '#/ui/motion';
import { useColors } from '#/ui/theme';

function Shimmer({ width, radius }: { width: number; radius: number }) {
  const { glassStrong } = useColors();
  const stripe = Math.max(40, 0.45 * width);
  const sweep = useLoop(0, [
    { to: 1, ms: 1600, easing: Easing.inOut(Easing.cubic) },
    { to: 0, ms: 0 },
  ]);
  const translateX = sweep.interpolate({ inputRange: [0, 1], outputRange: [-stripe, width + stripe] });
  return (
    <Animated.View
      style={[
        styles.stripe,
        { width: stripe, borderRadius: radius, backgroundColor: glassStrong, transform: [{ translateX }] },
      ]}
    />
  );
}

/** A placeholder for text that is loading. */
export function Skeleton({
  width = '100%',
  height = 14,
  radius = 6,
  style,
}: {
  width?: DimensionValue;
  height?: number;
  radius?: number;
  style?: StyleProp<ViewStyle>;
}) {
  const { surfaceMuted } = useColors();
  const [laidOut, setLaidOut] = useState(0);
  const opacity = useLoop(
    0.55,
    [
      { to: 1, ms: 700, easing: inOutQuad },
      { to: 0.55, ms: 700, easing: inOutQuad },
    ],
    { still: 1 },
  );
  return (
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      onLayout={(event) => setLaidOut(event.nativeEvent.layout.width)}
      style={[
        styles.bar,
        { width, height, borderRadius: radius, backgroundColor: surfaceMuted, opacity },
        style,
      ]}
    >
      {laidOut > 0 && <Shimmer width={laidOut} radius={radius} />}
    </Animated.View>
  );
}

export function CardSkeleton() {
  return (
    <View accessible role="progressbar" aria-label={t('common.loading')}>
      <Skeleton width="70%" height={16} style={{ marginBottom: spacing.sm }} />
      <Skeleton height={12} style={{ marginBottom: spacing.xs + 2 }} />
      <Skeleton width="40%" height={12} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { overflow: 'hidden' },
  stripe: { position: 'absolute', top: 0, bottom: 0, left: 0 },
});
