/*
 * Draws a running breathing session: a flower in the sky that opens and closes with the breath,
 * and hills below with a light that shows the position in the round. The session's clock gives the
 * time: `at` counts the phases over all rounds and `left` the seconds of the current one, and a
 * new phase starts animations that last that long. `useMotion` drives two animated values, which
 * the flower and the land only read. Stopping follows an order: the clock is reset, the flower
 * closes, and only then the session's `stop` runs.
 */
import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { sum } from '#/core/stats';
import type { BreathingPattern, PhaseLabel } from '#/data/breathing/library';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { breathedOut, totalCycle } from '#/rules/breathing/breathing';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { ChestPain } from '#/ui/body/ChestPain';
import { HelpLink } from '#/ui/HelpLink';
import { along, inOutSine, NATIVE_DRIVER, useAnimatedValue, useReducedMotion } from '#/ui/motion';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FILL } from '#/ui/screen/layout';
import { useOnce } from '#/ui/secondTap';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { useStage } from '#/ui/stage/stageContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { Dandelion, type Flying, FlyingSeeds } from './Dandelion';
import { breathLine, breathPath } from './line';

import type { Breath, Session } from './useSession';

/**
 * The largest share of the window's height for the sky. A low window gives the sky less, so that
 * the land keeps its minimum height.
 */
const HORIZON = 0.65;
/** The minimum height of the hills, so that the text and the buttons fit in a low window. */
const LAND = 290;
/** In a panic there are two more lines above the buttons. */
const PANIC_LAND = 385;
/** The window size for which all positions below are given. */
const DRAWN = { width: 412, horizon: 595 };
/** The size of the open flower, its centre, and its position. */
const FULL = 158;
const CORE = 64;
const FLOWER = { x: 196, y: 322 };
/** The height of the flower's centre, as a share of the horizon, where the title would touch it. */
const LOWER = 0.67;
/** The size of the flower's centre with visible seeds. When the flower is closed they are hidden. */
const GRAINS = 1.12;
/** The size of the closed flower, relative to the open one. */
const LEAST = 0.62;
/**
 * The session ends only after this time, because `stop` waits for the closing movement.
 */
const CLOSE_MS = 600;
/**
 * The height of the hills at scale 1. The drawing with the stem also reaches this far below the
 * horizon, so the stem doesn't end in the air.
 */
const CREST = 88;
const LIGHT = '#FFD489';
/**
 * The radius of the light's halo. The same number shifts the light in the styles, so both must
 * change together.
 */
const GLOW = 60;

const ICONS: Record<PhaseLabel, string> = {
  inhale: 'arrow-up',
  hold: 'pause',
  exhale: 'arrow-down',
  hold2: 'pause',
};

const SEEDS: readonly Flying[] = [
  [82, 236, 62, 27],
  [90, 300, 84, 26],
  [104, 180, 46, 25],
  [144, 258, 70, 22],
  [150, 202, 40, 21],
  [138, 136, 58, 20],
  [182, 162, 30, 17],
  [172, 100, 50, 16],
  [196, 118, 62, 12],
  [190, 62, 34, 11],
  [202, 38, 48, 8],
];
/**
 * The size of the seed drawing before it is scaled.
 */
const SKY = { width: 216, height: 340 };

const useScale = () => {
  const { width, horizon } = useStage();
  // The smaller ratio wins, so the drawing fits in both directions. With a width of 360 and a
  // horizon of 595 the scale is 360 / 412 = 0.87. Large windows stop at 1.2.
  return Math.min(width / DRAWN.width, horizon / DRAWN.horizon, 1.2);
};

