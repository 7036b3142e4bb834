import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, dayKey, dayOf, type WeekdayKey, weekdayKey } from '#/core/days';
import { capitalise, facts, fold, withinSentence } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { onDay } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { t, tx } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { isImperial, weightUnit } from '#/i18n/units';
import { PLAN_KINDS, plansByKind } from '#/rules/plan/saved';
import { sparedRegions, trainingAdjustments } from '#/rules/therapy/bodyCare';
import { withoutSaid, withSaid } from '#/rules/therapy/injuries';
import { regionWord } from '#/rules/therapy/names';
import type { ActivityLogEntry } from '#/rules/today/record';
import {
  isWorkoutDone,
  nextWorkout,
  resumedWeek,
  trainedDays,
  USUAL_MINUTES,
  usualDay,
  withCardioOf,
} from '#/rules/training/day';
import { exerciseNames } from '#/rules/training/energy';
import { readEquipment } from '#/rules/training/equipment';
import { loadDisplay } from '#/rules/training/exercise';
import type { WorkoutSession } from '#/rules/training/record';
import { isBegun, isUnderway, startSession } from '#/rules/training/session';
import { isLeftOut, notFor, sparingOwn } from '#/rules/training/spare';
import { workoutStreak } from '#/rules/training/streak';
import { strengthScore } from '#/rules/training/strength';
import { buildSuggestedPlan } from '#/rules/training/suggestedWeek';
import { trainerPlanToWeek } from '#/rules/training/trainerWeek';
import { muscleGroupsFor, weeklyMuscleVolume } from '#/rules/training/volume';
import { hasAI } from '#/services/ai/hasAI';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { bodyCare } from '#/services/therapy/store';
import { showToast } from '#/services/toast';
import { workoutDraft } from '#/services/training/draft';
import { whatToTrain } from '#/state/actions/clearance';
import { type NewRecord, removeWorkout, replaceTrainingWeek, saveWorkout } from '#/state/actions/training';
import { toggleWorkout } from '#/state/actions/workoutTick';
import { type AppState, useApp, useAppNow, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { SeeSomebody } from '#/ui/body/SeeSomebody';
import { useExertion } from '#/ui/body/useExertion';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable, spokenParts } from '#/ui/buttons/ScalePressable';
import { weekLetters } from '#/ui/charts/Streak';
import { Tick } from '#/ui/choices/Tick';
import { SavedPlanRow } from '#/ui/lists/SavedPlanRow';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { CelebrationOverlay, LifterFigure } from '#/ui/sheets/CelebrationOverlay';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Column } from '#/ui/text/Column';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { DaySheet } from './DaySheet';
import { MusclesLit } from './MusclesLit';
import { StrengthScoreCard, WeeklyVolumeCard } from './Strength';
import { buildTrainerSpec, type Trained } from './trainerSpec';
import { WorkoutSheet } from './WorkoutSheet';

const NOTHING: readonly string[] = [];

/** The week's plan and statistics. They are only computed again when the plan, the log or the day changes. */
function useWeek() {
  const { exercise, workoutLog, profile } = useApp();
  const today = useToday();
  const weekday = weekdayKey(today);
  const days = DAYS.map(({ key, label }, at) => {
    const plan = exercise[key];
    return {
      key,
      label,
      letter: weekLetters()[at] ?? '',
      plan,
      isToday: key === weekday,
      isRest: plan?.type === 'rest',
      isDone: Boolean(plan) && isWorkoutDone(exercise, key, today),
    };
  });
  const planned = days.filter(({ plan, isRest }) => plan && !isRest);
  // A week whose only workout rests for a day isn't a free one: another week would replace it.
  const isFree = days.every(
    ({ plan }) => (plan?.type ?? 'rest') === 'rest' && (usualDay(plan)?.type ?? 'rest') === 'rest',
  );
  const analysis = useMemo(
    () => ({
      volume: weeklyMuscleVolume(workoutLog, { today }),
      score: strengthScore(workoutLog, { bodyKg: Number(profile?.weightKg) || 0, today }),
      trained: [...new Set(workoutLog.slice(0, 400).map(({ date }) => dayOf(date) ?? ''))],
    }),
    [workoutLog, profile?.weightKg, today],
  );
  const streak = workoutStreak(
    [...analysis.trained, ...trainedDays([], exercise)].filter((day) => day !== ''),
    planned.map((day) => days.indexOf(day)),
    today,
  );
  return { days, planned, isFree, today: days.find(({ isToday }) => isToday)!, streak, ...analysis };
}

