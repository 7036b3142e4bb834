/*
 * Draws the animated pictures for plans, food, training, fasting, the body and a weekly summary.
 * Most of the movement comes from a driver created in the component and handed to shared pieces
 * such as `Column` and `Flow`, or from wrappers such as `Float` that move their children by
 * themselves. `Muscle` is the exception: it keeps a counter in React state, and a timer renders it
 * again for each step.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { withAlpha } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { Body, type BodyPartLook, bodyFigureTones, unselectedMuscleData } from '#/ui/body/Body';
import { Ring } from '#/ui/charts/Progress';
import { weekLetters } from '#/ui/charts/Streak';
import { Float, Pulse, Sheen, useReducedMotion, useSweep } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import {
  Appear,
  At,
  Check,
  Column,
  Disc,
  Flow,
  Halo,
  Letter,
  Line,
  Orbit,
  Paper,
  Row,
  reach,
  Sparkles,
  seg,
  TINTS,
  useSwing,
} from './pieces';

// Scenes about My Plan: food, training, fasting, the body.

/** A plan that is written line by line. */
export function Generate() {
  const { accent, ink, soft } = useAccentColours();
  const sweep = useSweep(2400);
  // Each line brightens over 0.3 of the sweep and fills over 0.4, so the third one, starting at
  // 0.4, is full at 0.8. The check mark begins at 0.78, just before that, and is complete at 0.9.
  // The bar width of 204 is what remains of the card: 236 minus two borders of 1 and two paddings
  // of 15.
  return (
    <Paper style={styles.plan}>
      <View style={[styles.head, { backgroundColor: soft }]}>
        <Icon name="sparkles" size={18} color={accent} />
        <Line width={96} height={9} color={ink} />
        <View style={styles.grow} />
        <Appear sweep={sweep} start={0.78} end={0.9}>
          <Check size={22} />
        </Appear>
      </View>
      <View style={styles.rows}>
        {[0, 0.2, 0.4].map((start) => (
          <Animated.View key={start} style={{ opacity: reach(seg(sweep, start, start + 0.3), 0.4, 1) }}>
            <Flow driver={seg(sweep, start, start + 0.4)} from={0.28} to={0.92} width={204} height={13} />
          </Animated.View>
        ))}
      </View>
    </Paper>
  );
}

/** The nutrients of food, and their share of the day. */
export function Macros() {
  const { accent } = useAccentColours();
  const { textTertiary } = useTheme().colors;
  const rise = useSwing(1400, 600);
  // Built during rendering because one letter depends on the language. The letters are also keys,
  // so they must differ. `to` is a height in the drawing: 46 means that the column moves from 6 to
  // 46.
  const macros = [
    { letter: 'P', color: TINTS.energy, to: 62 },
    { letter: 'C', color: TINTS.road, to: 84 },
    { letter: isEN() ? 'F' : 'G', color: TINTS.heart, to: 46 },
  ];
  // `feet` aligns the columns at the bottom, which puts them on one base line because the letters
  // below them are equally high.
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

/** A week with a training day. */
export function Workout() {
  const { fill, soft } = useAccentColours();
  const { textSecondary } = useTheme().colors;
  // The third day is the training day. Initials of weekdays can repeat, so the key is the
  // position. The halo stays outside `Float` and `Pulse` and therefore doesn't move with the disc.
  return (
    <View style={styles.week}>
      <View style={styles.middle}>
        <Halo size={84} />
        <Float distance={5} duration={2000}>
          <Pulse scale={1.12} duration={800}>
            <Disc icon="barbell" size={78} />
          </Pulse>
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

/** The hours until the next meal. */
export const Fasting = () => <Orbit icon="time" parts={[{ share: 0.5 }]} ms={3200} />;

/** A dish with its energy, ingredients and nutrients. */
export function Meal() {
  const { isDark } = useTheme();
  const { accent, soft } = useAccentColours();
  // The sheen is wider than the photo, 200 against 174, and is clipped by the photo's hidden
  // overflow. The entry without a colour gets the same accent as the photo.
  return (
    <Float distance={4} duration={2400}>
      <Paper quiet style={styles.meal}>
        <View style={[styles.photo, { backgroundColor: soft }]}>
          <Icon name="restaurant" size={40} color={accent} />
          <Sheen width={200} delay={0} period={1800} color={`rgba(255,255,255,${isDark ? 0.12 : 0.5})`} />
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

/** A value with its icon. */
function Figure({ icon, color }: { icon: string; color?: string }) {
  const { ink, soft } = useAccentColours(color);
  // The three figures share the row equally through `flex`: (174 - 2 * 8) / 3 is about 52 for
  // each, enough for the 38 of icon, gap and line.
  return (
    <View style={[styles.figure, { backgroundColor: soft }]}>
      <Icon name={icon} size={13} color={ink} />
      <Line width={20} height={6} color={ink} />
    </View>
  );
}

/**
 * The order in which they light up. The length also sets the length of the cycle.
 */
const MUSCLES = ['chest', 'abs', 'biceps', 'quadriceps', 'deltoids'];

/** The muscles of a workout light up one by one. */
export function Muscle() {
  const { isDark } = useTheme();
  const { accent } = useAccentColours();
  const isStill = useReducedMotion();
  const [count, setCount] = useState(2);
  useEffect(() => {
    // With reduced motion no timer runs, and all muscles are shown whatever the count is.
    if (isStill) return;
    // Counts 2, 3, 4, 5, 1, 2 and so on, never 0, so at least one muscle is lit. The updater
    // function receives the current count, so the effect doesn't depend on it and the timer isn't
    // restarted at every step.
    const next = setInterval(() => setCount((shown) => (shown % MUSCLES.length) + 1), 950);
    return () => clearInterval(next);
  }, [isStill]);

  const chosen = isStill ? MUSCLES : MUSCLES.slice(0, count);
  // Both parts are derived from the same `chosen`, so a muscle that lights up also leaves the set
  // of unselected ones in the same render.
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

/**
 * Size of the dial and also of the `hand` boxes. A box as large as the dial turns around the
 * dial's centre, so whatever is fixed at its top moves along the edge.
 */
const DIAL = 150;
const TICKS = [-60, -40, -20, 0, 20, 40, 60];

/** The needle of a scale. */
export function Scales() {
  const { accent, rim, soft } = useAccentColours();
  const { borderStrong } = useTheme().colors;
  // Swings between the ticks at 20 and 40 degrees on either side, equally fast both ways. With
  // reduced motion the needle rests at 38 degrees.
  const rotate = reach(useSwing(1300), '-38deg', '38deg');
  // The needle reaches from 25 to 77 in a box with its centre at 75, so its foot passes the pivot
  // by 2. The hub is drawn afterwards and covers it.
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

/** A weekly summary that can be shared. */
export function Recap() {
  const { accent, fill, ink, rim, soft } = useAccentColours();
  const rise = useSwing(1500, 600);
  // The heights are also keys, so they must differ. The columns need 5 * 16 + 4 * 12 = 128 of the
  // 134 inside the card. The sparkles stay outside `Float`, so they keep their place while the
  // card moves.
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

/**
 * `plan` has no padding and clips its content, so the tinted head reaches the rounded edge.
 * `recap` must not clip, because its share button hangs 12 over the corner.
 */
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
