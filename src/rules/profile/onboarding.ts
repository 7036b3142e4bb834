/*
 * Asks for a fuller profile in two passes and turns both into one patch. onboardingAnswersOf gives
 * the answers they open with, buildPass1 asks who the user is and which areas matter, and
 * buildPass2 takes those answers and adds steps on children, body and single areas.
 * onboardingPatch needs the opening answers again, since comparing with them shows what was said
 * this time. Ids of the form pref_area_field carry the wishes for an area through assemblePrefs
 * into interests.prefs, and back.
 */
import { listOr, oneOf, readNumber, readText } from '#/core/read';
import { AREA_CATALOG } from '#/data/profile/areas';
import { figure } from '#/i18n/figure';
import { currencySymbol, drawnSign } from '#/i18n/money';
import { type TextKey, t } from '#/i18n/t';
import type { UnitSystem } from '#/i18n/units';
import {
  newAnswers,
  type OptionSpec,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  type QuestionnaireStep,
  stepById,
} from '#/rules/questionnaire/engine';
import { sectionIntakePatch } from '#/rules/questionnaire/section';
import { bodyAnswersOf, bodyPatch, bodySteps, mayHavePeriods, measuresOf } from './bodyQuestions';
import { AREA_KEYS, areaByKey, areaLabel } from './interests';
import { ask, assembleKids, buildMasterSpec, currencyChoices } from './masterIntake';
import { RELATIONSHIPS, type User, type UserProfile } from './record';
import { type Limits, mustNotFast, NO_LIMITS } from './safety';

type Answers = QuestionnaireAnswers;

/**
 * Gives back a function, so the labels are translated when the options are read and not once when
 * the module loads.
 */
const choices = (options: readonly (readonly [value: string, label: TextKey, icon?: string])[]) => () =>
  options.map(([value, label, icon]): OptionSpec => ({ value, label: t(label), icon }));

const yesNo = choices([
  ['yes', 'common.yes'],
  ['no', 'common.no'],
]);

/** A question of the first run, asked again. */
const asAtFirst = (id: string): QuestionnaireStep => stepById(buildMasterSpec(), id)!;

/** The first pass: who the user is, and what matters to them. */
export const buildPass1 = (): QuestionnaireSpec => ({
  id: 'profile-1',
  steps: [
    ask('name', 'text', 'onboarding.nameQ', {
      placeholder: () => t('onboarding.namePlaceholder'),
      isShort: true,
    }),
    asAtFirst('intents'),
    asAtFirst('relationship'),
    ask('kids', 'single', 'onboarding.kidsQ', { help: () => t('onboarding.kidsHelp'), options: yesNo }),
    ask('areas', 'chips', 'onboarding.areasQ', {
      help: () => t('onboarding.areasHelp'),
      options: () =>
        AREA_CATALOG.map((area) => ({ value: area.key, label: areaLabel(area), icon: area.icon })),
    }),
    ask('priority', 'rank', 'onboarding.priorityQ', {
      help: () => t('onboarding.priorityHelp'),
      // Ranking needs at least two areas. The options are those ticked so far, and a key that
      // areaByKey doesn't know is dropped.
      showIf: ({ areas }) => listOr(areas).length > 1,
      options: ({ areas }) =>
        listOr<string>(areas).flatMap((key) => {
          const area = areaByKey(key);
          return area ? [{ value: area.key, label: areaLabel(area), icon: area.icon }] : [];
        }),
    }),
  ],
});

/** The areas that matter, the first one most. What was ranked and then unticked no longer counts. */
export function orderedAreas({ priority, areas }: Answers): string[] {
  const chosen = listOr<string>(areas).filter((key) => AREA_KEYS.includes(key));
  const ranked = listOr<string>(priority).filter((key) => chosen.includes(key));
  // The ranked ones come first and the Set drops their second mention: with sleep, water and work
  // ticked, and work and budget ranked, budget goes and the order is work, sleep, water.
  return [...new Set([...ranked, ...chosen])];
}

const childrenSteps = (): QuestionnaireStep[] => [
  ask('kids_count', 'number', 'onboarding.kidsCountQ', { presets: [1, 2, 3], placeholder: '1' }),
  ask('kids_ages', 'chips', 'onboarding.kidsAgesQ', {
    options: choices([
      ['baby', 'onboarding.kidsAges.baby'],
      ['preschool', 'onboarding.kidsAges.preschool'],
      ['school', 'onboarding.kidsAges.school'],
      ['teen', 'onboarding.kidsAges.teen'],
    ]),
  }),
];

/** What other areas know already. */
type Known = {
  limits?: Limits;
  /** Its currency and its cap are decided there. */
  hasBudget?: boolean;
  /** Its amounts are in a currency already. */
  hasMovements?: boolean;
};

