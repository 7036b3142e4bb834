import { useState } from 'react';
import type { UserProfile } from '#/rules/profile/record';
import {
  newAnswers,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  withNewAnswers,
} from '#/rules/questionnaire/engine';
import { heedAvoided, sectionAnswers, tuneSection } from '#/state/actions/profile';
import { useApp } from '#/state/app';
import { useAccent } from '#/ui/accent';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { useQuestionDraft } from '#/ui/questions/useQuestionDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';

/** A few questions with which the user adapts a section. */
export type Intake = {
  /** The key under which the profile stores the answers: "food", "money", "wellness" or "hogar". */
  key: string;
  spec: QuestionnaireSpec;
  /** Shown above the first question. */
  title: string;
  /** The text of the row that opens the questions, by default "Afinar con mi coach". */
  label?: string;
  /** For each question, the profile field that already contains its answer. */
  fields?: Readonly<Record<string, keyof UserProfile>>;
};

type Props = {
  intake: Intake;
  onClose: () => void;
  /** Called when the answers are stored in the profile. */
  onSaved: (answers: QuestionnaireAnswers) => void;
};

export const SectionIntake = ({ visible, ...questions }: Props & { visible: boolean }) => (
  <PageSheet visible={visible} onClose={questions.onClose} bare>
    <Questions {...questions} />
  </PageSheet>
);

function Questions({ intake, onClose, onSaved }: Props) {
  const app = useApp();
  const { accent } = useAccent();
  const { key, spec, title, fields } = intake;
  const draft = useQuestionDraft(`section ${key}`);
  const [opened] = useState(() => sectionAnswers(app, key, spec, fields));
  if (draft.found === undefined) return null;
  // What somebody doesn't eat was filed with its tick, and may have changed elsewhere since.
  const { restrictions: _, ...left } = draft.found?.answers ?? {};
  return (
    <QuestionnaireRunner
      spec={spec}
      title={title}
      accent={accent}
      initialAnswers={withNewAnswers(opened, left)}
      startAt={draft.found?.step}
      onProgress={({ answers, step }) => {
        draft.keep({ answers: newAnswers(answers, opened), step });
        if (key === 'food') heedAvoided(app, answers);
      }}
      onCancel={onClose}
      onComplete={(_, answers) => {
        draft.finish();
        tuneSection(app, key, answers);
        onSaved(answers);
      }}
    />
  );
}
