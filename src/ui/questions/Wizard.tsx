/*
 * Leads the user through a fixed list of steps, one page at a time, and hands over the answers
 * together at the end. `Wizard` owns the position and the answers, which are stored by step id.
 * `Step` draws the input for the current step and reports each change upwards, and `validateStep`
 * judges that same stored answer to enable or disable the button. The answers live only in
 * component state until the last step submits them, so unmounting the wizard earlier loses them.
 */
import { useState } from 'react';
import { listOr, numberOr } from '#/core/read';
import { t } from '#/i18n/t';
import type { ModuleKey } from '#/theme/tokens';
import { ChoiceOption, MultiOption } from '#/ui/choices/choices';
import { TextField } from '#/ui/fields/TextField';
import { useColors } from '#/ui/theme';
import { QuestionPage } from './QuestionPage';

export type WizardOption = { id: string; label: string; icon?: string; hint?: string };

export type WizardStep = {
  id: string;
  type: 'choice' | 'multiSelect' | 'number' | 'text';
  question: string;
  hint?: string;
  options?: readonly WizardOption[];
  placeholder?: string;
  optional?: boolean;
  /** The least number of options to choose. */
  min?: number;
};

export type WizardDefinition = { accent?: ModuleKey | (string & {}); steps: readonly WizardStep[] };

/** The option chosen, the options in the order they were chosen, or the text as it was typed. */
export type WizardAnswers = Record<string, string | string[]>;

/** Whether an answer lets the user go on. */
export function validateStep(step: WizardStep, answer: unknown): boolean {
  // This comes before the check by type, so an optional multiple choice passes even with fewer
  // options than `min`.
  if (step.optional) return true;
  switch (step.type) {
    case 'choice':
      return Boolean(answer);
    case 'multiSelect':
      // With a `min` of 2, ['a'] gives 1 >= 2 and holds the user back, while ['a', 'b'] passes.
      return listOr(answer).length >= numberOr(step.min, 1);
    case 'number':
    case 'text':
      // The text is not parsed: '0' counts as an answer, while '  ' is trimmed to '' and doesn't.
      return String(answer ?? '').trim() !== '';
    default:
      return true;
  }
}

/** What answers a step. */
export function Step({
  step,
  answer,
  onChange,
  accent,
}: {
  step: WizardStep;
  answer: string | string[] | undefined;
  onChange: (answer: string | string[]) => void;
  accent?: string;
}) {
  if (step.type === 'choice') {
    // The id is taken out so that the rest can be spread as props. It serves as the key and as the
    // answer that is stored.
    return step.options?.map(({ id, ...option }) => (
      <ChoiceOption
        key={id}
        {...option}
        selected={answer === id}
        onPress={() => onChange(id)}
        accent={accent}
      />
    ));
  }
  if (step.type === 'multiSelect') {
    // Each tap builds a new array instead of changing this one: from ['b'], tapping 'a' gives
    // ['b', 'a'], and tapping 'b' gives [].
    const chosen = listOr<string>(answer);
    return step.options?.map(({ id, label, icon }) => (
      <MultiOption
        key={id}
        label={label}
        icon={icon}
        selected={chosen.includes(id)}
        onPress={() =>
          onChange(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id])
        }
        accent={accent}
      />
    ));
  }
  // A type without an input draws nothing. `validateStep` accepts such a step, so the user can
  // still move past it.
  if (step.type !== 'number' && step.type !== 'text') return null;
  return (
    <TextField
      accessibilityLabel={step.question}
      multiline={step.type === 'text'}
      inputMode={step.type === 'number' ? 'decimal' : undefined}
      placeholder={step.placeholder}
      value={typeof answer === 'string' ? answer : ''}
      onChangeText={onChange}
      accent={accent}
    />
  );
}

type Props = {
  wizard: WizardDefinition;
  onSubmit?: (answers: WizardAnswers) => void;
  onCancel?: () => void;
  /** Set while the answers are being worked on. */
  submitting?: boolean;
};

/** A full screen of questions whose answers are given to the AI together. */
export function Wizard({ wizard, onSubmit, onCancel, submitting = false }: Props) {
  const colors = useColors();
  const [at, setAt] = useState(0);
  // Going back finds earlier answers here by step id, so ids must be unique: two steps with one id
  // would share an answer.
  const [answers, setAnswers] = useState<WizardAnswers>({});
  // Undefined if there are no steps. `isLast` is then true, as 0 >= -1, but the button stays
  // disabled because of `!step`.
  const step = wizard.steps[at];
  const isLast = at >= wizard.steps.length - 1;
  // An accent that is not a key of the module colours falls back to the primary colour.
  const accent = colors.modules[wizard.accent as ModuleKey]?.from ?? colors.primary;

  return (
    <QuestionPage
      at={at}
      count={wizard.steps.length}
      onBack={() => (at > 0 ? setAt(at - 1) : onCancel?.())}
      question={step?.question}
      help={step?.hint}
      accent={accent}
      next={{
        title: t(isLast ? 'cmpWizard.generateWithAI' : 'common.next'),
        accessibilityLabel: t(isLast ? 'cmpWizard.generateResultWithAI' : 'common.next'),
        trailingIcon: isLast ? 'sparkles' : 'chevron-forward',
        tone: isLast ? 'gradient' : 'default',
        loading: isLast && submitting,
        disabled: submitting || !step || !validateStep(step, answers[step.id]),
        // Submitting doesn't move or clear anything, so the answers are still there if the parent
        // keeps the wizard open. Steps that were never touched have no key in them.
        onPress: () => (isLast ? onSubmit?.(answers) : setAt(at + 1)),
      }}
    >
      {step ? (
        <Step
          step={step}
          answer={answers[step.id]}
          onChange={(answer) => setAnswers((before) => ({ ...before, [step.id]: answer }))}
          accent={accent}
        />
      ) : null}
    </QuestionPage>
  );
}
