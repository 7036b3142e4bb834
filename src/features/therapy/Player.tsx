/*
 * Guides the user through a therapy session one exercise at a time, with an arc of lights, a
 * moving figure and a clock above the buttons. Player holds the index of the current exercise and
 * reports the outcome; the exercise component counts the sets and owns the clock from which
 * lights, number and figure are drawn. A set ends when the clock runs out or when the user ticks
 * it off, and both ways go through the same function. After the last set the main button hands
 * control back to Player, which moves on or ends the session.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, RadialGradient, Stop } from 'react-native-svg';
import { secondsText } from '#/core/days';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import type { SessionResult } from '#/rules/therapy/record';
import { showOptionSheet } from '#/services/optionSheet';
import { DRAWN_WIDTH } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useReducedMotion } from '#/ui/motion';
import { useBackHandler } from '#/ui/screen/backHandler';
import { useOnce } from '#/ui/secondTap';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { useStage } from '#/ui/stage/stageContext';
import { TapGuard } from '#/ui/TapGuard';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { usePhases } from '#/ui/time/usePhases';
import { CLOTHES, Figure } from './figure/Figure';
import { tween } from './figure/pose';
import { POSES, posesOf } from './figure/poses';
import { wordsFor } from './names';
import { Steps } from './Steps';

const ACCENT = '#0E8A99';
/** The minimum height below the figure, for the clock, the text, the buttons, and the warning when to stop. */
const LAND = 440;
/** With larger text, this part only grows up to this factor. */
const MOST_GROWN = 1.08;
/**
 * Upper limit for the horizon, as a share of the window height. Shorter windows get a smaller
 * share, worked out in the exercise component.
 */
const HORIZON = 0.515;
const LIGHT = '#FFD489';
/** With more seconds than this, each light stands for two of them. */
const MOST_LIGHTS = 45;
/** The duration of one repetition. */
const REP_SECONDS = 4;
/** How long the app shows that a set is done before it continues. */
const DONE_MS = 60;

type Light = readonly [x: number, y: number];

/** Positions at equal distances on the path of the sun. */
function arcOf(width: number, horizon: number, count: number): Light[] {
  // The height of the arc is cut so that its top stays at least 130 below the upper edge: a
  // horizon of 400 gives a radius of 270 and a top at 130.
  const [rx, ry] = [(178 / DRAWN_WIDTH) * width, Math.min(288, horizon - 130)];
  const steps = 300;
  // Samples 301 points from left to right. Equal angles are not equal distances on an ellipse, so
  // these points serve only as a table to look up.
  const curve = Array.from({ length: steps + 1 }, (_, at): Light => {
    const angle = Math.PI * (0.925 - (at / steps) * 0.85);
    return [width / 2 + rx * Math.cos(angle), horizon - ry * Math.sin(angle)];
  });
  // The path length from the start to each sample. It never falls, so the first entry that reaches
  // a wanted length is the right point.
  const way = [0];
  for (let at = 1; at <= steps; at++) {
    const [[x, y], [px, py]] = [curve[at]!, curve[at - 1]!];
    way.push(way[at - 1]! + Math.hypot(x - px, y - py));
  }
  const whole = way[steps]!;
  return Array.from({ length: count }, (_, at) => {
    // The first and last lights sit on the ends of the path, and a single light sits in the
    // middle. The tolerance of 0.01 matters for the last light: rounding could push the wanted
    // length just past the total, and the search would then find nothing.
    const wanted = count > 1 ? (whole * at) / (count - 1) : whole / 2;
    return curve[way.findIndex((length) => length >= wanted - 0.01)]!;
  });
}

/** A light for each second of the hold, or for each repetition. */
function Lights({ lit, count, isRunning }: { lit: number; count: number; isRunning: boolean }) {
  const { width, horizon } = useStage();
  const places = arcOf(width, horizon, count);
  // With no light lit yet the index is -1 and this is undefined, so the glow below is left out.
  const last = places[lit - 1];
  return (
    <Svg width={width} height={horizon} aria-hidden>
      <Defs>
        <RadialGradient id="therapy-halo">
          <Stop offset={0} stopColor="#FFE2B8" stopOpacity={0.34} />
          <Stop offset={1} stopColor="#FFE2B8" stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id="therapy-now">
          <Stop offset={0} stopColor={LIGHT} stopOpacity={0.8} />
          <Stop offset={1} stopColor={LIGHT} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={width / 2} cy={horizon - 100} r={190} fill="url(#therapy-halo)" />
      {last && isRunning ? <Circle cx={last[0]} cy={last[1]} r={34} fill="url(#therapy-now)" /> : null}
      {places.map(([x, y], at) => {
        const isLit = at < lit;
        const isLast = at === lit - 1 && isRunning;
        return (
          <Circle
            key={at}
            cx={x}
            cy={y}
            r={isLast ? 7 : isLit ? 4.4 : 2.4}
            fill={isLit ? LIGHT : '#FFFFFF'}
            opacity={isLit ? 1 : 0.55}
          />
        );
      })}
    </Svg>
  );
}

