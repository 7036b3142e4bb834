import { listOr, numberOr, own, recordOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { moduleOf } from '#/data/modules';
import { BIG_ROCK_MODULES, INTENT_PLANS, type Intent } from '#/data/profile/layout';
import { readMiPlanIntake } from '#/rules/plan/record';
import { areaByKey, getInterestAreas, hasDeclaredInterests } from './interests';
import type { UserProfile } from './record';
import { type Limits, limitsOf, mustNotFast } from './safety';

type Fields = Record<string, unknown>;

/** Everything that the layout of the app may depend on. */
export type BlueprintInput = {
  profile: UserProfile;
  /** Of the first run, over what the profile says. */
  answers: Fields;
  miplanIntake: Fields;
  sectionIntake: Fields;
  /** `counts` of records, such as pets and trips; what the home has learned of its user. */
  signals: Fields;
  /** Missing where nothing but the answers is known. */
  limits?: Limits;
  now: Date;
};

/** What a rule asks for. */
export type RuleEffect = {
  enable?: readonly string[];
  hide?: readonly { route: string; reason: string }[];
  boostSections?: readonly { key: string; weight?: number }[];
  /** Places of the app, or blocks of the home, by how much they matter. */
  homeCards?: readonly { id: string; weight?: number }[];
  firstPlan?: Fields;
  triggers?: readonly string[];
  tools?: readonly { capId: string; route: string; why: string }[];
  trace?: string;
};

export type OrchestrationRule = {
  id: string;
  when: (input: BlueprintInput) => unknown;
  effect: RuleEffect | ((input: BlueprintInput) => RuleEffect);
};

const lower = (value: unknown) => (typeof value === 'string' ? value.trim().toLowerCase() : '');
const isYes = (value: unknown) => value === true || ['yes', 'si', 'sí'].includes(lower(value));

// ---------- what the answers say ----------

/** What the user wants of the app, in the order in which they chose it. */
export function readIntents({ answers, profile }: Pick<BlueprintInput, 'answers' | 'profile'>): string[] {
  const chosen = [answers.intents, profile.intents, profile.interests?.intents].find(Array.isArray);
  const texts = listOr(chosen).map((intent) => (typeof intent === 'string' ? intent.trim() : ''));
  return [...new Set(texts.filter(Boolean))];
}

const RELATIONSHIP_WORDS: Record<string, 'couple' | 'coupleDistance' | 'single'> = {
  couple: 'couple',
  pareja: 'couple',
  coupledistance: 'coupleDistance',
  distance: 'coupleDistance',
  distancia: 'coupleDistance',
  single: 'single',
  solo: 'single',
  soloyo: 'single',
};

export function readRelationship({ answers, profile }: Pick<BlueprintInput, 'answers' | 'profile'>) {
  const said = lower(answers.relationship || profile.relationship);
  return own(RELATIONSHIP_WORDS, said) ?? '';
}

/** The answers may be new ones, which no record has yet. */
const speaksAgainst = rememberFor((answers: Fields) => mustNotFast(answers));

export function mayFast({ answers, miplanIntake, profile, limits }: BlueprintInput): boolean {
  const known = limits ?? limitsOf({ profile, miplanIntake: readMiPlanIntake(miplanIntake) });
  return !known.mustNotFast && !speaksAgainst(answers);
}

export function wantsFasting(input: BlueprintInput): boolean {
  const { answers, miplanIntake } = input;
  const wants =
    isYes(answers.fasting) ||
    answers.wantsFasting === true ||
    miplanIntake.fastingEnabled === true ||
    miplanIntake.fasting === true;
  return wants && mayFast(input);
}

const sharesMoney = (input: BlueprintInput) =>
  ['couple', 'coupleDistance'].includes(readRelationship(input)) &&
  (isYes(input.answers.coupleFinances) || isYes(recordOr(input.sectionIntake.money).couple));

const isIntent = (intent: string): intent is Intent => Object.hasOwn(INTENT_PLANS, intent);

/** The place that takes on what weighs most. An answer left over from another first intent names none. */
function bigRockModule(input: BlueprintInput): string | null {
  const first = readIntents(input)[0] ?? '';
  const places: Record<string, string> = (isIntent(first) && BIG_ROCK_MODULES[first]) || {};
  const said = String(input.answers.bigRock ?? '');
  return own(places, said) ?? null;
}

const isWoman = ({ answers, profile }: BlueprintInput) =>
  ['f', 'female'].includes(lower(profile.sex || answers.sex));

const count = ({ signals }: BlueprintInput, what: string) => numberOr(recordOr(signals.counts)[what], 0);

const hasKids = (input: BlueprintInput) =>
  isYes(input.answers.kids) || input.profile.kids?.has || count(input, 'kids') > 0;

// ---------- what follows from them ----------

/** The first thing wanted counts most, and of the places that serve it the first. */
const placeWeight = (wanted: number, place: number) => 90 - 8 * wanted - 14 * place;

/** What serves each thing that the user wants: its section comes early, its places lie at hand. */
const intentRules = Object.entries(INTENT_PLANS).map(
  ([intent, { section, modules, tool }]): OrchestrationRule => ({
    id: `intent-${intent}`,
    when: (input) => readIntents(input).includes(intent),
    effect: (input) => {
      const wanted = readIntents(input).indexOf(intent);
      return {
        enable: modules,
        boostSections: [{ key: section, weight: 90 - 10 * wanted }],
        homeCards: modules.map((id, place) => ({ id, weight: placeWeight(wanted, place) })),
        triggers: ['firstWeek'],
        tools: [{ capId: tool, route: tool, why: intent }],
        trace: `${intent}: ${section} first`,
      };
    },
  }),
);

/** Somebody with a pet on record uses Pets, whatever they answered once. */
const whereRecorded = (what: string, route: string): OrchestrationRule => ({
  id: `has-${what}`,
  when: (input) => count(input, what) > 0,
  effect: { enable: [route], homeCards: [{ id: route, weight: 40 }] },
});

/** In this order they are run; where two differ, enabling beats hiding and the greater weight the smaller. */
export const ORCHESTRATION_RULES: readonly OrchestrationRule[] = [
  ...intentRules,
  {
    id: 'big-rock',
    when: bigRockModule,
    effect: (input) => {
      const route = bigRockModule(input)!;
      return { enable: [route], homeCards: [{ id: route, weight: 100 }], trace: `${route} above all` };
    },
  },
  {
    id: 'interest-areas',
    when: ({ profile }) => hasDeclaredInterests(profile),
    effect: (input) => {
      const routes = getInterestAreas(input.profile)
        .map((key) => areaByKey(key)!.route)
        .filter((route) => route !== 'Fasting' || mayFast(input));
      const weight = (at: number) => Math.max(30, 85 - 8 * at);
      return {
        enable: routes,
        homeCards: routes.map((id, at) => ({ id, weight: weight(at) })),
        boostSections: routes.map((route, at) => ({ key: moduleOf(route)!.section, weight: weight(at) })),
      };
    },
  },
  {
    id: 'budget',
    when: (input) => readIntents(input).includes('money'),
    effect: ({ answers }) => ({
      firstPlan: { budget: { currency: answers.currency, monthly: answers.monthlyBudget } },
      triggers: ['budget'],
    }),
  },
  {
    id: 'couple-finances',
    when: sharesMoney,
    effect: { enable: ['CoupleFinance'], homeCards: [{ id: 'CoupleFinance', weight: 60 }] },
  },
  {
    id: 'kids',
    when: hasKids,
    effect: {
      enable: ['SchoolPayments'],
      boostSections: [{ key: 'hogar', weight: 45 }],
      homeCards: [{ id: 'Cleaning', weight: 30 }],
    },
  },
  {
    id: 'cycle',
    when: (input) => isYes(input.answers.cycle) && isWoman(input),
    effect: { enable: ['Cycle'], homeCards: [{ id: 'Cycle', weight: 50 }] },
  },
  {
    id: 'fasting',
    when: wantsFasting,
    effect: { enable: ['Fasting'], homeCards: [{ id: 'Fasting', weight: 55 }] },
  },
  {
    id: 'no-fasting',
    when: (input) => !mayFast(input),
    effect: { hide: [{ route: 'Fasting', reason: 'not-safe' }], trace: 'fasting is never suggested' },
  },
  whereRecorded('pets', 'Pets'),
  whereRecorded('vehicles', 'Vehicles'),
  whereRecorded('trips', 'Travel'),
  whereRecorded('school', 'SchoolPayments'),
  whereRecorded('periods', 'Cycle'),
  whereRecorded('courses', 'University'),
  whereRecorded('projects', 'Work'),
  whereRecorded('shared', 'CoupleFinance'),
  whereRecorded('rides', 'RideBilling'),
];

/** What is not known yet counts as empty. */
export const normalizeInput = (given: Partial<BlueprintInput>): BlueprintInput => ({
  profile: {},
  answers: {},
  miplanIntake: {},
  sectionIntake: {},
  signals: {},
  now: new Date(),
  ...given,
});
