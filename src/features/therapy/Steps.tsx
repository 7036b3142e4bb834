/*
 * Draws an exercise figure on its patch of ground and the bottom sheet that explains an exercise
 * step by step. The parent opens the sheet by passing an exercise and closes it by passing null,
 * while the sheet keeps its own copy of the last one to draw from. Step texts and poses are
 * matched by position, and one frame is shared by the whole list. With step and onStep the list
 * also follows a running exercise and reports taps; without them it is just for reading.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Ellipse } from 'react-native-svg';
import { own } from '#/core/read';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { EXERCISE_SEARCH } from '#/data/training/demos';
import { t } from '#/i18n/t';
import { openExerciseDemo } from '#/services/training/tips';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Figure } from './figure/Figure';
import { frameOf, type Pose } from './figure/pose';
import { posesOf } from './figure/poses';
import { doseText, wordsFor } from './names';

/** A figure in a pose, scaled to the available space. */
export function PosePicture({
  pose,
  frame = frameOf([pose]),
  width,
  height,
  glow = false,
}: {
  pose: Pose;
  /** The visible part of the drawing. Pass the same one for pictures that belong together. */
  frame?: ReturnType<typeof frameOf>;
  width: number;
  height: number;
  glow?: boolean;
}) {
  // The frame becomes the viewBox, so the figure is scaled without distortion and set down on the
  // bottom edge, which puts pictures of the same size on one ground line. The ellipse is centred
  // in the frame and its radius is at least 60: a frame 100 wide would give 48 and gets 60, one
  // 200 wide gets 96.
  return (
    <Svg
      width={width}
      height={height}
      viewBox={`${frame.x} ${frame.y} ${frame.width} ${frame.height}`}
      preserveAspectRatio="xMidYMax meet"
      aria-hidden
    >
      <Ellipse
        cx={frame.x + frame.width / 2}
        cy={1}
        rx={Math.max(60, frame.width * 0.48)}
        ry={6}
        fill="#F0BE6C"
      />
      <Figure pose={pose} glow={glow ? '#FFD489' : undefined} />
    </Svg>
  );
}

/** How to do an exercise, why it was chosen, and what to pay attention to. */
export function Steps({
  exercise,
  step,
  onStep,
  onClose,
}: {
  exercise: TherapyExercise | null;
  /** The current step while the exercise is running. */
  step?: number;
  /**
   * Receives the tapped step counted from 0, although the list shows numbers from 1.
   */
  onStep?: (step: number) => void;
  onClose: () => void;
}) {
  // The sheet still shows the exercise while it closes.
  const [last, setLast] = useState(exercise);
  // Setting state while rendering makes React render again at once with the new exercise. The
  // comparison ends that after one round, and null is skipped so that the old content survives
  // closing.
  if (exercise && exercise !== last) setLast(exercise);
  const { fill, ink, track } = useAccentColours();
  const { warningInk } = useColors();
  // Nothing has been opened yet. The hooks have to stay above this return, because React needs
  // them in the same order on each render.
  if (!last) return null;
  const { name, why, care, steps } = wordsFor(last);
  const poses = posesOf(last.id, steps.length);
  // Measured over all poses together, so the figure keeps its size and place from one step to the
  // next.
  const frame = frameOf(poses);
  // Visibility follows the prop and the content follows the kept copy. The step text serves as the
  // React key, so two steps of one exercise must not be worded alike. The last step's figure
  // glows.
  return (
    <BottomSheet visible={exercise !== null} onClose={onClose} title={name}>
      <View style={styles.sheet}>
        <View>
          <Words as="h4" color={ink}>
            {t(`therapy.type.${last.type}`)}
          </Words>
          <Words tone="secondary">{doseText(last)}</Words>
        </View>
        {steps.map((text, at) => (
          <Tappable
            key={text}
            onPress={onStep && (() => onStep(at))}
            accessibilityLabel={`${at + 1}. ${text}`}
            style={styles.step}
          >
            <View style={[styles.number, { backgroundColor: at === step ? fill : track }]}>
              <Words as="h4" color={at === step ? '#FFFFFF' : ink}>
                {String(at + 1)}
              </Words>
            </View>
            <Words as={at === step ? 'h4' : 'body'} style={styles.grow}>
              {text}
            </Words>
            {poses[at] ? (
              <View style={[styles.picture, { backgroundColor: track }]}>
                <PosePicture
                  pose={poses[at]}
                  frame={frame}
                  width={130}
                  height={96}
                  glow={at === steps.length - 1}
                />
              </View>
            ) : null}
          </Tappable>
        ))}
        <View style={styles.reasons}>
          <Words>
            <Strong>{`${t('therapy.player.why')}. `}</Strong>
            {why}
          </Words>
          <Words>
            <Strong color={warningInk}>{`${t('therapy.player.care')}. `}</Strong>
            {care}
          </Words>
        </View>
        <PrimaryButton
          variant="secondary"
          fullWidth
          leadingIcon="play-circle-outline"
          title={t('therapy.player.demo')}
          onPress={() => void openExerciseDemo(own(EXERCISE_SEARCH, last.id) ? last.id : name)}
        />
      </View>
    </BottomSheet>
  );
}

/**
 * The picture box leaves 8 on either side of the 130 by 96 drawing, and 6 above and below it.
 */
const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  picture: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: radius.md,
    width: 146,
    height: 108,
    paddingBottom: 6,
  },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 44,
  },
  number: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  reasons: { gap: spacing.sm },
});
