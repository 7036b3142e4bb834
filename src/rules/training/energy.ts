import { own, readNumber, round } from '#/core/read';
import { sum } from '#/core/stats';
import { exerciseKcal } from '#/rules/food/targets';
import { dayExercises } from './day';
import type { ExerciseDay } from './record';

/** What a kind of day or a word for an activity means to the table of energies; rest means nothing. */
export const MET_TYPE_MAP: Readonly<Record<string, string | null>> = {
  gym: 'strength',
  strength: 'strength',
  fuerza: 'strength',
  pesas: 'strength',
  home: 'strength',
  casa: 'strength',
  cardio: 'run',
  run: 'run',
  correr: 'run',
  walk: 'walk',
  caminar: 'walk',
  cycling: 'cycling',
  bici: 'cycling',
  ciclismo: 'cycling',
  swimming: 'swimming',
  natacion: 'swimming',
  hiit: 'hiit',
  yoga: 'yoga',
  pilates: 'yoga',
  sports: 'sports',
  deporte: 'sports',
  elliptical: 'elliptical',
  eliptica: 'elliptical',
  rowing: 'rowing',
  remo: 'rowing',
  rest: null,
  descanso: null,
};

/** What an effort of so many minutes costs somebody of that weight. */
export function workoutKcal(type: string | undefined, minutes: number, weightKg: number): number {
  const kind = own(MET_TYPE_MAP, type);
  return kind && minutes > 0 && weightKg > 0
    ? exerciseKcal({ type: kind, intensity: 'moderate', minutes }, weightKg)
    : 0;
}

const numberIn = (pattern: RegExp, text: string, at = 1) => readNumber(pattern.exec(text)?.[at]) ?? 0;

/** How much work an exercise is beside the others of its day: "4x8" is more than "1 min". */
export function exerciseVolume(said: string): number {
  const text = said.toLowerCase();
  const minutes = numberIn(/(\d+(?:[.,]\d+)?)\s*(?:min\b|minutos?\b|')/, text);
  if (minutes > 0) return Math.max(1, minutes * 3);
  const [, first, least, most] = /(\d+)\s*[x×]\s*(\d+)(?:\s*[-–]\s*(\d+))?/.exec(text) ?? [];
  const sets = Number(first) || numberIn(/(\d+)\s*(?:serie|set)/, text);
  const reps = least ? (Number(least) + (Number(most) || Number(least))) / 2 : numberIn(/(\d+)\s*rep/, text);
  if (sets && reps) return Math.max(1, sets * reps);
  return Math.max(1, sets * 10 || reps);
}

/** The energy of a day shared out among its exercises by their work, to the last calorie. */
export function splitKcal(exercises: readonly string[], total: number): number[] {
  const whole = Math.max(0, round(total));
  const works = exercises.map(exerciseVolume);
  const shares = works.map((work) => (work / sum(works)) * whole);
  const kcal = shares.map(Math.floor);
  const left = whole - sum(kcal);
  const byRest = shares
    .map((share, at) => ({ at, rest: share - Math.floor(share) }))
    .sort((a, b) => b.rest - a.rest);
  for (const { at } of byRest.slice(0, left)) kcal[at]!++;
  return kcal;
}

const MOST_NAMES = 8;

/** The exercises of a planned day as they are written there; a day that names none is its focus. */
export function exerciseNames({ exercises = '', focus = '', blocks }: ExerciseDay): string[] {
  const written = exercises
    // "62,5 kg" is one weight.
    .split(/(?:[\n·;]|,(?!(?<=\d,)\d))+/)
    .map((name) => name.trim())
    .filter(Boolean);
  const named =
    written.length || !blocks?.length ? written : dayExercises({ blocks }).map(({ name }) => name);
  return (named.length ? named : focus ? [focus] : []).slice(0, MOST_NAMES);
}
