import type { ReactNode } from 'react';
import { QuestionnaireRunner } from '#/features/questionnaire/QuestionnaireRunner';
import type { QuestionnaireAnswers, QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { prefillSectionAnswers, sectionIntakePatch } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { useAccent } from '#/ui/accent';
import { PageSheet } from '#/ui/sheets/PageSheet';

/** The few questions that tune a section to its user. */
export type Intake = {
  /** Under which the profile keeps the answers: "food", "money", "wellness", "hogar". */
  key: string;
  spec: QuestionnaireSpec;
  /** Said over the first question. */
  title: string;
  /** On the row that opens the questions; "Afinar con mi coach" where nothing is said. */
  label?: string;
  /** Answers that the profile knows already, by its fields. */
  fields?: Readonly<Record<string, string>>;
};

export function SectionIntake({
  intake,
  visible,
  onClose,
  onSaved,
}: {
  intake: Intake;
  visible: boolean;
  onClose: () => void;
  /** The answers are in the profile. */
  onSaved: (answers: QuestionnaireAnswers) => void;
}): ReactNode {
  const { profile, setProfile } = useApp();
  const { accent } = useAccent();
  const { key, spec, title, fields } = intake;
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      <QuestionnaireRunner
        spec={spec}
        title={title}
        accent={accent}
        initialAnswers={prefillSectionAnswers(spec, profile, key, fields)}
        onCancel={onClose}
        onComplete={(_, answers) => {
          setProfile((latest) => ({ ...latest, ...sectionIntakePatch(latest, key, answers) }));
          onSaved(answers);
        }}
      />
    </PageSheet>
  );
}
