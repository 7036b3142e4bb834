import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, ClipPath, Defs, Ellipse, G, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';

type Tones = {
  skin: string;
  shade: string;
  towel: string;
  fold: string;
  line: string;
  lips: string;
  blush: string;
};

const DAY: Tones = {
  skin: '#F8C9A4',
  shade: '#EDB088',
  towel: '#FFFFFF',
  fold: '#F3D9CF',
  line: '#7A3B3F',
  lips: '#D9636B',
  blush: '#F39C86',
};
const NIGHT: Tones = {
  skin: '#B98AB0',
  shade: '#A07299',
  towel: '#D8CBEA',
  fold: '#B9A6D4',
  line: '#4A234F',
  lips: '#8E3F78',
  blush: '#A9689E',
};

/** A complete face in the colours of day or night. Each is cut in half, so together they make one face. */
function Face({ skin, shade, towel, fold, line, lips, blush }: Tones) {
  return (
    <G strokeLinecap="round" strokeLinejoin="round">
      <Path
        d="M-17 40V74C-18 90 -54 94 -84 108C-100 116 -106 132 -108 170H108C106 132 100 116 84 108C54 94 18 90 17 74V40Z"
        fill={skin}
      />
      <Path
        d="M-58 114C-40 122 -24 118 -12 108M58 114C40 122 24 118 12 108"
        stroke={shade}
        strokeWidth={3}
        fill="none"
      />
      <Path d="M-17 58C-8 70 8 70 17 58V74C8 84 -8 84 -17 74Z" fill={shade} />
      <Ellipse cx={-47} cy={6} rx={7} ry={11} fill={shade} />
      <Ellipse cx={47} cy={6} rx={7} ry={11} fill={shade} />
      <Path
        d="M-46 -20C-46 -66 46 -66 46 -20C46 20 38 46 18 60C8 66 -8 66 -18 60C-38 46 -46 20 -46 -20Z"
        fill={skin}
      />
      <Circle cx={-29} cy={28} r={8.5} fill={blush} opacity={0.5} />
      <Circle cx={29} cy={28} r={8.5} fill={blush} opacity={0.5} />
      {[-1, 1].map((side) => (
        <G key={side} transform={`scale(${side} 1)`} stroke={line} fill="none" strokeWidth={2.6}>
          <Path d="M11 5Q22 15 35 4" />
          <Path d="M31.5 7.4L35 11.5M26 9.6L28.4 14.2M20 9.8L20.8 14.6" strokeWidth={2} />
          <Path d="M12 -13Q23 -20 34 -12" strokeWidth={3} />
        </G>
      ))}
      <Path d="M-5 26Q0 30 5 26" stroke={line} strokeWidth={2.2} fill="none" opacity={0.7} />
      <Path d="M-13 41C-8 37 -4 37 0 39C4 37 8 37 13 41C8 49 -8 49 -13 41Z" fill={lips} />
      <Path
        d="M-54 -8C-66 -58 -44 -98 2 -98C46 -98 66 -58 54 -8C44 -30 24 -42 0 -42C-24 -42 -44 -30 -54 -8Z"
        fill={towel}
      />
      <Path d="M-10 -94C-26 -118 18 -130 32 -108C40 -94 24 -84 10 -88Z" fill={towel} />
      <Path
        d="M-44 -34C-34 -66 -8 -82 14 -88M-18 -44C-6 -62 14 -74 32 -84M24 -40C34 -50 42 -58 48 -66"
        stroke={fold}
        strokeWidth={3}
        fill="none"
      />
    </G>
  );
}

const RADIUS = 120;
const placeAt = (degrees: number) => {
  const angle = (degrees * Math.PI) / 180;
  return [Math.sin(angle) * RADIUS, -Math.cos(angle) * RADIUS] as const;
};
/** Where the drops stand on the arc beside the face, in degrees. A routine with many steps has them closer together. */
const ARC = { middle: 98, apart: 17.5, whole: 70 };
const FULL_SIZE = 7;
const DROP = 'M0 -13C5 -6 9 -1.6 9 4A9 9 0 1 1 -9 4C-9 -1.6 -5 -6 0 -13Z';

/** The steps of a routine, true if done, and how many steps the app would suggest. */
export type Half = { steps: readonly boolean[]; suggested: number };