type Day = ReturnType<typeof useWeek>['days'][number];

function DayRow({ day, onOpen, onStart }: { day: Day; onOpen: () => void; onStart: () => void }) {
  const app = useAppNow();
  const { ink } = useAccentColours();
  const { key, label, letter, plan, isToday, isRest, isDone } = day;
  const kind = plan ? tx(`exercise.type.${plan.type}`, { defaultValue: '' }) : '';
  const title = plan ? plan.focus || kind : t('exercise.day.tapToAdd');
  const note =
    plan && !isRest
      ? facts(
          plan.focus ? kind : '',
          plan.duration ? t('exercise.minutes', { count: plan.duration }) : '',
          plan.onlyOn && withinSentence(t('exercise.once.only', { day: onDay(plan.onlyOn) })),
        )
      : '';
  const starts = plan && !isRest && !isDone;
  const parts = spokenParts(
    {
      accessibilityLabel: [label, title, note].filter(Boolean).join(', '),
      accessibilityHint: starts ? t('exercise.day.startHint') : t('exercise.day.editHint', { day: label }),
    },
    Boolean(plan),
  );
  return (
    <ScalePressable
      {...parts.row}
      onPress={starts ? onStart : onOpen}
      onLongPress={onOpen}
      scaleTo={0.99}
      style={styles.day}
    >
      <Column as="h4" width={24} color={isToday ? ink : undefined} tone={isToday ? undefined : 'secondary'}>
        {letter}
      </Column>
      <View {...parts.words} style={styles.grow}>
        <Words as="h4" tone={isDone || isRest || !plan ? 'secondary' : undefined}>
          {title}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      {plan && (
        <View style={styles.ends}>
          {isRest ? null : (
            <RoundButton
              icon="pencil"
              size={16}
              label={t('exercise.day.editHint', { day: label })}
              onPress={onOpen}
            />
          )}
          {/* Rest is nothing to tick. A tick that is there is of a workout, trained before the week changed. */}
          {isRest && !isDone ? null : (
            <Tick
              size={32}
              done={isDone}
              label={t('exercise.day.markCompletedA11y', { day: label })}
              onPress={() => toggleWorkout(app, key)}
            />
          )}
        </View>
      )}
    </ScalePressable>
  );
}

/** The muscles trained this week and those of today's workout, and the button that starts it. */
function TodayHill({
  week,
  onStart,
  onResume,
  embedded,
}: {
  week: ReturnType<typeof useWeek>;
  onStart: (day: WeekdayKey) => void;
  onResume: (() => void) | null;
  embedded: boolean;
}) {
  const app = useAppNow();
  const { exercise, profile, toldOfBody, limits } = useApp();
  const { once } = useOnce();
  const { today, days, isFree, volume } = week;
  const { plan, isRest, isDone } = today;
  const isDue = Boolean(plan) && !isRest && !isDone;
  const care = useStored(bodyCare);
  const spared = trainingAdjustments(care, toldOfBody);
  const muscles = isDue
    ? [
        ...new Set(
          [...exerciseNames(plan!), plan!.focus ?? '']
            .filter((name) => !isLeftOut(name, spared))
            .flatMap(muscleGroupsFor),
        ),
      ]
    : NOTHING;
  const nextKey = nextWorkout(exercise);
  const next = days.find(({ key }) => key === nextKey);
  const nextWords = next
    ? t('exercise.hill.next', {
        day: next.key === weekdayKey(addDays(dayKey(), 1)) ? t('common.tomorrow') : capitalise(next.label),
        focus: (next.plan?.focus || tx(`exercise.type.${next.plan?.type}`)).toLowerCase(),
      })
    : '';
  const title = isFree
    ? t('exercise.hill.empty')
    : isDue
      ? muscles.length
        ? t('exercise.hill.today', {
            muscles: listed(muscles.map((group) => tx(`exercise.muscles.${fold(group)}`))),
          })
        : t('exercise.hill.focus', {
            focus: (plan!.focus || tx(`exercise.type.${plan!.type}`)).toLowerCase(),
          })
      : t(isDone || week.trained.includes(dayKey()) ? 'exercise.hill.done' : 'exercise.hill.rest');
  const isTooMuch = notFor({
    care,
    told: toldOfBody,
    limits,
    age: profile?.age,
    isBeginner: (profile?.trainingExperience ?? 'beginner') === 'beginner',
  });
  const suggest = () =>
    withUndo(app, t('exercise.loadSuggested.done'), () =>
      replaceTrainingWeek(app, buildSuggestedPlan(spared.avoidGroups, app.mayWalk, isTooMuch)),
    );
  return (
    <Hill embedded={embedded}>
      <Words as="displayMedium">{title}</Words>
      <Words as="bodyLarge">
        {isFree
          ? t('exercise.hill.emptyWhy')
          : isDue
            ? volume.length
              ? t('exercise.hill.worked')
              : ''
            : nextWords}
      </Words>
      <MusclesLit volume={volume} today={muscles} gender={profile?.sex === 'm' ? 'male' : 'female'} />
      {onResume ? (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="play"
          title={t('exercise.hill.resume')}
          onPress={onResume}
        />
      ) : isFree ? (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="barbell"
          title={t('exercise.loadSuggested.cta')}
          onPress={() => once(suggest)}
        />
      ) : isDue ? (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="play"
          title={t('exercise.hill.start', {
            time: t('exercise.minutes', { count: plan!.duration || USUAL_MINUTES }),
          })}
          onPress={() => once(() => onStart(today.key))}
        />
      ) : null}
    </Hill>
  );
}