/** The person who demonstrates the exercise. For repetitions, she moves between the start and the pose. */
function Showing({ id, moves }: { id: string; moves: boolean }) {
  const { width, height, horizon, isBeside } = useStage();
  const calm = useReducedMotion();
  const [share, setShare] = useState(1);
  const pose = POSES[id];
  // Kept between renders because the effect below depends on it. A new object on each render would
  // restart the movement every 50 ms.
  const [from] = useMemo(() => posesOf(id, 2), [id]);
  useEffect(() => {
    // Without repetitions to show, with reduced motion or without a start pose, the figure rests
    // in the full pose. A pause ends up here too, so the figure returns to that pose.
    if (!moves || calm || !from) return setShare(1);
    const begun = Date.now();
    const timer = setInterval(() => {
      // One full turn takes REP_SECONDS. The share is 0 at the start, 1 after two seconds and 0
      // again after four, with a soft change of direction at both ends.
      const turn = ((Date.now() - begun) / 1000 / REP_SECONDS) * 2 * Math.PI;
      setShare((1 - Math.cos(turn)) / 2);
    }, 50);
    return () => clearInterval(timer);
  }, [moves, calm, from]);
  // This exit must stay below the hooks, because React needs the same hooks in the same order on
  // each render.
  if (!pose) return null;
  const shown = from && share < 1 ? tween(from, pose, share) : pose;
  // Never larger than 1.4. A width of 350 gives 1.25, and in the layout with the figure beside the
  // text a low horizon can reduce it further.
  const scale = Math.min(1.4, width / 280, isBeside ? horizon / 250 : 1.4);
  return (
    <Svg width={width} height={height} aria-hidden>
      <G transform={`translate(${width / 2} ${horizon + 12}) scale(${scale})`}>
        <Ellipse cx={0} cy={1} rx={112} ry={7} fill="#06323A" opacity={0.5} />
        <Ellipse cx={0} cy={-1} rx={106} ry={5.4} fill="#F4C77B" />
        <Figure pose={shown} clothes={CLOTHES} glow={LIGHT} />
      </G>
    </Svg>
  );
}

