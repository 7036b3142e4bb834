import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey, type WeekdayKey } from '#/core/days';
import { coachName } from '#/data/coach/coaches';
import { t } from '#/i18n/t';
import { fmtWeight } from '#/i18n/units';
import { bodyToday } from '#/rules/home/body';
import { homeReadiness, needsGentle } from '#/rules/home/readiness';
import type { PlanExerciseDay } from '#/rules/plan/progress';
import { dayExercises, workoutOn } from '#/rules/training/day';
import { isBegun, isTimed, isUnderway, startSession } from '#/rules/training/session';
import { sparingOwn } from '#/rules/training/spare';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { bodyCare } from '#/services/therapy/store';
import { workoutDraft } from '#/services/training/draft';
import { whatToTrain } from '#/state/actions/clearance';
import { toggleWorkout } from '#/state/actions/workoutTick';
import { useApp, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { SeeSomebody } from '#/ui/body/SeeSomebody';
import { useExertion } from '#/ui/body/useExertion';
import { PillButton } from '#/ui/buttons/PillButton';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The exercises of a day, each with its sets. */
export function Exercises({ day }: { day: PlanExerciseDay }) {
  const { divider } = useColors();
  const { profile } = useApp();
  const { warmup, finisher } = day;
  return (
    <View style={styles.exercises}>
      {warmup?.length ? (
        <Words as="bodySmall" tone="secondary">
          <Strong>{`${t('miplan.training.warmup')}: `}</Strong>
          {warmup.join(', ')}
        </Words>
      ) : null}
      {dayExercises(day).map(({ name, sets, reps, restSec, weightKg }, at) => (
        <View
          key={`${name}${at}`}
          style={[styles.exercise, at > 0 && { borderTopWidth: 1, borderColor: divider }]}
        >
          <Words style={styles.grow}>{name}</Words>
          <View style={styles.sets}>
            {sets ? <Words as="h4">{reps ? `${sets} × ${reps}` : sets}</Words> : null}
            {weightKg ? <Words as="caption">{fmtWeight(weightKg, profile?.units)}</Words> : null}
            {restSec ? (
              <Words as="caption" tone="secondary">
                {t('miplan.training.restSec', { count: restSec })}
              </Words>
            ) : null}
          </View>
        </View>
      ))}
      {finisher ? (
        <Words as="bodySmall" tone="secondary">
          <Strong>{`${t('miplan.training.finisher')}: `}</Strong>
          {finisher}
        </Words>
      ) : null}
    </View>
  );
}

/** After a short night or with poor recovery, suggests the same workout with one set less per exercise. */
function GentleOffer({ weekday }: { weekday: WeekdayKey }) {
  const app = useApp();
  const isKnown = useLoaded('healthDaily', 'sleep', 'mood', 'cycle');
  const draft = useStored(workoutDraft);
  const isOpen = draft !== null && isBegun(draft.session);
  // Activities such as a walk have no sets.
  if (
    !isKnown ||
    isOpen ||
    isTimed(app.exercise[weekday]) ||
    !needsGentle(homeReadiness(app, new Date())?.label, bodyToday(app, dayKey()).asleep)
  )
    return null;
  async function start(): Promise<void> {
    // If a workout has already been started, it is opened instead.
    const waiting = await workoutDraft.get();
    if (waiting && isBegun(waiting.session)) return void navigate('Exercise');
    const day = app.exercise[weekday];
    const planned = startSession(day, { dayKey: weekday });
    const session = sparingOwn(planned, await bodyCare.get(), app.toldOfBody);
    const chosen = await whatToTrain(app, session);
    if (chosen === 'walk') navigate('Exercise', { type: 'walk' });
    if (chosen !== 'planned') return;
    const entries = session.entries.map((entry) => ({
      ...entry,
      sets: entry.sets.slice(0, Math.max(1, entry.sets.length - 1)),
    }));
    await workoutDraft.set({
      session: { ...session, entries, startedAtMs: Date.now(), dayType: day?.type ?? 'gym' },
    });
    navigate('Exercise', { type: 'gentle' });
  }
  return (
    <Remark name={coachName('rodad')} onPress={() => void start()}>
      {t('miplan.training.gentle')}
    </Remark>
  );
}

/** Today's workout: its name, its length and its exercises. */
export function TrainingCard({ workout, weekday }: { workout: PlanExerciseDay; weekday: WeekdayKey }) {
  const app = useApp();
  const [isOpen, setOpen] = useState(false);
  const { isRest, completed, focus, duration } = workout;
  const count = dayExercises(workout).length;
  const name = focus || t('miplan.path.exercise');
  const facts = [
    count ? t('miplan.training.exercises', { count }) : '',
    duration ? `${duration} min` : '',
  ].filter(Boolean);
  // What was planned waits for a doctor's word, and stands on its own page.
  const isWaiting = isRest && (workoutOn(app.exercise, dayKey())?.type ?? 'rest') !== 'rest';
  const isResting = useExertion().isResting;
  const canStart = !completed && routeVisible('Exercise');
  const session = useStored(workoutDraft)?.session;
  const isBegunToday = session?.dayKey === weekday && isUnderway(session);
  return (
    <>
      <Heading>{t('miplan.training.title')}</Heading>
      {isResting ? (
        <SeeSomebody />
      ) : isRest ? (
        <Panel flat>
          <Thing
            icon="moon-outline"
            title={t('miplan.training.rest')}
            note={t(isWaiting ? 'exercise.session.gentle' : 'miplan.training.restText')}
          />
        </Panel>
      ) : (
        <Panel flat={completed}>
          <View>
            <Thing
              leading={
                <Tick
                  icon="barbell"
                  done={completed}
                  label={name}
                  onPress={() => toggleWorkout(app, weekday)}
                />
              }
              title={name}
              done={completed}
              note={completed ? t('miplan.training.done') : facts.join(' · ')}
              onPress={count ? () => setOpen(!isOpen) : undefined}
              expanded={count ? isOpen : undefined}
              label={`${name}. ${facts.join(', ')}`}
              trailing={canStart ? null : undefined}
              action={
                canStart ? (
                  <PillButton
                    filled
                    icon="play"
                    title={t(isBegunToday ? 'common.continue' : 'miplan.training.start')}
                    onPress={() => navigate('Exercise')}
                  />
                ) : undefined
              }
            />
            {isOpen && (
              <FadeInUp distance={6}>
                <Exercises day={workout} />
              </FadeInUp>
            )}
          </View>
        </Panel>
      )}
      {canStart && !isRest && !isResting && count > 0 && <GentleOffer weekday={weekday} />}
    </>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  exercises: { gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.cardPad },
  exercise: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingTop: spacing.sm },
  sets: { alignItems: 'flex-end' },
});
