import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { clamp } from '#/core/read';
import { useAccentColours } from '#/ui/accent';
import { WATER } from '#/ui/food/water';
import { useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useColors } from '#/ui/theme';
import { useInSight } from '#/ui/useInSight';

const [WIDTH, HEIGHT] = [80, 112];
const GLASS = 'M15 9 L21.5 99 Q22 105 28 105 L52 105 Q58 105 58.5 99 L65 9 Z';
/** Covers everything outside the glass with the background colour, so that the water only shows inside. */
const AROUND = `M-2 -2 H${WIDTH + 2} V${HEIGHT + 2} H-2 Z ${GLASS}`;

const HALF_WAVE = 60;

/** The outline of the water, wider than the glass, so that it can move sideways by a whole wave. */
const surface = (first: 1 | -1) => {
  const turns = [0, 1, 2, 3].map((at) => `q ${HALF_WAVE / 2} ${(at % 2 ? -10 : 10) * first} ${HALF_WAVE} 0`);
  return `M-20 5 ${turns.join(' ')} V130 H-20 Z`;
};

/** A glass filled with the share of the day's goal that was drunk. */
export function WaterGlass({
  count = 0,
  goal = 8,
  size = 72,
}: {
  count?: number;
  goal?: number;
  size?: number;
}) {
  const { surface: paper } = useColors();
  const { soft, rim } = useAccentColours(WATER);
  const scale = size / WIDTH;
  const share = goal > 0 ? clamp(count / goal, 0, 1) : 0;
  const { ref, isInSight } = useInSight();
  const slide = useLoop(
    0,
    [
      { to: -2 * HALF_WAVE * scale, ms: 5200 },
      { to: 0, ms: 0 },
    ],
    { running: isInSight },
  );
  const box = { width: size, height: Math.round(HEIGHT * scale) };
  const drawing = { ...box, viewBox: `0 0 ${WIDTH} ${HEIGHT}` };
  const wide = { width: 240 * scale, height: 130 * scale, viewBox: '0 0 240 130' };
  const top = (4 + (1 - share) * 96) * scale;
  return (
    <View ref={ref} style={[styles.glass, box]} aria-hidden>
      <Svg {...drawing} style={FILL}>
        <Path d={GLASS} fill={soft} />
      </Svg>
      <Animated.View style={[styles.water, { top, transform: [{ translateX: slide }] }]}>
        <Svg {...wide}>
          <Defs>
            <LinearGradient id="water" x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor="#46BAD2" />
              <Stop offset="1" stopColor="#1577A8" />
            </LinearGradient>
          </Defs>
          <Path d={surface(-1)} fill="#0E5E86" fillOpacity={0.4} />
          <Path d={surface(1)} fill="url(#water)" />
        </Svg>
      </Animated.View>
      <Svg {...drawing} style={FILL}>
        <Path d={AROUND} fill={paper} fillRule="evenodd" />
        <Path d={GLASS} fill="none" stroke={rim} strokeWidth={2.6} strokeLinejoin="round" />
        <Path
          d="M23 17 L20.5 92"
          stroke="#FFFFFF"
          strokeOpacity={0.5}
          strokeWidth={3.2}
          strokeLinecap="round"
        />
      </Svg>
    </View>
  );
}

/** A small cup in a row of cups. */
export function MiniCup({ full }: { full: boolean }) {
  const { soft, rim } = useAccentColours(WATER);
  return (
    <Svg width={17} height={22} viewBox="0 0 17 22" aria-hidden>
      <Path
        d="M1 1 H16 L14 18.5 Q13.7 21 11.5 21 H5.5 Q3.3 21 3 18.5 Z"
        fill={full ? '#1577A8' : soft}
        stroke={rim}
        strokeWidth={1}
      />
      {full ? <Path d="M1.8 7.5 H15.2 L14.9 11 H2.1 Z" fill="#46BAD2" fillOpacity={0.55} /> : null}
    </Svg>
  );
}

const styles = StyleSheet.create({
  glass: { overflow: 'hidden' },
  water: { position: 'absolute', left: 0 },
});
