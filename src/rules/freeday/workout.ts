import { isRecord, listOr, readNumber, readText, round, textOr } from '#/core/read';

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

const MOST_ROWS = 14;
const MOST_WARMUP = 6;
const NAME_LENGTH = 90;

/** "3×10 · RPE 8". Repetitions mean nothing without their sets. */
function schemeOf({ sets, reps, rpe }: Record<string, unknown>): string {
  const [rounds, times, effort] = [readText(sets), readText(reps), readText(rpe)];
  return [rounds && (times ? `${rounds}×${times}` : rounds), effort && `RPE ${effort}`]
    .filter(Boolean)
    .join(' · ');
}

const rowOf = (exercise: unknown): WorkoutRow => {
  const { name, ...rest } = isRecord(exercise) ? exercise : { name: exercise };
  return { name: textOr(name, '', NAME_LENGTH), scheme: schemeOf(rest) };
};

/** The exercises of a day, be they written as blocks, as a list or line by line. */
function exercisesOf({ blocks, exercises }: Record<string, unknown>): unknown[] {
  if (typeof exercises !== 'string') return listOr(exercises).length ? listOr(exercises) : listOr(blocks);
  return listOr(blocks).length ? listOr(blocks) : exercises.split('\n');
}

export function workoutRowsFor(day: unknown): WorkoutCard | null {
  if (!isRecord(day) || day.isRest === true || day.type === 'rest') return null;
  const rows = exercisesOf(day)
    .map(rowOf)
    .filter((row) => row.name)
    .slice(0, MOST_ROWS);
  if (!rows.length) return null;
  return {
    rows,
    warmup: listOr(day.warmup)
      .map((item) => textOr(item))
      .filter(Boolean)
      .slice(0, MOST_WARMUP),
    finisher: textOr(day.finisher, '', 120),
    focus: textOr(day.focus, '', 80),
    duration: Math.max(0, round(readNumber(day.duration) ?? 0)),
  };
}