/** What single areas want to know. The id of an answer is "pref_<area>_<field>". */
const AREA_STEPS: Readonly<Record<string, (known: Known) => QuestionnaireStep[]>> = {
  sleep: () => [
    ask('pref_sleep_targetHours', 'number', 'onboarding.perArea.sleepHoursQ', {
      suffix: 'h',
      presets: [6, 7, 8, 9],
      placeholder: '8',
    }),
  ],
  water: ({ limits = NO_LIMITS }) => [
    ask('pref_water_goalGlasses', 'number', 'onboarding.perArea.waterGlassesQ', {
      showIf: () => !limits.mustNotDrinkMuch,
      presets: [6, 8, 10],
      placeholder: '8',
    }),
  ],
  fasting: ({ limits = NO_LIMITS }) => [
    ask('pref_fasting_protocol', 'single', 'onboarding.perArea.fastingProtocolQ', {
      // Two sources can forbid fasting: the limits known before, and the measures given in this
      // same pass. The second is read from the live answers, and buildPass2 puts the body steps
      // ahead of the area steps, so they are asked by then.
      showIf: (answers) => !limits.mustNotFast && !mustNotFast(measuresOf(answers)),
      options: choices([
        ['16:8', 'onboarding.perArea.fasting168'],
        ['18:6', 'onboarding.perArea.fasting186'],
        ['omad', 'onboarding.perArea.fastingOmad'],
      ]),
    }),
  ],
  // An existing budget drops both questions. Movements alone hide only the currency, and the cap
  // is still asked.
  budget: ({ hasBudget, hasMovements }) =>
    hasBudget
      ? []
      : [
          ask('pref_budget_currency', 'single', 'onboarding.perArea.budgetCurrencyQ', {
            showIf: () => !hasMovements,
            // The stored value is the currency's sign, not its code as in the first run, which
            // lets the prefix of the cap below show it as it is.
            options: () =>
              currencyChoices()
                .map(currencySymbol)
                .map((value) => ({ value, label: drawnSign(value) })),
          }),
          ask('pref_budget_monthlyBudget', 'number', 'onboarding.perArea.budgetMonthlyQ', {
            placeholder: () => figure(1000),
            prefix: ({ pref_budget_currency }) => String(pref_budget_currency ?? ''),
          }),
        ],
  cycle: () => [
    ask('pref_cycle_tracking', 'single', 'onboarding.perArea.cycleTrackQ', {
      options: yesNo,
      showIf: mayHavePeriods,
    }),
    ask('pref_cycle_avgCycle', 'number', 'onboarding.perArea.cycleAvgQ', {
      // Passing over the tracking question doesn't hide this one; a 'no' does.
      showIf: (answers) => answers.pref_cycle_tracking !== 'no' && mayHavePeriods(answers),
      presets: [26, 28, 30],
      placeholder: '28',
    }),
  ],
  study: () => [
    ask('pref_study_role', 'single', 'onboarding.perArea.studyRoleQ', {
      options: choices([
        ['student', 'onboarding.perArea.roleStudent'],
        ['teacher', 'onboarding.perArea.roleTeacher'],
      ]),
    }),
  ],
  work: () => [
    ask('pref_work_role', 'single', 'onboarding.perArea.workRoleQ', {
      options: choices([
        ['employee', 'onboarding.perArea.roleEmployee'],
        ['freelancer', 'onboarding.perArea.roleFreelancer'],
        ['student', 'onboarding.perArea.roleStudent'],
      ]),
    }),
  ],
  mindfulness: () => [
    ask('pref_mindfulness_wantsBreathwork', 'single', 'onboarding.perArea.mindfulnessQ', { options: yesNo }),
  ],
};

/**
 * Fasting is among them because its question depends on the measures.
 */
const BODY_AREAS = ['nutrition', 'fitness', 'fasting'];
const needsBody = (areas: readonly string[]) => BODY_AREAS.some((area) => areas.includes(area));

/** The second pass asks only what the first has made relevant; null when that is nothing. */
export function buildPass2(pass1: Answers, known: Known = {}): QuestionnaireSpec | null {
  // The steps come in the order children, body, areas by rank. Kids 'yes' with sleep alone gives
  // three: count, ages and hours. An area without an entry in AREA_STEPS, such as nutrition, adds
  // no question of its own but can still bring in those about the body.
  const areas = orderedAreas(pass1);
  const steps = [
    ...(pass1.kids === 'yes' ? childrenSteps() : []),
    ...(needsBody(areas) ? bodySteps() : []),
    ...areas.flatMap((area) => (Object.hasOwn(AREA_STEPS, area) ? AREA_STEPS[area]!(known) : [])),
  ];
  return steps.length ? { id: 'profile-2', steps } : null;
}

