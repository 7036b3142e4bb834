import { useState } from 'react';
import { listOr } from '#/core/read';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import {
  buildPass1,
  buildPass2,
  newPrefs,
  onboardingAnswersOf,
  onboardingPatch,
} from '#/rules/profile/onboarding';
import {
  newAnswers,
  nextSteps,
  type QuestionnaireAnswers,
  stepById,
  withNewAnswers,
} from '#/rules/questionnaire/engine';
import { goBack } from '#/services/navigation';
import { keepAnswers, keepPrefs, keptPrefs } from '#/state/actions/profile';
import { useApp, useLoaded } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { type Draft, useQuestionDraft } from '#/ui/questions/useQuestionDraft';

/** Who the user is and what matters to them, and then only what that makes worth knowing. */
export function OnboardingScreen() {
  const draft = useQuestionDraft('profile');
  // The questions open with what is known, and only other answers change it.
  const isRead = useLoaded('profile', 'user', 'miplanIntake', 'budget', 'water', 'fasting', 'cycle');
  return isRead && draft.found !== undefined && <Questions draft={draft} />;
}

function Questions({ draft }: { draft: ReturnType<typeof useQuestionDraft> }) {
  const app = useApp();
  const { profile, user, miplanIntake, budget } = app;
  // The way back of this very screen: a second tap doesn't leave the one before as well.
  const leave = useWayBack() ?? goBack;
  const [opened] = useState(() => ({
    ...onboardingAnswersOf(profile, user, deviceUnits()),
    ...keptPrefs(app),
  }));
  const [pass1] = useState(buildPass1);
  const [answers, setAnswers] = useState<QuestionnaireAnswers>(() => {
    const kept = draft.found?.answers ?? {};
    // An allergy that was told elsewhere in the meantime must not get lost.
    const restrictions = [...new Set([...listOr(opened.restrictions), ...listOr(kept.restrictions)])];
    return { ...withNewAnswers(opened, kept), restrictions };
  });
  const [startAt, setStartAt] = useState(draft.found?.step);
  const detailsOf = (said: QuestionnaireAnswers) =>
    buildPass2(said, { health: miplanIntake, hasBudget: budget.setup });
  const [pass2, setPass2] = useState(() =>
    startAt && !stepById(pass1, startAt) ? detailsOf(answers) : null,
  );

  /** Without what the questions opened with: by the time they are gone on with, that may have changed elsewhere. */
  const keepDraft = ({ answers: said, step }: Draft) =>
    draft.keep({ answers: newAnswers(said, opened), step });

  const finish = (said: QuestionnaireAnswers) => {
    draft.finish();
    keepAnswers(app, said, onboardingPatch(said, profile, opened));
    keepPrefs(app, newPrefs(said, opened));
    app.reorchestrate();
    leave();
  };

  const goOn = (said: QuestionnaireAnswers) => {
    const more = detailsOf(said);
    if (!more) return finish(said);
    setAnswers(said);
    setStartAt(undefined);
    setPass2(more);
  };

  const backToPass1 = (said: QuestionnaireAnswers) => {
    setAnswers(said);
    setStartAt(nextSteps(pass1, said).at(-1)?.id);
    setPass2(null);
  };

  const dismiss = () => {
    app.setProfile({ onboarded: true });
    leave();
  };

  const shared = { initialAnswers: answers, startAt, onProgress: keepDraft, hasVillage: true };
  return pass2 ? (
    <QuestionnaireRunner
      key="details"
      {...shared}
      spec={pass2}
      title={t('onboarding.detailsTitle')}
      isContinued
      onComplete={(_, said) => finish(said)}
      onCancel={backToPass1}
    />
  ) : (
    <QuestionnaireRunner
      key="you"
      {...shared}
      spec={pass1}
      title={t('onboarding.title')}
      doneLabel={t('common.continue')}
      onComplete={(_, said) => goOn(said)}
      onCancel={dismiss}
    />
  );
}
