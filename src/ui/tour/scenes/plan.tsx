import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { MACRO } from '#/theme/accents';
import { withAlpha } from '#/theme/colour';
import { useVoices } from '#/ui/accent';
import { Body, type BodyPartLook, bodyFigureTones, unselectedMuscleData } from '#/ui/body/Body';
import { Icon } from '#/ui/Icon';
import { Float, Sheen, useReducedMotion, useSweep } from '#/ui/motion';
import { Ring } from '#/ui/Progress';
import { weekLetters } from '#/ui/Streak';
import { useTheme } from '#/ui/theme';
import {
  Appear,
  At,
  Check,
  Column,
  Disc,
  FillingRing,
  Flow,
  Halo,
  Letter,
  Line,
  Paper,
  Row,
  reach,
  Sparkles,
  Swell,
  seg,
  TINTS,
  useRise,
  useStory,
  useSwing,
} from './pieces';

// The user's plan: food, training, fasting, the body.

/** A plan writes itself, line by line. */
export function Generate() {
  const { accent, ink, soft } = useVoices();
  const story = useStory(3200);
  return (
    <Paper style={styles.plan}>
      <View style={[styles.head, { backgroundColor: soft }]}>
        <Icon name="sparkles" size={18} color={accent} />
        <Line width={96} height={9} color={ink} />
        <View style={styles.grow} />
        <Appear story={story} start={0.78} end={0.88}>
          <Check size={22} />
        </Appear>
      </View>
      <View style={styles.rows}>
        {[0.92, 0.74, 0.84].map((to, at) => (
          <Appear key={to} story={story} start={0.2 * at} end={0.2 * at + 0.12} from={1}>
            <Flow driver={seg(story, 0.2 * at, 0.2 * at + 0.38)} from={0.1} to={to} width={204} height={13} />
          </Appear>
        ))}
      </View>
    </Paper>
  );
}

/** What is in the food, and how much of the day it makes. */
export function Macros() {
  const { accent } = useVoices();
  const { textTertiary } = useTheme().colors;
  const rise = useRise();
  const macros = [
    { letter: 'P', color: MACRO.protein, to: 62 },
    { letter: 'C', color: MACRO.carbs, to: 84 },
    { letter: isEN() ? 'F' : 'G', color: MACRO.fat, to: 46 },
  ];
  return (
    <Row gap={38}>
      <View style={styles.middle}>
        <Halo size={96} />
        <Ring share={0.68} size={112} thickness={11}>
          <Icon name="restaurant" size={32} color={accent} />
        </Ring>
      </View>
      <Row gap={14} style={styles.feet}>
        {macros.map(({ letter, color, to }) => (
          <View key={letter} style={styles.macro}>
            <Column driver={rise} to={to} width={20} color={color} />
            <Letter color={textTertiary}>{letter}</Letter>
          </View>
        ))}
      </Row>
    </Row>
  );
}

/** The week with the day of the workout. */
export function Workout() {
  const { fill, soft } = useVoices();
  const { textSecondary } = useTheme().colors;
  return (
    <View style={styles.week}>
      <View style={styles.middle}>
        <Halo size={84} />
        <Float distance={5} duration={2000}>
          <Swell from={1} to={1.1} ms={800}>
            <Disc icon="barbell" size={78} />
          </Swell>
        </Float>
      </View>
      <Row gap={6}>
        {weekLetters().map((letter, day) => (
          <View key={day} style={[styles.day, { backgroundColor: day === 2 ? fill : soft }]}>
            <Letter color={day === 2 ? '#FFFFFF' : textSecondary}>{letter}</Letter>
          </View>
        ))}
      </Row>
    </View>
  );
}

const RING = { size: 148, thickness: 12 };

/** Hour by hour the ring of a fast closes. */
export function Fasting() {
  const { accent } = useVoices();
  const { surface } = useTheme().colors;
  const hours = useSweep(4200, 0.66);
  const rotate = reach(hours, '0deg', '360deg');
  return (
    <>
      <Halo size={120} />
      <FillingRing driver={hours} {...RING} />
      <At>
        <Animated.View style={[styles.orbit, { transform: [{ rotate }] }]}>
          <View style={[styles.now, { backgroundColor: surface, borderColor: accent }]} />
        </Animated.View>
      </At>
      <At>
        <Icon name="time" size={44} color={accent} />
      </At>
    </>
  );
}

/** A dish, its energy, its ingredients and what they give. */
export function Meal() {
  const { isDark } = useTheme();
  const { accent, soft } = useVoices();
  return (
    <Float distance={4} duration={2400}>
      <Paper quiet style={styles.meal}>
        <View style={[styles.photo, { backgroundColor: soft }]}>
          <Icon name="restaurant" size={40} color={accent} />
          <Sheen width={200} delay={300} period={2400} color={`rgba(255,255,255,${isDark ? 0.12 : 0.5})`} />
        </View>
        <Line width={118} height={9} />
        <Row>
          {[
            { icon: 'flame', color: TINTS.energy },
            { icon: 'list', color: undefined },
            { icon: 'nutrition', color: TINTS.road },
          ].map(({ icon, color }) => (
            <Figure key={icon} icon={icon} color={color} />
          ))}
        </Row>
      </Paper>
    </Float>
  );
}

