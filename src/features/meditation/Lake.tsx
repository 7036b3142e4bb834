/*
 * Draws a night lake that accompanies a meditation from the first question to the last message.
 * Lake picks the view by the step of the run: questions and messages stand in front of the scene,
 * while a running session adds the ring of phases, the remaining time and the spoken lines. The
 * running view subscribes to the meditation's own store and derives the current phase from the
 * elapsed time. That phase also calms the water, so the broken reflection of the moon gradually
 * becomes whole. Sizes follow the stage's width and horizon, so sky, moon and water stay aligned.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import { MEDITATION_AMBIENTS } from '#/data/meditation/programs';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type MeditationSession, moodDropAlert, spokenLines } from '#/rules/meditation/session';
import { spacing } from '#/theme/tokens';
import { ChestPain, ChestQuestion } from '#/ui/body/ChestPain';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { HelpLink } from '#/ui/HelpLink';
import { inOutSine, thereAndBack, useEnter, useLoop } from '#/ui/motion';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FILL } from '#/ui/screen/layout';
import { playTime } from '#/ui/sound/playTime';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { useStage } from '#/ui/stage/stageContext';
import { Clock } from '#/ui/text/Clock';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import type { Run } from './useRun';
import { WATER } from './WaterWindow';

/**
 * The preferred share of the height above the water, about 0.505. useHorizon makes it smaller on
 * low windows.
 */
const SHORE = 462 / 915;
/** The minimum height of the part below the shore, with the moon's reflection, the text and the buttons. */
const LAND = 420;
/** In a panic there are two more lines below the text. */
const PANIC_LAND = 530;
/**
 * The sky keeps this share even if the part below then gets less than its minimum height.
 */
const LEAST_SHORE = 0.3;
/**
 * The size of the drawing to which the coordinates of the moon and the stars refer. They are
 * converted to the real stage when drawn.
 */
const DRAWN = { width: 412, shore: 462 };
const MOON = { y: 292, r: 92, ring: 122 };
const PAPER = '#FDFCF3';
const LIGHT = '#FFD489';
const INK = '#142B47';

/**
 * Colours from top to bottom. Fall uses them as keys too, so the colours within one list must
 * differ.
 */
const SKIES = { light: ['#0D1C36', '#182F52', '#2F5678'], dark: ['#060D1C', '#0C1930', '#183150'] };
const WATERS = { light: ['#27506F', '#152F4B', '#0B1930'], dark: ['#16324C', '#0C1C30', '#060E1C'] };
/**
 * Position from the left, position from the top and radius. The left position is also the key, so
 * two stars can't share it.
 */
const STARS = [
  [46, 160, 1.2],
  [96, 124, 0.9],
  [300, 118, 1],
  [364, 168, 1.3],
  [30, 262, 1],
  [384, 300, 1],
  [58, 352, 1.2],
  [352, 384, 1],
  [150, 140, 0.9],
  [250, 96, 1.2],
] as const;

/** The reflection of the moon is drawn in strips. In rough water each of them is moved and stretched by this much. */
const STRIPS = [6, -9, 11, -7, 8, -12, 9, -6, 10, -9, 6, -8, 7, -5, 4];
/**
 * The distance from one strip to the next, before scaling. The 15 strips together take up 157.5.
 */
const STRIP = 10.5;

/**
 * The smaller ratio wins, so round things stay round and fit both ways. A stage of 824 by 462
 * gives min(2, 1, 1.2) = 1; the cap of 1.2 keeps the moon from growing further on large windows.
 */
const useScale = () => {
  const { width, horizon } = useStage();
  return Math.min(width / DRAWN.width, horizon / DRAWN.shore, 1.2);
};

/**
 * A vertical gradient with evenly spaced colours: three of them stand at 0, 0.5 and 1. It needs at
 * least two, as the offset divides by their number less one. The end is given in the units of the
 * drawing, not as a share of the shape.
 */
