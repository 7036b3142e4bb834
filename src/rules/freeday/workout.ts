/*
 * Makes a short card out of one day of the exercise plan. workoutRowsFor takes the exercises from
 * dayExercises, has schemeOf write the sets, load and effort of each, and cuts lists and texts to
 * a length a card can hold.
 */
import { textOr } from '#/core/read';
import { facts } from '#/core/text';
import { fmtWeight } from '#/i18n/units';
import { dayExercises, type PlannedExercise } from '#/rules/training/day';
import type { ExerciseDay } from '#/rules/training/record';

export type WorkoutRow = { name: string; scheme: string };

/** A day of the exercise plan as a card of a free day. */
export type WorkoutCard = {
  rows: WorkoutRow[];
  warmup: string[];
  finisher: string;
  focus: string;
  /** Minutes; 0 when nobody said. */
  duration: number;
};

/**
 * Taken from fmtWeight itself, so the two can't drift apart.
 */
type Units = Parameters<typeof fmtWeight>[1];

const MOST_ROWS = 14;
const MOST_WARMUP = 6;
const NAME_LENGTH = 90;

/** "3×10 · 60 kg · RPE 8". Repetitions mean nothing without their sets. */
function schemeOf({ sets, reps, weightKg, rpe }: PlannedExercise, units: Units): string {
  // A weight of 0 or none never reaches fmtWeight.
  const load = weightKg && fmtWeight(weightKg, units);
  return facts(sets && (reps ? `${sets}×${reps}` : sets), load, rpe && `RPE ${rpe}`);
}

export function workoutRowsFor(day: ExerciseDay | undefined, units?: Units): WorkoutCard | null {
  if (!day || day.type === 'rest') return null;
  const rows = dayExercises(day)
    .slice(0, MOST_ROWS)
    .map((exercise) => ({ name: exercise.name.slice(0, NAME_LENGTH), scheme: schemeOf(exercise, units) }));
  // Without exercises there is no card, even where the day has a warm-up or a finisher.
  if (!rows.length) return null;
  return {
    rows,
    warmup: (day.warmup ?? []).slice(0, MOST_WARMUP),
    finisher: textOr(day.finisher, '', 120),
    focus: textOr(day.focus, '', 80),
    duration: day.duration ?? 0,
  };
}