/** An exercise with its sets, each of which is a hold or a number of repetitions. */
function Exercise({
  exercise,
  number,
  total,
  onDone,
  onWorse,
  onLeave,
}: {
  exercise: TherapyExercise;
  number: number;
  total: number;
  onDone: () => void;
  onWorse: () => void;
  onLeave: () => void;
}) {
  const { height, fontScale } = useWindowDimensions();
  const { name, steps } = wordsFor(exercise);
  const { sets, seconds, reps } = exercise.dose;
  // Seconds win over repetitions. Ten repetitions without seconds make a set of 40 seconds.
  const length = seconds || reps * REP_SECONDS;
  const [set, setSet] = useState(1);
  const [step, setStep] = useState(0);
  const [isOpen, setOpen] = useState(false);
  // The set number runs one past the last: with three sets, 4 means that all are done.
  const isOver = set > sets;
  const { once } = useOnce();

  // Reads the clock that is declared below it. This works because the function runs only after the
  // render has finished. The upper limit keeps the set number at one past the last, even if the
  // function is called once too often.
  const finishSet = () => {
    vibrate(DONE_MS);
    clock.reset();
    setSet((before) => Math.min(sets + 1, before + 1));
  };
  const clock = usePhases([length], { onEnd: finishSet });
  const { isRunning, elapsed, left, start, pause } = clock;

  // A hold of 45 seconds gets 45 lights, one of 60 gets 30, and one of 47 gets 24 because the half
  // is rounded up.
  const count = seconds ? Math.ceil(seconds / (seconds > MOST_LIGHTS ? 2 : 1)) : reps;
  // Rounding up counts the second or repetition in progress. With ten repetitions in 40 seconds,
  // the first light comes on right after the start and the second after four seconds.
  const lit = isOver ? count : Math.min(count, Math.ceil((elapsed / length) * count));
  const isLast = number === total;
  const goOn = {
    icon: isLast ? 'checkmark-done' : 'chevron-forward',
    title: t(isLast ? 'therapy.player.finish' : 'therapy.player.next'),
    onPress: onDone,
  };
  const hold = isRunning
    ? { icon: 'pause', title: t('therapy.player.pause'), onPress: pause }
    : {
        icon: 'play',
        title: t(seconds ? 'therapy.player.startHold' : 'therapy.player.begin'),
        onPress: start,
      };
  // The horizon moves up when the window is too low for the part below it. At a height of 844 and
  // normal text it is 1 - 440 / 844, about 0.479; from about 908 on, the fixed limit of 0.515
  // applies.
  return (
    <>
      <Stage
        title={name}
        subtitle={`${t('therapy.player.progress', { n: number, total })} · ${t('therapy.player.pace')}`}
        onLeave={onLeave}
        horizon={Math.min(HORIZON, 1 - (LAND * Math.min(fontScale, MOST_GROWN)) / height)}
        accent={ACCENT}
        sky={<Lights lit={lit} count={count} isRunning={isRunning} />}
        figure={<Showing id={exercise.id} moves={isRunning && !seconds} />}
        controls={
          <View style={styles.controls}>
            <StageControls
              left={{
                icon: 'hand-left-outline',
                title: t('therapy.player.worse'),
                onPress: onWorse,
                rim: '#FFB088',
              }}
              main={isOver ? goOn : hold}
              right={
                isOver
                  ? undefined
                  : {
                      icon: 'checkmark',
                      title: t('therapy.player.setDone'),
                      // Available before the start and during a pause as well, so a set can be
                      // ticked off without the clock.
                      onPress: () => once(finishSet),
                    }
              }
            />
            <Words as="bodySmall" tone="secondary" center maxFontSizeMultiplier={1.1}>
              {t('therapy.player.stop')}
            </Words>
          </View>
        }
      >
        <View style={styles.middle}>
          <Clock size={64}>
            {seconds ? secondsText(isOver ? 0 : Math.ceil(left)) : String(isOver ? reps : lit)}
          </Clock>
          <Words as="h4">
            {t('therapy.player.set', { n: Math.min(set, sets), total: sets })}
            {seconds ? '' : ` · ${t('therapy.player.reps', { count: reps })}`}
          </Words>
          <Words as="bodyLarge" center lines={3} maxFontSizeMultiplier={1.15} style={styles.step}>
            {steps[step]}
          </Words>
          <Tappable
            accessibilityLabel={t('therapy.player.steps')}
            onPress={() => {
              // Stops the clock first, so that no time of the set passes while the user reads the
              // steps.
              pause();
              setOpen(true);
            }}
            style={styles.more}
          >
            <Words as="h4">{t('therapy.player.steps')}</Words>
            <Icon name="chevron-up" size={16} color="#FFFFFF" />
          </Tappable>
        </View>
      </Stage>
      <Steps
        exercise={isOpen ? exercise : null}
        step={step}
        onStep={setStep}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/** Plays a session exercise by exercise. The button "it hurts more" ends it at once. */
export function Player({
  exercises,
  onExercise,
  onEnd,
}: {
  exercises: readonly TherapyExercise[];
  /** Called for each finished exercise. */
  onExercise?: (id: string) => void;
  /**
   * The count in the result covers finished exercises only, so one that is broken off does not
   * count.
   */
  onEnd: (result: SessionResult) => void;
}) {
  // Both the number of finished exercises and the index of the current one.
  const [done, setDone] = useState(0);
  const exercise = exercises[done];
  const leave = () =>
    showOptionSheet({
      title: t('therapy.player.leave'),
      message: t('therapy.player.leaveWhy'),
      icon: 'exit-outline',
      accent: ACCENT,
      options: [
        {
          label: t('therapy.player.leaveDo'),
          icon: 'exit-outline',
          onPress: () => onEnd({ completed: false, worsened: false, doneCount: done }),
        },
      ],
    });
  // The back action asks the same question as the leave button. The hook has to run before the
  // exit for an empty list, which draws nothing.
  useBackHandler(leave);
  if (!exercise) return null;
  // Reports the exercise before the session can end. The last one is counted with done + 1, since
  // the state is not raised any more.
  const goOn = () => {
    onExercise?.(exercise.id);
    if (done + 1 < exercises.length) setDone(done + 1);
    else onEnd({ completed: true, worsened: false, doneCount: done + 1 });
  };
  // The key gives each exercise a fresh component, so set, step and clock start again. Two
  // neighbours with the same id would share them, so ids next to each other must differ.
  return (
    <>
      <Exercise
        key={exercise.id}
        exercise={exercise}
        number={done + 1}
        total={exercises.length}
        onDone={goOn}
        onWorse={() => onEnd({ completed: false, worsened: true, doneCount: done })}
        onLeave={leave}
      />
      <TapGuard shown={exercise.id} />
    </>
  );
}

const styles = StyleSheet.create({
  controls: { gap: spacing.md },
  middle: { alignItems: 'center', gap: 2 },
  step: { marginTop: spacing.sm, maxWidth: 290 },
  more: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
});