function Fall({ name, colours, to }: { name: string; colours: readonly string[]; to: number }) {
  return (
    <LinearGradient id={name} x1={0} y1={0} x2={0} y2={to} gradientUnits="userSpaceOnUse">
      {colours.map((colour, at) => (
        <Stop key={colour} offset={at / (colours.length - 1)} stopColor={colour} />
      ))}
    </LinearGradient>
  );
}

/** An arc of the ring between two positions, given as shares of a full turn. */
function arc(x: number, y: number, radius: number, from: number, to: number): string {
  // Share 0 is the top and the turn goes clockwise: 0.25 gives the rightmost point. This is why
  // sine belongs to x and cosine is subtracted from y.
  const point = (share: number) => {
    const angle = share * 2 * Math.PI;
    return `${(x + radius * Math.sin(angle)).toFixed(1)} ${(y - radius * Math.cos(angle)).toFixed(1)}`;
  };
  // The first flag chooses the longer way round for more than half a turn; without it such a phase
  // would be drawn on the wrong side. A full turn would start and end at the same point and draw
  // nothing.
  return `M${point(from)}A${radius} ${radius} 0 ${to - from > 0.5 ? 1 : 0} 1 ${point(to)}`;
}

/** A ring with one segment per phase, as long as the phase. The past part is paler. */
function PhaseRing({ phases, gone }: { phases: MeditationSession['phases']; gone: number }) {
  const { width, horizon } = useStage();
  const scale = useScale();
  const [x, y, radius] = [width / 2, (MOON.y / DRAWN.shore) * horizon, MOON.ring * scale];
  // Segments are measured against this sum, but the progress comes from totalSec. The marker meets
  // the right segment as long as the two are equal.
  const total = sum(phases.map(({ seconds }) => seconds));
  // Taken off both ends of a segment, so neighbours are 0.022 of a turn apart, about 8 degrees,
  // which leaves room for the round line ends. A phase has to be longer than that share of the
  // session, or its ends would cross.
  const gap = 0.011;
  let at = 0;
  // The phase in progress is cut in two at the current position, so that its past part can be
  // paler. With phases of 60 and 180 seconds the segments are 0.011 to 0.239 and 0.261 to 0.989;
  // halfway through, the second becomes 0.261 to 0.5 and 0.5 to 0.989.
  const pieces = phases.flatMap(({ seconds }) => {
    const from = at + gap;
    at += seconds / total;
    const to = at - gap;
    return from < gone && gone < to
      ? [
          [from, gone],
          [gone, to],
        ]
      : [[from, to]];
  });
  // Uses the same angles as arc, so the bright dot sits exactly on the ring.
  const turn = gone * 2 * Math.PI;
  return (
    <>
      {pieces.map(([from, to]) => (
        <Path
          key={from}
          d={arc(x, y, radius, from!, to!)}
          stroke="#FFFFFF"
          strokeOpacity={to! <= gone ? 0.26 : 0.9}
          strokeWidth={5}
          strokeLinecap="round"
          fill="none"
        />
      ))}
      <Circle cx={x + radius * Math.sin(turn)} cy={y - radius * Math.cos(turn)} r={8} fill={LIGHT} />
    </>
  );
}

