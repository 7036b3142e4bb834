import { useState } from 'react';
import { readText } from '#/core/read';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import { planOrderFromInterests, shortcutsFromInterests } from '#/rules/profile/interests';
import {
  buildPass1,
  buildPass2,
  onboardingAnswersOf,
  onboardingPatch,
  orderedAreas,
} from '#/rules/profile/onboarding';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { goBack } from '#/services/navigation';
import { useApp } from '#/state/app';
import { QuestionnaireRunner } from '../questionnaire/QuestionnaireRunner';

/** Who the user is and what matters to them, and then only what that makes worth knowing. */
export function OnboardingScreen() {
  const { profile, user, setProfile, setUser, setPersonalization, reorchestrate, addWeight } = useApp();
  const [opened] = useState(() => onboardingAnswersOf(profile, user, deviceUnits()));
  const [pass1] = useState(buildPass1);
  const [answers, setAnswers] = useState(opened);
  const [pass2, setPass2] = useState<ReturnType<typeof buildPass2>>(null);

  const finish = (all: QuestionnaireAnswers) => {
    const name = readText(all.name);
    if (name) setUser((known) => ({ ...known, name }));
    const patch = onboardingPatch(all, profile, opened);
    if (patch.weightKg) addWeight(patch.weightKg);
    setProfile(patch);
    const areas = orderedAreas(all);
    if (areas.length) {
      const chosen = { interests: { areas } };
      setPersonalization((known) => ({
        ...known,
        homeShortcuts: known.homeShortcuts ?? shortcutsFromInterests(chosen),
        planOrder: known.planOrder ?? planOrderFromInterests(chosen),
      }));
    }
    reorchestrate();
    goBack();
  };

  const goOn = (said: QuestionnaireAnswers) => {
    setAnswers(said);
    const more = buildPass2(said);
    if (more) setPass2(more);
    else finish(said);
  };

  const dismiss = () => {
    setProfile({ onboarded: true });
    goBack();
  };

  return pass2 ? (
    <QuestionnaireRunner
      key="details"
      spec={pass2}
      initialAnswers={answers}
      title={t('onboarding.detailsTitle')}
      onComplete={(_, said) => finish(said)}
      onCancel={() => setPass2(null)}
    />
  ) : (
    <QuestionnaireRunner
      key="you"
      spec={pass1}
      initialAnswers={answers}
      title={t('onboarding.title')}
      onComplete={(_, said) => goOn(said)}
      onCancel={dismiss}
    />
  );
}
