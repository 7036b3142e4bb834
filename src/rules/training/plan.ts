import {
  clamp,
  isRecord,
  listOr,
  oneOf,
  readAmount,
  readText,
  recordOr,
  round,
  textList,
  textOr,
} from '#/core/read';
import { GOALS, type GoalKey } from '#/data/training/plans';
import { readOnce } from '#/rules/readOnce';
import { repScheme, weeklySplit } from './engine';
import { readEquipment } from './equipment';
import {
  type BetweenDays,
  ENDURANCE_KINDS,
  type PlanBlock,
  type PlanExercise,
  type TrainingIntake,
  type WorkoutPlan,
} from './record';

const LEVELS = ['beginner', 'intermediate', 'advanced'] as const;
const SPLITS = ['fullbody', 'upperlower', 'ppl'] as const;

const amount = (value: unknown) => round(readAmount(value) ?? 0);

const readExercise = (value: unknown): PlanExercise | null => {
  const exercise = recordOr(value);
  const name = readText(exercise.name) ?? readText(exercise.name_en);
  if (!name) return null;
  return {
    sub: textOr(exercise.sub),
    name,
    name_en: textOr(exercise.name_en, name),
    equipment: textOr(exercise.equipment),
    why: textOr(exercise.why),
    why_en: readText(exercise.why_en),
  };
};

function readBlock(value: unknown): PlanBlock | null {
  const block = recordOr(value);
  const group = readText(block.group);
  if (!group) return null;
  return {
    group,
    setsPerSession: Math.max(2, amount(block.setsPerSession)),
    reps: textOr(block.reps),
    rir: textOr(block.rir),
    restSec: amount(block.restSec),
    exercises: listOr(block.exercises)
      .map(readExercise)
      .filter((exercise) => exercise !== null),
  };
}

function readBetween(value: unknown): BetweenDays | null {
  const { kind, days, minutes } = recordOr(value);
  const known = oneOf(kind, ENDURANCE_KINDS, null);
  return known && amount(days)
    ? { kind: known, days: clamp(amount(days), 1, 6), minutes: amount(minutes) }
    : null;
}

/** A stored training plan; what it lacks follows from its goal and its days. */
export const readWorkoutPlan = readOnce((plan): WorkoutPlan | null => {
  if (!Array.isArray(plan.sessions)) return null;
  const goalKey = oneOf(plan.goalKey, Object.keys(GOALS) as GoalKey[], 'hypertrophy');
  const week = weeklySplit({ days: readAmount(plan.daysPerWeek) ?? plan.sessions.length });
  const care = recordOr(plan.careAdjustments);
  const between = readBetween(plan.between);
  return {
    goalKey,
    goal: GOALS[goalKey].es,
    goalEn: GOALS[goalKey].en,
    level: oneOf(plan.level, LEVELS, 'intermediate'),
    split: oneOf(plan.split, SPLITS, week.split),
    daysPerWeek: week.daysPerWeek,
    ...(amount(plan.minutes) && { minutes: amount(plan.minutes) }),
    scheme: repScheme(goalKey),
    weeklyVolume: Object.fromEntries(
      Object.entries(recordOr(plan.weeklyVolume)).map(([group, sets]) => [group, amount(sets)]),
    ),
    sessions: plan.sessions.filter(isRecord).map((session, at) => ({
      day: clamp(amount(session.day) || at + 1, 1, 7),
      focus: textOr(session.focus),
      blocks: listOr(session.blocks)
        .map(readBlock)
        .filter((block) => block !== null),
    })),
    ...(between && { between }),
    careAdjustments: { avoided: textList(care.avoided), reduced: textList(care.reduced) },
  };
});

/** The last answers to the trainer's questions; an answer that is none is left out. */
export function readTrainingIntake(value: unknown): TrainingIntake | null {
  if (!isRecord(value)) return null;
  const { equipment, ...answers } = value;
  const texts = (['goal', 'place', 'days', 'experience', 'hasInjury', 'injuryDetail'] as const)
    .map((field) => [field, readText(answers[field])])
    .filter(([, answer]) => answer !== null);
  return {
    ...Object.fromEntries(texts),
    ...(Array.isArray(equipment) && { equipment: readEquipment(equipment) }),
  };
}
