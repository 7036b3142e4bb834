import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Ellipse, G } from 'react-native-svg';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { t } from '#/i18n/t';
import { openExerciseDemo } from '#/services/training/tips';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { InColumn } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Figure } from './figure/Figure';
import { POSES } from './figure/poses';
import { doseText, wordsFor } from './names';

/** The figure on its piece of ground, in whatever room there is. */
export function PosePicture({
  id,
  width,
  height,
  glow = false,
}: {
  id: string;
  width: number;
  height: number;
  glow?: boolean;
}) {
  const pose = POSES[id];
  if (!pose) return null;
  return (
    <Svg
      width={width}
      height={height}
      viewBox="-125 -215 250 225"
      preserveAspectRatio="xMidYMax meet"
      aria-hidden
    >
      <Ellipse cx={0} cy={1} rx={112} ry={6} fill="#F0BE6C" />
      <G>
        <Figure pose={pose} glow={glow ? '#FFD489' : undefined} />
      </G>
    </Svg>
  );
}

/** How an exercise is done, why it was chosen and what to watch for. */
export function Steps({
  exercise,
  step,
  onStep,
  onClose,
}: {
  exercise: TherapyExercise | null;
  /** The step that is told while the exercise runs. */
  step?: number;
  onStep?: (step: number) => void;
  onClose: () => void;
}) {
  // The sheet still shows the exercise while it closes.
  const [last, setLast] = useState(exercise);
  if (exercise && exercise !== last) setLast(exercise);
  const { fill, ink, track } = useAccentColours();
  const { warningInk } = useColors();
  if (!last) return null;
  const { name, why, care, steps } = wordsFor(last);
  return (
    <BottomSheet visible={exercise !== null} onClose={onClose} title={name}>
      <View style={styles.sheet}>
        <View style={[styles.picture, { backgroundColor: track }]}>
          <PosePicture id={last.id} width={230} height={180} glow />
        </View>
        <InColumn>
          <Words as="h4" color={ink}>
            {t(`therapy.type.${last.type}`)}
          </Words>
          <Words tone="secondary">{doseText(last)}</Words>
        </InColumn>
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
          </Tappable>
        ))}
        <InColumn>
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
        </InColumn>
        <PrimaryButton
          variant="secondary"
          fullWidth
          leadingIcon="play-circle-outline"
          title={t('therapy.player.demo')}
          onPress={() => void openExerciseDemo(last.id)}
        />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  picture: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: radius.lg,
    height: 196,
    paddingBottom: 10,
  },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 44,
    paddingHorizontal: spacing.cardPad,
  },
  number: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  reasons: { gap: spacing.sm },
});