/** The night sky above the lake, with the moon. */
function Night({ children, ring }: { children?: ReactNode; ring?: ReactNode }) {
  // Gradients are found by id, so every drawing needs ids of its own. The suffixes tell the sky
  // from the glow around the moon.
  const name = useSvgId();
  const { theme, isDark } = useColors();
  const { width, horizon } = useStage();
  const scale = useScale();
  // The height of the moon follows the horizon but its radius follows the scale. PhaseRing
  // computes the same centre; change both together.
  const [x, y, radius] = [width / 2, (MOON.y / DRAWN.shore) * horizon, MOON.r * scale];
  // The sky reaches 2 units below the horizon, so no gap shows where the water begins. The hills
  // are stretched in width only. The children lie in a box exactly as high as the moon, which
  // centres the time in it.
  return (
    <>
      <Svg width={width} height={horizon + 2} style={FILL} aria-hidden>
        <Defs>
          <Fall name={`${name}s`} colours={SKIES[theme]} to={horizon} />
          <RadialGradient id={`${name}g`} cx={x} cy={y} r={250 * scale} gradientUnits="userSpaceOnUse">
            <Stop offset={0.3} stopColor="#BFE0EE" stopOpacity={0.4} />
            <Stop offset={0.6} stopColor="#9CC7DB" stopOpacity={0.12} />
            <Stop offset={1} stopColor="#9CC7DB" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={width} height={horizon + 2} fill={`url(#${name}s)`} />
        {STARS.map(([left, top, size]) => (
          <Circle
            key={left}
            cx={(left / DRAWN.width) * width}
            cy={(top / DRAWN.shore) * horizon}
            r={size}
            fill="#FFFFFF"
            opacity={0.75}
          />
        ))}
        <Rect width={width} height={horizon + 2} fill={`url(#${name}g)`} />
        <G transform={`translate(0 ${horizon}) scale(${width / DRAWN.width} 1)`}>
          <Path
            d="M0-34C40-46 84-40 128-18S196-2 216 0H0ZM412-26C380-34 340-26 306-12S262-1 250 0H412Z"
            fill={isDark ? '#0E2238' : '#1C3C5A'}
          />
        </G>
        <Circle cx={x} cy={y} r={radius} fill={isDark ? '#E9EBDF' : PAPER} />
        <G fill="#CBD6D8" opacity={0.35} transform={`translate(${x} ${y}) scale(${scale})`}>
          <Circle cx={-44} cy={-46} r={13} />
          <Circle cx={40} cy={54} r={16} />
          <Circle cx={54} cy={-38} r={8} />
          <Circle cx={-30} cy={60} r={7} />
        </G>
        {ring}
      </Svg>
      <View style={[styles.moon, { top: y - radius, height: 2 * radius }]}>{children}</View>
    </>
  );
}

/**
 * The water with the reflection of the moon. It is broken at first and becomes whole while `calm` goes from 0 to 1.
 * `shine` dims it where text stands on it.
 */
