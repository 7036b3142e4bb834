import { useState } from 'react';
import { COACH_QUESTIONS } from '#/data/habits/wishes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { composeHabitGoalText, type HabitGoalAnswers } from '#/rules/habits/wishes';
import { failureText } from '#/services/ai/ask';
import { aiSuggestHabits, aiSuggestHabitsForGoals, type HabitSuggestion } from '#/services/ai/prompts/habits';
import { MiniTest, type MiniTestQuestion } from '#/ui/questions/MiniTest';
import { forgetAnswers } from '#/ui/questions/useQuestionDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { readSuggestions, type Suggested } from './suggestions';

const buildHabitRielQuestions = (): MiniTestQuestion[] =>
  COACH_QUESTIONS.map((question) => ({
    ...question,
    q: pickText(question),
    suffix: question.type === 'number' ? 'min' : undefined,
    options:
      'options' in question
        ? question.options.map((option) => ({ ...option, label: pickText(option) }))
        : undefined,
  }));

/** The text of an answer whose value is stored as a key. */
function localizeRielValue(value: string): string {
  const options = COACH_QUESTIONS.flatMap((question) => ('options' in question ? [...question.options] : []));
  const option = options.find((one) => one.value === value);
  return option ? pickText(option) : value;
}

const ANSWERS = 'habit coach';

/** Habits suggested by the AI, after a few questions or for the user's goals. */
export function AICoachCard({
  goalTitles,
  onSuggest,
}: {
  goalTitles: readonly string[];
  onSuggest: (suggestions: Suggested[]) => void;
}) {
  const { busy, ask } = useNewest();
  const [isAsking, setAsking] = useState(false);
  const [problem, setProblem] = useState('');

  async function suggest(question: () => Promise<HabitSuggestion[]>) {
    setAsking(false);
    setProblem('');
    const told = await ask(question);
    if (!told) return;
    const found = readSuggestions(told.answer ?? []);
    if (found.length) {
      forgetAnswers(ANSWERS);
      return onSuggest(found);
    }
    setProblem(failureText(told.problem, t('habits.ai.errorNoSuggestions')));
  }

  return (
    <>
      <Panel>
        <Thing
          icon={busy ? 'hourglass-outline' : 'sparkles'}
          title={t(busy ? 'habits.ai.thinking' : 'habits.ai.title')}
          note={t('habits.ai.subtitle')}
          onPress={busy ? undefined : () => setAsking(true)}
        />
        {goalTitles.length > 0 && !busy ? (
          <Thing
            icon="flag-outline"
            title={t('habits.ai.forGoalsCta')}
            onPress={() => void suggest(() => aiSuggestHabitsForGoals(goalTitles))}
          />
        ) : null}
      </Panel>
      {problem ? (
        <Words tone="danger" lines={3} aria-live="polite">
          {problem}
        </Words>
      ) : null}
      <PageSheet visible={isAsking} onClose={() => setAsking(false)} title={t('habits.ai.title')} bare>
        <MiniTest
          name={ANSWERS}
          title={t('habits.ai.title')}
          subtitle={t('habits.riel.subtitle')}
          ctaLabel={t('habits.riel.cta')}
          questions={buildHabitRielQuestions()}
          onCancel={() => setAsking(false)}
          onComplete={(answers) =>
            void suggest(() =>
              aiSuggestHabits(composeHabitGoalText(answers as HabitGoalAnswers, localizeRielValue)),
            )
          }
        />
      </PageSheet>
    </>
  );
}
