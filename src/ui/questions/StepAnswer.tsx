import { Fragment, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listOr, readNumber } from '#/core/read';
import { sexToGender } from '#/data/body/muscles';
import { t } from '#/i18n/t';
import { localText } from '#/rules/agenda/record';
import { measuresOf } from '#/rules/profile/bodyQuestions';
import {
  optionsOf,
  type QuestionnaireAnswers,
  type QuestionnaireOption,
  type QuestionnaireStep,
  type Resolvable,
  resolve,
} from '#/rules/questionnaire/engine';
import { spacing } from '#/theme/tokens';
import { BodyMuscleSelector } from '#/ui/body/BodyMuscleSelector';
import {
  ChipGrid,
  ChoiceChip,
  ChoiceOption,
  MultiOption,
  NumberAnswer,
  RankChoice,
} from '#/ui/choices/choices';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import type { DateValue } from '#/ui/fields/dateValue';
import { HeightField } from '#/ui/fields/HeightField';
import { TextField } from '#/ui/fields/TextField';
import { Words } from '#/ui/text/Words';
import { MeasuresAnswer } from './MeasuresAnswer';

type Props = {
  step: QuestionnaireStep;
  answers: QuestionnaireAnswers;
  onChange: (value: unknown) => void;
  /** Called when the user presses Enter. */
  onSubmit: () => void;
  accent?: string;
  /** Draws an option as a picture instead of text. */
  drawOption?: (option: QuestionnaireOption) => ReactNode;
  /** Draws an icon in front of an option's text. */
  drawIcon?: (option: QuestionnaireOption, isChosen: boolean) => ReactNode;
};

/** Removes an option if it is selected; otherwise adds it, if `max` allows one more. */
function toggled(chosen: readonly unknown[], value: unknown, max?: unknown): unknown[] {
  if (chosen.includes(value)) return chosen.filter((other) => other !== value);
  return chosen.length < (readNumber(max) ?? Number.POSITIVE_INFINITY) ? [...chosen, value] : [...chosen];
}

/** The options of a step, of which one or several can be selected, or which can be ordered. */
function Choices({ step, answers, onChange, accent, drawOption, drawIcon }: Omit<Props, 'onSubmit'>) {
  const value = answers[step.id];
  const chosen = listOr(value);
  const options = optionsOf(step, answers);
  const [refused, setRefused] = useState<unknown>(null);
  const isFull = chosen.length >= (readNumber(step.max) ?? Number.POSITIVE_INFINITY);
  const pick = (option: QuestionnaireOption) => {
    setRefused(isFull && !chosen.includes(option.value) ? option.value : null);
    onChange(toggled(chosen, option.value, step.max));
  };
  const full = refused !== null && isFull && (
    <Words tone="secondary" aria-live="polite" style={styles.full}>
      {t('questionnaire.full', { count: chosen.length })}
    </Words>
  );

  switch (step.type) {
    case 'single':
      return (
        <View role="radiogroup" aria-label={resolve(step.q, answers) || undefined} style={styles.column}>
          {options.map((option, at) => (
            <ChoiceOption
              key={at}
              label={option.label}
              hint={option.hint}
              icon={drawIcon?.(option, option.value === value) ?? option.icon}
              selected={option.value === value}
              onPress={() => onChange(option.value)}
              accent={accent}
              drawing={drawOption?.(option)}
            />
          ))}
        </View>
      );
    case 'multi':
      return (
        <>
          {options.map((option, at) => (
            <Fragment key={at}>
              {/* Above the option that was tapped it is always in sight: below it may lie behind the button. */}
              {option.value === refused && full}
              <MultiOption
                label={option.label}
                hint={option.hint}
                icon={option.icon}
                selected={chosen.includes(option.value)}
                onPress={() => pick(option)}
                accent={accent}
              />
            </Fragment>
          ))}
        </>
      );
    case 'chips':
      return (
        <>
          {full}
          <ChipGrid>
            {options.map((option, at) => (
              <ChoiceChip
                key={at}
                label={option.label}
                icon={option.icon}
                selected={chosen.includes(option.value)}
                onPress={() => pick(option)}
                accent={accent}
              />
            ))}
          </ChipGrid>
        </>
      );
    case 'rank':
      return chosen.length ? (
        <RankChoice
          items={chosen}
          itemOf={(item) => ({
            label: String(item),
            ...options.find((option) => option.value === item),
            key: String(item),
          })}
          onChange={onChange}
          accent={accent}
        />
      ) : (
        <Words tone="secondary">{t('questionnaire.rankEmpty')}</Words>
      );
    default:
      return null;
  }
}

/** The controls for answering a step. */
export function StepAnswer({ step, answers, onChange, onSubmit, accent, ...drawn }: Props) {
  const value = answers[step.id];
  const text = (field: Resolvable<string | undefined>) => resolve(field, answers) || undefined;
  const question = text(step.q) ?? '';

  switch (step.type) {
    case 'single':
    case 'multi':
    case 'chips':
    case 'rank':
      return <Choices step={step} answers={answers} onChange={onChange} accent={accent} {...drawn} />;
    case 'number':
      return (
        <NumberAnswer
          label={question}
          value={value}
          onChange={onChange}
          onSubmit={onSubmit}
          prefix={text(step.prefix)}
          suffix={text(step.suffix)}
          placeholder={text(step.placeholder)}
          presets={listOr<string | number>(resolve(step.presets, answers))}
          accent={accent}
        />
      );
    case 'heightImperial':
      return (
        <HeightField
          inches={readNumber(value)}
          onChange={(inches) => onChange(inches ?? '')}
          accent={accent}
          onSubmit={onSubmit}
        />
      );
    case 'muscles':
      return (
        <BodyMuscleSelector
          selected={listOr<string>(value)}
          onToggle={(group) => onChange(toggled(listOr(value), group))}
          gender={typeof answers.sex === 'string' && answers.sex ? sexToGender(answers.sex) : undefined}
          accent={accent}
        />
      );
    case 'measures':
      return (
        <MeasuresAnswer
          measures={measuresOf({ measures: value })}
          withGoal={optionsOf(step, answers).length > 0}
          onChange={onChange}
          accent={accent}
        />
      );
    case 'text':
      return (
        <TextField
          multiline={!step.isShort}
          returnKeyType={step.isShort ? 'next' : undefined}
          onSubmitEditing={step.isShort ? onSubmit : undefined}
          accessibilityLabel={question}
          placeholder={text(step.placeholder) ?? t('questionnaire.textPlaceholder')}
          value={typeof value === 'string' ? value : ''}
          onChangeText={onChange}
          accent={accent}
        />
      );
    case 'date':
      return (
        <DateTimeField
          value={value as DateValue}
          mode={step.mode === 'datetime' ? 'datetime' : 'date'}
          minimumDate={step.minimumDate}
          onChange={(date) => onChange(step.asISO === false ? date : dateText(date))}
          accent={accent}
        />
      );
    default:
      return null;
  }
}

const dateText = (date: Date) => (Number.isNaN(date.getTime()) ? '' : localText(date));

const styles = StyleSheet.create({
  column: { gap: spacing.sm },
  full: { paddingHorizontal: spacing.cardPad },
});