function Water({ calm, moves, shine = 1 }: { calm: number; moves: boolean; shine?: number }) {
  const name = useSvgId();
  const { theme } = useColors();
  const { width, height, horizon } = useStage();
  const scale = useScale();
  // One value drives both halves of the strips. Around the resting value 0 they are not shifted at
  // all.
  const sway = useLoop(-1, thereAndBack(3200, inOutSine, -1, 1), { still: 0, running: moves });
  // The sway fades as the water calms: 5 to either side at calm 0, 2.5 at 0.5 and none at 1.
  const reach = 5 * (1 - calm);
  // Even and odd strips are two layers that move in opposite directions, which breaks up the
  // reflection with just two animated views.
  const half = (odd: number) => (
    <Animated.View
      style={[
        FILL,
        {
          transform: [
            {
              translateX: sway.interpolate({
                inputRange: [-1, 1],
                outputRange: odd ? [-reach, reach] : [reach, -reach],
              }),
            },
          ],
        },
      ]}
    >
      <Svg width={width} height={STRIP * STRIPS.length * scale + 20} aria-hidden>
        {STRIPS.map((off, at) => {
          // Keeps the index of the whole list, so a strip has the same place and shift whichever
          // layer draws it.
          if (at % 2 !== odd) return null;
          // The middle of the strip as a share of the reflection's height, from 1/30 for the first
          // to 29/30 for the last.
          const share = (at + 0.5) / STRIPS.length;
          // Half the width of the moon at this height, so the strips together form a disc. The
          // middle strip has share 0.5 and gets the full radius of 92; the first gets about 33,
          // both times the scale.
          const chord = Math.sqrt(1 - (2 * share - 1) ** 2) * MOON.r * scale;
          // Rough water makes a strip up to 16 % wider or narrower. The sine of the index varies
          // this without chance, so the picture is the same at every render.
          const wide = chord * (1 + 0.16 * (1 - calm) * Math.sin(at * 2.4));
          // Sideways shift and rounding vanish as calm nears 1, while the height grows from 5.6 to
          // 10.8 and so closes the gaps of the 10.5 spacing. The cube delays this: at calm 0.5 a
          // strip is only 6.25 high.
          return (
            <Rect
              key={at}
              x={width / 2 + off * 0.7 * (1 - calm) - wide}
              y={(12 + at * STRIP) * scale}
              width={2 * wide}
              height={(5.6 + 5.2 * calm ** 3) * scale}
              rx={2.8 * (1 - calm ** 3)}
              fill={PAPER}
              opacity={shine * (0.85 - share * 0.5)}
            />
          );
        })}
      </Svg>
    </Animated.View>
  );
  // At calm 1 a single ellipse replaces the strips. It runs from 12 to 170, nearly the same space
  // as the strips, and is as wide as the moon, so the change doesn't make the reflection jump.
  return (
    <View style={[styles.water, { top: horizon }]}>
      <Svg width={width} height={height - horizon} style={FILL} aria-hidden>
        <Defs>
          <Fall name={name} colours={WATERS[theme]} to={height - horizon} />
        </Defs>
        <Rect width={width} height={height - horizon} fill={`url(#${name})`} />
        <Rect width={width} height={1.5} fill="#CFE6F0" opacity={0.45} />
      </Svg>
      {calm < 1 ? (
        <>
          {half(0)}
          {half(1)}
        </>
      ) : (
        <Svg width={width} height={180 * scale} style={FILL} aria-hidden>
          <Defs>
            <LinearGradient id={`${name}m`} x1={0} y1={0} x2={0} y2={1}>
              <Stop offset={0} stopColor={PAPER} stopOpacity={0.85 * shine} />
              <Stop offset={1} stopColor={PAPER} stopOpacity={0.35 * shine} />
            </LinearGradient>
          </Defs>
          <Ellipse
            cx={width / 2}
            cy={91 * scale}
            rx={MOON.r * scale}
            ry={79 * scale}
            fill={`url(#${name}m)`}
          />
        </Svg>
      )}
    </View>
  );
}

/** The spoken texts of a phase. The latest one is bright and stays visible. */
function Script({ session, phase, line }: { session: MeditationSession; phase: number; line: number }) {
  // The list covers the whole session, and `line` is an index into it, not into the current phase.
  const lines = useMemo(() => spokenLines(session, getLang()), [session]);
  const first = lines.findIndex((one) => one.phase === phase);
  const bright = Math.max(first, line);
  const shown = useEnter(0, phase);
  const scroll = useRef<ScrollView>(null);
  // Filled in by onLayout, by index in the whole list.
  const [tops, setTops] = useState<Record<number, number>>({});
  const top = tops[bright];
  // Depends on the position rather than the line, because a line can become bright before it has
  // been measured. The effect then runs as soon as its position is known.
  useEffect(() => {
    if (top !== undefined) scroll.current?.scrollTo({ y: top, animated: true });
  }, [top]);
  // The key gives each phase a fresh scroll view that starts at the top.
  return (
    <Animated.View style={[styles.script, { opacity: shown }]}>
      <ScrollView
        ref={scroll}
        key={phase}
        showsVerticalScrollIndicator={false}
        style={styles.grow}
        contentContainerStyle={styles.lines}
      >
        {lines.map(({ text, phase: own }, at) =>
          own === phase ? (
            <Words
              key={text}
              as="h3"
              center
              tone={at === bright ? undefined : 'secondary'}
              onLayout={({ nativeEvent }) => {
                const { y } = nativeEvent.layout;
                // Returning the same object for an unchanged position lets React skip the update,
                // so repeated layout events cause no further renders.
                setTops((all) => (all[at] === y ? all : { ...all, [at]: y }));
              }}
              style={styles.line}
            >
              {text}
            </Words>
          ) : null,
        )}
      </ScrollView>
    </Animated.View>
  );
}

