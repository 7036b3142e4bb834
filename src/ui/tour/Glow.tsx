import { StyleSheet, View } from 'react-native';
import type { Mode } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Breathe, Float, Twinkle } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';

// The background of a tour's pictures, which continues from step to step.

const GLOW = 195;
const ORBITS = [
  { size: 200, borderWidth: 1.5, opacity: { light: 0.16, dark: 0.28 } },
  { size: 260, borderWidth: 1, opacity: { light: 0.09, dark: 0.16 } },
];

/** Pulsating light with two rings around it. They are smaller if there is little room. */
export function AmbientGlow({ accent, mode, height }: { accent?: string; mode: Mode; height: number }) {
  const { accent: borderColor } = useAccentColours(accent);
  return (
    <View style={[styles.behind, { transform: [{ scale: Math.min(1, height / 260) }] }]}>
      <Breathe from={0.16} to={0.34} scaleTo={1.27} duration={2600}>
        <View style={[styles.glow, { backgroundColor: borderColor }]} />
      </Breathe>
      {ORBITS.map(({ size, borderWidth, opacity }) => (
        <View
          key={size}
          style={[
            styles.orbit,
            { width: size, height: size, borderRadius: size / 2 },
            { borderWidth, borderColor, opacity: opacity[mode] },
          ]}
        />
      ))}
    </View>
  );
}

/** The positions of the sparks, and how far each moves up or down. */
const SPARKS = [
  { size: 7, place: { top: '18%', left: '12%', marginTop: 6 }, rise: 14 },
  { size: 5, place: { top: '26%', right: '14%', marginTop: -6 }, rise: -14 },
  { size: 5, place: { bottom: '20%', left: '20%', marginBottom: -4 }, rise: 10 },
] as const;

export function FloatingSparks({ accent }: { accent?: string }) {
  const { accent: backgroundColor } = useAccentColours(accent);
  return SPARKS.map(({ size, place, rise }) => (
    <Float key={rise} distance={rise} duration={3800} style={[styles.spark, place]}>
      <Twinkle min={0.35} max={0.8} duration={1900}>
        <View style={{ width: size, height: size, borderRadius: size / 2, backgroundColor }} />
      </Twinkle>
    </Float>
  ));
}

const styles = StyleSheet.create({
  behind: { ...FILL, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  glow: { width: GLOW, height: GLOW, borderRadius: GLOW / 2 },
  orbit: { position: 'absolute' },
  spark: { position: 'absolute', pointerEvents: 'none' },
});
