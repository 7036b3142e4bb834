import { useEffect, useMemo } from 'react';
import { noteFailure } from '#/core/failure';
import { currencyOfRegion } from '#/i18n/countryLines';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import { whenIdle } from '#/platform/idle';
import { answersToProfilePatch, buildMasterSpec, prefillMasterAnswers } from '#/rules/profile/masterIntake';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { goBack, navigate } from '#/services/navigation';
import { keepAnswers } from '#/state/actions/profile';
import { useApp } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { useQuestionDraft } from '#/ui/questions/useQuestionDraft';
import { fetchTours } from '#/ui/tour/FirstTour';

/** The first thing a new user sees: a few questions that shape the app. */
export function MasterOnboardingScreen() {
  const draft = useQuestionDraft('first');
  return draft.found !== undefined && <Questions draft={draft} />;
}

function Questions({ draft }: { draft: ReturnType<typeof useQuestionDraft> }) {
  const app = useApp();
  const { profile, user } = app;
  const leave = useWayBack() ?? goBack;
  const spec = useMemo(() => buildMasterSpec(profile, user), [profile, user]);
  // The home that follows begins with its tour.
  useEffect(() => whenIdle(() => void fetchTours().catch(noteFailure)), []);

  const finish = (answers: QuestionnaireAnswers) => {
    draft.finish();
    keepAnswers(app, answers, answersToProfilePatch(answers, profile));
    app.reorchestrate({ force: true });
    leave();
  };

  return (
    <QuestionnaireRunner
      spec={spec}
      initialAnswers={{
        currency: currencyOfRegion(),
        ...prefillMasterAnswers(profile, user, deviceUnits()),
        ...draft.found?.answers,
      }}
      startAt={draft.found?.step}
      onProgress={draft.keep}
      title={t('master.title')}
      instead={!profile && <RestoreInstead />}
      onComplete={(_, answers) => finish(answers)}
    />
  );
}

/** Whoever comes from another phone has answered all this already. */
const RestoreInstead = () => (
  <PrimaryButton
    variant="ghost"
    leadingIcon="cloud-download-outline"
    title={t('backup.fromBefore')}
    onPress={() => navigate('Backup')}
  />
);