type Acting = { run: Run; onLeave: () => void };

/**
 * An ambient that isn't in the list counts as silence.
 */
const soundName = ({ ambient }: MeditationSession) => {
  const sound = MEDITATION_AMBIENTS.find(({ id }) => id === ambient);
  return sound
    ? t('meditation.with', { sound: pickText(sound.name).toLowerCase() })
    : t('meditation.inSilence');
};

/**
 * Leaves `land` below the shore where possible. With 420, a height of 915 gives the preferred
 * 0.505, 700 gives 0.4, and 560 would give 0.25 and is raised to 0.3.
 */
const useHorizon = (land = LAND) => {
  const { height } = useWindowDimensions();
  return Math.min(SHORE, Math.max(LEAST_SHORE, 1 - land / height));
};

/** The remaining time, shown inside the moon. */
function TimeLeft({ seconds }: { seconds: number }) {
  const scale = useScale();
  return (
    <Clock size={50 * scale} color={INK}>
      {playTime(1000 * seconds)}
    </Clock>
  );
}

/** The content below the reflection. */
function BelowImage({ children }: { children: ReactNode }) {
  const scale = useScale();
  const { isBeside } = useStage();
  // Below the image, the words start just under the reflection, whose drawing is 180 units high,
  // and fill the rest. Beside it they take part in the normal layout.
  const place = isBeside ? styles.besideImage : [styles.words, { top: 180 * scale - spacing.lg }];
  return <View style={place}>{children}</View>;
}

/** A running session. The display may turn off: sound and time continue. */
function Playing({ run: { session, meditation }, onLeave }: Acting) {
  // React compares the states by identity, so state must return the same object until something
  // has changed. Both functions are passed without their object.
  const { elapsed, isRunning, line } = useSyncExternalStore(
    meditation.subscribe,
    meditation.state,
    meditation.state,
  );
  const { phases, totalSec, programId } = session;
  const isPanic = programId === 'sos_panic';
  let end = 0;
  // Finds the first phase that ends after the elapsed time. With phases of 60, 120 and 60 seconds,
  // second 60 already belongs to the second one. If none matches, -1 becomes 0, so the index stays
  // valid.
  const phase = Math.max(
    0,
    phases.findIndex(({ seconds }) => {
      end += seconds;
      return elapsed < end;
    }),
  );
  // The calm of the water grows by phase, not by second: with five phases the third gives 2 / 4 =
  // 0.5. Pausing also halts the sway. In a panic session the horizon is higher, to make room for
  // the two extra lines at the end.
  return (
    <Stage
      title={pickText(session.name)}
      subtitle={soundName(session)}
      accent={WATER}
      horizon={useHorizon(isPanic ? PANIC_LAND : LAND)}
      awake={false}
      sky={
        <Night ring={<PhaseRing phases={phases} gone={elapsed / totalSec} />}>
          <TimeLeft seconds={totalSec - elapsed} />
        </Night>
      }
      land={<Water calm={phase / (phases.length - 1)} moves={isRunning} />}
      controls={
        <StageControls
          main={
            isRunning
              ? { icon: 'pause', title: t('meditation.pause'), onPress: meditation.pause }
              : { icon: 'play', title: t('meditation.resume'), onPress: meditation.play }
          }
          right={{ icon: 'stop', title: t('meditation.endEarly'), onPress: onLeave }}
        />
      }
    >
      <BelowImage>
        <Words as="eyebrow" color={LIGHT} center>
          {facts(
            t('meditation.phaseOf', { i: phase + 1, n: phases.length }),
            pickText(phases[phase]!.focus),
          ).toUpperCase()}
        </Words>
        <Script session={session} phase={phase} line={line} />
        {isPanic ? (
          <>
            <ChestPain />
            <HelpLink />
          </>
        ) : null}
      </BelowImage>
    </Stage>
  );
}

