import { isGiven, isRecord, listOr, round, textList } from '#/core/read';
import { type Measures, mayHavePeriods, measuresOf } from '#/rules/profile/bodyQuestions';
import { ADULT, HEALTH_QUESTIONS, toldToProfile } from '#/rules/profile/health';
import { PRIMARY_GOALS, readSex, type UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import type { PlanGoal } from './inputs';
import { type MiPlanIntake, readMiPlanIntake } from './record';

// The answers to the questions of the plan: how a run begins, how it is kept, and what the profile takes over.

type Units = MiPlanIntake['unitsPref'];
type Answers = QuestionnaireAnswers;

const SCOFF = ['S', 'C', 'O', 'F', 'Fd'];
const PARQ = ['P1', 'P2', 'P3', 'P4', 'P5', 'P6', 'P7'];
const CONTRA = ['elderlyFrail', 'immunocompromised', 'dementia', 'minor'] as const;

/** A profile keeps "f" and "m"; the questions say it in full. */
const SEX_ANSWER: Record<string, string> = { f: 'female', m: 'male' };

const GOAL_ANSWER: Record<NonNullable<UserProfile['primaryGoal']>, PlanGoal> = {
  loseFat: 'lose',
  gainMuscle: 'gain',
  maintain: 'maintain',
  recomp: 'recomp',
};

/** The goal that the profile names, in the words of the questions. */
export const goalOf = (profile: UserProfile | null): PlanGoal | undefined =>
  profile?.primaryGoal && GOAL_ANSWER[profile.primaryGoal];

/** Without what was never answered, so that it erases nothing. */
const given = (fields: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => isGiven(value) && !Number.isNaN(value)));

/** What was chosen of a list; "none" is an option of its own there. */
export const chosen = (list: readonly string[]) => list.filter((item) => item && item !== 'none');
const some = (list: readonly string[] | undefined) => (list?.length ? [...list] : null);

/**
 * The questions that the profile answers, too. Each answer is written there, and can be changed there and in other places
 * afterwards: so what the profile says is never older.
 */
const answeredByProfile = (person: UserProfile) =>
  given({
    sex: SEX_ANSWER[String(person.sex)] ?? person.sex,
    goal: goalOf(person) ?? person.goal,
    goalRateKgPerWeek: person.goalRateKgPerWeek,
    activity: person.jobActivity,
    dietStyle: person.dietStyle,
    experience: person.trainingExperience,
    allergies: person.restrictions && textList(person.restrictions),
    // Exercise calls a whole gym by another name.
    equipment: some(person.equipment?.map((key) => (key === 'fullGym' ? 'gym' : key))),
    targetMuscles: some(person.targetMuscles),
    injuries: person.injuries && textList(person.injuries),
    conditions: person.conditions && textList(person.conditions),
  });

/** The answers about health that the profile has; a pregnancy of long ago is none any more. */
const healthByProfile = (profile: UserProfile) =>
  given({
    ...Object.fromEntries(HEALTH_QUESTIONS.map((question) => [question, toldToProfile(profile, question)])),
    scoff: profile.scoff,
    parq: profile.parq,
  });

/**
 * What somebody has told of themselves, for whoever plans by it: the profile says it, and the answers to the plan's
 * questions only what the profile doesn't know.
 */
export function updatedAnswers(intake: MiPlanIntake, profile: UserProfile | null): MiPlanIntake {
  if (!profile) return intake;
  const { age, heightCm, weightKg, goalWeightKg, primaryGoal } = profile;
  return {
    ...intake,
    ...answeredByProfile(profile),
    ...healthByProfile(profile),
    ...given({ age, heightCm, weightKg }),
    // The weight that was wished for belongs to its goal.
    goalWeightKg: goalWeightKg ?? (primaryGoal ? null : intake.goalWeightKg),
  };
}

/**
 * What a run of the questions begins with: the last answers, and what the profile knows. A pregnancy may have been told
 * elsewhere, or be over by now: `limits` tells.
 */
