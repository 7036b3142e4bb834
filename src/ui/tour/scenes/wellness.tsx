import { Animated, StyleSheet, View } from 'react-native';
import { lighter } from '#/theme/colour';
import { MOOD_COLOURS } from '#/theme/tokens';
import { useVoices } from '#/ui/accent';
import { Icon } from '#/ui/Icon';
import { MoodFace } from '#/ui/MoodFace';
import { Float, useSpin } from '#/ui/motion';
import { Ring } from '#/ui/Progress';
import { useTheme } from '#/ui/theme';
import { Words } from '#/ui/Words';
import {
  Appear,
  At,
  Check,
  Disc,
  Halo,
  Row,
  reach,
  Sparkles,
  Swell,
  seg,
  TINTS,
  useStory,
  useSwing,
} from './pieces';

// Mind and body.

const TODAY = 3;
const DAYS = [2, 1, 2, 2, 3, 1, 2, 3, 4, TODAY];

/** Five faces, one of which is today's, and the days before. */
export const Mood = () => (
  <View style={styles.mood}>
    <Row gap={13} style={styles.faces}>
      {MOOD_COLOURS.map(({ c }, level) =>
        level === TODAY ? (
          <View key={c} style={styles.middle}>
            <Halo size={62} color={c} />
            <Swell from={1} to={1.12} ms={1100}>
              <MoodFace level={level} size={66} />
            </Swell>
          </View>
        ) : (
          <MoodFace key={c} level={level} size={42} />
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
  const { ink } = useVoices();
  const story = useStory(3000);
  return (
    <>
      <Halo size={120} />
      <Float distance={5} duration={2600}>
        <Disc icon="moon" size={88} radius={44} />
      </Float>
      {SNORES.map(({ size, x, y }, at) => {
        const translateY = reach(seg(story, 0.22 * at, 0.22 * at + 0.3), 14, 0);
        return (
          <At key={size} x={x} y={y}>
            <Animated.View style={{ transform: [{ translateY }] }}>
              <Appear story={story} start={0.22 * at} end={0.22 * at + 0.2}>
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

/** A ring that widens and fades as what is in it grows. */
function Breath({
  icon,
  round,
  ms,
  size,
  ring,
}: {
  icon: string;
  round?: boolean;
  ms: number;
  size: number;
  ring: number;
}) {
  const { accent } = useVoices();
  const breath = useSwing(ms);
  const around = { width: ring, height: ring, borderRadius: ring / 2, borderColor: accent };
  const wide = { opacity: reach(breath, 0.6, 0.18), transform: [{ scale: reach(breath, 0.8, 1.14) }] };
  return (
    <>
      <At>
        <Animated.View style={[styles.ring, around, wide]} />
      </At>
      <Animated.View style={{ transform: [{ scale: reach(breath, 0.74, 1.1) }] }}>
        <Disc icon={icon} size={size} radius={round ? size / 2 : undefined} />
      </Animated.View>
    </>
  );
}

export const Breathe = () => <Breath icon="leaf" round ms={2200} size={96} ring={148} />;
export const Meditation = () => <Breath icon="flower" ms={2600} size={90} ring={156} />;

export const Therapy = () => (
  <>
    <Halo size={130} color="#FF7A3D" />
    <Float distance={5} duration={2400}>
      <Disc icon="bandage" />
    </Float>
    <Sparkles />
  </>
);

/** One dose after the other is taken. */
export function Meds() {
  const story = useStory(3000);
  return (
    <Row gap={30}>
      {[TINTS.heart, TINTS.road, TINTS.energy].map((color, at) => (
        <View key={color} style={styles.dose}>
          <Capsule color={color} />
          <Appear story={story} start={0.08 + 0.22 * at}>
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

const CYCLE = { size: 148, thickness: 12 };

/** The days go round; two stretches of them are marked. */
export function Cycle() {
  const { accent } = useVoices();
  const { surface } = useTheme().colors;
  const rotate = useSpin(5200);
  return (
    <>
      <Halo size={120} />
      <Ring
        {...CYCLE}
        parts={[{ share: 0.18, color: '#F472B6' }, { share: 0.27, color: 'transparent' }, { share: 0.2 }]}
      >
        <Icon name="moon" size={40} color={accent} />
      </Ring>
      <At>
        <Animated.View style={[styles.orbit, { transform: [{ rotate }] }]}>
          <View style={[styles.day, { backgroundColor: surface, borderColor: accent }]} />
        </Animated.View>
      </At>
    </>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  mood: { alignItems: 'center', gap: 22 },
  faces: { height: 76 },
  days: { height: 48, alignItems: 'flex-end' },
  felt: { width: 15, borderRadius: 7 },
  ring: { borderWidth: 3 },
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
  orbit: { width: CYCLE.size, height: CYCLE.size, alignItems: 'center' },
  day: { width: 20, height: 20, marginTop: CYCLE.thickness / 2 - 10, borderRadius: 10, borderWidth: 5 },
});
