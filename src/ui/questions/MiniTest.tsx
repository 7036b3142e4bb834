/*
 * Runs a short questionnaire with one question per page and hands over the answers at the end.
 * With a `name`, `Kept` first waits for the stored draft and gives it to `Questions` as the start;
 * without one, `Questions` runs alone and nothing is kept. `Questions` holds the page and the
 * answers, and the user's entries and page changes go through its `change`, which also reports
 * them for the draft. `Answer` picks the control for the type of question and passes up only the
 * new value.
 */
import { useEffect, useState } from 'react';
import { listOr } from '#/core/read';
import { t } from '#/i18n/t';
import { isStepAnswered, newAnswers, type Resolvable, resolve } from '#/rules/questionnaire/engine';
import {
  ChipRow,
  ChoiceChip,
  ChoiceOption,
  NumberAnswer,
  RankChoice,
  type RankItem,
  ScaleChoice,
} from '#/ui/choices/choices';
import { TextField } from '#/ui/fields/TextField';
import { Words } from '#/ui/text/Words';
import { QuestionPage } from './QuestionPage';
import { type Draft, useQuestionDraft } from './useQuestionDraft';

/**
 * The answers by the id of their question, together with what the caller passed as `known`.
 */
export type MiniTestAnswers = Record<string, unknown>;

export type MiniTestQuestion = {
  id: string;
  type: 'single' | 'chips' | 'rank' | 'scale' | 'number' | 'text';
  /**
   * Resolved with the current answers on each draw, so the wording can depend on earlier answers.
   */
  q: Resolvable<string>;
  help?: Resolvable<string | undefined>;
  options?: readonly { value: unknown; label: string; icon?: string }[];
  prefix?: Resolvable<string | undefined>;
  suffix?: Resolvable<string | undefined>;
  placeholder?: Resolvable<string | undefined>;
  presets?: Resolvable<readonly (string | number)[] | undefined>;
  optional?: boolean;
  emptyLabel?: string;
  /** The items to rank, in their initial order. */
  initial?: Resolvable<readonly RankItem[] | undefined>;
};

/** Whether the user may continue. Text and optional questions may be left empty. */
export function isPageAnswered(question: MiniTestQuestion | undefined, answers: MiniTestAnswers): boolean {
  if (!question) return false;
  if (question.optional || question.type === 'text') return true;
  // Any value but undefined counts, so a 0 on the scale is an answer too.
  if (question.type === 'scale') return answers[question.id] !== undefined;
  return isStepAnswered({ id: question.id, type: question.type }, answers);
}

/** Adds the initial order of a ranking that the user hasn't changed yet. */
function withRanking(question: MiniTestQuestion | undefined, answers: MiniTestAnswers): MiniTestAnswers {
  // The order that the user sees first is part of the answers without a single move. `Questions`
  // works with this result, so leaving the page stores that order.
  if (question?.type !== 'rank' || listOr(answers[question.id]).length > 0) return answers;
  const initial = listOr<RankItem>(resolve(question.initial, answers));
  return initial.length > 0 ? { ...answers, [question.id]: initial } : answers;
}

function Answer({
  question,
  answers,
  onChange,
  accent,
}: {
  question: MiniTestQuestion;
  answers: MiniTestAnswers;
  onChange: (value: unknown) => void;
  accent?: string;
}) {
  const value = answers[question.id];
  // An empty text becomes undefined too, so that the fallbacks with `??` apply to it.
  const text = (field: Resolvable<string | undefined>) => resolve(field, answers) || undefined;
  const name = text(question.q) ?? '';

  switch (question.type) {
    case 'single':
      // The position is the key, because a `value` can be of any type.
      return question.options?.map((option, at) => (
        <ChoiceOption
          key={at}
          label={option.label}
          icon={option.icon}
          selected={value === option.value}
          onPress={() => onChange(option.value)}
          accent={accent}
        />
      ));
    case 'chips': {
      const chosen = listOr(value);
      // The values stand in the order of the taps: with a and b chosen, a tap on a leaves b, and
      // another one gives b, a.
      const toggle = (item: unknown) =>
        onChange(chosen.includes(item) ? chosen.filter((other) => other !== item) : [...chosen, item]);
      return (
        <ChipRow>
          {question.options?.map((option, at) => (
            <ChoiceChip
              key={at}
              label={option.label}
              selected={chosen.includes(option.value)}
              onPress={() => toggle(option.value)}
              accent={accent}
            />
          ))}
        </ChipRow>
      );
    }
    case 'rank': {
      // `withRanking` has already filled in the initial order, so an empty list here means that
      // there is nothing to rank.
      const items = listOr<RankItem>(value);
      return items.length > 0 ? (
        <RankChoice
          items={items}
          itemOf={(item, at) => ({ ...item, key: item.key ?? String(at) })}
          onChange={onChange}
          accent={accent}
        />
      ) : (
        <Words tone="secondary">{question.emptyLabel || t('miniTest.rankEmpty')}</Words>
      );
    }
    case 'scale':
      return <ScaleChoice value={value} onChange={onChange} accent={accent} />;
    case 'number':
      return (
        <NumberAnswer
          label={name}
          value={value}
          onChange={onChange}
          prefix={text(question.prefix)}
          suffix={text(question.suffix)}
          placeholder={text(question.placeholder)}
          presets={listOr<string | number>(resolve(question.presets, answers))}
          accent={accent}
        />
      );
    case 'text':
      return (
        <TextField
          multiline
          accessibilityLabel={name}
          placeholder={text(question.placeholder) ?? t('miniTest.textPlaceholder')}
          value={typeof value === 'string' ? value : ''}
          onChangeText={onChange}
          accent={accent}
        />
      );
    default:
      return null;
  }
}

