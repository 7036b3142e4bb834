/*
 * Asks a new user the first questions and files the answers in the profile. A draft is looked up
 * first, and the questionnaire is mounted once that lookup has ended, so that it can continue at
 * the step where the user stopped. While the user answers, progress is kept in the draft; on
 * completion the answers become a profile patch and the app is arranged anew. Someone without a
 * profile is also offered the way to a backup.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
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
import { spacing } from '#/theme/tokens';
import { useWayBack } from '#/ui/buttons/BackButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Minutes } from '#/ui/questions/Minutes';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { useQuestionDraft } from '#/ui/questions/useQuestionDraft';
import { Words } from '#/ui/text/Words';
import { fetchTours } from '#/ui/tour/FirstTour';

/** The minutes for the answers to the question about time. The third answer has no limit. */
const MINUTES: Record<string, number> = { '5min': 5, '15min': 15 };

/** The first questions for a new user, from which the app adapts itself. */
export function MasterOnboardingScreen() {
  // `found` is undefined until the lookup has ended, and nothing is drawn so long. The start
  // values are handed over when the questions mount, so mounting earlier would begin without the
  // draft.
  const draft = useQuestionDraft('first');
  return draft.found !== undefined && <Questions draft={draft} />;
}

function Questions({ draft }: { draft: ReturnType<typeof useQuestionDraft> }) {
  const app = useApp();
  const { profile, user } = app;
  // Without a way back bound to this screen, the general one is used.
  const leave = useWayBack() ?? goBack;
  const spec = useMemo(() => buildMasterSpec(profile, user), [profile, user]);
  // The home, which comes next, starts with a tour.
  useEffect(() => whenIdle(() => void fetchTours().catch(noteFailure)), []);

  // The draft is closed first, since the answers now go into the profile. Leaving comes last,
  // after the answers are filed and the new arrangement is requested.
  const finish = (answers: QuestionnaireAnswers) => {
    draft.finish();
    keepAnswers(app, answers, answersToProfilePatch(answers, profile));
    app.reorchestrate({ force: true });
    leave();
  };

  // Later start values replace earlier ones: the region's currency is only a guess, known profile
  // values go over it, and what the user entered in the draft wins. For the icon, '15min' gives
  // 15, while an answer missing from MINUTES gives null.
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
      hasVillage
      drawIcon={({ id }, { value }) =>
        id === 'rhythm' ? <Minutes minutes={MINUTES[String(value)] ?? null} /> : undefined
      }
      instead={!profile && <RestoreInstead />}
      onComplete={(_, answers) => finish(answers)}
    />
  );
}

/** For users with a backup from another phone, who have answered all this before. */
const RestoreInstead = () => (
  <ScalePressable
    accessibilityLabel={t('backup.fromBefore')}
    onPress={() => navigate('Backup')}
    style={styles.instead}
  >
    <Words tone="secondary">{t('backup.fromBefore')}</Words>
  </ScalePressable>
);

const styles = StyleSheet.create({
  instead: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacing.cardPad },
});
