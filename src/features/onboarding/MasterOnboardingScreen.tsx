import { useMemo } from 'react';
import { readText } from '#/core/read';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import { answersToProfilePatch, buildMasterSpec, prefillMasterAnswers } from '#/rules/profile/masterIntake';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { goBack } from '#/services/navigation';
import { useApp } from '#/state/app';
import { QuestionnaireRunner } from '../questionnaire/QuestionnaireRunner';

/** The first thing a new user sees: a few questions, and after them an app that is theirs already. */
export function MasterOnboardingScreen() {
  const { profile, user, setProfile, setUser, reorchestrate, addWeight } = useApp();
  const spec = useMemo(() => buildMasterSpec(profile, user), [profile, user]);

  const finish = (_: unknown, answers: QuestionnaireAnswers) => {
    const name = readText(answers.name);
    if (name) setUser((known) => ({ ...known, name }));
    const patch = answersToProfilePatch(answers, profile);
    // The log of weighings has the last word on what somebody weighs.
    if (patch.weightKg) addWeight(patch.weightKg);
    setProfile(patch);
    reorchestrate({ force: true });
    goBack();
  };

  const dismiss = () => {
    const units = profile?.units ?? deviceUnits();
    setProfile({ onboarded: true, onboardedAt: new Date().toISOString(), units });
    reorchestrate({ force: true });
    goBack();
  };

  return (
    <QuestionnaireRunner
      spec={spec}
      initialAnswers={prefillMasterAnswers(profile, user, deviceUnits())}
      title={t('master.title')}
      onComplete={finish}
      onCancel={dismiss}
    />
  );
}
