/*
 * Turns a trainer's plan of unknown shape into a week with an entry for each weekday. Days are cut
 * to the limit first, then given their weekdays, then read; an exercise goes both into the day's
 * text and into its blocks. Progression and weekly volume are added under __meta when there is
 * something to tell.
 */
import { WEEKDAYS } from '#/core/days';
import {
  clamp,
  isRecord,
  readList,
  readNumber,
  recordOr,
  recordsOf,
  round,
  textList,
  textOr,
} from '#/core/read';
import type { DayExerciseBlock, ExerciseDay, WeeklyExercisePlan } from './record';
import { weekdaysFor } from './weekdays';

const MOST_DAYS = 6;
const REST: ExerciseDay = {
  type: 'rest',
  focus: '',
  duration: 0,
  exercises: '',
  blocks: [],
  warmup: [],
  finisher: '',
};

const word = (value: unknown): string => (typeof value === 'number' ? String(value) : textOr(value).trim());

/** "Sentadilla 4x8" */
function inWords(exercise: unknown): string {
  if (!isRecord(exercise)) return word(exercise);
  const [name, sets, reps] = [exercise.name, exercise.sets, exercise.reps].map(word);
  return name ? [name, sets && reps ? `${sets}x${reps}` : sets].filter(Boolean).join(' ') : '';
}

const readBlock = ({ name, sets, reps, rpe, restSec }: Record<string, unknown>): DayExerciseBlock | null => {
  const called = word(name);
  const rest = readNumber(restSec) ?? 0;
  return called
    ? {
        name: called,
        sets: word(sets),
        reps: word(reps),
        rpe: word(rpe),
        restSec: Math.max(0, round(rest)),
        source: 'plan',
      }
    : null;
};

function readDay(day: Record<string, unknown>, type: string): ExerciseDay {
  const exercises = Array.isArray(day.exercises) ? day.exercises : [];
  const items = exercises.map(inWords).filter(Boolean);
  const said = readNumber(day.durationMin);
  // An estimate of 7.5 minutes an exercise for when the plan gives no usable length: four make 30,
  // two make 15 and are raised to 20, twelve make 90 and are held at 75. A written length outside
  // 10 to 180 is passed over, not clamped.
  const usual = items.length ? clamp(round(items.length * 7.5), 20, 75) : 35;
  return {
    type,
    focus: textOr(day.focus ?? day.day),
    duration: said !== null && said >= 10 && said <= 180 ? round(said) : usual,
    exercises: items.join(', '),
    blocks: readList(exercises, readBlock),
    warmup: textList(day.warmup, 6),
    finisher: word(day.finisher),
    planSource: 'miPlan',
  };
}

/** The week that a trainer has written, on the days that they named; what they left free is rest. */
export function trainerPlanToWeek(
  plan: unknown,
  { equipment = [], place }: { equipment?: readonly string[]; place?: string } = {},
): WeeklyExercisePlan {
  const said = recordOr(plan);
  // `every` is true of an empty list, so the length check keeps a plan with no equipment given
  // from counting as home.
  const isAtHome =
    place === 'home' || (equipment.length > 0 && equipment.every((key) => key === 'bodyweight'));
  const days = recordsOf(said.days).slice(0, MOST_DAYS);
  const places = weekdaysFor(days.map(({ day }) => word(day)));
  const week: WeeklyExercisePlan = Object.fromEntries(
    WEEKDAYS.map((weekday) => {
      // places runs parallel to days. A weekday without a place gives -1, and days[-1] is
      // undefined, which makes it rest.
      const day = days[places.indexOf(weekday)];
      return [weekday, day ? readDay(day, isAtHome ? 'home' : 'gym') : { ...REST }];
    }),
  );
  const progression = word(said.progression);
  const weeklyVolume = readList(said.weeklyVolume, ({ muscle, sets }) => {
    const name = word(muscle);
    return name ? { muscle: name, sets: readNumber(sets) ?? 0 } : null;
  }).slice(0, 8);
  return progression || weeklyVolume.length ? { ...week, __meta: { progression, weeklyVolume } } : week;
}