/** The animated values that follow the breath: how far the flower is open, and the position of the light. */
function useMotion({ clock }: Session, pattern: BreathingPattern, isClosing: boolean, onClosed: () => void) {
  const isStill = useReducedMotion();
  // With reduced motion the flower is open from the start and stays so, because no phase moves it.
  const size = useAnimatedValue(isStill ? 1 : LEAST);
  // The share of the round that has passed, from 0 to 1. The land turns it into the position of
  // the light.
  const walk = useAnimatedValue(0);
  const { phases } = pattern;
  const { at, left, elapsed, isRunning } = clock;
  const total = totalCycle(pattern);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a movement lasts as long as its phase
  useEffect(() => {
    // Closing comes before the check of the clock, because `close` has already reset the clock
    // when this runs.
    if (isClosing) {
      const close = Animated.timing(size, {
        toValue: isStill ? 1 : LEAST,
        duration: isStill ? 0 : CLOSE_MS,
        easing: Easing.out(Easing.quad),
        useNativeDriver: NATIVE_DRIVER,
      });
      // `finished` is false when the cleanup stops the movement, so leaving the screen halfway
      // doesn't call `onClosed`. With reduced motion the duration is 0, but the end is still
      // reported this way.
      close.start(({ finished }) => finished && onClosed());
      return () => close.stop();
    }
    // A pause only stops the movements, and the values stay where they are. Reduced motion is
    // handled by the second effect.
    if (!isRunning || isStill) return;
    const phase = at % phases.length;
    const { label, seconds } = phases[phase]!;
    // The seconds of the round before this phase. With phases of 4, 7 and 8 seconds and a total of
    // 19, the second phase has 4 before it and moves the light to 11 / 19.
    const before = sum(phases.slice(0, phase).map((one) => one.seconds));
    // After a pause `left` is less than the whole phase, so the movement covers the rest of its
    // way in the rest of the time. `left` isn't a dependency, because the movement would then
    // start again with each second.
    const duration = 1000 * left;
    // Without this, the light would run backwards from the end of the last round. The comparison
    // with `seconds` keeps it in place when the first phase is resumed in the middle.
    if (phase === 0 && left === seconds) walk.setValue(0);
    const moves = [
      Animated.timing(walk, {
        toValue: (before + seconds) / total,
        duration,
        easing: Easing.linear,
        useNativeDriver: NATIVE_DRIVER,
      }),
    ];
    // During a hold nothing is added, so the flower keeps the size that the last breath gave it.
    if (label === 'inhale' || label === 'exhale')
      moves.push(
        Animated.timing(size, {
          toValue: label === 'inhale' ? 1 : LEAST,
          duration,
          easing: inOutSine,
          useNativeDriver: NATIVE_DRIVER,
        }),
      );
    const move = Animated.parallel(moves);
    move.start();
    // Runs before the next phase starts its own movements, and also on a pause, so two movements
    // don't pull at the same value.
    return () => move.stop();
  }, [at, isRunning, isClosing, isStill]);

  useEffect(() => {
    // With reduced motion the light jumps with the clock instead of gliding. After 23 seconds of a
    // round of 19 it stands at 4 / 19.
    if (isStill) walk.setValue((elapsed % total) / total);
  }, [isStill, walk, elapsed, total]);

  return { size, walk };
}

