import { dayKey, minuteOfDay } from '#/core/days';
import { remember, rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { isExercise } from '#/data/habits/kinds';
import { shownOn, spanOf, statusOf } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isDoneOn } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';

type Records = KnownByName & {
  habits: readonly Habit[];
  agenda: readonly AgendaEvent[];
  exercise: WeeklyExercisePlan;
  workoutLog?: readonly WorkoutSession[];
  journal?: readonly JournalEntry[];
  mood: readonly MoodEntry[];
};

/** Two minutes of these leave a day as still as it was. */
const STILL = anyWord('estir\\w*|stretch\\w*|movilidad|mobility|respir\\w*|breath\\w*|pelvic\\w*|kegels?');
const moves = (name: string): boolean => isExercise(name) && !STILL.test(fold(name));

/** The habits with which somebody moves: a daily "Run" counts as much as a workout. */
export const movingHabits = remember((habits: readonly Habit[]): readonly Habit[] =>
  habits.filter((habit) => moves(seedDisplayName(habit))),
);

/** "Hoy no he andado nada", "Mañana corro 10 km" */
const NOT_DONE =
  /\b(no|not|nunca|never|manana|tomorrow|ayer|yesterday|luego|later|quiero|want|voy a|going to|deberia|should|tengo que|have to)\b|n.t\b/;
const tellsOfMoving = rememberFor((written: Written): boolean =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?\n,;]/))
    .some((said) => !NOT_DONE.test(fold(said)) && moves(said)),
);

/**
 * Whether somebody has moved today by what they ticked or wrote: a walk, a match that is over. A phone that stays in the
 * locker counts no steps, and after a marathon nobody is told to move a little.
 */
export function hasMoved(records: Records, now: Date = new Date()): boolean {
  const { habits, agenda, exercise, workoutLog = [], journal = [], mood } = records;
  const today = dayKey(now);
  const isOver = (event: AgendaEvent) =>
    statusOf(event) === 'done' || (spanOf(event)?.[1] ?? Number.POSITIVE_INFINITY) <= minuteOfDay(now);
  return (
    trainedDays(workoutLog, exercise).includes(today) ||
    movingHabits(habits).some(({ dates }) => isDoneOn(dates, today)) ||
    shownOn(agenda, today).some(
      (event) =>
        isOver(event) && !event.childId && moves(event.title) && whoseIs(event.title, records) === 'mine',
    ) ||
    writtenOn(journal, mood, today).some(tellsOfMoving)
  );
}
