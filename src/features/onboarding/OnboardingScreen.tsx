import { useState } from 'react';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import {
  buildPass1,
  buildPass2,
  newPrefs,
  onboardingAnswersOf,
  onboardingPatch,
} from '#/rules/profile/onboarding';
import { type QuestionnaireAnswers, stepById } from '#/rules/questionnaire/engine';
import { goBack } from '#/services/navigation';
import { useApp } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { QuestionnaireRunner } from '../questionnaire/QuestionnaireRunner';
import { useDraft } from '../questionnaire/useDraft';
import { useKeepAnswers } from './useKeepAnswers';
import { useKeepPrefs } from './useKeepPrefs';

/** Who the user is and what matters to them, and then only what that makes worth knowing. */
export function OnboardingScreen() {
  const draft = useDraft('profile');
  return draft.found !== undefined && <Questions draft={draft} />;
}

function Questions({ draft }: { draft: ReturnType<typeof useDraft> }) {
  const { profile, user, miplanIntake, budget, setProfile, reorchestrate } = useApp();
  const keep = useKeepAnswers();
  // The way back of this very screen: a second tap doesn't leave the one before as well.
  const leave = useWayBack() ?? goBack;
  const keepPrefs = useKeepPrefs();
  const [opened] = useState(() => onboardingAnswersOf(profile, user, deviceUnits()));
  const [pass1] = useState(buildPass1);
  const [answers, setAnswers] = useState({ ...opened, ...draft.found?.answers });
  const detailsOf = (said: QuestionnaireAnswers) =>
    buildPass2(said, { health: miplanIntake, hasBudget: budget.setup });
  const [startAt] = useState(draft.found?.step);
  const [pass2, setPass2] = useState(() =>
    startAt && !stepById(pass1, startAt) ? detailsOf(answers) : null,
  );

  const finish = (said: QuestionnaireAnswers) => {
    draft.finish();
    keep(said, onboardingPatch(said, profile, opened));
    keepPrefs(newPrefs(said, opened));
    reorchestrate();
    leave();
  };

  const goOn = (said: QuestionnaireAnswers) => {
    const more = detailsOf(said);
    if (!more) return finish(said);
    setAnswers(said);
    setPass2(more);
  };

  const dismiss = () => {
    setProfile({ onboarded: true });
    leave();
  };

  return pass2 ? (
    <QuestionnaireRunner
      key="details"
      spec={pass2}
      initialAnswers={answers}
      startAt={startAt}
      onProgress={draft.keep}
      title={t('onboarding.detailsTitle')}
      isContinued
      onComplete={(_, said) => finish(said)}
      onCancel={(said) => {
        setAnswers(said);
        setPass2(null);
      }}
    />
  ) : (
    <QuestionnaireRunner
      key="you"
      spec={pass1}
      initialAnswers={answers}
      startAt={startAt}
      onProgress={draft.keep}
      title={t('onboarding.title')}
      doneLabel={t('common.continue')}
      onComplete={(_, said) => goOn(said)}
      onCancel={dismiss}
    />
  );
}
