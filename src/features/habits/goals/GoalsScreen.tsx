/*
 * Shows the goals as a mountain with advice on top, then the open ones as cards and the reached
 * ones as a plain list. The stored goals are the single source: they are sorted into open and
 * reached once per change, and that result also reveals when a goal has just been reached. The
 * screen itself holds only what is temporary, such as the open card, the goal being edited and the
 * one being celebrated. AI plans arrive in two ways, by dividing an existing goal or through the
 * guide's questions, and both end with that goal's card open.
 */
import { useMemo, useRef, useState } from 'react';
import { type ScrollView, View } from 'react-native';
import { dayOf } from '#/core/days';
import { textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import {
  dayInWords,
  deadlineDaysLeft,
  goalProgress,
  isReached,
  mustWait,
  paceFor,
  readMetric,
  sortGoals,
} from '#/rules/habits/goal';
import { planOf, rielDeadlineToYMD, stepsOf } from '#/rules/habits/goalPlan';
import type { Goal, GoalPlan } from '#/rules/habits/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiBreakdownGoal } from '#/services/ai/prompts/habits';
import { showOptionSheet } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { saveGoal, takeGoalPlan, toggleGoalDone } from '#/state/actions/goals';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { Screen } from '#/ui/screen/Screen';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { GoalCard } from './GoalCard';
import { GoalSheet, removeWithUndo } from './GoalSheet';
import { buildGoalRielSpec } from './goalSpec';
import { Mountain } from './Mountain';

/** How many goals fit on the mountain. */
const MOST_FLAGS = 5;

/** Lets the AI divide a goal into weekly steps, one goal at a time. */
function useBreakdown(onPlanned: (goal: Goal) => void) {
  // The id says which goal the request is for, and busy says whether one is running. Together they
  // let one card or the hill show the waiting state.
  const app = useAppNow();
  const { busy, ask } = useNewest();
  const [id, setId] = useState<string | null>(null);
  async function breakDown(goal: Goal) {
    // A second request is dropped while one is running, also from another card. Otherwise the id
    // would move to the new goal while the first answer is still awaited.
    if (busy) return;
    setId(goal.id);
    const told = await ask(() => aiBreakdownGoal(goal.title, { deadline: goal.deadline }));
    // No result at all ends quietly. A result without a usable plan goes on to the error toast.
    if (!told) return;
    // The answer passes through planOf first, and only a plan that comes out of it is stored. A
    // missing answer becomes null and follows the same path to the toast.
    const plan = planOf(told.answer ?? null);
    if (plan) {
      takeGoalPlan(app, goal.id, plan);
      return onPlanned(goal);
    }
    const message = failureText(told.problem, t('goals.ai.generateFailed'));
    showToast({ tone: 'error', title: t('goals.ai.title'), message });
  }
  // The id isn't cleared after a request, so it counts only while busy.
  return { busyId: busy ? id : null, breakDown };
}

/** In its last days a goal isn't divided into weeks any more. */
const LAST_DAYS = 7;
/**
 * The deadline day itself has 0 days left and isn't over yet; that starts at -1. Null means no
 * deadline, which can't be over.
 */
const isOver = (daysLeft: number | null) => daysLeft !== null && daysLeft < 0;

/** The text on the hill: about the goal that is furthest behind, or else the one closest to being reached. */
function sentenceOf(open: readonly Goal[], hasReached: boolean) {
  // Progress is worked out once for each goal, and the sorts below run on filtered copies, so the
  // order of the open goals isn't touched.
  const paces = open.map((goal) => ({ goal, ...goalProgress(goal) }));
  // Points behind schedule: 60 expected and 35 reached gives 25. Without an expected value it
  // counts as 0, which puts the goal at the end.
  const behind = ({ expectedPct, pct }: (typeof paces)[number]) => (expectedPct ?? 0) - pct;
  const [latest] = paces.filter(({ onTrack }) => onTrack === false).sort((a, b) => behind(b) - behind(a));
  if (latest) {
    const { goal, pct, expectedPct: expected, daysLeft } = latest;
    // A goal past its deadline gets its own text, and expected is null so that the mountain draws
    // no ring for it.
    if (isOver(daysLeft))
      return {
        goal,
        expected: null,
        title: t('goals.hill.over'),
        why: `${goal.title}, ${t('goals.deadline.until', { day: dayInWords(goal.deadline!) })}`,
      };
    return {
      goal,
      expected,
      title: t('goals.hill.late', { goal: goal.title }),
      why: t('goals.hill.lateWhy', { pct, expected }),
    };
  }
  // Goals at 0 are left out, as "closest" would say nothing about them. With 20, 70 and 0 the goal
  // at 70 is chosen.
  const [nearest] = paces.filter(({ pct }) => pct > 0).sort((a, b) => b.pct - a.pct);
  // The shared form of the calmer messages: no ring, and a goal only if the button on the hill
  // should act on one.
  const say = (title: string, why: string, goal: Goal | null = null) => ({
    goal,
    expected: null,
    title,
    why,
  });
  if (nearest)
    return say(
      t('goals.hill.nearest', { goal: nearest.goal.title }),
      t('goals.hill.nearestWhy', { pct: nearest.pct }),
      nearest.goal,
    );
  // Here nothing is late and nothing has begun, so the first goal in the given order is the one to
  // start with.
  if (open.length) return say(t('goals.hill.start'), t('goals.hill.startWhy'), open[0]);
  return hasReached
    ? say(t('goals.hill.allReached'), t('goals.hill.allReachedWhy'))
    : say(t('goals.empty.title'), t('goals.empty.description'));
}

/**
 * Stays mounted with a null goal and is merely invisible then, so each text that depends on the
 * goal has to cope with null. The figure and its unit appear only for a goal with a metric.
 */
function Celebration({ goal, onClose }: { goal: Goal | null; onClose: () => void }) {
  const metric = readMetric(goal);
  return (
    <CelebrationOverlay
      visible={goal !== null}
      onClose={onClose}
      emoji="🚩"
      title={t('goals.celebrate')}
      subject={goal?.title}
      value={metric ? figure(metric.target) : undefined}
      unit={metric?.unit}
    />
  );
}

/** "Tres en marcha" */
const countInWords = (count: number): string =>
  count === 1
    ? t('goals.under.one')
    : t(count ? 'goals.under.other' : 'goals.under.none', { things: capitalise(countWord(count)) });

/**
 * The three states of the form: an existing goal, a new one, or closed.
 */
type Editing = Goal | 'new' | null;

/** The open goals as flags on a mountain, what to say about them, and the next step of one. */
function Summit({
  embedded,
  open,
  hasReached,
  busyId,
  onPlan,
  onEdit,
  onBreakdown,
}: {
  embedded: boolean;
  open: readonly Goal[];
  hasReached: boolean;
  busyId: string | null;
  onPlan: (goal: Goal) => void;
  onEdit: (goal: Editing) => void;
  onBreakdown: (goal: Goal) => void;
}) {
  // Advice and picture use different sets. Goals that must wait still stand on the mountain, but
  // the text and the button never push them.
  const app = useAppNow();
  const today = useToday();
  const { limits } = useApp();
  const urged = open.filter((goal) => !mustWait(goal, limits));
  // The congratulation for having reached everything needs an empty list of open goals. Without
  // that check it would also appear when the open goals are merely waiting.
  const { goal: told, expected, title, why } = sentenceOf(urged, hasReached && !open.length);
  // Takes the first five in the sorted order of the list; the others are found only in the cards
  // below.
  const onMountain = open.slice(0, MOST_FLAGS).map((goal) => {
    const { pct, onTrack } = paceFor(goal, limits);
    return { id: goal.id, title: goal.title, pct, isLate: onTrack === false };
  });
  const daysLeft = deadlineDaysLeft(told, today);
  // The order of these cases matters. No goal to talk about offers a new one; an overdue goal is
  // offered for completion even if it has a plan; an existing plan is shown before the AI is
  // offered. Dividing needs more than 7 days: with 8 left the button appears, with 7 it doesn't,
  // and without a deadline Infinity lets it through. In the remaining case there is no button.
  const action = !told
    ? { title: t('goals.add'), icon: 'add', press: () => onEdit('new') }
    : isOver(daysLeft)
      ? { title: t('goals.card.complete'), icon: 'checkmark', press: () => toggleGoalDone(app, told.id) }
      : told.plan
        ? { title: t('goals.hill.seePlan'), icon: 'list', press: () => onPlan(told) }
        : hasAI() && (daysLeft ?? Infinity) > LAST_DAYS
          ? { title: t('goals.hill.breakdown'), icon: 'sparkles', press: () => onBreakdown(told) }
          : null;
  return (
    <Hill embedded={embedded} crest={<Mountain goals={onMountain} expected={expected} />}>
      <Words as="displayMedium">{title}</Words>
      <Words as="bodyLarge">{why}</Words>
      {action && (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon={action.icon}
          title={action.title}
          loading={told !== null && busyId === told.id}
          onPress={action.press}
        />
      )}
      {told && isOver(daysLeft) && (
        <PrimaryButton variant="secondary" fullWidth title={t('common.edit')} onPress={() => onEdit(told)} />
      )}
    </Hill>
  );
}

/** The reached goals, and how many of them this year. */
function Reached({ goals, onMore }: { goals: readonly Goal[]; onMore: (goal: Goal) => void }) {
  const today = useToday();
  if (!goals.length) return null;
  // Compares the first four characters of two day keys, the year. A goal without a usable
  // completion date isn't counted, but it is still listed.
  const thisYear = goals.filter(({ completedAt }) =>
    dayOf(completedAt)?.startsWith(today.slice(0, 4)),
  ).length;
  return (
    <>
      <Heading right={thisYear ? t('goals.reachedThisYear', { count: thisYear }) : undefined}>
        {t('goals.reached')}
      </Heading>
      <FlatPanel>
        {goals.map((goal) => (
          <Thing
            key={goal.id}
            done
            icon="checkmark-circle"
            title={goal.title}
            note={goal.completedAt ? t('goals.reachedOn', { day: dayInWords(goal.completedAt) }) : undefined}
            trailing={null}
            onPress={() => onMore(goal)}
          />
        ))}
      </FlatPanel>
    </>
  );
}

/** The texts are functions, so that they follow the language. */
const SPEC = buildGoalRielSpec();

/** Questions from which the AI writes a goal with its plan. */
function Guide({
  visible,
  onClose,
  onSaved,
}: {
  visible: boolean;
  onClose: () => void;
  onSaved: (id: string | null) => void;
}) {
  const app = useAppNow();
  // The guide closes in any case, and without a plan nothing is saved.
  function take(plan: GoalPlan | null, answers: QuestionnaireAnswers) {
    onClose();
    if (!plan) return;
    // The questions yield a title and a deadline but no figures, so the metric fields stay empty.
    // A deadline that can't be turned into a day becomes null, which means none.
    const form = {
      target: null,
      baseline: null,
      current: null,
      unit: '',
      title: textOr(answers.goal),
      deadline: rielDeadlineToYMD(answers.deadline) ?? null,
    };
    // Goal, plan and steps are saved in one call, so the goal never exists without its plan. The
    // id that comes back opens the new card.
    onSaved(saveGoal(app, null, form, { plan, steps: stepsOf(plan) }));
  }

  return (
    <PageSheet visible={visible} onClose={onClose} title={t('goals.ai.title')} bare>
      <QuestionnaireRunner
        name="goal steps"
        spec={SPEC}
        title={t('goals.ai.title')}
        onComplete={take}
        onCancel={onClose}
      />
    </PageSheet>
  );
}

/** The open goals as flags on a mountain, and the list of all goals. */
export function GoalsScreen({ embedded = false }: ScreenProps<'Goals'>) {
  const app = useAppNow();
  const isRead = useLoaded('goals');
  const { goals, limits } = useApp();
  const today = useToday();
  // The memo is needed for more than speed. The check for reached goals compares the open list by
  // identity, and a fresh list on each render would make it set state again and again.
  const { open, reached } = useMemo(() => sortGoals(goals), [goals]);
  const [openId, setOpenId] = useState<string | null>(null);
  // The sheet below gets the goal if this is an object. As typeof null is also 'object', closed
  // passes null on, and 'new' becomes null too; only the visible flag tells them apart.
  const [editing, setEditing] = useState<Editing>(null);
  const [isAsking, setAsking] = useState(false);
  const [celebrated, setCelebrated] = useState<Goal | null>(null);
  const page = useRef<ScrollView>(null);
  // A ref and not state, since a new position needs no new render; it is read only at the moment
  // of scrolling.
  const listAt = useRef(0);
  const { busyId, breakDown } = useBreakdown(({ id }) => setOpenId(id));

  // Celebrates a goal as soon as it is reached, no matter how: by a new percentage, in its form or by its own figures.
  const [wasOpen, setWasOpen] = useState(open);
  // Setting state during render makes React start over at once with the new value, before anything
  // outdated is shown. Storing the new list first is what ends the loop.
  if (wasOpen !== open) {
    setWasOpen(open);
    // Only a goal that was open in the previous list and is reached in this one counts. Goals that
    // were already reached when the data was loaded aren't celebrated, and neither is a deleted
    // one, as it is in neither list. If several arrive together, the first is taken.
    const arrived = reached.find(({ id }) => wasOpen.some((goal) => goal.id === id));
    if (arrived && !mustWait(arrived, limits)) setCelebrated(arrived);
  }

  // Opens the card and scrolls to the heading of the list, not to the card itself.
  function show(goal: Goal) {
    setOpenId(goal.id);
    page.current?.scrollTo({ y: listAt.current, animated: true });
  }
  // The same menu serves open and reached goals. One toggle does both completing and reopening, so
  // only its text and icon depend on the state.
  const more = (goal: Goal) =>
    showOptionSheet({
      title: goal.title,
      icon: 'flag-outline',
      options: [
        { label: t('common.edit'), icon: 'create-outline', onPress: () => setEditing(goal) },
        {
          label: t(isReached(goal) ? 'goals.card.reopen' : 'goals.card.complete'),
          icon: isReached(goal) ? 'refresh' : 'checkmark',
          onPress: () => toggleGoalDone(app, goal.id),
        },
        {
          label: t('common.delete'),
          icon: 'trash-outline',
          tone: 'destructive',
          onPress: () => removeWithUndo(app, goal),
        },
      ],
    });

  // The content waits until the goals have been read, as otherwise the hill would briefly claim
  // that there are none. The sheets stand outside that condition and stay mounted, each with its
  // own visible flag. The embedded variant gets an extra button for a new goal below the list.
  return (
    <Screen
      ref={page}
      embedded={embedded}
      section="herramientas"
      title={t('goals.title')}
      subtitle={goals.length ? countInWords(open.length) : undefined}
      right={<RoundButton icon="add" label={t('goals.new')} onPress={() => setEditing('new')} />}
    >
      {isRead && (
        <>
          <Summit
            embedded={embedded}
            open={open}
            hasReached={reached.some((goal) => !mustWait(goal, limits))}
            busyId={busyId}
            onPlan={show}
            onEdit={setEditing}
            onBreakdown={(goal) => void breakDown(goal)}
          />
          {open.length > 0 && (
            <View
              onLayout={(event) => {
                // Measured on the heading's wrapper and renewed at each layout, so the position
                // stays right when the hill above changes its height.
                listAt.current = event.nativeEvent.layout.y;
              }}
            >
              <Heading>{t('goals.left')}</Heading>
            </View>
          )}
          {open.length > 0 && (
            <Panel>
              {open.map((goal) => (
                <GoalCard
                  key={goal.id}
                  goal={goal}
                  today={today}
                  expanded={goal.id === openId}
                  aiBusy={goal.id === busyId}
                  onToggleExpand={() => setOpenId(goal.id === openId ? null : goal.id)}
                  onToggleDone={() => toggleGoalDone(app, goal.id)}
                  onEdit={() => setEditing(goal)}
                  onMore={() => more(goal)}
                  onBreakdown={() => void breakDown(goal)}
                />
              ))}
            </Panel>
          )}
          {embedded && open.length > 0 && (
            <PrimaryButton
              variant="secondary"
              leadingIcon="add"
              title={t('goals.new')}
              onPress={() => setEditing('new')}
            />
          )}
          {hasAI() && (
            <Remark name={t('goals.ai.guideName')} onPress={() => setAsking(true)}>
              {t('goals.ai.guide')}
            </Remark>
          )}
          <Reached goals={reached} onMore={more} />
          {goals.length > 0 && <ModuleHistory module="goals" />}
        </>
      )}
      <GoalSheet
        visible={editing !== null}
        goal={typeof editing === 'object' ? editing : null}
        onClose={() => setEditing(null)}
      />
      <Guide visible={isAsking} onClose={() => setAsking(false)} onSaved={setOpenId} />
      <Celebration goal={celebrated} onClose={() => setCelebrated(null)} />
    </Screen>
  );
}