function Drops({ half, side, isNext }: { half: Half; side: 1 | -1; isNext: boolean }) {
  const { hill } = useAccentColours();
  const isEmpty = half.steps.length === 0;
  const steps = isEmpty ? Array.from({ length: half.suggested }, () => false) : half.steps;
  const size = Math.min(1, FULL_SIZE / steps.length);
  const next = isNext && !isEmpty ? steps.indexOf(false) : -1;
  const pale = mix(hill, '#FFFFFF', 0.3);
  const apart = Math.min(ARC.apart, ARC.whole / Math.max(1, steps.length - 1));
  return steps.map((done, at) => {
    const [x, y] = placeAt(side * (ARC.middle + apart * (at - (steps.length - 1) / 2)));
    return (
      <Path
        key={at}
        d={DROP}
        transform={`translate(${x} ${y}) scale(${size})`}
        fill={isEmpty ? 'none' : done ? '#FFFFFF' : at === next ? onHill.now : pale}
        stroke={isEmpty ? pale : 'none'}
        strokeWidth={1.8}
      />
    );
  });
}

const WIDTH = 412;
const HEIGHT = 382;
/** How far the shoulders extend behind the text below. */
const SUNK = 47;

/**
 * A face whose left half is in sunlight, for the morning routine, and whose right half is in moonlight, for the evening
 * one. Each drop is a step: white if done, amber if it is next. A tap on a half shows its routine.
 */
export function Portrait({
  morning,
  night,
  isNight,
  halves,
}: {
  morning: Half;
  night: Half;
  isNight: boolean;
  /** The text beside the sun and the moon, and what a tap on that half does. */
  halves: readonly { label: string; words: ReactNode; onPress: () => void }[];
}) {
  const [sunX, sunY] = placeAt(-40);
  const [moonX, moonY] = placeAt(40);
  return (
    <View style={styles.portrait}>
      <Svg width={WIDTH} height={HEIGHT} viewBox="-206 -226 412 382" style={styles.drawing} aria-hidden>
        <Defs>
          <ClipPath id="care-day">
            <Rect x={-206} y={-140} width={206} height={320} />
          </ClipPath>
          <ClipPath id="care-night">
            <Rect x={0} y={-140} width={206} height={320} />
          </ClipPath>
          <RadialGradient id="care-sun" cx={sunX} cy={sunY} r={90} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#FFC37A" stopOpacity={0.42} />
            <Stop offset={1} stopColor="#FFC37A" stopOpacity={0} />
          </RadialGradient>
          <RadialGradient id="care-moon" cx={moonX} cy={moonY} r={80} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#CFD8FF" stopOpacity={0.34} />
            <Stop offset={1} stopColor="#CFD8FF" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect x={-206} y={-226} width={WIDTH} height={HEIGHT} fill="url(#care-sun)" />
        <Rect x={-206} y={-226} width={WIDTH} height={HEIGHT} fill="url(#care-moon)" />
        <G clipPath="url(#care-day)">
          <Face {...DAY} />
        </G>
        <G clipPath="url(#care-night)">
          <Face {...NIGHT} />
        </G>
        <Circle cx={sunX} cy={sunY} r={15} fill="#FFC04D" />
        <Circle cx={moonX} cy={moonY} r={13} fill="#FDFCF3" />
        <Drops half={morning} side={-1} isNext={!isNight} />
        <Drops half={night} side={1} isNext={isNight} />
      </Svg>
      <View role="tablist" style={styles.halves}>
        {halves.map(({ label, words, onPress }, at) => (
          <ScalePressable
            key={label}
            role="tab"
            aria-selected={isNight === (at === 1)}
            accessibilityLabel={label}
            haptic={8}
            scaleTo={1}
            onPress={onPress}
            style={[styles.half, at === 1 && styles.right]}
          >
            {words}
          </ScalePressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** The upper part of the drawing is empty, so it may overlap the text above. */
  portrait: { alignItems: 'center', marginTop: -90, marginBottom: -SUNK, marginHorizontal: -28 },
  drawing: { maxWidth: '100%' },
  halves: { position: 'absolute', top: 90, bottom: SUNK, left: 28, right: 28, flexDirection: 'row' },
  half: { flex: 1, paddingTop: 18 },
  right: { alignItems: 'flex-end' },
});
