import type { ReactNode } from 'react';
import { t } from '#/i18n/t';
import {
  isBlank,
  type QuestionnaireAnswers,
  type QuestionnaireOption,
  type QuestionnaireSpec,
  type QuestionnaireStep,
  resolve,
} from '#/rules/questionnaire/engine';
import { QuestionPage } from '#/ui/questions/QuestionPage';
import { useColors } from '#/ui/theme';
import { Generating, Nothing } from './Generating';
import { StepAnswer } from './StepAnswer';
import { type PrefetchEntry, useQuestionnaire } from './useQuestionnaire';

type Props<Artifact> = {
  spec: QuestionnaireSpec<Artifact>;
  /** The generator's result, null where the questionnaire makes nothing, and all answers. The caller closes the questionnaire. */
  onComplete?: (artifact: Artifact | null, answers: QuestionnaireAnswers) => void;
  /** Told what has been answered so far. Without it the first page has no way back. */
  onCancel?: (answers: QuestionnaireAnswers) => void;
  accent?: string;
  /** Who asks and what for: said once, over the first question. */
  title?: string;
  /** Below the first question, for whoever needn't answer any. */
  instead?: ReactNode;
  /** On the last button, where something else than the end follows. */
  doneLabel?: string;
  /** Another questionnaire came before this one: `onCancel` leads back to it, also by the phone's back button. */
  isContinued?: boolean;
  /** Handed to the generator. */
  ctx?: unknown;
  /** What is known already. Read once, when the questionnaire opens: another one gets another `key`. */
  initialAnswers?: QuestionnaireAnswers;
  /** The step to begin with, for whoever comes back. */
  startAt?: string;
  /** Told every answer and every step, so that they can be kept: see `useDraft`. */
  onProgress?: (progress: { answers: QuestionnaireAnswers; step: string }) => void;
  /** Each answer lights a house of a village, for the first questions of all. */
  hasVillage?: boolean;
  /** Draws an option of a step, in front of its words. */
  drawIcon?: (step: QuestionnaireStep, option: QuestionnaireOption) => ReactNode;
  /** Shows what a step has loaded, below its answer. */
  prefetchView?: (step: QuestionnaireStep, entry: PrefetchEntry) => ReactNode;
};

/** Under every intake and wizard: one question a page, and at the end what follows from the answers. */
export function QuestionnaireRunner<Artifact = unknown>({
  accent: given,
  title,
  instead,
  doneLabel,
  isContinued,
  hasVillage = false,
  drawIcon,
  prefetchView,
  ...run
}: Props<Artifact>) {
  const colors = useColors();
  const accent = given || colors.primary;
  const { spec } = run;
  const { step, steps, at, answers, entry, isLast, isAnswered, working, ...go } = useQuestionnaire(run);

  if (!step) return <Nothing accent={accent} />;
  if (working) {
    return (
      <Generating
        accent={accent}
        title={resolve(spec.generateTitle, answers)}
        phases={resolve(spec.generateProgress, answers)}
        error={working.error}
        onRetry={go.retry}
        onClose={go.returnToAnswers}
      />
    );
  }

  const isMade = typeof spec.generate === 'function';
  const isPassedOver = step.optional && isBlank(answers[step.id]);
  const forward = isLast
    ? {
        title: doneLabel ?? t(isMade ? 'questionnaire.generate' : 'common.done'),
        trailingIcon: isMade ? 'sparkles' : 'checkmark-circle',
        tone: 'gradient' as const,
      }
    : { title: t('common.next') };
  // Where answers bring more questions, a number of them would grow on the way.
  const all = spec.steps;
  const share = all.some(({ showIf }) => showIf)
    ? (all.findIndex(({ id }) => id === step.id) + 1) / all.length
    : undefined;

  const answer = (
    <StepAnswer
      key={step.id}
      step={step}
      answers={answers}
      onChange={go.answer}
      onSubmit={() => isAnswered && go.next()}
      accent={accent}
      drawIcon={drawIcon && ((option) => drawIcon(step, option))}
    />
  );
  const isField = hasVillage && step.type === 'text';

  return (
    <QuestionPage
      at={at}
      count={steps.length}
      share={share}
      onBack={at > 0 || run.onCancel ? go.back : undefined}
      isContinued={isContinued}
      title={at === 0 ? title : undefined}
      question={resolve(step.q, answers)}
      help={resolve(step.help, answers) || (hasVillage && at === 0 ? t('questionnaire.village') : undefined)}
      hasVillage={hasVillage}
      field={isField && answer}
      accent={accent}
      next={{ ...forward, disabled: !isAnswered || isPassedOver, onPress: go.next }}
      // What was cleared on purpose stays empty.
      onSkip={isPassedOver ? go.next : !step.optional ? undefined : isAnswered ? null : go.skip}
    >
      {!isField && answer}
      {entry && prefetchView ? prefetchView(step, entry) : null}
      {at === 0 && instead}
    </QuestionPage>
  );
}