export function buildInitialAnswers(
  profile: UserProfile | null,
  units: Units,
  previous: Record<string, unknown> | null | undefined,
  limits?: Pick<Limits, 'isPregnant' | 'isBreastfeeding'>,
): Answers {
  const holds = (question: string, isTold: boolean) =>
    (isTold || isGiven(previous?.[question])) && { [question]: isTold ? 'yes' : 'no' };
  const person = profile ?? {};
  const lists = (fields: readonly (keyof UserProfile)[]) =>
    Object.fromEntries(fields.map((field) => [field, textList(person[field])]));
  const { age, heightCm, weightKg, goalWeightKg, goalRateKgPerWeek } = person;
  return {
    sex: null,
    goal: null,
    goalRateKgPerWeek: null,
    activity: null,
    dietStyle: null,
    experience: null,
    ...lists(['dislikes', 'cuisines', 'conditions', 'meds', 'equipment', 'injuries', 'targetMuscles']),
    ...lists(['habitIdentity', 'habitAreas', 'habitAnchors']),
    allergies: textList(person.allergies),
    foodBudget: person.foodBudget ?? 'medium',
    mealsPerDay: person.mealsPerDay ?? 3,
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
    ...given(previous ?? {}),
    ...answeredByProfile(person),
    ...(limits && holds('pregnant', limits.isPregnant)),
    ...(limits && holds('breastfeeding', limits.isBreastfeeding)),
    // The options of this question are texts.
    ...(goalRateKgPerWeek && { goalRateKgPerWeek: String(goalRateKgPerWeek) }),
    measures: { units, age, heightCm, weightKg, goalWeightKg } satisfies Measures,
  };
}

const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/**
 * Answers that were left half-way, with what the profile has learnt since. `begun` are the answers they began with and
 * `now` those a new run would begin with: where these differ, the profile has changed (a new weight, an allergy).
 */
export function resumedAnswers(left: Answers, begun: Answers, now: Answers): Answers {
  const changed = Object.keys({ ...begun, ...now }).filter((one) => !isSame(begun[one], now[one]));
  return {
    ...left,
    ...Object.fromEntries(
      changed.map((question) => {
        const [mine, before, latest] = [left[question], begun[question], now[question]];
        // The figures of the body are several answers in one.
        const isGroup = isRecord(mine) && isRecord(before) && isRecord(latest);
        return [question, isGroup ? resumedAnswers(mine, before, latest) : latest];
      }),
    ),
  };
}

const isYes = (answer: unknown) => answer === 'yes' || answer === true;
const picked = (value: unknown, items: readonly string[]) =>
  items.map((item) => listOr(value).includes(item));

/** The answers of a whole run as the app keeps them. */
export function normalizeAnswers(answers: Answers, now: Date = new Date()): MiPlanIntake {
  const { units, ...measures } = measuresOf(answers);
  const meds = textList(answers.meds);
  const contra = Object.fromEntries(
    CONTRA.map((reason) => [reason, listOr(answers._fastingContraRaw).includes(reason)]),
  );
  const { age } = measures;
  const mayCarry = answers.sex !== 'male' && mayHavePeriods(answers);
  return readMiPlanIntake({
    ...answers,
    ...measures,
    ...contra,
    unitsPref: units,
    // An age says more than a box that was or wasn't ticked.
    minor: age ? age < ADULT : contra.minor,
    scoff: picked(answers._scoffRaw, SCOFF),
    parq: picked(answers._parqRaw, PARQ),
    // Who isn't asked may have answered before their sex or age was corrected: that doesn't count.
    pregnant: mayCarry && isYes(answers.pregnant),
    breastfeeding: mayCarry && isYes(answers.breastfeeding),
    edHistory: isYes(answers.edHistory),
    diabetesInsulin: isYes(answers.diabetesInsulin) || meds.includes('insulin'),
    sulfonylureas: isYes(answers.sulfonylureas) || meds.includes('sulfonylureas'),
    completedAt: now.toISOString(),
    raw: { ...answers },
  })!;
}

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
    primaryGoal: goal && (PRIMARY_GOALS.find((known) => GOAL_ANSWER[known] === goal) ?? 'maintain'),
    jobActivity: intake.activity,
    trainingExperience: intake.experience,
    equipment: some(intake.equipment),
    trainingDays: intake.days,
    sessionMinutes: intake.sessionMinutes,
    trainingStyle: intake.trainingStyle,
    trainingFocus: intake.trainingFocus,
    dietStyle: intake.dietStyle,
    restrictions: chosen(intake.allergies),
    dislikes: chosen(intake.dislikes),
    cuisines: chosen(intake.cuisines),
    foodBudget: intake.foodBudget,
    injuries: chosen(intake.injuries),
    targetMuscles: some(intake.targetMuscles),
    fastingExperience: intake.fastingExperience,
    conditions: chosen(intake.conditions),
    meds: chosen(intake.meds),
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
