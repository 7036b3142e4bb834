import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import {
  isBlank,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  resolve,
  withNone,
} from '#/rules/questionnaire/engine';
import { DRAWN_STATUS_BAR } from '#/theme/ground';
import { dimensions, spacing } from '#/theme/tokens';
import { AccentOverride } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { useCalmPage } from '#/ui/questions/QuestionPage';
import { StepAnswer } from '#/ui/questions/StepAnswer';
import { useQuestionnaire } from '#/ui/questions/useQuestionnaire';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FrameContext, useIsLow, useWindowFrame } from '#/ui/screen/frame';
import { KeyboardRoom } from '#/ui/screen/KeyboardRoom';
import { usePageHeading } from '#/ui/screen/pageHeading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { FastingExperience } from './FastingExperience';
import { ROUND_COLOURS } from './figures';
import { QuestionLand } from './QuestionLand';
import { ROUNDS, type Round } from './questions';

/** The text of the button that skips a question. "None of these" only suits questions with several answers. */
const PASSING = { one: 'miplan.intake.passOne', several: 'miplan.intake.pass' } as const;

/** A group of questions. Each answer is reported at once, so that nothing is lost if the app is closed. */
export function RoundQuestions({
  round,
  lit,
  isAlone,
  spec,
  initial,
  startAt,
  onAnswers,
  onDone,
  onLeave,
  wayOut,
}: {
  round: Round;
  lit: readonly Round[];
  /** Whether no other group follows. */
  isAlone: boolean;
  spec: QuestionnaireSpec;
  initial: QuestionnaireAnswers;
  /** The id of the question to go on with. */
  startAt?: string;
  onAnswers: (answers: QuestionnaireAnswers, step?: string) => void;
  onDone: (answers: QuestionnaireAnswers) => void;
  onLeave: () => void;
  /** The button at the top. It skips the group, or closes it if it was answered before. */
  wayOut: { title: string; label?: string; onPress: () => void };
}) {
  const { background } = useColors();
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const accent = ROUND_COLOURS[round];
  const { step, steps, at, answers, isLast, isAnswered, ...go } = useQuestionnaire({
    spec,
    initialAnswers: initial,
    startAt,
    onComplete: (_, all) => onDone(all),
    onCancel: onLeave,
  });
  const page = useRef<ScrollView>(null);
  const untouched = useCalmPage(at);
  const heading = usePageHeading(at);
  const frame = useWindowFrame(true);
  const isLow = useIsLow();
  const cards = { paddingHorizontal: frame.gutter };
  const words = { paddingHorizontal: frame.gutter + spacing.md };
  useBackHandler(go.back);

  const tell = useRef(onAnswers);
  tell.current = onAnswers;
  useEffect(() => tell.current(answers, step?.id), [answers, step?.id]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every question begins at its top
  useEffect(() => page.current?.scrollTo({ y: 0, animated: false }), [at]);

  if (!step) return null;
  const number = ROUNDS.indexOf(round) + 1;
  const isPassedOver = step.optional && isBlank(answers[step.id]);
  const top = Math.max(insets.top, spacing.lg);
  const choose = (value: unknown) => go.answer(withNone(answers[step.id], value));
  const answer = { step, answers, accent, onChange: choose, onSubmit: go.next };
  return (
    <AccentOverride accent={accent}>
      <FrameContext.Provider value={frame}>
        <KeyboardRoom role="main" style={[styles.fill, { backgroundColor: background }]}>
          <ScrollView
            ref={page}
            bounces={false}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.page}
          >
            <View style={{ marginTop: top - DRAWN_STATUS_BAR }}>
              {/* In a low window the drawing would leave no room for the question. */}
              {isLow ? null : (
                <QuestionLand round={round} lit={lit} at={at} count={steps.length} width={width} />
              )}
              <View style={[styles.header, cards, { paddingRight: frame.gutter + spacing.sm }, untouched]}>
                <RoundButton icon="chevron-back" size={22} label={t('common.back')} onPress={go.back} />
                <View
                  style={styles.grow}
                  role="progressbar"
                  aria-label={t('questionProgress.stepCount', { current: at + 1, total: steps.length })}
                  aria-valuemin={0}
                  aria-valuemax={steps.length}
                  aria-valuenow={at + 1}
                >
                  <Words as="h3">{t(`miplan.round.${round}`)}</Words>
                  {isAlone ? null : (
                    <Words as="bodySmall">
                      {t('miplan.intake.block', { at: number, count: ROUNDS.length })}
                    </Words>
                  )}
                </View>
                <ScalePressable
                  accessibilityLabel={wayOut.label ?? wayOut.title}
                  dim={0.6}
                  haptic={10}
                  onPress={wayOut.onPress}
                  style={styles.skip}
                >
                  <Words as="h4">{wayOut.title}</Words>
                </ScalePressable>
              </View>
              <FadeInUp key={step.id} style={[styles.words, words, isLow && styles.low]}>
                <Words ref={heading} as="displayMedium" role="heading" aria-level={1}>
                  {resolve(step.q, answers)}
                </Words>
                {step.help ? <Words tone="secondary">{resolve(step.help, answers)}</Words> : null}
              </FadeInUp>
              <FadeInUp key={`answer ${step.id}`} delay={60} style={[styles.answers, cards]}>
                {step.id === 'fastingExperience' ? (
                  <FastingExperience value={answers[step.id]} onChange={go.answer} accent={accent} />
                ) : (
                  <StepAnswer {...answer} />
                )}
              </FadeInUp>
            </View>
          </ScrollView>
          <View
            style={[styles.foot, cards, untouched, { paddingBottom: Math.max(insets.bottom, spacing.md) }]}
          >
            <PrimaryButton
              size="lg"
              fullWidth
              tint={accent}
              title={t(
                isPassedOver
                  ? PASSING[step.type === 'single' ? 'one' : 'several']
                  : isLast
                    ? 'common.done'
                    : 'common.next',
              )}
              disabled={!isAnswered && !step.optional}
              onPress={isAnswered ? go.next : go.skip}
            />
            <Words center tone="tertiary" style={styles.disclaimer}>
              {t('miplan.intake.disclaimer')}
            </Words>
          </View>
        </KeyboardRoom>
      </FrameContext.Provider>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flex: 1 },
  page: { flexGrow: 1, paddingBottom: spacing.lg },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginTop: 46,
    minHeight: 48,
  },
  skip: { minHeight: dimensions.touchMin, justifyContent: 'center', paddingHorizontal: spacing.sm },
  words: { gap: 6, marginTop: 184 },
  low: { marginTop: spacing.md },
  answers: { gap: spacing.sm, marginTop: spacing.lg },
  foot: { gap: spacing.sm, paddingTop: spacing.sm },
  disclaimer: { fontSize: 11, lineHeight: 15 },
});
