import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { crestAt, DRAWN_WIDTH } from '#/theme/ground';
import { useFrame } from '#/ui/screen/frame';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

const ALONG = 284 / DRAWN_WIDTH;
const RADIUS = 32;
const GLOW = 80;

/** A sun that rises behind the hill: fully visible at a score of 100. */
export function EnergySun({ score }: { score: number }) {
  const { width } = useFrame();
  const { isDark } = useColors();
  const name = useSvgId();
  const top = crestAt('bienestar', ALONG) - (score / 100) * 2 * RADIUS;
  const place = { left: width * ALONG - GLOW, top: top + RADIUS - GLOW };
  return (
    <View style={[styles.sun, place]} aria-hidden>
      <Svg width={2 * GLOW} height={2 * GLOW}>
        <Defs>
          <RadialGradient id={name} cx="50%" cy="50%" r="50%">
            <Stop offset={0.3} stopColor="#FFC463" stopOpacity={isDark ? 0.3 : 0.6} />
            <Stop offset={1} stopColor="#FFC463" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={GLOW} cy={GLOW} r={GLOW} fill={`url(#${name})`} />
        <Circle cx={GLOW} cy={GLOW} r={RADIUS} fill="#FFB342" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ sun: { position: 'absolute', pointerEvents: 'none' } });
