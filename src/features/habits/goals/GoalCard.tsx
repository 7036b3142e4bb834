/*
 * Draws one goal as a list row that unfolds into its details. The pace is worked out once per
 * render and feeds the row's note, its spoken label, the trailing days and the selected progress
 * pill. Progress, ticked steps, saved plans and new habits go straight to the state actions, while
 * expanding, completing, editing and dividing are left to callbacks of the parent, which decides
 * which card is open and which one the AI is busy with. The plan's summary, steps and linked
 * habits appear only if the goal has a plan.
 */
import { StyleSheet, View } from 'react-native';
import { type DayKey, mondayOf } from '#/core/days';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import {
  dayInWords,
  deadlineCaption,
  type GoalPace,
  isToWeighLess,
  metricLabel,
  PROGRESS_PRESETS,
  paceFor,
} from '#/rules/habits/goal';
import { weekOfStep } from '#/rules/habits/goalPlan';
import type { Goal, GoalPlan } from '#/rules/habits/record';
import { hasAI } from '#/services/ai/hasAI';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { showTransferToast } from '#/services/transferToast';
import { saveGoalPlan, setGoalProgress, toggleGoalStep } from '#/state/actions/goals';
import { linkedHabitsToHabits } from '#/state/actions/habits';
import { type AppState, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RowAction, RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { Steps } from '#/ui/time/Steps';

/** "12 días", or a word such as "mañana" if the deadline is near or has passed. */
function Days({ goal, pace, today }: { goal: Goal; pace: GoalPace; today: DayKey }) {
  // Without a deadline there are no days to count, so the percentage takes their place.
  const { daysLeft: left, onTrack } = pace;
  if (left === null) return <Words as="numeric">{t('goals.percent', { pct: pace.pct })}</Words>;
  // Compared with false and not just tested for falsy, so a goal without a verdict on its pace
  // keeps the normal colour.
  const tone = onTrack === false ? ('danger' as const) : undefined;
  // Covers one day left, the deadline day itself and negative counts after it, which read better
  // as words than as a number. From 2 days on the number is shown with its unit.
  if (left < 2)
    return (
      <Words as="h4" tone={tone} style={styles.caption}>
        {deadlineCaption(goal.deadline, today)}
      </Words>
    );
  return (
    <View style={styles.days}>
      <Words as="numeric" tone={tone}>
        {left}
      </Words>
      <Words as="caption" tone={tone ?? 'secondary'}>
        {t('goals.deadline.days', { count: left })}
      </Words>
    </View>
  );
}

/** The steps of the plan, each with its week. */
function PlanSteps({ goal, plan, today }: { goal: Goal; plan: GoalPlan; today: DayKey }) {
  // The hook stays in this component, so a tick below acts on the app object that it returned
  // here.
  const app = useAppNow();
  // A step without a week gives null, which the caller turns into no text. The comparison is
  // between day keys, so "this week" appears only if the step's week is named by its Monday.
  const when = (week: DayKey | null) =>
    week && (week === mondayOf(today) ? t('goals.plan.thisWeek') : dayInWords(week));
  // The position is part of the key because two steps may have the same text, which alone would
  // give React duplicate keys. Steps that are done show no week: the expression becomes false and
  // then undefined.
  return (
    <Steps
      steps={(goal.steps ?? []).map((step, at) => ({
        key: `${at} ${step.text}`,
        title: step.text,
        done: step.done,
        right: (!step.done && when(weekOfStep(step, plan))) || undefined,
        // A step is identified by its position in goal.steps. Filtering or sorting the list before
        // this map would tick the wrong step.
        onTick: () => toggleGoalStep(app, goal.id, at),
      }))}
    />
  );
}

/**
 * Offers the habits that the plan names, all of them with one button. The names are put in lower
 * case only for the sentence; the action receives them as they are in the plan.
 */
function LinkedHabits({ habits }: { habits: readonly string[] }) {
  const app = useAppNow();
  const { ink } = useAccentColours();
  const create = () => showTransferToast(linkedHabitsToHabits(app, habits));
  // This return has to stay below the hooks, because React needs them to run in the same order on
  // each render, also when the list goes from empty to filled.
  if (!habits.length) return null;
  return (
    <View style={styles.helpers}>
      <Icon name="repeat" size={20} color={ink} />
      <Words style={styles.grow}>
        {t('goals.plan.helps', { habit: habits.map((habit) => habit.toLowerCase()).join(', ') })}
      </Words>
      <PrimaryButton
        variant="secondary"
        size="sm"
        title={t(habits.length > 1 ? 'goals.plan.createHabits' : 'goals.plan.createHabit')}
        onPress={create}
      />
    </View>
  );
}

/**
 * Saving returns the id of the stored plan, which the toast's button needs to open the right
 * detail page. The id is captured by the closure, so the button works after the card has been
 * closed.
 */
function savePlan(app: AppState, goal: Goal, plan: GoalPlan): void {
  const planId = saveGoalPlan(app, goal, plan);
  showToast({
    tone: 'success',
    message: t('goals.plan.saved'),
    action: { label: t('goals.plan.see'), onPress: () => navigate('PlanDetail', { planId }) },
  });
}

/** A goal in the list. A tap shows its progress, its plan and the habits that help to reach it. */
export function GoalCard({
  goal,
  today,
  expanded,
  aiBusy,
  onToggleExpand,
  onToggleDone,
  onEdit,
  onMore,
  onBreakdown,
}: {
  goal: Goal;
  today: DayKey;
  expanded: boolean;
  aiBusy: boolean;
  onToggleExpand: () => void;
  onToggleDone: () => void;
  onEdit: () => void;
  onMore: () => void;
  onBreakdown: () => void;
}) {
  const app = useAppNow();
  // The limits of the person go into the pace as well, so the card takes its percentage and label
  // from here and not from the raw progress of the goal.
  const pace = paceFor(goal, app.limits);
  const { plan } = goal;
  // After an eating disorder nothing helps towards "45 kg".
  const mayDivide = hasAI() && !(app.limits.hadEatingDisorder && isToWeighLess(goal));
  // An empty string and not null, so that the filter for the note below can drop it along with an
  // empty metric label.
  const until = goal.deadline ? t('goals.deadline.until', { day: dayInWords(goal.deadline) }) : '';
  // Completing and editing are there for each goal; the AI action and saving the plan are put
  // between them when they apply. While the AI works, its action stays in place with another text
  // and icon, so the row doesn't jump. With a plan already present the same action offers to make
  // a new one.
  const actions: RowAction[] = [
    { title: t('goals.card.complete'), icon: 'checkmark-circle-outline', onPress: onToggleDone },
    ...(mayDivide
      ? [
          {
            title: t(
              aiBusy ? 'goals.hill.thinking' : plan ? 'goals.card.regenerate' : 'goals.card.breakdownAI',
            ),
            icon: aiBusy ? 'hourglass-outline' : 'sparkles-outline',
            onPress: onBreakdown,
          },
        ]
      : []),
    ...(plan
      ? [{ title: t('goals.plan.save'), icon: 'bookmark-outline', onPress: () => savePlan(app, goal, plan) }]
      : []),
    { title: t('common.edit'), icon: 'create-outline', onPress: onEdit },
  ];
  // With neither a metric nor a deadline the joined text is empty and the label of the pace stands
  // in. The spoken label below then leaves the pace out, as it would be read twice. With a
  // deadline alone the note is just the "until" text, with a capital letter.
  const note = capitalise([metricLabel(goal), until].filter(Boolean).join(', ')) || pace.label;
  return (
    <View>
      <Thing
        title={goal.title}
        note={note}
        label={[
          goal.title,
          note,
          t('goals.percent', { pct: pace.pct }),
          note !== pace.label && pace.label,
          deadlineCaption(goal.deadline, today),
        ]
          .filter(Boolean)
          .join(', ')}
        expanded={expanded}
        onPress={onToggleExpand}
        onLongPress={onMore}
        trailing={<Days goal={goal} pace={pace} today={today} />}
        style={styles.row}
      />
      {expanded && (
        <View style={styles.open}>
          <View style={styles.column}>
            <PillChoice
              spread
              label={t('goals.a11y.adjustProgress')}
              options={PROGRESS_PRESETS.map((pct) => ({
                key: pct as number,
                label: t('goals.percent', { pct }),
                spoken: t('goals.a11y.setProgressPercent', { pct }),
              }))}
              value={pace.pct}
              onChange={(pct) => setGoalProgress(app, goal.id, pct)}
            />
            {plan?.summary ? <Words tone="secondary">{plan.summary}</Words> : null}
          </View>
          {plan && <PlanSteps goal={goal} plan={plan} today={today} />}
          {plan && <LinkedHabits habits={plan.linkedHabits} />}
          <RowActions actions={actions} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 10 },
  days: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  caption: { maxWidth: 110, textAlign: 'right' },
  open: { gap: spacing.md, paddingTop: spacing.xs, paddingBottom: spacing.sm },
  column: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
  helpers: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: spacing.cardPad },
  grow: { flex: 1 },
});