/** A number with its sign, in a chip. */
function Figure({ icon, color }: { icon: string; color?: string }) {
  const { ink, soft } = useVoices(color);
  return (
    <View style={[styles.figure, { backgroundColor: soft }]}>
      <Icon name={icon} size={13} color={ink} />
      <Line width={20} height={6} color={ink} />
    </View>
  );
}

const MUSCLES = ['chest', 'abs', 'biceps', 'quadriceps', 'deltoids'];

/** One muscle after the other joins the workout; then it begins again with the first. */
export function Muscle() {
  const { isDark } = useTheme();
  const { accent } = useVoices();
  const isStill = useReducedMotion();
  const [count, setCount] = useState(2);
  useEffect(() => {
    if (isStill) return;
    const next = setInterval(() => setCount((shown) => (shown % MUSCLES.length) + 1), 950);
    return () => clearInterval(next);
  }, [isStill]);

  const chosen = isStill ? MUSCLES : MUSCLES.slice(0, count);
  const looks: BodyPartLook[] = [
    ...unselectedMuscleData(isDark, new Set(chosen)),
    ...chosen.map((slug) => ({ slug, intensity: 2 })),
  ];
  const { muscle, outline } = bodyFigureTones(isDark);
  return (
    <>
      <Halo size={130} />
      <Body
        data={looks}
        scale={0.59}
        colors={[withAlpha(accent, '99'), accent]}
        defaultFill={muscle}
        border={outline}
      />
    </>
  );
}

const DIAL = 150;
const TICKS = [-60, -40, -20, 0, 20, 40, 60];

/** The needle of the scales. */
export function Scales() {
  const { accent, rim, soft } = useVoices();
  const { borderStrong } = useTheme().colors;
  const rotate = reach(useSwing(1300), '-38deg', '38deg');
  return (
    <>
      <Halo size={120} />
      <View style={[styles.dial, { backgroundColor: soft, borderColor: rim }]} />
      {TICKS.map((angle) => (
        <At key={angle}>
          <View style={[styles.hand, { transform: [{ rotate: `${angle}deg` }] }]}>
            <View style={[styles.tick, { backgroundColor: borderStrong }]} />
          </View>
        </At>
      ))}
      <At>
        <Animated.View style={[styles.hand, { transform: [{ rotate }] }]}>
          <View style={[styles.needle, { backgroundColor: accent }]} />
        </Animated.View>
        <View style={[styles.hub, { backgroundColor: accent }]} />
      </At>
      <At y={40}>
        <Icon name="body" size={26} color={accent} />
      </At>
    </>
  );
}

/** The week in one card that can be passed on. */
export function Recap() {
  const { accent, fill, ink, rim, soft } = useVoices();
  const rise = useRise();
  return (
    <>
      <Float distance={5} duration={2400}>
        <View style={[styles.recap, { backgroundColor: soft, borderColor: rim }]}>
          <Row>
            <Icon name="ribbon" size={20} color={accent} />
            <Line width={72} height={9} color={ink} />
          </Row>
          <Row gap={12} style={styles.feet}>
            {[30, 48, 38, 62, 54].map((to) => (
              <Column key={to} driver={rise} to={to} width={16} color={accent} />
            ))}
          </Row>
          <View style={[styles.share, { backgroundColor: fill }]}>
            <Icon name="share-social" size={17} color="#FFFFFF" />
          </View>
        </View>
      </Float>
      <Sparkles />
    </>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  feet: { alignItems: 'flex-end' },

  plan: { width: 236, padding: 0, overflow: 'hidden' },
  head: { height: 48, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 15 },
  rows: { gap: 13, padding: 15, paddingVertical: 18 },

  macro: { alignItems: 'center', gap: 8 },

  week: { gap: 26, alignItems: 'center' },
  day: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },

  orbit: { width: RING.size, height: RING.size, alignItems: 'center' },
  now: { width: 20, height: 20, marginTop: RING.thickness / 2 - 10, borderRadius: 10, borderWidth: 5 },

  meal: { width: 198, gap: 11, padding: 11 },
  photo: {
    height: 88,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  figure: {
    flex: 1,
    height: 24,
    borderRadius: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },

  dial: { width: DIAL, height: DIAL, borderRadius: DIAL / 2, borderWidth: 2 },
  hand: { position: 'absolute', width: DIAL, height: DIAL, alignItems: 'center' },
  tick: { width: 3, height: 9, marginTop: 10, borderRadius: 2 },
  needle: { width: 4, height: 52, marginTop: 25, borderRadius: 2 },
  hub: { width: 16, height: 16, borderRadius: 8 },

  recap: { width: 172, borderWidth: 1, borderRadius: 20, padding: 18, gap: 18 },
  share: {
    position: 'absolute',
    right: -12,
    top: -12,
    width: 38,
    height: 38,
    borderRadius: 19,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
