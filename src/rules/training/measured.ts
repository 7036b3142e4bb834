import { type DayKey, dayOf, MINUTE, type WeekdayKey, weekdayKey } from '#/core/days';
import { HC_CARDIO, HC_MOBILITY } from '#/data/health/exercises';
import { exerciseType, sessionsOn } from '#/rules/food/exerciseEnergy';
import { dayExercises, USUAL_MINUTES, workoutOn } from './day';
import type { ExerciseDay, WeeklyExercisePlan, WorkoutSession } from './record';

// A watch records the same workouts that are planned and ticked here.

type Timed = Pick<WorkoutSession, 'date' | 'durationMin' | 'source'>;

/** The same workout as it was logged on the other side, by the watch or by hand: both share half of the shorter one. */
export function twinOf(log: readonly WorkoutSession[], session: Timed): WorkoutSession | undefined {
  const start = Date.parse(session.date);
  return log.find(({ date, durationMin, source }) => {
    const other = Date.parse(date);
    const shorter = Math.min(durationMin, session.durationMin) * MINUTE;
    const ends = Math.min(other + durationMin * MINUTE, start + session.durationMin * MINUTE);
    return source !== session.source && shorter > 0 && ends - Math.max(other, start) >= shorter / 2;
  });
}

type Kind = 'walk' | 'cardio' | 'mobility' | 'strength';

function measuredKind({ focusKey = '' }: WorkoutSession): Kind {
  if (focusKey === 'walking') return 'walk';
  if (HC_CARDIO.includes(focusKey)) return 'cardio';
  return HC_MOBILITY.includes(focusKey) ? 'mobility' : 'strength';
}

function plannedKind(day: ExerciseDay): Kind {
  const said = exerciseType({ name: [day.focus, ...dayExercises(day).map(({ name }) => name)].join(' ') });
  if (day.type === 'cardio') return said === 'walk' ? 'walk' : 'cardio';
  return day.type === 'pilates' || said === 'mobility' ? 'mobility' : 'strength';
}

const isLongEnough = ({ durationMin }: WorkoutSession, { duration }: ExerciseDay): boolean =>
  durationMin >= (duration || USUAL_MINUTES) / 2;

/**
 * The weekday whose planned workout a measured one was: of the same kind, and at least half as long. A walk with the dog
 * is not the run of the day.
 */
export function plannedFor(week: WeeklyExercisePlan, session: WorkoutSession): WeekdayKey | null {
  const date = dayOf(session.date);
  const day = date && workoutOn(week, date);
  if (!day || day.type === 'rest' || !isLongEnough(session, day)) return null;
  const [planned, done] = [plannedKind(day), measuredKind(session)];
  return planned === done || (planned === 'walk' && done === 'cardio') ? weekdayKey(date) : null;
}

/**
 * Whether the watch has seen a workout that was only ticked, under whatever name: a session of that day that is no other
 * planned workout, nor a walk.
 */
export const isMeasured = (log: readonly WorkoutSession[], planned: ExerciseDay, day: DayKey): boolean =>
  sessionsOn(log, day).some(
    (session) =>
      session.source !== undefined &&
      !session.dayKey &&
      isLongEnough(session, planned) &&
      measuredKind(session) !== 'walk',
  );
