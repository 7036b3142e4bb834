/*
 * Shows today's workout as one line of text and, when expanded, the exercise screen with a button
 * that opens the muscle sheet. State comes from useApp, and the component itself only remembers
 * whether the sheet is open. A choice made in the sheet travels through apply, which asks before
 * it replaces an existing week, then hands the choice to trainMuscles and offers an undo. A
 * resting user, as told by useExertion, still gets the screen, but neither the button nor the
 * tips.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WEEKDAYS, weekdayKey } from '#/core/days';
import { oneOf } from '#/core/read';
import { facts } from '#/core/text';
import { tipsFor } from '#/data/training/coaching';
import { DEFAULT_GOAL, GOALS, type GoalKey } from '#/data/training/plans';
import { pickText } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { isWorkoutDone, workoutOn } from '#/rules/training/day';
import { tripOn } from '#/rules/travel/away';
import { tripNameOn } from '#/rules/travel/route';
import { chooseOption } from '#/services/optionSheet';
import { trainMuscles } from '#/state/actions/plan';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useExertion } from '#/ui/body/useExertion';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { createCode } from '#/ui/code';
import { Fold } from '#/ui/surfaces/Fold';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { MuscleAdjustSheet } from './MuscleAdjustSheet';

/**
 * The import sits inside a function, so the screen's module is requested when that function is
 * called and not when this module loads. The then picks the named export out of the module object.
 */
const screen = createCode(() => import('./ExerciseScreen').then((m) => m.ExerciseScreen));

/** Tips for all workouts with this goal. */
function Tips({ goalKey }: { goalKey: string }) {
  const { limits } = useApp();
  // The goal arrives as a plain string, so it is checked against the keys of GOALS, with
  // DEFAULT_GOAL to fall back on, before tipsFor gets it.
  const goal = oneOf(goalKey, Object.keys(GOALS) as GoalKey[], DEFAULT_GOAL);
  // Taking the icon out of each tip leaves its texts by language, which is what pickText needs.
  // The English text doubles as the React key, so two tips must not share the same one.
  return (
    <Fold title={t('exercise.plan.tips')}>
      {tipsFor(goal, limits).map(({ icon, ...text }) => (
        <View key={text.en} style={styles.tip}>
          <Icon name={icon} size={20} />
          <Words as="bodySmall" tone="secondary" style={styles.grow}>
            {pickText(text)}
          </Words>
        </View>
      ))}
    </Fold>
  );
}

const COLOR = SECTION_ACCENTS.miplan.light;
/**
 * Stands in for a missing list. It is spread into new arrays before the sheet gets it, so this
 * shared one is never handed out itself.
 */
const NOTHING: readonly string[] = [];

/** Today's workout. Expanded, it shows the whole week, which can be planned again for other muscles. */
export function ExerciseWidget() {
  const app = useApp();
  const { exerciseToTell: exercise, miplanIntake, profile } = app;
  const { ink } = useAccentColours(COLOR);
  const today = useToday();
  const [isAdjusting, setAdjusting] = useState(false);
  // A day without an entry counts as rest, so a week of nothing but rest days is treated like no
  // week at all: the button then offers to choose muscles, and apply asks nothing.
  const hasWeek = WEEKDAYS.some((day) => (app.exercise[day]?.type ?? 'rest') !== 'rest');
  const workout = workoutOn(exercise, today);
  const isDue = (workout?.type ?? 'rest') !== 'rest';
  const trip = tripOn(app.trips, today);
  const { isResting } = useExertion();
  // The first case that fits wins, so the order matters. A workout already done on a trip day
  // still reads as done, while one not yet done gives way to the name of the trip. Resting comes
  // before all else, even before the hint that there is no week.
  const glance = () => {
    if (isResting) return t('therapy.blocked.title');
    if (!hasWeek) return t('exercise.widget.empty');
    if (isDue && isWorkoutDone(exercise, weekdayKey(today))) return t('exercise.hill.done');
    // On a trip nobody is expected to train.
    if (trip) return tripNameOn(trip, today);
    if (!isDue) return t('exercise.hill.rest');
    // The exclamation marks hold because isDue is true only if there is a workout with a type
    // other than rest. An empty focus falls back to the translated type.
    return facts(
      workout!.focus || tx(`exercise.type.${workout!.type}`),
      workout!.duration && t('exercise.minutes', { count: workout!.duration }),
    );
  };

  async function apply(choice: { targetMuscles: string[]; equipment: string[] }): Promise<void> {
    // Without a week there is nothing to lose, so the question is skipped. Otherwise the await
    // holds everything back until the option sheet is answered, and only a truthy answer goes on
    // to trainMuscles.
    const agreed =
      !hasWeek ||
      (await chooseOption({
        title: t('exercise.muscleSheet.replace'),
        message: t('exercise.muscleSheet.replaceWhy'),
        icon: 'barbell-outline',
        options: [{ label: t('exercise.muscleSheet.replaceYes'), tone: 'primary', value: true }],
      }));
    // The undo is offered only when trainMuscles returns something truthy, and that result is what
    // withUndo receives. A refusal leaves take falsy, so nothing is changed and no message
    // appears.
    const take = agreed && (await trainMuscles(app, choice));
    if (take) withUndo(app, t('exercise.loadSuggested.done'), take);
  }

  // One element for two places: above the screen while there is no week, so that choosing muscles
  // comes first, and below it once a week exists.
  const muscles = (
    <PrimaryButton
      variant="secondary"
      leadingIcon="body-outline"
      title={t(hasWeek ? 'exercise.plan.adjust' : 'exercise.plan.choose')}
      onPress={() => setAdjusting(true)}
      style={styles.button}
    />
  );
  return (
    <WidgetShell
      iconName="barbell"
      color={COLOR}
      title={t('exercise.widget.title')}
      subtitle={t('exercise.widget.subtitle')}
      renderExpanded={
        <View style={styles.open}>
          {!hasWeek && !isResting && muscles}
          <ExpandedScreen code={screen} />
          {hasWeek && !isResting && muscles}
          {app.trainingPlan && !isResting && <Tips goalKey={app.trainingPlan.goalKey} />}
          <MuscleAdjustSheet
            visible={isAdjusting}
            initial={{
              targetMuscles: [...(miplanIntake?.targetMuscles ?? NOTHING)],
              equipment: [...(profile?.equipment ?? miplanIntake?.equipment ?? NOTHING)],
            }}
            onApply={(choice) => void apply(choice)}
            onClose={() => setAdjusting(false)}
          />
        </View>
      }
    >
      <Words color={hasWeek ? ink : undefined} tone={hasWeek ? undefined : 'secondary'}>
        {glance()}
      </Words>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  open: { gap: spacing.md, paddingTop: spacing.md },
  tip: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  grow: { flex: 1 },
  button: { alignSelf: 'flex-start' },
});