const removalOf = (app: AppState, { kind, ref }: ActivityLogEntry) =>
  kind === 'exercise.session' && ref
    ? () => withUndo(app, t('exercise.session.removed'), () => removeWorkout(app, ref))
    : undefined;

/** The three newest saved plans, and a link to all. */
function SavedPlans() {
  const { savedPlans } = useApp();
  const plans = plansByKind(savedPlans, PLAN_KINDS.EXERCISE);
  if (!plans.length) return null;
  return (
    <>
      <Heading
        right={plans.length}
        onPress={() => navigate('PlanHistory', { kind: PLAN_KINDS.EXERCISE, title: t('plans.savedSection') })}
      >
        {t('plans.savedSection')}
      </Heading>
      <Panel plain>
        {plans.slice(0, 3).map((plan) => (
          <SavedPlanRow key={plan.id} plan={plan} />
        ))}
      </Panel>
    </>
  );
}

/**
 * Whether to continue an unfinished workout or start a new one. If it belongs to another day, or is older, the user
 * decides.
 */
async function whichWorkout(weekday: string): Promise<'old' | 'new' | null> {
  const waiting = (await workoutDraft.get())?.session;
  if (!waiting || !isBegun(waiting)) return 'new';
  if (waiting.dayKey === weekday && isUnderway(waiting)) return 'old';
  const wanted = await chooseOption({
    title: t('exercise.session.waiting', { focus: waiting.focus || t('exercise.session.title') }),
    options: [
      { label: t('exercise.hill.resume'), icon: 'play', tone: 'primary', value: 'old' as const },
      {
        label: t('exercise.session.begin'),
        icon: 'trash-outline',
        tone: 'destructive',
        value: 'new' as const,
      },
    ],
  });
  // What is trained today belongs to today, whenever it was begun.
  if (wanted === 'old' && !isUnderway(waiting)) {
    const date = new Date().toISOString();
    await workoutDraft.set((draft) => draft && { ...draft, session: { ...draft.session, date } });
  }
  return wanted;
}

/** The questions of the trainer, who writes a new week from the answers. */
function TrainerSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const equipment = readEquipment(app.profile?.equipment);
  const { keepsWeight } = app.limits;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is a new one each time, so its content is compared
  const spec = useMemo(
    () => buildTrainerSpec({ equipmentInit: equipment, keepsWeight }),
    [equipment.join(), keepsWeight],
  );

  function take(trained: Trained | null) {
    if (!trained) return;
    const { plan, equipment: tools, place, injury } = trained;
    const known = app.toldOfBody.injuries ?? [];
    app.setProfile({
      ...(tools.length && { equipment: tools }),
      injuries: injury ? withSaid(known, injury) : withoutSaid(known),
    });
    const written = trainerPlanToWeek(plan, { equipment: tools, place });
    withUndo(app, t('exercise.newWeek'), () =>
      // The trainer writes strength. Whoever runs goes on running, unless something hurts.
      replaceTrainingWeek(app, injury ? written : withCardioOf(resumedWeek(app.exercise), written)),
    );
    onClose();
  }

  return (
    <PageSheet visible={visible} onClose={onClose} title={t('exercise.trainerRiel.title')} bare>
      <QuestionnaireRunner
        name="trainer"
        spec={spec}
        title={t('exercise.trainerRiel.title')}
        initialAnswers={{
          equipment,
          days: app.profile?.trainingDays ? String(app.profile.trainingDays) : null,
          experience: app.profile?.trainingExperience ?? null,
        }}
        onComplete={take}
        onCancel={onClose}
        instead={
          routeVisible('AIWizard') && (
            <Remark
              icon="reader-outline"
              onPress={() => {
                onClose();
                navigate('AIWizard', { wizardKey: 'exercise' });
              }}
            >
              {t('exercise.trainerRiel.toRead')}
            </Remark>
          )
        }
      />
    </PageSheet>
  );
}

