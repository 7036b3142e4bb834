import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { clamp } from '#/core/read';
import { DRAWN_WIDTH, GROUND_HEIGHT, NEAR_HILL, skyAt } from '#/theme/ground';
import { useAccent, useAccentColours } from '#/ui/accent';
import { Sky } from '#/ui/screen/Ground';
import { Edge } from '#/ui/surfaces/Hill';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';

/** The height of the buttons and the text field at the bottom, without the phone's safe area. */
const FOOT = 179;
/** The distance of the far hill, the near hill and the lowest sun from the top of the bottom part. */
const FAR = 180;
const NEAR = 156;
const SUN_LOW = 128;
const SUN_CLIMB = 70;
const SUN = 30;
const MOON = 24;
/** In a window lower than this, the sun would be behind the faces. */
const FREE_SKY = 600;

/**
 * The sky at the current hour as the background of the screen. With `isBare`, for long texts, there is only its light.
 */
export function CoachSky({ isBare }: { isBare: boolean }) {
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { isDark } = useColors();
  const { section } = useAccent();
  const colours = useAccentColours();
  const hour = useHour();
  const foot = height - FOOT - bottom;
  const { isNight } = skyAt(hour, isDark);
  // The moon has a fixed position. The sun rises at 6 and sets at 21.
  const day = isNight ? 0.7 : clamp((hour - 6) / 15, 0, 1);
  const hasDisc = !isBare && foot > FREE_SKY;
  const sun = {
    x: ((262 + 52 * day) * width) / DRAWN_WIDTH,
    y: foot - SUN_LOW - SUN_CLIMB * Math.sin(Math.PI * day),
    r: hasDisc ? (isNight ? MOON : SUN) : undefined,
  };
  return (
    <View style={styles.sky}>
      <Sky hour={hour} colours={colours} land={section} width={width} lower={foot - FAR} sun={sun} />
      <View style={[styles.land, { top: foot - NEAR }]}>
        <Edge path={NEAR_HILL} color={colours.nearHill} height={GROUND_HEIGHT} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sky: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    bottom: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  land: { position: 'absolute', left: 0, right: 0 },
});
