/*
 * Turns the first-run questions into data and their answers into changes of a profile.
 * buildMasterSpec lays out steps whose conditions are functions of the answers so far, so later
 * questions follow from earlier ones. prefillMasterAnswers opens them with what the profile holds.
 * answersToProfilePatch builds the same steps again to drop answers whose question has fallen
 * away, and only then reads the rest. It returns a partial profile and saves nothing, so merging
 * is up to the caller.
 */
import { isRecord, listOr, own, readNumber, readText } from '#/core/read';
import type { Intent } from '#/data/profile/layout';
import { currencyOfRegion } from '#/i18n/countryLines';
import { figure } from '#/i18n/figure';
import { currencySymbol, drawnSign, similarSum } from '#/i18n/money';
import type { TextKey } from '#/i18n/t';
import { t } from '#/i18n/t';
import type { UnitSystem } from '#/i18n/units';
import {
  nextSteps,
  type OptionSpec,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  type QuestionnaireStep,
} from '#/rules/questionnaire/engine';
import { bodyAnswersOf, bodyPatch, measuresOf, measuresStep } from './bodyQuestions';
import { type Kids, readSex, type User, type UserProfile } from './record';
import { mustNotFast } from './safety';

type Answers = QuestionnaireAnswers;

/**
 * The order of these keys is the order of the choices, as intentOptions lists them from here. The
 * type demands an icon for each Intent.
 */
const INTENT_ICONS: Record<Intent, string> = {
  money: 'wallet-outline',
  loseWeight: 'restaurant-outline',
  train: 'barbell-outline',
  sleepStress: 'moon-outline',
  organizeDay: 'checkbox-outline',
  couple: 'heart-outline',
  study: 'school-outline',
  health: 'pulse-outline',
};

/** What the user may want of the app. */
const intentOptions = () =>
  (Object.keys(INTENT_ICONS) as Intent[]).map((value) => ({
    value,
    label: t(`master.intent.${value}`),
    icon: INTENT_ICONS[value],
  }));

/** By the first thing wanted, the question about its biggest problem. The values are stored as they stand. */
const BIG_ROCKS: Partial<Record<Intent, { q: TextKey; options: Record<string, TextKey> }>> = {
  money: {
    q: 'master.bigRock.moneyQ',
    options: {
      'gasto sin control': 'master.bigRock.money.spend',
      deudas: 'master.bigRock.money.debt',
      'no ahorro': 'master.bigRock.money.save',
      suscripciones: 'master.bigRock.money.subs',
    },
  },
  loseWeight: {
    q: 'master.bigRock.weightQ',
    options: {
      'bajar grasa': 'master.bigRock.weight.fat',
      'ganar musculo': 'master.bigRock.weight.muscle',
      mantener: 'master.bigRock.weight.maintain',
    },
  },
  train: {
    q: 'master.bigRock.trainQ',
    options: {
      'ganar musculo': 'master.bigRock.weight.muscle',
      'bajar grasa': 'master.bigRock.weight.fat',
      mantener: 'master.bigRock.train.maintain',
    },
  },
  sleepStress: {
    q: 'master.bigRock.sleepQ',
    options: {
      estres: 'master.bigRock.sleep.stress',
      sueno: 'master.bigRock.sleep.sleep',
      animo: 'master.bigRock.sleep.mood',
    },
  },
};

/**
 * Only the answers about weight and training lead to a goal. 'deudas' or 'estres' finds nothing
 * here, and the patch then carries no goal.
 */
const GOAL_OF_ROCK: Record<string, UserProfile['primaryGoal']> = {
  'bajar grasa': 'loseFat',
  'ganar musculo': 'gainMuscle',
  mantener: 'maintain',
};

const wants = (answers: Answers, ...intents: Intent[]) =>
  intents.some((intent) => listOr(answers.intents).includes(intent));
const wantsBody = (answers: Answers) => wants(answers, 'loseWeight', 'train', 'health');
const wantsMoney = (answers: Answers) => wants(answers, 'money');
/**
 * Only the first intent counts, so the order of choosing matters: ['money', 'study'] asks about
 * money, but ['study', 'money'] finds no entry and the question is left out.
 */
const rockOf = (answers: Answers) => {
  const first = String(listOr(answers.intents)[0] ?? '');
  return own(BIG_ROCKS, first);
};

const named = (options: Record<string, TextKey>) => (): OptionSpec[] =>
  Object.entries(options).map(([value, key]) => ({ value, label: t(key) }));
