import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { lighter } from '#/theme/colour';
import { MOOD_COLOURS } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Float, Pulse, useSweep } from '#/ui/motion';
import { MoodFace } from '#/ui/people/MoodFace';
import { Words } from '#/ui/text/Words';
import { Appear, At, Check, Disc, Halo, Orbit, Row, reach, Sparkles, seg, TINTS, useSwing } from './pieces';

// Scenes about mind and body.

const TODAY = 3;
const DAYS = [2, 1, 2, 2, 3, 1, 2, 3, 4, TODAY];

/** Five faces with today's selected, and the moods of the last days. */
export const Mood = () => (
  <View style={styles.mood}>
    <Row gap={13} style={styles.faces}>
      {MOOD_COLOURS.map(({ c }, level) =>
        level === TODAY ? (
          <View key={c} style={styles.middle}>
            <Halo size={62} color={c} />
            <Pulse scale={1.12}>
              <MoodFace score={level + 1} size={66} />
            </Pulse>
          </View>
        ) : (
          <MoodFace key={c} score={level + 1} size={42} />
        ),
      )}
    </Row>
    <Row gap={9} style={styles.days}>
      {DAYS.map((level, day) => (
        <View
          key={day}
          style={[styles.felt, { height: 16 + 8 * level, backgroundColor: MOOD_COLOURS[level]?.c }]}
        />
      ))}
    </Row>
  </View>
);

const SNORES = [
  { size: 16, x: 56, y: -44 },
  { size: 22, x: 76, y: -58 },
  { size: 30, x: 100, y: -70 },
];

export function Sleep() {
  const { ink } = useAccentColours();
  const sweep = useSweep(2800);
  return (
    <>
      <Halo size={120} />
      <Float distance={5} duration={2600}>
        <Disc icon="moon" size={88} radius={44} />
      </Float>
      {SNORES.map(({ size, x, y }, at) => {
        const translateY = reach(seg(sweep, 0.22 * at, 0.22 * at + 0.3), 26, 0);
        return (
          <At key={size} x={x} y={y}>
            <Animated.View style={{ transform: [{ translateY }] }}>
              <Appear sweep={sweep} start={0.22 * at} end={0.22 * at + 0.3}>
                <Words
                  as="h2"
                  color={ink}
                  allowFontScaling={false}
                  style={{ fontSize: size, lineHeight: 1.3 * size }}
                >
                  z
                </Words>
              </Appear>
            </Animated.View>
          </At>
        );
      })}
    </>
  );
}

type Span = readonly [from: number, to: number];

/** A ring that gets larger and fades while its content grows. */
function Breath({ ms, ring, inner, children }: { ms: number; ring: Span; inner: Span; children: ReactNode }) {
  const { accent } = useAccentColours();
  const breath = useSwing(ms);
  const wide = { opacity: reach(breath, 0.5, 0.1), transform: [{ scale: reach(breath, ...ring) }] };
  return (
    <>
      <At>
        <Animated.View style={[styles.ring, { borderColor: accent }, wide]} />
      </At>
      <Animated.View style={{ transform: [{ scale: reach(breath, ...inner) }] }}>{children}</Animated.View>
    </>
  );
}

export const Breathe = () => (
  <Breath ms={2200} ring={[0.85, 1.25]} inner={[0.7, 1.12]}>
    <Disc icon="leaf" size={96} radius={48} />
  </Breath>
);

export const Meditation = () => (
  <Breath ms={2600} ring={[0.82, 1.14]} inner={[0.82, 1.14]}>
    <Disc icon="flower" size={90} />
  </Breath>
);

export const Therapy = () => (
  <>
    <Halo size={130} color="#FF7A3D" />
    <Float distance={5} duration={2400}>
      <Disc icon="bandage" />
    </Float>
    <Sparkles />
  </>
);

/** Doses that are taken one after the other. */
export function Meds() {
  const sweep = useSweep(2600);
  return (
    <Row gap={30}>
      {[TINTS.heart, TINTS.road, TINTS.energy].map((color, at) => (
        <View key={color} style={styles.dose}>
          <Capsule color={color} />
          <Appear sweep={sweep} start={0.22 * at} end={0.22 * at + 0.2}>
            <Check size={26} />
          </Appear>
        </View>
      ))}
    </Row>
  );
}

const Capsule = ({ color }: { color: string }) => (
  <View style={[styles.capsule, { backgroundColor: color }]}>
    <View style={[styles.half, { backgroundColor: lighter(color, 0.62) }]} />
    <View style={styles.shine} />
  </View>
);

/** The days of a cycle as a ring with two marked periods. */
export const Cycle = () => (
  <Orbit icon="moon" parts={[{ share: 0.25, color: '#F472B6' }, { share: 0.25 }]} ms={4200} />
);

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  mood: { alignItems: 'center', gap: 22 },
  faces: { height: 76 },
  days: { height: 48, alignItems: 'flex-end' },
  felt: { width: 15, borderRadius: 7 },
  ring: { width: 150, height: 150, borderRadius: 75, borderWidth: 2 },
  dose: { alignItems: 'center', gap: 16 },
  capsule: { width: 42, height: 90, borderRadius: 21, overflow: 'hidden' },
  half: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 45 },
  shine: {
    position: 'absolute',
    left: 9,
    top: 14,
    width: 6,
    height: 58,
    borderRadius: 3,
    backgroundColor: 'rgba(255,255,255,0.38)',
  },
});
