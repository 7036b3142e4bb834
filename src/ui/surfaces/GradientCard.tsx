import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native';
import { gradientStops, radius as radii, spacing } from '#/theme/tokens';
import { type ScalePressableProps, Tappable } from '#/ui/buttons/ScalePressable';
import { HillContext } from './hillContext';

type Point = { x: number; y: number };
const TOP_LEFT: Point = { x: 0, y: 0 };
const BOTTOM_RIGHT: Point = { x: 1, y: 1 };

export type GradientCardProps = Omit<ViewProps, 'style' | 'children'> &
  Pick<ScalePressableProps, 'onPress' | 'onLongPress'> & {
    gradient?: unknown;
    start?: Point;
    end?: Point;
    padding?: number;
    radius?: number;
    style?: StyleProp<ViewStyle>;
    /** Ignored. Some older callers still pass it. */
    radialOverlays?: unknown;
    children?: ReactNode;
  };

/** A coloured card with white text. */
export function GradientCard({
  gradient,
  start = TOP_LEFT,
  end = BOTTOM_RIGHT,
  padding = spacing.cardPad,
  radius = radii.xl,
  onPress,
  onLongPress,
  style,
  radialOverlays: _overlays,
  children,
  ...rest
}: GradientCardProps) {
  const stops = gradientStops(gradient);
  // The background below a translucent border, which would otherwise show the page.
  const frame = [{ borderRadius: radius, backgroundColor: stops[0] }, style];
  return (
    <Tappable onPress={onPress} onLongPress={onLongPress} ripple="rgba(255,255,255,0.18)" style={frame}>
      <LinearGradient
        colors={stops}
        start={start}
        end={end}
        {...rest}
        style={[styles.fill, { borderRadius: radius, padding }]}
      >
        <HillContext.Provider value={true}>{children}</HillContext.Provider>
      </LinearGradient>
    </Tappable>
  );
}

const styles = StyleSheet.create({ fill: { flexGrow: 1, overflow: 'hidden' } });