const yesNo = named({ yes: 'master.kids.yes', no: 'master.kids.no' });

/** A question that may be passed over. */
export const ask = (
  id: string,
  type: QuestionnaireStep['type'],
  q: TextKey,
  more: Partial<QuestionnaireStep> = {},
): QuestionnaireStep => ({ id, type, optional: true, q: () => t(q), ...more });

/** The currencies to choose from, by their codes: the phone's own comes first. */
export const currencyChoices = (): string[] => {
  const local = currencyOfRegion();
  // The Set keeps the first of two equal codes: a local EUR gives EUR, USD, MXN, GBP, a local JPY
  // gives five codes, and no local currency the four as written.
  return [...new Set([...(local ? [local] : []), 'USD', 'EUR', 'MXN', 'GBP'])];
};

/** The first questions of all, which only ask for what follows from the answers before. */
export function buildMasterSpec(profile?: UserProfile | null, user?: User | null): QuestionnaireSpec {
  // Both are fixed when the steps are built, from the records and not from the answers. A name
  // typed now therefore doesn't make its own question vanish while it is being answered.
  const isNamed = Boolean(readText(profile?.name) ?? readText(user?.name));
  const hasSex = Boolean(profile?.sex);
  return {
    id: 'master-intake',
    meta: { kind: 'master-onboarding' },
    steps: [
      ask('name', 'text', 'master.nameQ', {
        showIf: () => !isNamed,
        placeholder: () => t('master.namePlaceholder'),
        isShort: true,
      }),
      ask('intents', 'multi', 'master.intentsQ', {
        help: () => t('master.intentsHelp'),
        max: 3,
        options: intentOptions,
      }),
      ask('relationship', 'single', 'master.relationshipQ', {
        options: named({
          single: 'master.rel.single',
          couple: 'master.rel.couple',
          coupleDistance: 'master.rel.distance',
        }),
      }),
      ask('kids', 'single', 'master.kidsQ', { options: yesNo }),
      ask('kids_count', 'number', 'master.kidsCountQ', {
        showIf: ({ kids }) => kids === 'yes',
        presets: [1, 2, 3],
        placeholder: '1',
      }),
      {
        id: 'bigRock',
        type: 'single',
        optional: true,
        showIf: rockOf,
        q: (answers) => t(rockOf(answers)?.q ?? 'master.bigRock.generic'),
        options: (answers) => named(rockOf(answers)?.options ?? {})(),
      },
      ask('rhythm', 'single', 'master.rhythmQ', {
        options: named({
          '5min': 'master.rhythm.min5',
          '15min': 'master.rhythm.min15',
          flex: 'master.rhythm.flex',
        }),
      }),
      ask('sex', 'single', 'master.sexQ', {
        showIf: (answers) => wantsBody(answers) && !hasSex,
        help: () => t('master.sexHelp'),
        options: named({
          female: 'master.sex.female',
          male: 'master.sex.male',
          other: 'master.sex.other',
        }),
      }),
      ask('cycle', 'single', 'master.cycleQ', {
        showIf: (answers) => wantsBody(answers) && answers.sex === 'female',
        options: yesNo,
      }),
      measuresStep({ showIf: wantsBody }),
      ask('fasting', 'single', 'master.fastingQ', {
        // The measures are asked just before, so what was said there can already withhold this
        // question.
        showIf: (answers) => wantsBody(answers) && !mustNotFast(measuresOf(answers)),
        help: () => t('legal.medicalDisclaimer'),
        options: yesNo,
      }),
      ask('coupleFinances', 'single', 'master.coupleFinQ', {
        showIf: (answers) =>
          wantsMoney(answers) && ['couple', 'coupleDistance'].includes(String(answers.relationship)),
        options: yesNo,
      }),
      ask('currency', 'single', 'master.currencyQ', {
        showIf: wantsMoney,
        options: () =>
          currencyChoices().map((code) => ({
            value: code,
            label: `${drawnSign(currencySymbol(code))} (${code})`,
          })),
      }),
      ask('monthlyBudget', 'number', 'master.budgetQ', {
        showIf: wantsMoney,
        help: () => t('master.budgetHelp'),
        placeholder: ({ currency }) => figure(similarSum(2000, currency)),
        presets: ({ currency }) => [500, 1000, 2000, 3000].map((sum) => similarSum(sum, currency)),
        prefix: ({ currency }) => (currency ? currencySymbol(currency) : ''),
      }),
    ],
  };
}