/** The flower in the sky, with the current phase and its seconds in the middle. */
function Flower({
  size,
  session: { clock },
  breath: { pattern, rounds },
  isClosing,
}: {
  size: Animated.Value;
  session: Session;
  breath: Breath;
  isClosing: boolean;
}) {
  const name = useSvgId();
  const { width, horizon, isBeside } = useStage();
  const scale = useScale();
  const { hill } = useAccentColours();
  const { isDark } = useColors();
  const { at, left } = clock;
  // `at` goes on counting over the rounds, so the remainder finds the phase: with three phases, 7
  // is the second one.
  const { label } = pattern.phases[at % pattern.phases.length]!;
  // The drawn position becomes a share of the real sky. In a window 824 wide the centre is at 196
  // / 412 × 824 = 392.
  const [x, y] = [(FLOWER.x / DRAWN.width) * width, (isBeside ? LOWER : FLOWER.y / DRAWN.horizon) * horizon];
  // The middle holds text, so it shrinks less than the rest. At a scale of 0.6 the seeds reach 158
  // × 0.6 = 95, but the core keeps 64 × 0.76 = 49.
  const middle = Math.max(scale, 0.76);
  const [full, core] = [FULL * scale, CORE * middle];
  // A square box around the flower's centre. The seeds and the core both use it, so they stay
  // concentric at any size.
  const around = (radius: number) => ({
    position: 'absolute' as const,
    left: x - radius,
    top: y - radius,
    width: 2 * radius,
    height: 2 * radius,
  });
  // The order makes the layers: glow, ring and stem at the back, then the seeds, then the core.
  // Only the seeds are inside the view that is scaled, so the text in the core keeps its size.
  // While the flower closes, the text is hidden and no seeds count as flown, because the clock no
  // longer tells the state of the breath.
  return (
    <>
      <Svg width={width} height={horizon + CREST} style={FILL} aria-hidden>
        <Defs>
          <RadialGradient id={name} cx={x} cy={y} r={230 * scale} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#FFD9C2" stopOpacity={isDark ? 0.3 : 0.42} />
            <Stop offset={0.5} stopColor="#FFC9B8" stopOpacity={0.14} />
            <Stop offset={1} stopColor="#FFC9A8" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={x} cy={y} r={230 * scale} fill={`url(#${name})`} />
        <Circle cx={x} cy={y} r={full} fill="none" stroke="#FFFFFF" strokeOpacity={0.22} strokeWidth={1.2} />
        <Path
          d={`M${x} ${y + core - 14}C${x + 2} ${y + full * 1.08} ${x - 22} ${y + full * 1.4} ${x - 28} ${horizon + CREST}`}
          stroke={mix(hill, '#FFFFFF', 0.6)}
          strokeWidth={4}
          fill="none"
          strokeLinecap="round"
        />
      </Svg>
      <Animated.View style={[around(full), { transform: [{ scale: size }] }]}>
        <Dandelion
          radius={full}
          core={GRAINS * core}
          flown={isClosing ? 0 : breathedOut(pattern, rounds, at, left)}
        />
      </Animated.View>
      <View style={[around(core), styles.core, { borderRadius: core, backgroundColor: hill }]}>
        {isClosing ? null : (
          <>
            <View style={styles.phase}>
              <Icon name={ICONS[label]} size={label === 'hold2' ? 12 : 18} color="#FFFFFF" />
              <Words as={label === 'hold2' ? 'caption' : 'h3'} aria-live="polite" maxFontSizeMultiplier={1.1}>
                {t(`breathing.phase.${label}`)}
              </Words>
            </View>
            <Words
              as="numericGiga"
              maxFontSizeMultiplier={1}
              style={{ fontSize: 60 * middle, lineHeight: 64 * middle }}
            >
              {left}
            </Words>
          </>
        )}
      </View>
    </>
  );
}

/** Seeds that fly away to the upper right during each exhalation. */
function Blown({ session: { clock }, pattern }: { session: Session; pattern: BreathingPattern }) {
  const isStill = useReducedMotion();
  const { width, horizon } = useStage();
  const scale = useScale();
  // The progress of one flight, from 0 to 1. Position and opacity both come from it, so they can't
  // drift apart.
  const air = useAnimatedValue(0);
  const { at, isRunning, left } = clock;
  const isOut = pattern.phases[at % pattern.phases.length]!.label === 'exhale';
  // biome-ignore lint/correctness/useExhaustiveDependencies: they fly as long as the phase lasts
  useEffect(() => {
    // Also runs when an exhalation is resumed. The flight then starts from the beginning, but
    // lasts only the seconds that are left.
    if (!isOut || !isRunning || isStill) return;
    air.setValue(0);
    const fly = Animated.timing(air, {
      toValue: 1,
      duration: 1000 * left,
      easing: Easing.linear,
      useNativeDriver: NATIVE_DRIVER,
    });
    fly.start();
    return () => fly.stop();
  }, [isOut, isRunning, isStill]);
  // Must stay below the hooks, which React needs in the same order on each render.
  if (!isOut) return null;
  // With reduced motion the seeds stand still and fully visible. Otherwise they appear in the
  // first 15% of the flight and fade in the last quarter: in 8 seconds they are fully visible from
  // 1.2 to 6.
  const moving = isStill
    ? null
    : {
        opacity: along(air, [
          [0, 0],
          [0.15, 1],
          [0.75, 1],
          [1, 0],
        ]),
        transform: [
          { translateX: along(air, [[0, -46 * scale] as const, [1, 34 * scale] as const]) },
          { translateY: along(air, [[0, 34 * scale] as const, [1, -30 * scale] as const]) },
        ],
      };
  // The outer view places and moves the drawing, the inner one scales it. Because it scales from
  // its top left corner, that corner stays at the given position.
  return (
    <Animated.View
      style={[
        styles.seeds,
        { left: (FLOWER.x / DRAWN.width) * width, top: (FLOWER.y / DRAWN.horizon) * horizon - 262 * scale },
        moving,
      ]}
    >
      <View style={{ transform: [{ scale }], transformOrigin: 'top left' }}>
        <FlyingSeeds seeds={SEEDS} {...SKY} />
      </View>
    </Animated.View>
  );
}

