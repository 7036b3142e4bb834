/*
 * Shows a strength plan to read: the trained muscles, today's session opened, the following
 * sessions folded, and advice for the goal. The plan is split into today and next, and each
 * session becomes a row that unfolds into muscle blocks and then exercises. Sets, repetitions and
 * rest belong to the block, so the exercises of one block show the same numbers. Nothing here
 * changes the plan: the buttons for the muscles hand over to the caller, and the only state is
 * which rows and explanations are open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { oneOf, own } from '#/core/read';
import { facts } from '#/core/text';
import { MUSCLE_NAMES, type MuscleGroupId } from '#/data/body/muscles';
import { tipsFor } from '#/data/training/coaching';
import { DEFAULT_GOAL, GOALS, type GoalKey } from '#/data/training/plans';
import { isEN } from '#/i18n/language';
import { type Pair, pick, pickText } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { focusLabelFor } from '#/rules/training/engine';
import { type PlannedSession, sessionsFrom } from '#/rules/training/planWeek';
import type { PlanBlock, PlanExercise, WorkoutPlan } from '#/rules/training/record';
import { openExerciseDemo } from '#/services/training/tips';
import { spacing } from '#/theme/tokens';
import { BodyMuscleSelector } from '#/ui/body/BodyMuscleSelector';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Fold } from '#/ui/surfaces/Fold';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/**
 * Keyed by the plan's own split type, so a new split doesn't compile until it has a label in both
 * languages.
 */
const SPLITS: Readonly<Record<WorkoutPlan['split'], Pair>> = {
  fullbody: { es: 'Cuerpo completo', en: 'Full body' },
  upperlower: { es: 'Tren superior / inferior', en: 'Upper / Lower' },
  ppl: { es: 'Empuje · Tirón · Pierna', en: 'Push · Pull · Legs' },
};

/**
 * The cast doesn't check anything: a group without an entry in the table is shown as its raw id
 * instead of leaving the title empty.
 */
const muscleName = (group: string): string => {
  const name = own(MUSCLE_NAMES, group as MuscleGroupId);
  return name ? pickText(name) : group;
};

/**
 * The exercise brings its name and reason, the block its numbers. With 3 sets and reps "8-12" the
 * line starts with "3 × 8-12"; with 0 sets it starts with "8-12" alone.
 */
function ExerciseRow({ exercise, block }: { exercise: PlanExercise; block: PlanBlock }) {
  const [isOpen, setOpen] = useState(false);
  const name = pick(exercise.name, exercise.name_en);
  // Only a null or missing English reason is replaced by the Spanish one. If the chosen text is
  // empty, the button that unfolds it is left out.
  const why = pickText({ es: exercise.why, en: exercise.why_en ?? exercise.why });
  const { setsPerSession: sets, reps, rir, restSec } = block;
  return (
    <View style={styles.exercise}>
      <View style={styles.line}>
        <Words as="h4" style={styles.grow}>
          {name}
        </Words>
        <PillButton
          icon="logo-youtube"
          title={t('exercise.plan.demo')}
          label={t('exercise.plan.demoA11y', { name })}
          onPress={() => void openExerciseDemo(name)}
        />
      </View>
      <Words as="bodySmall" tone="secondary">
        {facts(
          sets && reps ? `${sets} × ${reps}` : reps,
          rir && `RIR ${rir}`,
          restSec > 0 && t('exercise.plan.rest', { restSec }),
        )}
      </Words>
      {why ? (
        <ScalePressable
          onPress={() => setOpen(!isOpen)}
          aria-expanded={isOpen}
          accessibilityLabel={t('exercise.plan.why')}
          style={styles.why}
        >
          <Words as="caption" tone="secondary">
            {isOpen ? why : t('exercise.plan.whyShort')}
          </Words>
          {!isOpen && <Icon name="chevron-down" size={14} />}
        </ScalePressable>
      ) : null}
    </View>
  );
}