/** Celebrates the records of the workout that was just saved. */
function Records({ records, onClose }: { records: readonly NewRecord[]; onClose: () => void }) {
  const { profile, limits } = useApp();
  const units = isImperial(profile?.units) ? 'imperial' : 'metric';
  const load = (kg: number) => `${figure(loadDisplay(kg, units), 0)} ${weightUnit(units)}`;
  const said = ({ name, prevKg, newKg }: NewRecord) =>
    `${name}: ${prevKg ? `${load(prevKg)} → ` : ''}${load(newKg)}`;
  const [first, ...others] = records;
  const isFirstMark = first?.prevKg === null;
  return (
    <CelebrationOverlay
      visible={records.length > 0}
      onClose={onClose}
      figure={<LifterFigure />}
      title={t(
        isFirstMark
          ? 'exercise.records.first'
          : records.length > 1
            ? 'exercise.records.titleMany'
            : 'exercise.records.title',
      )}
      subject={first?.name}
      value={first && figure(loadDisplay(first.newKg, units), 0)}
      unit={weightUnit(units)}
      details={[
        ...(first?.prevKg ? [`${load(first.prevKg)} → ${load(first.newKg)}`] : []),
        ...others.map(said),
      ]}
      message={t(
        isFirstMark
          ? 'exercise.records.firstMessage'
          : limits.mustGoGently
            ? 'exercise.records.gentle'
            : 'exercise.records.message',
      )}
    />
  );
}

/** It belongs to no day of the plan, so today's workout stays to be done. */
const walkOf = (duration: number) => ({ type: 'cardio', focus: t('exercise.session.walk'), duration });

