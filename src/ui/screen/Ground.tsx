import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import type { AccentColours } from '#/theme/accents';
import { DRAWN_WIDTH, farHill, GROUND_HEIGHT, type HeaderReach, NEAR_HILL, skyPicture } from '#/theme/ground';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

/** A unique id for gradients. In the browser all drawings share their ids, also those of hidden screens. */
/**
 * Another position for the sun. With `r` it is drawn by the sky, without `r` by the screen itself. "glow" draws only
 * its light, at the usual position.
 */
export type Sun = { x: number; y: number; r?: number } | 'glow';

/** The radius of the glow around a sun that the screen draws. */
const GLOW = 150;

type SkyProps = {
  hour: number;
  colours: AccentColours;
  land?: string;
  width: number;
  home?: boolean;
  sun?: Sun;
  /** How much lower the horizon is than usual, to leave room for something in the sky. */
  lower?: number;
  /** The title and subtitle, which the sun must not cover. */
  header?: HeaderReach;
  crop?: Crop;
};

const SKY_HEIGHT = 200;

/** A part of the drawing, and the size at which it is shown. */
type Crop = { viewBox: string; width: number; height: number };
const whole = (width: number, height: number): Crop => ({ viewBox: `0 0 ${width} ${height}`, width, height });

/** The sky, the sun and the far hill, which stay in place while the page scrolls. */
export const Sky = memo(function Sky({
  hour,
  colours,
  land,
  width,
  home,
  sun,
  lower = 0,
  header,
  crop = whole(width, SKY_HEIGHT + lower),
}: SkyProps) {
  const name = useSvgId();
  const { isDark } = useColors();
  const sky = skyPicture(hour, isDark, width, home, header);
  const own = sun && sun !== 'glow' ? sun : null;
  const { x, y } = own ?? sky.sunAt;
  const radius = sun ? own?.r : sky.sunAt.r;
  return (
    <Svg {...crop} aria-hidden>
      <Defs>
        <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={128 + lower} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={1} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient
          id={`${name}g`}
          cx={x}
          cy={y}
          r={own?.r ? 8 * own.r : GLOW}
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset={0} stopColor={sky.glow} stopOpacity={sky.glowOpacity} />
          <Stop offset={1} stopColor={sky.glow} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`${name}f`} x1={0} y1={60} x2={0} y2={160} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={colours.farHill} />
          <Stop offset={1} stopColor={colours.nearHill} />
        </LinearGradient>
      </Defs>
      <Rect width={width} height={SKY_HEIGHT + lower} fill={`url(#${name}s)`} />
      <Rect width={width} height={SKY_HEIGHT + lower} fill={`url(#${name}g)`} />
      {sky.stars.map((star) => (
        <Circle key={star.x} cx={star.x} cy={star.y} r={star.r} fill="#FFFFFF" opacity={0.8} />
      ))}
      {radius && <Circle cx={x} cy={y} r={radius} fill={sky.sun} />}
      <G transform={`translate(0 ${lower}) scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={farHill(land)} fill={`url(#${name}f)`} />
      </G>
    </Svg>
  );
});

/** The near hill, which fades into the background and scrolls with the page. */
export const Land = memo(function Land({
  colours,
  width,
  lower = 0,
  crop = whole(width, GROUND_HEIGHT + lower),
}: Pick<SkyProps, 'colours' | 'width' | 'lower' | 'crop'>) {
  const name = useSvgId();
  const { background } = useColors();
  return (
    <Svg {...crop} aria-hidden>
      <Defs>
        <LinearGradient id={`${name}n`} x1={0} y1={104} x2={0} y2={400} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={colours.nearHill} />
          <Stop offset={1} stopColor={background} />
        </LinearGradient>
      </Defs>
      <G transform={`translate(0 ${lower}) scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={NEAR_HILL} fill={`url(#${name}n)`} />
      </G>
    </Svg>
  );
});

/**
 * A framed part of the sky and hills at a given hour, shown for a missing photo or on an empty screen. It begins at
 * `left` and `top` of the drawing and is `across` of its 412 points wide.
 */
export const GroundWindow = memo(function GroundWindow({
  hour,
  accent,
  land,
  width,
  height,
  round = 14,
  left = 0,
  top = 24,
  across = DRAWN_WIDTH,
}: Pick<SkyProps, 'hour' | 'land'> & {
  accent?: string;
  width: number;
  height: number;
  round?: number;
  left?: number;
  top?: number;
  across?: number;
}) {
  const colours = useAccentColours(accent);
  const crop = { viewBox: `${left} ${top} ${across} ${(across * height) / width}`, width, height };
  return (
    <View style={[styles.window, { width, height, borderRadius: round }]} aria-hidden>
      <Sky hour={hour} colours={colours} land={land} width={DRAWN_WIDTH} crop={crop} />
      <View style={styles.land}>
        <Land colours={colours} width={DRAWN_WIDTH} crop={crop} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  land: { position: 'absolute', top: 0, left: 0 },
});