/** Questions and messages before and after a session, in front of the same lake. */
function Beside({ run, onLeave, calm, children }: Acting & { calm: number; children: ReactNode }) {
  // The reflection is dimmed to 0.3 because the words stand on top of it. There is no ring or time
  // here, as no session is running.
  return (
    <Stage
      title={pickText(run.session.name)}
      onLeave={onLeave}
      accent={WATER}
      horizon={useHorizon()}
      awake={false}
      sky={<Night />}
      land={<Water calm={calm} moves shine={0.3} />}
    >
      <View style={styles.beside}>{children}</View>
    </Stage>
  );
}

/** The complete meditation, from the question for the mood to the summary. */
export function Lake({
  run,
  onLeave,
  onBefore,
  onAfter,
}: Acting & { onBefore: (mood: number | null) => void; onAfter: (mood: number) => void }) {
  // Stands before the early returns because hooks must run in the same order at every render.
  useBackHandler(onLeave);
  const { step, moodAfter } = run;
  const acting = { run, onLeave };
  if (step === 'playing') return <Playing {...acting} />;
  // Going on from the chest question passes null, the same as skipping the question for the mood.
  if (step === 'chest')
    return (
      <Beside {...acting} calm={0}>
        <ChestQuestion onGoOn={() => onBefore(null)} />
      </Beside>
    );
  if (step === 'done') {
    // A worse mood changes the heading and adds a message with the link to help. After a panic
    // session the link appears whatever the mood is.
    const isWorse = moodDropAlert(moodAfter);
    return (
      <Beside {...acting} calm={1}>
        <Words as="h2" center aria-live="polite">
          {t(isWorse ? 'meditation.over' : 'meditation.done')}
        </Words>
        {isWorse ? <Words center>{t('meditation.moodDrop')}</Words> : null}
        {isWorse || run.session.programId === 'sos_panic' ? <HelpLink /> : null}
        <PrimaryButton tone="white" title={t('meditation.back')} onPress={onLeave} />
      </Beside>
    );
  }
  // Steps other than the ones handled above and 'before' are treated as the question after the
  // session.
  const isBefore = step === 'before';
  const question = t(isBefore ? 'meditation.moodQBefore' : 'meditation.moodQAfter');
  // Skipping is offered only beforehand: onBefore accepts null, while onAfter needs a score.
  return (
    <Beside {...acting} calm={isBefore ? 0 : 1}>
      <Words as="h2" center>
        {question}
      </Words>
      <MoodFaces label={question} onScore={isBefore ? onBefore : onAfter} />
      {isBefore ? (
        <PrimaryButton variant="ghost" title={t('meditation.skip')} onPress={() => onBefore(null)} />
      ) : null}
    </Beside>
  );
}

/**
 * The automatic margin pushes questions and messages to the bottom. The script takes the free
 * height but keeps at least 96, so some text shows on low windows.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  moon: { position: 'absolute', left: 0, right: 0, alignItems: 'center', justifyContent: 'center' },
  water: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  words: { position: 'absolute', left: 0, right: 0, bottom: 8, gap: spacing.sm },
  besideImage: { alignSelf: 'stretch', gap: spacing.sm },
  script: { flex: 1, minHeight: 96 },
  /** The padding lets the last line scroll up to the top. */
  lines: { paddingBottom: 80 },
  line: { marginBottom: spacing.sm },
  beside: { alignSelf: 'stretch', marginTop: 'auto', gap: spacing.lg, paddingBottom: spacing.xl },
});