/** The training week, today's workout, and the progress in strength. */
export function ExerciseScreen({ route, embedded = false }: ScreenProps<'Exercise'>) {
  const app = useApp();
  const { profile, exercise } = app;
  const isRead = useLoaded('exercise', 'workoutLog');
  const week = useWeek();
  const draft = useStored(workoutDraft);
  const care = useStored(bodyCare);
  const spared = sparedRegions(care).map(regionWord);
  const { isResting } = useExertion();
  // No row of workouts to keep up for whom nobody should urge to one more.
  const streak = app.limits.mustNotMoveMore ? 0 : week.streak;
  const hasTrainer = hasAI() && !isResting;
  const [isTraining, setTraining] = useState(false);
  const [openDay, setOpenDay] = useState<WeekdayKey | null>(null);
  const [isAsking, setAsking] = useState(false);
  const [records, setRecords] = useState<NewRecord[]>([]);

  async function start(weekday: WeekdayKey) {
    if (isResting) return navigate('Therapy');
    const day = exercise[weekday];
    const planned = startSession(day, { dayKey: weekday });
    const session = sparingOwn(planned, care, app.toldOfBody);
    if (planned.entries.length && !session.entries.length) {
      return showToast({
        tone: 'warn',
        title: t('exercise.session.sparedTitle'),
        message: t('exercise.session.sparedBody', { regions: listed(spared) }),
      });
    }
    if (!session.entries.length) {
      showToast({
        tone: 'warn',
        title: t('exercise.session.emptyTitle'),
        message: t('exercise.session.emptyBody'),
      });
      return setOpenDay(weekday);
    }
    setOpenDay(null);
    const chosen = await whatToTrain(app, session);
    if (chosen === 'walk') await begin(startSession(walkOf(20)), 'walk');
    else if (chosen) await begin(session, day?.type ?? 'gym');
  }

  async function begin(session: WorkoutSession, dayType: string) {
    const wanted = await whichWorkout(session.dayKey);
    if (!wanted) return;
    if (wanted === 'new') {
      void workoutDraft.set({
        session: {
          ...session,
          // A workout with a planned duration, such as a walk, needs no clock. The user ticks it afterwards.
          ...(!session.isTimed && { startedAtMs: Date.now() }),
          dayType,
        },
      });
    }
    setTraining(true);
  }

  const isWalk = route?.params?.type === 'walk';
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the screen is opened for a walk
  useEffect(() => {
    if (isWalk && isRead) void begin(startSession(walkOf(30)), 'walk');
  }, [isWalk, isRead]);

  // My Plan has prepared a gentle workout and opens it here.
  const gentle = route?.params?.type === 'gentle' ? route.params : null;
  useEffect(() => {
    if (gentle && isRead) void workoutDraft.get().then((waiting) => waiting && setTraining(true));
  }, [gentle, isRead]);

  function finish(session: WorkoutSession) {
    const found = saveWorkout(app, session);
    setTraining(false);
    void workoutDraft.set(null);
    if (!found) return;
    const beaten = found.filter(({ prevKg }) => prevKg !== null);
    if (found.length) setRecords((beaten.length ? beaten : found).slice(0, 4));
    else
      showToast({
        tone: 'success',
        title: t('exercise.session.savedTitle'),
        message: t('exercise.session.savedBody'),
      });
  }

  const doneDays = week.days.filter(({ isDone }) => isDone);
  const row = (day: Day) => (
    <DayRow key={day.key} day={day} onOpen={() => setOpenDay(day.key)} onStart={() => start(day.key)} />
  );
  return (
    <Screen
      embedded={embedded}
      title={t('exercise.title')}
      subtitle={week.planned.length ? t('exercise.plannedDays', { count: week.planned.length }) : undefined}
      right={
        hasTrainer && (
          <RoundButton
            icon="sparkles-outline"
            label={t('exercise.ai.eyebrow')}
            onPress={() => setAsking(true)}
          />
        )
      }
    >
      {isRead && (
        <>
          {isResting ? (
            <SeeSomebody />
          ) : (
            <TodayHill
              week={week}
              embedded={embedded}
              onStart={start}
              onResume={isUnderway(draft?.session) ? () => setTraining(true) : null}
            />
          )}
          {app.limits.mustGoGently && !isResting && !week.isFree && (
            <Remark icon="medkit-outline">{t('exercise.session.gentle')}</Remark>
          )}
          <Heading right={streak ? t('exercise.streak', { count: streak }) : undefined}>
            {t('exercise.week')}
          </Heading>
          {doneDays.length > 0 && <FlatPanel>{doneDays.map(row)}</FlatPanel>}
          <Panel>{week.days.filter(({ isDone }) => !isDone).map(row)}</Panel>
          {exercise.__meta?.progression && !app.limits.mustGoGently && !app.limits.isSore ? (
            <Remark icon="trending-up" name={t('exercise.weekByWeek')}>
              {exercise.__meta.progression}
            </Remark>
          ) : null}
          {spared.length > 0 && week.planned.length > 0 && (
            <Remark name={t('therapy.title')} onPress={() => navigate('Therapy')}>
              {t('therapy.spared', { regions: listed(spared) })}
            </Remark>
          )}
          {hasTrainer && (
            <Remark name={t('exercise.ai.eyebrow')} onPress={() => setAsking(true)}>
              {t(week.isFree ? 'exercise.ai.first' : 'exercise.ai.line')}
            </Remark>
          )}
          <StrengthScoreCard score={week.score} units={profile?.units} />
          <WeeklyVolumeCard rows={week.volume} />
          {!embedded && <SavedPlans />}
          <ModuleHistory module="exercise" removalOf={(entry) => removalOf(app, entry)} />
        </>
      )}
      {isRead && <DaySheet day={openDay} onClose={() => setOpenDay(null)} onStart={start} />}
      <TrainerSheet visible={isAsking} onClose={() => setAsking(false)} />
      <WorkoutSheet visible={isTraining && !isResting} onClose={() => setTraining(false)} onSave={finish} />
      <Records records={records} onClose={() => setRecords([])} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  day: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
    minHeight: 52,
  },
  grow: { flex: 1 },
  ends: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginLeft: spacing.sm },
});
