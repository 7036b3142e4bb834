/*
 * The starting point for cooking in advance: it leads back to a session under way, or makes a new
 * one from a short set of questions. The answers go from the question sheet to `create`, which
 * closes the sheet, has the session made, and then opens its page or reports the failure. Answers
 * are forgotten only after a success. Without AI, neither the button for a new session nor the
 * leftovers are shown, but existing sessions stay within reach.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import type { MealPrepStep } from '#/rules/meals/record';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { makePrep } from '#/state/actions/kitchen';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { MiniTest } from '#/ui/questions/MiniTest';
import { forgetAnswers } from '#/ui/questions/useQuestionDraft';
import { Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';
import { Leftovers } from './Leftovers';
import { PrepRow } from './PrepRow';
import { prepQuestions } from './questions';
import { Stove } from './Stove';

/** The steps drawn on the empty screen, as an example. */
const EMPTY: readonly MealPrepStep[] = [
  ['corta', 16],
  ['sofríe', 12],
  ['cuece', 24],
  ['hornea', 26],
  ['reparte', 8],
].map(([task, minutes], at) => ({ order: at, task: String(task), minutes: Number(minutes), done: false }));

/**
 * The name under which the questions run and under which their answers are forgotten. Both places
 * have to use the same one, or old answers would survive a finished session.
 */
const ANSWERS = 'meal prep';

/** Asks some questions and makes a cooking session from the answers. */
function Questions({
  visible,
  onClose,
  onDone,
}: {
  visible: boolean;
  onClose: () => void;
  onDone: (answers: object) => void;
}) {
  const { accent } = useAccent();
  // The test is mounted only while the sheet is visible, so closing it discards its component
  // state and the questions are built again on the next opening.
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      {visible && (
        <MiniTest
          name={ANSWERS}
          questions={prepQuestions()}
          accent={accent}
          title={t('mealPrep.test.title')}
          ctaLabel={t('mealPrep.test.cta')}
          onCancel={onClose}
          onComplete={onDone}
        />
      )}
    </PageSheet>
  );
}

/** Cooking in advance for several days: the current session, recipes for leftovers, and new sessions. */
export function MealPrepScreen({ route, embedded = false }: ScreenProps<'MealPrep'>) {
  const app = useApp();
  const isRead = useLoaded('mealPrep');
  const { modules } = useColors();
  const { busy, ask } = useNewest();
  const [isAsking, setAsking] = useState(false);
  const preps = app.mealPrep;
  // Under way means that at least one step is ticked but the session isn't done. A new session
  // with no ticks doesn't count: it appears as the latest below, while the top keeps showing the
  // example steps.
  const running = preps.find(({ steps, done }) => !done && steps.some((step) => step.done));
  // Takes the first entry without sorting, so it relies on the app state holding the newest
  // session first.
  const [latest] = preps;

  // Closes the sheet right away, so the wait shows on the button, which turns to loading through
  // `busy`.
  async function create(answers: object) {
    setAsking(false);
    const told = await ask(async () => {
      // If this fails, the lines after it don't run: the answers are kept for another attempt, and
      // no success message appears.
      const prep = await makePrep(app, answers);
      forgetAnswers(ANSWERS);
      // Shown here, inside the request, so that it appears even if the user has left the screen.
      showToast({ tone: 'success', message: t('mealPrep.toast.planCreated') });
      return prep;
    });
    // No result means that there is nothing to act on, so the user is neither taken to another
    // page nor shown an error.
    if (!told) return;
    // Opening the page waits until here, outside the request, so it depends on `ask` handing back
    // a result. The success message above doesn't.
    if (told.answer) {
      navigate('MealPrepDetail', { prepId: told.answer.id });
      return;
    }
    showToast({
      tone: 'error',
      title: t('mealPrep.error.generateTitle'),
      message: failureText(told.problem, t('mealPrep.error.generateGeneric')),
    });
  }

  // Is false without AI, which React renders as nothing. While a session is under way, the button
  // steps back to a secondary style, because the one that continues the session comes first.
  const createButton = hasAI() && (
    <AIButton
      tone={running ? 'default' : 'white'}
      variant={running ? 'secondary' : 'primary'}
      loading={busy}
      title={t(busy ? 'mealPrep.creating' : 'mealPrep.create')}
      onPress={() => setAsking(true)}
    />
  );
  // The top waits until the sessions have been read. Otherwise the example stove and the
  // invitation to start would flash up before a running session appears. The link to all sessions
  // needs at least two, as a single one is already shown as the latest.
  return (
    <Screen
      embedded={embedded}
      section="miplan"
      accent={route?.params?.accent ?? modules.meals.from}
      title={t('mealPrep.title')}
    >
      {isRead && (
        <Hill embedded={embedded} crest={<Stove steps={running?.steps ?? EMPTY} isStill={!running} />}>
          <Words as="displayMedium" role="heading" aria-level={2}>
            {running ? running.title : t('mealPrep.hero')}
          </Words>
          {!running && <Words>{t(hasAI() ? 'mealPrep.lead' : 'errors.noAi')}</Words>}
          <View style={styles.buttons}>
            {running && (
              <PrimaryButton
                tone="white"
                title={t('mealPrep.go')}
                onPress={() => navigate('MealPrepDetail', { prepId: running.id! })}
              />
            )}
            {createButton}
          </View>
        </Hill>
      )}
      {latest && (
        <>
          <Heading>{t('mealPrep.latest')}</Heading>
          <Panel>
            <PrepRow prep={latest} />
            {preps.length > 1 && (
              <Thing
                icon="albums-outline"
                title={t('mealPrep.all')}
                onPress={() => navigate('MealPrepHistory')}
                trailing={
                  <Words as="numeric" tone="secondary">
                    {preps.length}
                  </Words>
                }
              />
            )}
          </Panel>
        </>
      )}
      {hasAI() && <Leftovers />}
      <Questions
        visible={isAsking}
        onClose={() => setAsking(false)}
        onDone={(answers) => void create(answers)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: 4 },
});