/** A training session as a row. Expanded, it shows the exercises by muscle. */
function SessionRow({ session, startsOpen = false }: { session: PlannedSession; startsOpen?: boolean }) {
  // startsOpen is read only when the row mounts; later taps own the state. Today's row is keyed by
  // its day, so a session of another day mounts anew and starts open, whatever was done to the
  // earlier row.
  const [isOpen, setOpen] = useState(startsOpen);
  const { label } = DAYS[session.weekday]!;
  // The list of short names starts one day earlier than DAYS, hence the shift: weekday 0 reads
  // index 1, and weekday 6 wraps round to index 0.
  const short = weekdays('short')[(session.weekday + 1) % 7];
  // An empty label falls back to the general word for a session, so the row keeps a title.
  const focus = focusLabelFor(session.focus, isEN()) || t('exercise.plan.session');
  // A session may have no blocks. It is then noted as light, and unfolds to a sentence instead of
  // an empty inset.
  const count = session.blocks.length;
  const groups = count ? t('exercise.plan.groups', { count }) : t('exercise.plan.light');
  return (
    <View>
      <Thing
        leading={
          <Words as="h4" style={styles.day}>
            {short}
          </Words>
        }
        title={focus}
        note={`${label} · ${groups}`}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} />}
      />
      {isOpen && (
        <Inset style={styles.open}>
          {count ? (
            session.blocks.map((block) => (
              <View key={block.group} style={styles.block}>
                <View style={styles.line}>
                  <Words as="h4" style={styles.grow}>
                    {muscleName(block.group)}
                  </Words>
                  <Words as="caption" tone="secondary">
                    {t('exercise.sets', { count: block.setsPerSession })}
                  </Words>
                </View>
                {block.exercises.map((exercise) => (
                  <ExerciseRow key={exercise.name} exercise={exercise} block={block} />
                ))}
              </View>
            ))
          ) : (
            <Words tone="secondary">{t('exercise.plan.noMuscles')}</Words>
          )}
        </Inset>
      )}
    </View>
  );
}

/** A strength training plan: its muscles, today's session, the next ones, and general advice. */
export function TrainingPlanSection({
  plan,
  selectedGroups,
  onEditMuscles,
}: {
  plan: WorkoutPlan | null;
  /**
   * Passed to the body figure without a change handler; choosing other muscles goes through
   * onEditMuscles.
   */
  selectedGroups: readonly string[];
  onEditMuscles: () => void;
}) {
  // The result isn't used, and sessionsFrom below is given no date. As a hook, the call has to
  // stay above the early return, so that it runs on each render with or without a plan.
  useToday();
  const { today, next } = sessionsFrom(plan);
  // Covers both a missing plan and one without sessions. Below this point the plan is known to
  // exist, which the headings rely on. sessionsFrom runs before the check, so it must accept null.
  if (!plan?.sessions.length) {
    return (
      <View style={styles.column}>
        <Words as="h3">{t('exercise.plan.empty')}</Words>
        <Words tone="secondary">{t('exercise.plan.emptyWhy')}</Words>
        <PrimaryButton
          variant="secondary"
          leadingIcon="body-outline"
          title={t('exercise.plan.choose')}
          onPress={onEditMuscles}
        />
      </View>
    );
  }
  // The stored key is compared with the goals that exist, with DEFAULT_GOAL as the fallback, so
  // the advice is looked up by a known goal. The cast is needed because Object.keys is typed as
  // plain strings.
  const goal = oneOf(plan.goalKey, Object.keys(GOALS) as GoalKey[], DEFAULT_GOAL);
  return (
    <>
      <Heading
        right={t('exercise.plan.daysAWeek', { days: plan.daysPerWeek })}
        note={pickText(SPLITS[plan.split])}
      >
        {pick(plan.goal, plan.goalEn)}
      </Heading>
      <Panel>
        <Inset>
          <Words as="h4">{t('exercise.plan.focus')}</Words>
          <BodyMuscleSelector selected={selectedGroups} />
          <PrimaryButton variant="secondary" title={t('exercise.plan.adjust')} onPress={onEditMuscles} />
        </Inset>
      </Panel>
      <Heading>{t('exercise.plan.today')}</Heading>
      <Panel>
        {today ? (
          <SessionRow key={today.day} session={today} startsOpen />
        ) : (
          <Thing icon="bed-outline" title={t('exercise.plan.restDay')} note={t('exercise.plan.restWhy')} />
        )}
      </Panel>
      {next.length > 0 && (
        <>
          <Heading>{t('exercise.plan.others')}</Heading>
          <Panel>
            {next.map((session) => (
              <SessionRow key={session.day} session={session} />
            ))}
          </Panel>
        </>
      )}
      <Fold title={t('exercise.plan.tips')}>
        {tipsFor(goal).map(({ icon, ...text }) => (
          <View key={text.en} style={[styles.column, styles.tip]}>
            <Icon name={icon} size={20} />
            <Words as="bodySmall" tone="secondary" style={styles.grow}>
              {pickText(text)}
            </Words>
          </View>
        ))}
      </Fold>
    </>
  );
}

/**
 * The fixed width of day lines up the titles of the session rows, however long the short weekday
 * is. grow lets the text take the free width, which pushes a button or a set count to the right
 * edge.
 */
const styles = StyleSheet.create({
  column: { paddingHorizontal: spacing.cardPad, gap: spacing.sm },
  tip: { flexDirection: 'row', gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
  day: { width: 32 },
  open: { gap: spacing.lg, paddingTop: 0 },
  block: { gap: spacing.sm },
  exercise: { gap: 2 },
  why: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 32 },
});