type Props = {
  /** Keeps the answers under this name until the caller has a result and calls `forgetAnswers`. */
  name?: string;
  questions?: readonly MiniTestQuestion[];
  /** What the app knows already. */
  known?: MiniTestAnswers;
  onComplete?: (answers: MiniTestAnswers) => void;
  /**
   * Called by the back button on the first page. On later pages that button goes back one
   * question.
   */
  onCancel?: () => void;
  accent?: string;
  title?: string;
  subtitle?: string;
  ctaLabel?: string;
};

/** A few questions, one per page. The caller closes it and uses the answers. */
export const MiniTest = ({ name, ...props }: Props) =>
  name ? <Kept key={name} name={name} {...props} /> : <Questions {...props} />;

/** Begins with the answers of last time, if the AI has made nothing of them. What was known stays current. */
function Kept({ name, ...props }: Props & { name: string }) {
  const { found, keep } = useQuestionDraft(name);
  // Stays as it was on the first draw, because `Questions` also reads `known` only when it mounts.
  // The draft is thus compared with the same values that the answers began with.
  const [known] = useState(() => props.known ?? {});
  // `Questions` reads `start` only when it mounts, so it mustn't be drawn before the draft has
  // been looked up. Null passes and begins at the first question.
  if (found === undefined) return null;
  return (
    <Questions
      {...props}
      start={found}
      onProgress={({ answers, step }) => keep({ answers: newAnswers(answers, known), step })}
    />
  );
}

function Questions({
  start,
  onProgress,
  questions = [],
  known,
  onComplete,
  onCancel,
  accent,
  title,
  subtitle,
  ctaLabel,
}: Omit<Props, 'name'> & { start?: Draft | null; onProgress?: (draft: Draft) => void }) {
  // The draft stores the id of a question and not its position, so it still finds its page if the
  // order has changed. An unknown or missing id gives -1, which becomes the first page.
  const [at, setAt] = useState(() =>
    Math.max(
      0,
      questions.findIndex(({ id }) => id === start?.step),
    ),
  );
  // Spread last, a drafted answer wins over a known one with the same id.
  const [given, setGiven] = useState<MiniTestAnswers>({ ...known, ...start?.answers });
  const question = questions[at];
  const answers = withRanking(question, given);
  const isLast = at >= questions.length - 1;

  // The questions were replaced by fewer ones, so the answers no longer fit.
  const isGone = at >= questions.length && questions.length > 0;
  // Going to page 0 makes `isGone` false again, so this runs once for each replacement. An empty
  // list doesn't count as gone: page and answers stay.
  useEffect(() => {
    if (!isGone) return;
    setAt(0);
    setGiven({});
  }, [isGone]);

  // `at` and `given` change together with the report, so the draft names the page that the user is
  // now on.
  const change = (next: MiniTestAnswers, page = at) => {
    setGiven(next);
    setAt(page);
    onProgress?.({ answers: next, step: questions[page]?.id ?? '' });
  };
  // Passes `answers` and not `given`: otherwise an untouched ranking would be lost on leaving the
  // page.
  const goTo = (page: number) => change(answers, page);
  const next = () => {
    if (!isLast) return goTo(at + 1);
    // Reports the last page before the caller takes over, so that the draft is complete even if no
    // result comes of it.
    change(answers);
    onComplete?.(answers);
  };

  return (
    <QuestionPage
      at={at}
      count={questions.length}
      onBack={() => (at > 0 ? goTo(at - 1) : onCancel?.())}
      title={title ?? t('miniTest.defaultTitle')}
      subtitle={subtitle}
      question={question && resolve(question.q, answers)}
      help={question && resolve(question.help, answers)}
      accent={accent}
      next={{
        title: isLast ? ctaLabel || t('common.continue') : t('common.next'),
        trailingIcon: isLast ? 'sparkles' : undefined,
        disabled: !isPageAnswered(question, answers),
        onPress: next,
      }}
      onSkip={question?.optional ? next : undefined}
    >
      {question ? (
        <Answer
          question={question}
          answers={answers}
          accent={accent}
          onChange={(value) => change({ ...answers, [question.id]: value })}
        />
      ) : null}
    </QuestionPage>
  );
}