/**
 * Fields are matched by name, whatever their area. A new numeric field has to be named here and a
 * new yes/no field in FLAGS, or the answer is stored as it was given.
 */
const NUMBERS = ['targetHours', 'goalGlasses', 'monthlyBudget', 'avgCycle'];
const FLAGS = ['tracking', 'wantsBreathwork'];

/** By area, what was said about it: {sleep: {targetHours: 8}}. */
export function assemblePrefs(answers: Answers): Record<string, Record<string, unknown>> {
  const prefs: Record<string, Record<string, unknown>> = {};
  for (const [id, answer] of Object.entries(answers)) {
    // The area ends at the first underscore after "pref_", so its key can't contain one. An id
    // such as kids_count doesn't match and is skipped.
    const [, area, field] = /^pref_([^_]+)_(.+)$/.exec(id) ?? [];
    if (!area || !field || answer === null || answer === undefined || answer === '') continue;
    const value = NUMBERS.includes(field)
      ? readNumber(answer)
      : FLAGS.includes(field)
        ? answer === true || answer === 'yes'
        : answer;
    // A number that reads as null isn't stored. The spread keeps the fields of the area gathered
    // so far.
    if (value !== null) prefs[area] = { ...prefs[area], [field]: value };
  }
  return prefs;
}

/** What was said about single areas this time. */
export const newPrefs = (answers: Answers, opened: Answers) => assemblePrefs(newAnswers(answers, opened));

/** What both passes open with: nobody is asked twice for what they have told. */
export function onboardingAnswersOf(
  profile: UserProfile | null,
  user: User | null,
  units: UnitSystem,
): Answers {
  const { interests, kids } = profile ?? {};
  // Stored flags go back to 'yes' and 'no', the values of the options; assemblePrefs reverses
  // this.
  const prefs = Object.entries(interests?.prefs ?? {}).flatMap(([area, fields]) =>
    Object.entries(fields).map(([field, value]) => [
      `pref_${area}_${field}`,
      typeof value === 'boolean' ? (value ? 'yes' : 'no') : value,
    ]),
  );
  // Where nothing is known about children, kids opens as null and not as 'no', and assembleKids
  // then gives nothing to write.
  return {
    ...bodyAnswersOf(profile, units),
    ...Object.fromEntries(prefs),
    name: readText(user?.name) ?? '',
    intents: interests?.intents ?? profile?.intents ?? [],
    relationship: profile?.relationship ?? null,
    areas: (interests?.areas ?? []).filter((key) => AREA_KEYS.includes(key)),
    kids: kids ? (kids.has ? 'yes' : 'no') : null,
    kids_count: kids?.count ?? '',
    kids_ages: kids?.ages ?? [],
  };
}

/** What the answers change in the profile. What was passed over stays as it was. */
export function onboardingPatch(
  answers: Answers,
  before: UserProfile | null,
  opened: Answers,
  now: Date = new Date(),
): Partial<UserProfile> {
  const areas = orderedAreas(answers);
  const kids = assembleKids(answers);
  const known = before?.interests ?? {};
  const prefs = { ...known.prefs };
  const wishes = newPrefs(answers, opened);
  // Merges field by field into new objects, so before stays unchanged: a new targetHours of 8
  // replaces a 7 but keeps the other fields on sleep.
  for (const [area, said] of Object.entries(wishes)) prefs[area] = { ...prefs[area], ...said };
  // Without a new answer on the hours this is undefined, and the wellness intake is left alone.
  const sleepGoal = wishes.sleep?.targetHours;
  const intents = listOr<string>(answers.intents);
  const relationship = oneOf(answers.relationship, RELATIONSHIPS, null);
  // A saved version wins over the 1, as known is spread after it, while the new areas, prefs and
  // intents replace the old. Interests already on record are written even when everything was
  // unticked, so that clearing takes effect; with none on record and nothing chosen they are left
  // out.
  return {
    ...(needsBody(areas) && bodyPatch(answers, opened)),
    onboarded: true,
    ...((areas.length || intents.length || Object.keys(known).length) && {
      interests: { version: 1, ...known, areas, prefs, intents, completedAt: now.toISOString() },
      intents,
    }),
    ...(relationship && { relationship }),
    // Ticking or unticking fasting also answers whether the user wants to fast, which the first run asked.
    ...(areas.includes('fasting') !== listOr(opened.areas).includes('fasting') && {
      firstAnswers: { ...before?.firstAnswers, fasting: areas.includes('fasting') ? 'yes' : 'no' },
    }),
    ...(kids && { kids }),
    // Where the rating of sleep looks for it.
    ...(sleepGoal ? sectionIntakePatch(before, 'wellness', { sleepGoal }) : null),
  };
}
