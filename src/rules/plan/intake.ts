import { listOr, recordOr, round, textList } from '#/core/read';
import { type Measures, measuresOf } from '#/rules/profile/bodyQuestions';
import { readSex, type UserProfile } from '#/rules/profile/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { type MiPlanIntake, readMiPlanIntake } from './record';

// The answers to the questions of the plan: how a run begins, how it is kept, and what the profile takes over.

type Units = MiPlanIntake['unitsPref'];
type Answers = QuestionnaireAnswers;

const SCOFF = ['S', 'C', 'O', 'F', 'Fd'];
const PARQ = ['P1', 'P2', 'P3', 'P4', 'P5', 'P6', 'P7'];
const CONTRA = ['elderlyFrail', 'immunocompromised', 'dementia', 'minor'] as const;

/** A profile keeps "f" and "m"; the questions say it in full. */
const SEX_ANSWER: Record<string, string> = { f: 'female', m: 'male' };

const GOAL_ANSWER: Record<string, string> = {
  loseFat: 'lose',
  gainMuscle: 'gain',
  maintain: 'maintain',
  recomp: 'recomp',
};

/** Everything a run begins with: what was answered the last time, over what the profile knows. */
export function buildInitialAnswers(
  profile: UserProfile | null,
  units: Units,
  previous: Record<string, unknown> | null | undefined,
): Answers {
  const person = profile ?? {};
  const lists = (fields: readonly string[]) =>
    Object.fromEntries(fields.map((field) => [field, textList(person[field])]));
  const said = Object.fromEntries(
    Object.entries(recordOr(previous)).filter(
      ([, value]) => value !== null && value !== undefined && value !== '',
    ),
  );
  const { age, heightCm, weightKg, goalWeightKg } = person;
  return {
    sex: SEX_ANSWER[String(person.sex)] ?? person.sex ?? null,
    goal: person.goal ?? GOAL_ANSWER[String(person.primaryGoal)] ?? null,
    goalRateKgPerWeek: person.goalRateKgPerWeek ? String(person.goalRateKgPerWeek) : null,
    activity: person.jobActivity ?? null,
    dietStyle: person.dietStyle ?? null,
    ...lists(['dislikes', 'cuisines', 'conditions', 'meds', 'equipment', 'injuries', 'targetMuscles']),
    ...lists(['habitIdentity', 'habitAreas', 'habitAnchors']),
    allergies: textList(person.restrictions ?? person.allergies),
    foodBudget: person.foodBudget ?? 'medium',
    mealsPerDay: person.mealsPerDay ?? 3,
    experience: person.trainingExperience ?? null,
    days: person.trainingDays ?? 3,
    sessionMinutes: person.sessionMinutes ?? 45,
    trainingFocus: person.trainingFocus ?? null,
    trainingStyle: person.trainingStyle ?? null,
    fastingExperience: person.fastingExperience ?? null,
    habitBestTime: person.habitBestTime ?? null,
    habitCount: person.habitCount ?? 'few',
    habitMinutes: String(person.habitMinutes ?? 2),
    habitObstacle: person.habitObstacle ?? null,
    habitTendency: person.habitTendency ?? null,
    ...said,
    // What was told later elsewhere counts: a new allergy must not be forgotten.
    ...(person.restrictions ? { allergies: textList(person.restrictions) } : null),
    ...(person.goalRateKgPerWeek ? { goalRateKgPerWeek: String(person.goalRateKgPerWeek) } : null),
    // The profile is weighed and measured more often than these questions are answered.
    measures: { units, age, heightCm, weightKg, goalWeightKg } satisfies Measures,
  };
}

const isYes = (answer: unknown) => answer === 'yes' || answer === true;
const picked = (value: unknown, items: readonly string[]) =>
  items.map((item) => listOr(value).includes(item));

const ADULT = 18;

/** The answers of a whole run as the app keeps them. */
export function normalizeAnswers(answers: Answers, now: Date = new Date()): MiPlanIntake {
  const { units, ...measures } = measuresOf(answers);
  const meds = textList(answers.meds);
  const contra = Object.fromEntries(
    CONTRA.map((reason) => [reason, listOr(answers._fastingContraRaw).includes(reason)]),
  );
  const { age } = measures;
  return readMiPlanIntake({
    ...answers,
    ...measures,
    ...contra,
    unitsPref: units,
    // An age says more than a box that was or wasn't ticked.
    minor: age ? age < ADULT : contra.minor,
    scoff: picked(answers._scoffRaw, SCOFF),
    parq: picked(answers._parqRaw, PARQ),
    pregnant: isYes(answers.pregnant),
    breastfeeding: isYes(answers.breastfeeding),
    edHistory: isYes(answers.edHistory),
    diabetesInsulin: isYes(answers.diabetesInsulin) || meds.includes('insulin'),
    sulfonylureas: isYes(answers.sulfonylureas) || meds.includes('sulfonylureas'),
    completedAt: now.toISOString(),
    raw: { ...answers },
  })!;
}

const PRIMARY_GOAL: Record<string, UserProfile['primaryGoal']> = {
  lose: 'loseFat',
  gain: 'gainMuscle',
  maintain: 'maintain',
  recomp: 'recomp',
};

/** Without what was never answered, so that it erases nothing. */
const given = (fields: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(fields).filter(
      ([, value]) => value !== null && value !== undefined && value !== '' && !Number.isNaN(value),
    ),
  );

const real = (list: readonly string[]) => list.filter((item) => item && item !== 'none');
const some = (list: readonly string[]) => (list.length ? list : null);

/** What the profile takes over from the answers. The weight is filed with the weighings, not here. */
export function profilePatchFromIntake(intake: MiPlanIntake): Partial<UserProfile> {
  const { age, heightCm, goal } = intake;
  return given({
    units: intake.unitsPref,
    sex: readSex(intake.sex),
    age: age && round(age),
    heightCm: heightCm && round(heightCm),
    goalWeightKg: intake.goalWeightKg,
    goalRateKgPerWeek: intake.goalRateKgPerWeek,
    goal,
    primaryGoal: goal && (PRIMARY_GOAL[goal] ?? 'maintain'),
    jobActivity: intake.activity,
    trainingExperience: intake.experience,
    equipment: some(intake.equipment),
    trainingDays: intake.days,
    sessionMinutes: intake.sessionMinutes,
    trainingStyle: intake.trainingStyle,
    trainingFocus: intake.trainingFocus,
    dietStyle: intake.dietStyle,
    restrictions: real(intake.allergies),
    dislikes: real(intake.dislikes),
    cuisines: real(intake.cuisines),
    foodBudget: intake.foodBudget,
    injuries: real(intake.injuries),
    targetMuscles: some(intake.targetMuscles),
    fastingExperience: intake.fastingExperience,
    conditions: real(intake.conditions),
    meds: real(intake.meds),
    mealsPerDay: intake.mealsPerDay,
    habitIdentity: some(intake.habitIdentity),
    habitAreas: some(intake.habitAreas),
    habitAnchors: some(intake.habitAnchors),
    habitBestTime: intake.habitBestTime,
    habitCount: intake.habitCount,
    habitMinutes: intake.habitMinutes,
    habitObstacle: intake.habitObstacle,
    habitTendency: intake.habitTendency,
  }) as Partial<UserProfile>;
}