/**
 * Tells three cases apart: 'no' is a fact to store, while an answer that is neither 'yes' nor 'no'
 * gives null, so that callers leave the saved children alone. A count of 0 and an empty list of
 * ages are left out: 'yes' with 2 and ['baby', ''] gives {has: true, count: 2, ages: ['baby']},
 * 'yes' alone {has: true}.
 */
export function assembleKids({ kids, kids_count, kids_ages }: Answers): Kids | null {
  if (kids === 'no') return { has: false };
  if (kids !== 'yes') return null;
  const count = readNumber(kids_count) ?? 0;
  const ages = listOr<string>(kids_ages).filter(Boolean);
  return { has: true, ...(count > 0 && { count }), ...(ages.length && { ages }) };
}

/**
 * The cycle step compares the answer with 'female', and a known sex is not asked again, so a
 * stored 'f' has to be prefilled in its long form for that step to appear. Values not listed here
 * pass unchanged.
 */
const SEX_ANSWERS: Record<string, string> = { f: 'female', m: 'male' };

/** What is known already, so that nobody says it twice. */
export function prefillMasterAnswers(
  profile?: UserProfile | null,
  user?: User | null,
  units: UnitSystem = 'metric',
): Answers {
  const { sex, relationship, interests } = profile ?? {};
  const name = readText(profile?.name) ?? readText(user?.name);
  // An empty list in interests still wins over profile.intents, as ?? only passes over null and
  // undefined. The cut to three matches the max of the question.
  const intents = (interests?.intents ?? profile?.intents ?? []).slice(0, 3);
  return {
    measures: bodyAnswersOf(profile ?? null, units).measures,
    ...(name && { name }),
    ...(sex && { sex: SEX_ANSWERS[sex] ?? sex }),
    ...(intents.length && { intents }),
    ...(relationship && { relationship }),
  };
}

/** These hold whatever somebody wants of the app. */
const ALWAYS_TRUE = ['name', 'sex', 'measures', 'currency'];

/**
 * The answers that still count. The questions remember all of them, but who first wanted to lose weight, and then to study
 * instead, has taken back what was only asked because of that.
 */
function stillAsked(answers: Answers, before: UserProfile | null): Answers {
  const spec = buildMasterSpec(before);
  const shown = new Set(nextSteps(spec, answers).map(({ id }) => id));
  // An answer goes when its step exists but is no longer shown: kids_count is dropped once kids is
  // 'no'. An id without a step stays. ALWAYS_TRUE is needed because a known name or sex hides its
  // own question. bigRock is checked against the present options, since several intents show that
  // step: 'deudas' goes when the first intent becomes 'train', but 'mantener' survives a change
  // from 'loseWeight' to 'train'.
  const isGone = (id: string) =>
    !ALWAYS_TRUE.includes(id) &&
    (id === 'bigRock'
      ? !Object.hasOwn(rockOf(answers)?.options ?? {}, String(answers.bigRock))
      : spec.steps.some((step) => step.id === id) && !shown.has(id));
  return Object.fromEntries(Object.entries(answers).filter(([id]) => !isGone(id)));
}

/** What the answers change in the profile. They are kept in it too: the layout of the app follows from them. */
export function answersToProfilePatch(
  answers: Answers,
  before: UserProfile | null = null,
  now: Date = new Date(),
): Partial<UserProfile> {
  // Everything below reads the filtered answers. With the intents ['study', 'health'], a 'bajar
  // grasa' left over from an earlier choice would otherwise still set a goal.
  const said = stillAsked(answers, before);
  const intents = listOr<string>(said.intents).filter((intent) => typeof intent === 'string' && intent);
  const sex = readSex(said.sex);
  const kids = assembleKids(said);
  const relationship = readText(said.relationship) as UserProfile['relationship'];
  // Measures change: they are kept as fields of the profile only.
  const { measures, ...firstAnswers } = said;
  const goal = wantsBody(said) && GOAL_OF_ROCK[String(said.bigRock)];
  // A field that was passed over is left out, not set to null, so a merge keeps its saved value.
  // The intents are written even when empty. Spreading the earlier interests first keeps their
  // areas and prefs.
  return {
    // An age limits what is proposed also to who only wants to study.
    ...(isRecord(measures) && bodyPatch({ measures }, prefillMasterAnswers(before))),
    onboarded: true,
    onboardedAt: now.toISOString(),
    intents,
    interests: { ...before?.interests, version: 2, intents },
    firstAnswers,
    ...(relationship && { relationship }),
    ...(sex && { sex }),
    ...(goal && { primaryGoal: goal }),
    ...(kids && { kids }),
  };
}
