import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import type { Voices } from '#/theme/accents';
import { DRAWN_WIDTH, farHill, GROUND_HEIGHT, NEAR_HILL, skyPicture } from '#/theme/ground';
import { useVoices } from './accent';
import { useColors } from './theme';

/** In the browser all drawings share one name space, also those of screens that are out of sight. */
const useName = () => useId().replace(/[^\w-]/g, '');

type SkyProps = {
  hour: number;
  voices: Voices;
  land?: string;
  width: number;
  home?: boolean;
  /** A screen that draws the sun itself says where it stands. */
  sun?: { x: number; y: number };
};

/** Sky, sun and the far hill: what stays behind when a page scrolls. */
export const Sky = memo(function Sky({ hour, voices, land, width, home, sun }: SkyProps) {
  const name = useName();
  const { isDark } = useColors();
  const sky = skyPicture(hour, isDark, width, home);
  const { x, y } = sun ?? sky.sunAt;
  return (
    <Svg width={width} height={200} viewBox={`0 0 ${width} 200`} aria-hidden>
      <Defs>
        <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={128} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={1} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient id={`${name}g`} cx={x} cy={y} r={150} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.glow} stopOpacity={sky.glowOpacity} />
          <Stop offset={1} stopColor={sky.glow} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`${name}f`} x1={0} y1={60} x2={0} y2={160} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={voices.farHill} />
          <Stop offset={1} stopColor={voices.nearHill} />
        </LinearGradient>
      </Defs>
      <Rect width={width} height={200} fill={`url(#${name}s)`} />
      <Rect width={width} height={200} fill={`url(#${name}g)`} />
      {sky.stars.map((star) => (
        <Circle key={star.x} cx={star.x} cy={star.y} r={star.r} fill="#FFFFFF" opacity={0.8} />
      ))}
      {!sun && <Circle cx={x} cy={y} r={sky.sunAt.r} fill={sky.sun} />}
      <G transform={`scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={farHill(land)} fill={`url(#${name}f)`} />
      </G>
    </Svg>
  );
});

/** The near hill, which runs out into the background: what moves with the page and slides over the sky. */
export const Land = memo(function Land({ voices, width }: Pick<SkyProps, 'voices' | 'width'>) {
  const name = useName();
  const { background } = useColors();
  return (
    <Svg width={width} height={GROUND_HEIGHT} viewBox={`0 0 ${width} ${GROUND_HEIGHT}`} aria-hidden>
      <Defs>
        <LinearGradient id={`${name}n`} x1={0} y1={104} x2={0} y2={400} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={voices.nearHill} />
          <Stop offset={1} stopColor={background} />
        </LinearGradient>
      </Defs>
      <G transform={`scale(${width / DRAWN_WIDTH} 1)`}>
        <Path d={NEAR_HILL} fill={`url(#${name}n)`} />
      </G>
    </Svg>
  );
});

/**
 * A piece of sky and land in a frame: an empty screen's round window, a place without a photo.
 * It shows the picture from `left` and `top` on, at the hour that the thing belongs to.
 */
export const GroundWindow = memo(function GroundWindow({
  hour,
  accent,
  land,
  width,
  height,
  round = 14,
  top = 0,
  sun,
}: Pick<SkyProps, 'hour' | 'land' | 'sun'> & {
  accent?: string;
  width: number;
  height: number;
  round?: number;
  top?: number;
}) {
  const voices = useVoices(accent);
  const drawn = Math.max(width, DRAWN_WIDTH * 0.8);
  return (
    <View style={[styles.window, { width, height, borderRadius: round }]} aria-hidden>
      <View style={{ marginTop: -top, marginLeft: (width - drawn) / 2 }}>
        <Sky hour={hour} voices={voices} land={land} width={drawn} sun={sun} />
        <View style={styles.land}>
          <Land voices={voices} width={drawn} />
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  land: { position: 'absolute', top: 0, left: 0 },
});
