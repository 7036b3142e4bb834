import { type ReactNode, useState } from 'react';
import { recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import {
  isBlank,
  newAnswers,
  type QuestionnaireAnswers,
  type QuestionnaireOption,
  type QuestionnaireSpec,
  type QuestionnaireStep,
  resolve,
  withNewAnswers,
} from '#/rules/questionnaire/engine';
import { QuestionPage } from '#/ui/questions/QuestionPage';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { Generating, Nothing } from './Generating';
import { StepAnswer } from './StepAnswer';
import { useQuestionDraft } from './useQuestionDraft';
import { type PrefetchEntry, useQuestionnaire } from './useQuestionnaire';

type Props<Artifact> = {
  /** Keeps the answers under this name until the questionnaire is finished. */
  name?: string;
  spec: QuestionnaireSpec<Artifact>;
  /**
   * Called with the generator's result, or null if the questionnaire has no generator, and with all answers. The caller
   * closes the questionnaire.
   */
  onComplete?: (artifact: Artifact | null, answers: QuestionnaireAnswers) => void;
  /** Called with the answers so far. Without it the first page has no back button. */
  onCancel?: (answers: QuestionnaireAnswers) => void;
  accent?: string;
  /** Who asks and why, shown above the first question. */
  title?: string;
  /** Shown below the first question, for example a way to skip the questionnaire. */
  instead?: ReactNode;
  /** The text of the last button, if something else follows. */
  doneLabel?: string;
  /**
   * Whether another questionnaire came before this one. The phone's back button then calls `onCancel` to return to it.
   */
  isContinued?: boolean;
  /** Passed to the generator. */
  ctx?: unknown;
  /**
   * Answers that are already known. Only read when the questionnaire opens, so give another questionnaire another
   * `key`.
   */
  initialAnswers?: QuestionnaireAnswers;
  /** The id of the first step to show, for a questionnaire that is continued. */
  startAt?: string;
  /** Called after every answer and every step, so that they can be stored: see `useQuestionDraft`. */
  onProgress?: (progress: { answers: QuestionnaireAnswers; step: string }) => void;
  /** Shows a village in which each answer lights a house. For the app's first questions. */
  hasVillage?: boolean;
  /** Draws an icon in front of an option's text. */
  drawIcon?: (step: QuestionnaireStep, option: QuestionnaireOption) => ReactNode;
  /** Draws the data that a step has loaded, below its answer. */
  prefetchView?: (step: QuestionnaireStep, entry: PrefetchEntry) => ReactNode;
};

/** The component for all questionnaires: one question per page, and at the end a result made from the answers. */
export const QuestionnaireRunner = <Artifact = unknown>({ name, ...props }: Props<Artifact>) =>
  name ? <Kept key={name} name={name} {...props} /> : <Questions {...props} />;

/** Goes on where the user has stopped. What was known stays current: only changed answers are kept. */
function Kept<Artifact>({ name, ...props }: Props<Artifact> & { name: string }) {
  const { found, keep, finish } = useQuestionDraft(name);
  const [known] = useState(() => recordOr(props.initialAnswers));
  if (found === undefined) return null;
  return (
    <Questions
      {...props}
      initialAnswers={found ? withNewAnswers(known, found.answers) : known}
      startAt={found?.step}
      onProgress={({ answers, step }) => keep({ answers: newAnswers(answers, known), step })}
      onComplete={(artifact, answers) => {
        finish();
        props.onComplete?.(artifact, answers);
      }}
    />
  );
}

function Questions<Artifact>({
  accent: given,
  title,
  instead,
  doneLabel,
  isContinued,
  hasVillage = false,
  drawIcon,
  prefetchView,
  ...run
}: Omit<Props<Artifact>, 'name'>) {
  const colors = useColors();
  const canAsk = useHasAI();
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
        trailingIcon: isMade && canAsk ? 'sparkles' : 'checkmark-circle',
        tone: 'gradient' as const,
      }
    : { title: t('common.next') };
  // Counts all steps, because the number of visible ones can grow with the answers.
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
      // An optional answer that the user has cleared stays empty; `go.skip` would restore the initial one.
      onSkip={isPassedOver ? go.next : !step.optional ? undefined : isAnswered ? null : go.skip}
    >
      {!isField && answer}
      {entry && prefetchView ? prefetchView(step, entry) : null}
      {at === 0 && instead}
    </QuestionPage>
  );
}