/** The hills have the shape of the breathing pattern, and a light moves along them. */
function BreathLand({
  pattern: { phases },
  walk,
  phase,
}: {
  pattern: BreathingPattern;
  walk: Animated.Value;
  phase: number;
}) {
  // One id serves two gradients, with `l` for the land and `g` for the glow.
  const name = useSvgId();
  const { width, height, horizon } = useStage();
  const scale = useScale();
  const { hill, hillFoot } = useAccentColours();
  const { isDark } = useColors();
  const rise = CREST * scale;
  // The hill and the light's way come from the same phases and the same `rise`, so the light stays
  // on the line. Points that don't lie to the right of the one before are left out, because their
  // x is the input of the light's animation and has to increase: 0, 0.2, 0.2, 0.5 becomes 0, 0.2,
  // 0.5.
  const { crest, way } = useMemo(() => {
    const points = breathLine(phases);
    return {
      crest: breathPath(phases, width, rise),
      way: points.filter(([x], at) => at === 0 || x > points[at - 1]![0]),
    };
  }, [phases, width, rise]);
  // The drawing begins 60 above the horizon, which is why it is 60 higher and the crest is moved
  // down by 60. The light and the numbers are placed from the horizon itself. For the light, a y
  // of 1 is the top of the hills and 0 is `rise` below it. The columns of the numbers grow with
  // their seconds, so phases of 4, 7 and 8 on a width of 380 get 80, 140 and 160, and the light
  // passes above the number of its phase.
  return (
    <View style={[styles.land, { top: horizon }]}>
      <Svg width={width} height={height - horizon + 60} style={styles.drawing} aria-hidden>
        <Defs>
          <LinearGradient
            id={`${name}l`}
            x1={0}
            y1={0}
            x2={0}
            y2={height - horizon}
            gradientUnits="userSpaceOnUse"
          >
            <Stop offset={0} stopColor={hill} />
            <Stop offset={1} stopColor={hillFoot} />
          </LinearGradient>
        </Defs>
        {/* The sky extends a little below the horizon. */}
        <Rect y={80} width={width} height={rise} fill={isDark ? '#A5624F' : '#E89F85'} />
        <Path
          d="M0 24C60 4 110 12 170 24S300 54 412 12V200H0Z"
          transform={`scale(${width / DRAWN.width} 1)`}
          fill={isDark ? '#5B3A56' : '#A8708F'}
          opacity={0.55}
        />
        <Path
          d={`${crest}V${height}H0Z`}
          transform="translate(0 60)"
          fill={`url(#${name}l)`}
          stroke="#FFFFFF"
          strokeOpacity={0.4}
          strokeWidth={2}
        />
      </Svg>
      <Animated.View
        style={[
          styles.light,
          {
            transform: [
              { translateX: along(walk, [[0, 0] as const, [1, width] as const]) },
              {
                translateY: along(
                  walk,
                  way.map(([x, y]) => [x, (1 - y) * rise] as const),
                ),
              },
            ],
          },
        ]}
      >
        <Svg width={2 * GLOW} height={2 * GLOW} aria-hidden>
          <Defs>
            <RadialGradient id={`${name}g`}>
              <Stop offset={0} stopColor={LIGHT} stopOpacity={0.75} />
              <Stop offset={1} stopColor={LIGHT} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle cx={GLOW} cy={GLOW} r={GLOW} fill={`url(#${name}g)`} />
          <Circle cx={GLOW} cy={GLOW} r={9} fill={LIGHT} />
        </Svg>
      </Animated.View>
      <View style={[styles.seconds, { top: rise + 12 }]}>
        {phases.map(({ label, seconds }, at) => (
          <View key={label} style={{ flexGrow: seconds, flexBasis: 0 }}>
            <Words
              as="h2"
              center
              color={at === phase ? LIGHT : 'rgba(255,255,255,0.8)'}
              maxFontSizeMultiplier={1.1}
            >
              {seconds}
            </Words>
          </View>
        ))}
      </View>
    </View>
  );
}

