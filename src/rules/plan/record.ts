import { type DayKey, isDayKey, readClock } from '#/core/days';
import { djb2 } from '#/core/ids';
import {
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
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';

export type SavedPlanSection = { heading: string; items: string[] };
export type SavedPlanStep = {
  id: string;
  task: string;
  done: boolean;
  minutes?: number;
  /** The day on which it was ticked. */
  doneOn?: DayKey;
  /** The place it speaks of. */
  route?: string;
  /** What the activity log calls it once it has been done there: that ticks it. */
  deeds?: string[];
};

/** A finished plan on the shelf: a routine, a week of meals, a training split, a broken-down goal. */
export type SavedPlan = {
  id: string;
  kind: string;
  title: string;
  meta: Record<string, unknown>;
  sections: SavedPlanSection[];
  steps: SavedPlanStep[];
  source: 'manual' | 'ai';
  createdAt: string;
  done: boolean;
  /** The steps ticked on each day, for plans that are run every day. */
  checksByDay: Record<DayKey, Record<string, boolean>>;
  remindOn?: DayKey;
  /** "08:00": when one wants to hear of it each day until it is done. */
  remindAt?: string;
};

/** The answers to the four blocks of questions that the personal plan is made from. */
export type MiPlanIntake = {
  unitsPref: 'metric' | 'imperial';
  sex: string | null;
  age: number | null;
  weightKg: number | null;
  heightCm: number | null;
  goal: string | null;
  goalWeightKg: number | null;
  goalRateKgPerWeek: number | null;
  activity: string | null;
  allergies: string[];
  dietStyle: string | null;
  dislikes: string[];
  cuisines: string[];
  foodBudget: string;
  conditions: string[];
  meds: string[];
  mealsPerDay: number;
  /** Five answers of an eating-disorder screening, in the order S, C, O, F, Fd. */
  scoff: boolean[];
  experience: string;
  equipment: string[];
  days: number;
  sessionMinutes: number;
  trainingStyle: string | null;
  /** Seven answers on readiness for exercise, P1 to P7. */
  parq: boolean[];
  injuries: string[];
  targetMuscles: string[];
  trainingFocus: string | null;
  fastingExperience: string;
  pregnant: boolean;
  breastfeeding: boolean;
  diabetesInsulin: boolean;
  sulfonylureas: boolean;
  edHistory: boolean;
  elderlyFrail: boolean;
  immunocompromised: boolean;
  dementia: boolean;
  minor: boolean;
  habitIdentity: string[];
  habitAreas: string[];
  habitAnchors: string[];
  habitBestTime: string | null;
  habitCount: string;
  habitMinutes: number;
  habitObstacle: string | null;
  habitTendency: string | null;
  completedAt: string;
  /** The answers as they were given, in the units of the questions: the next run starts from them. */
  raw: Record<string, unknown>;
};

/** What a workout may take. Until the questions are answered, nobody has said how much time there is. */
export const trainingMinutes = ({ completedAt, sessionMinutes }: MiPlanIntake): number =>
  completedAt ? sessionMinutes : 90;

export const normalizeSections = (value: unknown): SavedPlanSection[] =>
  listOr(value)
    .filter(isRecord)
    .map(({ heading, items }) => ({ heading: textOr(heading), items: textList(items) }))
    .filter(({ heading, items }) => heading || items.length);

/** The steps of a plan; the same text gets the same id every time, so that a tick finds it again. */
export const normalizeSteps = (value: unknown): SavedPlanStep[] =>
  listOr(value).flatMap((entry, at) => {
    const step = isRecord(entry) ? entry : { task: entry };
    const task = readText(step.task);
    if (!task) return [];
    const minutes = round(readAmount(step.minutes) ?? 0);
    const id = textOr(step.id, `step_${at}_${djb2(task)}`);
    const route = readText(step.route);
    const deeds = textList(step.deeds);
    return [
      {
        id,
        task,
        done: !!step.done,
        ...(minutes && { minutes }),
        ...(isDayKey(step.doneOn) && { doneOn: step.doneOn }),
        ...(route && { route }),
        ...(deeds.length && { deeds }),
      },
    ];
  });

/** The ticks of each day, for as long as the plan has been run. */
export function normalizeChecksByDay(value: unknown): SavedPlan['checksByDay'] {
  const days = recordOr(value) as SavedPlan['checksByDay'];
  return Object.values(days).every(isRecord)
    ? days
    : Object.fromEntries(Object.entries(days).filter(([, checks]) => isRecord(checks)));
}

const readPlan = readOnce(
  (plan): SavedPlan => ({
    id: readText(plan.id) ?? `plan_${djb2(JSON.stringify(plan))}`,
    kind: textOr(plan.kind, 'selfcare'),
    title: textOr(plan.title),
    meta: recordOr(plan.meta),
    sections: normalizeSections(plan.sections),
    steps: normalizeSteps(plan.steps),
    source: plan.source === 'manual' ? 'manual' : 'ai',
    createdAt: momentText(plan.createdAt) ?? '',
    done: !!plan.done,
    checksByDay: normalizeChecksByDay(plan.checksByDay),
    ...(isDayKey(plan.remindOn) && { remindOn: plan.remindOn }),
    ...(readClock(plan.remindAt) !== null && { remindAt: textOr(plan.remindAt) }),
  }),
);

export const readSavedPlan = (value: unknown): SavedPlan | null => (isRecord(value) ? readPlan(value) : null);

const answers = (value: unknown, count: number): boolean[] =>
  Array.from({ length: count }, (_, at) => listOr(value)[at] === true);

const readIntake = readOnce((intake): MiPlanIntake => {
  const text = (field: string) => readText(intake[field]);
  const number = (field: string) => readAmount(intake[field]) || null;
  const list = (field: string) => textList(intake[field]);
  const said = (field: string) => intake[field] === true;
  return {
    unitsPref: oneOf(intake.unitsPref, ['metric', 'imperial'] as const, 'metric'),
    sex: text('sex'),
    age: number('age'),
    weightKg: number('weightKg'),
    heightCm: number('heightCm'),
    goal: text('goal'),
    goalWeightKg: number('goalWeightKg'),
    goalRateKgPerWeek: number('goalRateKgPerWeek'),
    activity: text('activity'),
    allergies: list('allergies'),
    dietStyle: text('dietStyle'),
    dislikes: list('dislikes'),
    cuisines: list('cuisines'),
    foodBudget: text('foodBudget') ?? 'medium',
    conditions: list('conditions'),
    meds: list('meds'),
    mealsPerDay: number('mealsPerDay') ?? 3,
    scoff: answers(intake.scoff, 5),
    experience: text('experience') ?? 'beginner',
    equipment: Array.isArray(intake.equipment) ? list('equipment') : ['bodyweight'],
    days: number('days') ?? 3,
    sessionMinutes: number('sessionMinutes') ?? 45,
    trainingStyle: text('trainingStyle'),
    parq: answers(intake.parq, 7),
    injuries: list('injuries'),
    targetMuscles: list('targetMuscles'),
    trainingFocus: text('trainingFocus'),
    fastingExperience: text('fastingExperience') ?? 'never',
    pregnant: said('pregnant'),
    breastfeeding: said('breastfeeding'),
    diabetesInsulin: said('diabetesInsulin'),
    sulfonylureas: said('sulfonylureas'),
    edHistory: said('edHistory'),
    elderlyFrail: said('elderlyFrail'),
    immunocompromised: said('immunocompromised'),
    dementia: said('dementia'),
    minor: said('minor'),
    habitIdentity: list('habitIdentity'),
    habitAreas: list('habitAreas'),
    habitAnchors: list('habitAnchors'),
    habitBestTime: text('habitBestTime'),
    habitCount: text('habitCount') ?? 'few',
    habitMinutes: number('habitMinutes') ?? 2,
    habitObstacle: text('habitObstacle'),
    habitTendency: text('habitTendency'),
    completedAt: momentText(intake.completedAt) ?? '',
    raw: recordOr(intake.raw),
  };
});

/** The answers whole, whoever wrote some of them; null before the questions were ever answered. */
export const readMiPlanIntake = (value: unknown): MiPlanIntake | null =>
  isRecord(value) && Object.keys(value).length ? readIntake(value) : null;
