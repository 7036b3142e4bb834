import { useMemo } from 'react';
import { currencyOfRegion } from '#/i18n/countryLines';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import { answersToProfilePatch, buildMasterSpec, prefillMasterAnswers } from '#/rules/profile/masterIntake';
import { goBack, navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuestionnaireRunner } from '../questionnaire/QuestionnaireRunner';
import { useDraft } from '../questionnaire/useDraft';
import { useKeepAnswers } from './useKeepAnswers';

/** The first thing a new user sees: a few questions, and after them an app that is theirs already. */
export function MasterOnboardingScreen() {
  const draft = useDraft('first');
  return draft.found !== undefined && <Questions draft={draft} />;
}

function Questions({ draft }: { draft: ReturnType<typeof useDraft> }) {
  const { profile, user, reorchestrate } = useApp();
  const keep = useKeepAnswers();
  const leave = useWayBack() ?? goBack;
  const spec = useMemo(() => buildMasterSpec(profile, user), [profile, user]);

  const begin = (answers: object) => {
    draft.finish();
    keep(answers, answersToProfilePatch(answers, profile));
    reorchestrate({ force: true });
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
      instead={!profile && <LifeBefore />}
      onComplete={(_, answers) => begin(answers)}
    />
  );
}

/** Whoever comes from another phone has answered all this already. */
const LifeBefore = () => (
  <PrimaryButton
    variant="ghost"
    leadingIcon="cloud-download-outline"
    title={t('backup.fromBefore')}
    onPress={() => navigate('Backup')}
  />
);
