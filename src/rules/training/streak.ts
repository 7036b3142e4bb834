import { type DayKey, dayKey, daysBetween } from '#/core/days';

/** A run of workouts outlives a workout that was made up for a day or two late. */
const LEAST_PAUSE = 4;
const PAUSE_WITHOUT_PLAN = 7;

/** How many days may lie between two workouts of a run: the longest pause of the week's plan, and one more. */
function longestPause(planned: readonly number[]): number {
  if (!planned.length) return PAUSE_WITHOUT_PLAN;
  const pauses = planned.map((day, at) => (planned[at + 1] ?? planned[0]! + 7) - day);
  return Math.max(LEAST_PAUSE, ...pauses.map((pause) => pause + 1));
}

/**
 * The workouts in a row up to today. Today's plan only tells how long a pause may be, so moving a training day doesn't
 * undo what was trained before. `planned` are the weekdays with a workout, in order: Monday is 0.
 */
export function workoutStreak(
  trained: readonly DayKey[],
  planned: readonly number[],
  today: DayKey = dayKey(),
): number {
  const most = longestPause(planned);
  const days = [...new Set(trained)]
    .filter((day) => day <= today)
    .sort()
    .reverse();
  const end = days.findIndex((day, at) => daysBetween(day, days[at - 1] ?? today) > most);
  return end < 0 ? days.length : end;
}