/** A running session: the flower opens during each inhalation and loses its seeds during each exhalation. */
export function BreathStage({ session, breath }: { session: Session; breath: Breath }) {
  const { pattern, rounds } = breath;
  const { clock, stop } = session;
  const { height } = useWindowDimensions();
  const { once } = useOnce();
  const [isClosing, setClosing] = useState(false);
  const { size, walk } = useMotion(session, pattern, isClosing, stop);
  const phase = clock.at % pattern.phases.length;
  // For people, so it starts at 1: with three phases, an `at` of 7 is in round 3.
  const round = Math.floor(clock.at / pattern.phases.length) + 1;
  const close = () =>
    once(() => {
      // The clock stops first, so no phase can go on while the flower closes. `useMotion` then
      // calls `stop`, and that ends the session. `once` is there for repeated taps during this
      // time.
      clock.reset();
      setClosing(true);
    });
  // Going back takes the same way as the stop button, with the closing flower.
  useBackHandler(close);
  const end = { icon: 'stop', title: t('breathing.stop'), onPress: close };
  const { isPaused } = clock;
  // The two additional lines need more land, so the horizon is higher here. In a window 800 high
  // it is at 1 - 385 / 800 = 0.52, and at 1 - 290 / 800 = 0.64 for the other patterns.
  const isPanic = pattern.intent === 'sos';
  return (
    <Stage
      title={pickText(pattern.name)}
      subtitle={t('breathing.cycleOf', { c: round, t: rounds })}
      horizon={Math.min(HORIZON, 1 - (isPanic ? PANIC_LAND : LAND) / height)}
      awake={!isPaused}
      sky={
        <>
          <Flower size={size} session={session} breath={breath} isClosing={isClosing} />
          <Blown session={session} pattern={pattern} />
        </>
      }
      land={<BreathLand pattern={pattern} walk={walk} phase={phase} />}
      controls={
        isPaused ? (
          <StageControls
            main={{ icon: 'play', title: t('breathing.resume'), onPress: clock.start }}
            right={end}
          />
        ) : (
          <StageControls main={end} />
        )
      }
    >
      {isPanic ? (
        <View style={styles.talk}>
          <ChestPain />
          <HelpLink />
        </View>
      ) : null}
    </Stage>
  );
}

/**
 * The negative offsets belong to the drawing above: `drawing` matches the shift of 60, and `light`
 * puts the centre of the halo, not its corner, on the line.
 */
const styles = StyleSheet.create({
  core: { alignItems: 'center', justifyContent: 'center' },
  phase: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  seeds: { position: 'absolute' },
  land: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  drawing: { position: 'absolute', left: 0, top: -60 },
  light: { position: 'absolute', left: -GLOW, top: -GLOW },
  seconds: { position: 'absolute', left: 0, right: 0, flexDirection: 'row' },
  talk: { marginTop: 'auto' },
});
