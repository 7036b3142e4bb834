import { useState } from 'react';
import { listOr } from '#/core/read';
import { RESTRICTION_KEYS } from '#/data/food/restrictions';
import { t } from '#/i18n/t';
import { deviceUnits } from '#/i18n/units';
import { hasMovements } from '#/rules/money/budget/budget';
import { avoidedThings } from '#/rules/profile/avoids';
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
import { heedAvoided, keepAnswers, keepPrefs, keptPrefs } from '#/state/actions/profile';
import { useApp, useLoaded } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { type Draft, useQuestionDraft } from '#/ui/questions/useQuestionDraft';

/** Questions about the user and their interests, followed by others that depend on the answers. */
export function OnboardingScreen() {
  const draft = useQuestionDraft('profile');
  // The questions start with known values, and only changed answers are saved.
  const isRead = useLoaded('profile', 'user', 'miplanIntake', 'budget', 'water', 'fasting', 'cycle');
  return isRead && draft.found !== undefined && <Questions draft={draft} />;
}

const isAsked = (thing: string) => (RESTRICTION_KEYS as readonly string[]).includes(thing);

function Questions({ draft }: { draft: ReturnType<typeof useQuestionDraft> }) {
  const app = useApp();
  const { profile, user, limits, budget, miplanIntake } = app;
  // Bound to this screen, so that a second tap doesn't close the previous one too.
  const leave = useWayBack() ?? goBack;
  const [opened] = useState(() => ({
    ...onboardingAnswersOf(profile, user, deviceUnits()),
    // Also what only My Plan or the food section was told.
    restrictions: avoidedThings(profile, miplanIntake).filter(isAsked),
    ...keptPrefs(app),
  }));
  const [pass1] = useState(buildPass1);
  const [answers, setAnswers] = useState<QuestionnaireAnswers>(() => {
    const kept = draft.found?.answers ?? {};
    // Keeps allergies that were added elsewhere while the questions were open.
    const restrictions = [...new Set([...listOr(opened.restrictions), ...listOr(kept.restrictions)])];
    return { ...withNewAnswers(opened, kept), restrictions };
  });
  const [startAt, setStartAt] = useState(draft.found?.step);
  const detailsOf = (said: QuestionnaireAnswers) =>
    buildPass2(said, { limits, hasBudget: budget.setup, hasMovements: hasMovements(budget) });
  const [pass2, setPass2] = useState(() =>
    startAt && !stepById(pass1, startAt) ? detailsOf(answers) : null,
  );

  /** Known values aren't part of the draft, because they may have changed elsewhere when the user continues. */
  const keepDraft = ({ answers: said, step }: Draft) => {
    // An allergy counts from its tick on, whatever happens to the other questions.
    heedAvoided(app, said, RESTRICTION_KEYS);
    return draft.keep({ answers: newAnswers(said, opened), step });
  };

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
