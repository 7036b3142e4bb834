import { useMemo, useState } from 'react';
import { SUGGESTION_GOALS } from '#/data/habits/wishes';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { sortGoals } from '#/rules/habits/goal';
import { normName } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { composeGoalText } from '#/rules/habits/wishes';
import { makePlan, PLAN_KINDS } from '#/rules/plan/saved';
import { strained } from '#/rules/therapy/bodyCare';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiSuggestHabits } from '#/services/ai/prompts/habits';
import { navigate } from '#/services/navigation';
import { bodyCare } from '#/services/therapy/store';
import { showToast } from '#/services/toast';
import { addHabits } from '#/state/actions/habits';
import { savePlan } from '#/state/actions/savedPlans';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { useStored } from '#/storage/stored';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { useNewest } from '#/ui/useNewest';
import { HabitEditor } from '../edit/HabitEditor';
import { AICoachCard } from './AICoachCard';
import { SuggestionRow } from './SuggestionRow';
import { readSuggestions, readyMade, type Suggested } from './suggestions';

/** Stores the suggestions as a plan, so that the user can decide later. */
function saveSet(app: AppState, suggestions: readonly Suggested[]): void {
  const tasks = suggestions.map(({ habit, why }) => (why ? `${habit.name} — ${why}` : habit.name));
  const plan = makePlan({
    kind: PLAN_KINDS.HABITS,
    title: t('habits.set.title'),
    sections: [{ heading: t('habits.set.heading'), items: tasks }],
    steps: tasks.map((task) => ({ task, done: false })),
    source: 'ai',
  });
  savePlan(app, plan);
  showToast({
    tone: 'success',
    message: t('habits.set.saved'),
    action: { label: t('habits.set.see'), onPress: () => navigate('PlanDetail', { planId: plan.id }) },
  });
}

function Discover({ onOwn }: { onOwn: () => void }) {
  const app = useAppNow();
  const { habits, goals, toldOfBody, limits } = useApp();
  const care = useStored(bodyCare);
  const { busy, ask } = useNewest();
  const [wishes, setWishes] = useState<string[]>([]);
  const [made, setMade] = useState<Suggested[] | null>(null);
  const [savedSet, setSavedSet] = useState<Suggested[] | null>(null);
  const existing = useMemo(() => new Set(habits.map((habit) => normName(seedDisplayName(habit)))), [habits]);
  const shown = made ?? readyMade(wishes, strained(care, toldOfBody, limits));
  const isAI = hasAI();

  function wish(key: string) {
    setMade(null);
    setWishes((keys) => (keys.includes(key) ? keys.filter((one) => one !== key) : [...keys, key]));
  }
  async function findMore() {
    const told = await ask(() => aiSuggestHabits(composeGoalText(wishes, isEN())));
    const found = readSuggestions(told?.answer ?? []);
    if (found.length) setMade(found);
    else if (told)
      showToast({ tone: 'error', message: failureText(told.problem, t('habits.ai.errorNoSuggestions')) });
  }

  return (
    <>
      <InColumn>
        <PillChoice
          label={t('habits.discover.wishes')}
          options={SUGGESTION_GOALS.map((goal) => ({
            key: goal.key as string,
            icon: goal.icon,
            label: pickText(goal),
          }))}
          value={wishes}
          onChange={wish}
        />
      </InColumn>
      <Heading>{t(made ? 'habits.discover.forYou' : 'habits.discover.small')}</Heading>
      <Panel>
        {shown.map((suggested) => (
          <SuggestionRow
            key={suggested.habit.name}
            suggested={suggested}
            isAdded={existing.has(normName(suggested.habit.name))}
            onAdd={() => addHabits(app, [suggested.habit])}
          />
        ))}
      </Panel>
      {made ? (
        <PrimaryButton
          variant="outline"
          leadingIcon={savedSet === made ? 'checkmark' : 'bookmark-outline'}
          title={t(savedSet === made ? 'habits.set.isSaved' : 'habits.set.save')}
          disabled={savedSet === made}
          onPress={() => {
            saveSet(app, made);
            setSavedSet(made);
          }}
        />
      ) : isAI ? (
        <AIButton
          variant="secondary"
          title={t('habits.discover.more')}
          loading={busy}
          onPress={() => void findMore()}
        />
      ) : null}
      {isAI && (
        <AICoachCard goalTitles={sortGoals(goals).open.map(({ title }) => title)} onSuggest={setMade} />
      )}
      <PrimaryButton
        variant="ghost"
        leadingIcon="pencil-outline"
        title={t('habits.discover.own')}
        onPress={onOwn}
      />
    </>
  );
}

/** What the sheet shows: suggestions, the form of a new habit, or that of an existing one. */
export type HabitsSheetPage = 'discover' | 'own' | Habit;

/** Finds, adds, edits and deletes habits. Used by every screen that needs this. */
export function HabitsSheet({
  page,
  onPage,
}: {
  /** Null while the sheet is closed. */
  page: HabitsSheetPage | null;
  onPage: (page: HabitsSheetPage | null) => void;
}) {
  const close = () => onPage(null);
  const editing = typeof page === 'object' ? page : null;
  // The form still shows the habit while the sheet closes.
  const [last, setLast] = useState(editing);
  if (page !== null && editing !== last) setLast(editing);
  return (
    <>
      <PageSheet
        visible={page === 'discover'}
        onClose={close}
        title={t('habits.discover.title')}
        subtitle={t('habits.discover.wishes')}
      >
        <Discover onOwn={() => onPage('own')} />
      </PageSheet>
      <HabitEditor visible={page === 'own' || editing !== null} habit={editing ?? last} onClose={close} />
    </>
  );
}
