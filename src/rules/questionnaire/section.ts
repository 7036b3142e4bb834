import { isGiven, listOr, readNumber, recordOr } from '#/core/read';
import type { UserProfile } from '#/rules/profile/record';
import {
  defaultAnswers,
  isComplete,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  type QuestionnaireStep,
} from './engine';

// The short questionnaires that tune a section to the user. Their answers live in the profile, section by section.

/** The field of the profile that holds the answers. */
export const SECTION_INTAKE_NS = 'sectionIntake';

type Profile = UserProfile | null | undefined;

export const defineSectionIntake = (
  section: string | null | undefined,
  steps: readonly QuestionnaireStep[],
  { title = '' }: { title?: string } = {},
): QuestionnaireSpec => ({ id: `section-${section || 'x'}`, title, steps: listOr(steps) });

const mapOf = (profile: Profile, field: string) => recordOr(recordOr(profile)[field]);

export const getSectionAnswers = (profile: Profile, section: string): QuestionnaireAnswers =>
  recordOr(mapOf(profile, SECTION_INTAKE_NS)[section]);

/**
 * What the questions open with: what was answered before, else what the profile knows already (`fields` names its
 * field for an answer), else what the questions themselves propose.
 */
export function prefillSectionAnswers(
  spec: unknown,
  profile: Profile,
  section: string,
  fields?: Readonly<Record<string, string>> | null,
): QuestionnaireAnswers {
  const known = Object.entries(recordOr(fields))
    .map(([answer, field]) => [answer, recordOr(profile)[String(field)]] as const)
    .filter(([, value]) => isGiven(value));
  return { ...defaultAnswers(spec), ...Object.fromEntries(known), ...getSectionAnswers(profile, section) };
}

/** A patch for the profile: new answers lie over the old ones, other sections stay as they are. */
export const sectionIntakePatch = (profile: Profile, section: string, answers: unknown) => ({
  [SECTION_INTAKE_NS]: {
    ...mapOf(profile, SECTION_INTAKE_NS),
    [section]: { ...getSectionAnswers(profile, section), ...recordOr(answers) },
  },
});

export const isSectionIntakeDone = (spec: unknown, profile: Profile, section: string): boolean =>
  isComplete(spec, getSectionAnswers(profile, section));

/** What the judgement of sleep and heart takes from the answers of the wellness section. */
export function wellnessAnalysisOpts(profile: Profile) {
  const { sleepGoal, medsAffectingHR, respCondition } = getSectionAnswers(profile, 'wellness');
  const hours = readNumber(sleepGoal);
  return {
    sleepGoalHours: hours !== null && hours > 0 ? hours : null,
    medsAffectingHR: listOr<string>(medsAffectingHR),
    respCondition: listOr<string>(respCondition),
  };
}
