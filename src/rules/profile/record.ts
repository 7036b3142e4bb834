import { type DayKey, isDayKey } from '#/core/days';
import {
  fieldsOf,
  isRecord,
  listOr,
  oneOf,
  own,
  readAbove0,
  readFlag,
  readList,
  readMap,
  readRecord,
  readText,
  recordOr,
  textList,
  textOr,
} from '#/core/read';
import type { TempUnit } from '#/i18n/temperature';
import { readWorkHours, type WorkHours } from '#/rules/agenda/workHours';
import type { InterestProfile } from '#/rules/freeday/interests';
import type { Shortcut } from '#/rules/home/shortcuts';
import type { MiPlanIntake } from '#/rules/plan/record';
import { readOnce } from '#/rules/readOnce';
import type { HealthFact } from './health';

export type Avatar = { emoji?: string; color?: string };

/** The name the user goes by, and the face they chose for it. */
export type User = { name: string; avatar?: Avatar };

export const SEXES = ['f', 'm', 'other'] as const;
export const UNITS = ['metric', 'imperial'] as const;
export const CLOCKS = ['auto', '12h', '24h'] as const;
export const JOB_ACTIVITIES = ['sedentary', 'light', 'moderate', 'active', 'very_active'] as const;
export const EXPERIENCES = ['beginner', 'intermediate', 'advanced'] as const;
export const PRIMARY_GOALS = ['loseFat', 'maintain', 'gainMuscle', 'recomp'] as const;
export const RELATIONSHIPS = ['single', 'couple', 'coupleDistance'] as const;

export type Kids = { has: boolean; count?: number; ages?: string[] };

/** What the user cares about: parts of life in their order, and what they want the app to do. */
export type Interests = {
  /** 1 from the questions about areas, 2 from the first run. */
  version?: number;
  areas?: string[];
  /** What was said about single areas: {sleep: {targetHours: 8}}. */
  prefs?: Record<string, Record<string, unknown>>;
  motivation?: string;
  completedAt?: string;
  intents?: string[];
};

/** Answers to the questions of the personal plan that lie in the profile, too. */
type PlanAnswers = Partial<
  Pick<
    MiPlanIntake,
    | 'goal'
    | 'dislikes'
    | 'cuisines'
    | 'foodBudget'
    | 'conditions'
    | 'mealsPerDay'
    | 'equipment'
    | 'sessionMinutes'
    | 'trainingStyle'
    | 'trainingFocus'
    | 'injuries'
    | 'scoff'
    | 'parq'
    | 'targetMuscles'
    | 'fastingExperience'
    | 'habitIdentity'
    | 'habitAreas'
    | 'habitAnchors'
    | 'habitBestTime'
    | 'habitCount'
    | 'habitMinutes'
    | 'habitObstacle'
    | 'habitTendency'
  >
>;

/**
 * The person who uses this phone. Everything is stored in metric units, whatever is shown. A field that is missing
 * was never answered. Stored fields that aren't declared are kept as they are.
 */
export type UserProfile = PlanAnswers & { [fact in HealthFact]?: boolean | 'yes' } & {
  /** As the profile of old has it; today it stands in `User`. */
  name?: string;
  onboarded?: boolean;
  onboardedAt?: string;

  sex?: (typeof SEXES)[number];
  age?: number;
  /** When this age was told. */
  ageTold?: { age: number; on: DayKey };
  heightCm?: number;
  weightKg?: number;
  goalWeightKg?: number;
  goalRateKgPerWeek?: number;
  bodyFatPct?: number;
  units?: (typeof UNITS)[number];
  clock?: (typeof CLOCKS)[number];
  jobActivity?: (typeof JOB_ACTIVITIES)[number];
  trainingExperience?: (typeof EXPERIENCES)[number];
  primaryGoal?: (typeof PRIMARY_GOALS)[number];
  dietStyle?: string;
  /** What the user must not or will not eat, by the keys of the food rules. */
  restrictions?: string[];
  /** In the user's own words, which may be one text: "kiwi, nueces". */
  allergies?: string | string[];
  /** The days of the answers that end by themselves. */
  pregnantOn?: DayKey;
  breastfeedingOn?: DayKey;
  /** Names of medicines; a profile of old has whole records. */
  meds?: unknown[];
  highBP?: boolean;
  hypertension?: boolean;
  ketoNetCarbG?: number;
  trainingDays?: number;
  /** How the assistant speaks. */
  tone?: string;

  interests?: Interests;
  intents?: string[];
  relationship?: (typeof RELATIONSHIPS)[number];
  kids?: Kids;
  /** Where they live, as they wrote it. */
  country?: string;
  region?: string;
  /** All that was answered on the first run: it lies under every later layout of the app. */
  firstAnswers?: Record<string, unknown>;

  /** By section, what its own questions were answered with. */
  sectionIntake?: Record<string, Record<string, unknown>>;
  /** Sections that have offered their questions. */
  sectionIntakePrompted2?: Record<string, unknown>;
  /** First plans that were made: none of a kind is made twice. */
  generatedPlans?: GeneratedPlan[];
};

export type GeneratedPlan = { kind: string; active?: boolean };

/** A block of the home screen, in the user's order. */
export type HomeSectionEntry = { id: string; visible: boolean };

export type KeptLayout = { order?: HomeSectionEntry[]; chosen: string[] };

/** How the user has arranged the app. */
export type Personalization = {
  pinnedSpace?: string[];
  sectionOrder?: string[];
  homeSections?: HomeSectionEntry[];
  /** Missing until the user has said when they work. */
  workHours?: WorkHours;
  /** By page: its cards as they were arranged, and those that were shown or hidden by hand. */
  sectionLayouts?: Record<string, KeptLayout>;
  /** By page: the blocks that keep their place, and whether the others are ordered by their use. */
  sectionPins?: Record<string, string[]>;
  autoOrder?: Record<string, boolean>;
  /** By notice, the day on which it was put off. */
  avisoSnooze?: Record<string, DayKey>;
  homeShortcuts?: readonly Shortcut[];
  /** False for a home whose order doesn't follow the user's habits. */
  adaptiveFeed?: boolean;
  /** What the fan of quick actions holds; null for the usual ones. */
  fanSlots?: string[] | null;
  freeInterests?: InterestProfile;
  /** Missing, it is that of the phone. */
  tempUnit?: TempUnit;
};

export type HomeBlock = HomeSectionEntry & { order: number };

/** What follows from the answers: what the app shows, in which order, and where to begin. */
export type Blueprint = {
  v: 2;
  generatedAt: string | null;
  signature: string;
  activeModules: string[];
  hiddenModules: string[];
  sectionOrder: string[];
  homeOrder: HomeBlock[];
  pinnedSpace: string[];
  firstPlan: Record<string, unknown>;
  suggestedTools: { capId: string; route: string; why: string }[];
  /** Why each hidden module is hidden. */
  reason: Record<string, string>;
  trace: { rule: string; did: string }[];
  moduleOrder?: string[];
};

/** The last blueprint as it was worked out, before the user's own choices were laid over it. */
export type UserBlueprint = {
  blueprint: Blueprint;
  signature: string;
  appliedAt: string;
  /** Modules that the user hid or brought back by hand, whatever any blueprint says. */
  own?: { hidden: string[]; shown: string[] };
};

/** A thing in the user's life: an area, a goal, a habit, a dish. Its id says its kind first: "habit:h1". */
export type LifeGraphNode = {
  id: string;
  type: string;
  props: Record<string, unknown>;
  updatedAt: string;
};

export type LifeGraphEdge = {
  /** "from|rel|to" */
  id: string;
  from: string;
  to: string;
  rel: string;
  props: Record<string, unknown>;
  updatedAt: string;
};

/** Areas, goals, habits and dishes, and how they are related. Both maps keep the order of first writing. */
export type LifeGraph = {
  nodes: Record<string, LifeGraphNode>;
  edges: Record<string, LifeGraphEdge>;
};

/** A message to the app's support. */
export type Suggestion = {
  id?: string;
  text: string;
  category?: string;
  createdAt?: string;
  /** It has not reached anybody yet, and can be sent again. */
  unsent?: boolean;
  /** The questions and answers of a support ticket, and the number it got. */
  transcript?: { q: string; a: string }[];
  ticketNo?: string | number | null;
};

const among =
  <T extends string>(allowed: readonly T[]) =>
  (value: unknown) =>
    oneOf(value, allowed, null);
const texts = (value: unknown) => (Array.isArray(value) ? [...new Set(textList(value))] : null);
/** A map whose entries are all read by the same rule. */
const each =
  <T>(read: (value: unknown) => T | null) =>
  (value: unknown): Record<string, T> | null =>
    isRecord(value) ? readMap(value, read) : null;
const records = each(readRecord);

const SEX_WORDS: Record<string, (typeof SEXES)[number]> = { female: 'f', male: 'm' };
/** "f" for the "female" of a questionnaire. */
export const readSex = (value: unknown) =>
  own(SEX_WORDS, value) ?? oneOf(value, SEXES, readText(value) ? 'other' : null);

const kids = fieldsOf<Kids>({ count: readAbove0, ages: texts });

const interests = fieldsOf<Interests>({
  version: readAbove0,
  areas: texts,
  prefs: records,
  motivation: readText,
  completedAt: readText,
  intents: texts,
});

const generated = fieldsOf<Partial<GeneratedPlan>>({ active: readFlag });

const profile = readOnce(
  fieldsOf<UserProfile>({
    onboarded: readFlag,
    onboardedAt: readText,
    sex: readSex,
    age: readAbove0,
    ageTold: (value) => {
      const { age, on } = recordOr(value);
      return isDayKey(on) && readAbove0(age) ? { age: readAbove0(age)!, on } : null;
    },
    heightCm: readAbove0,
    weightKg: readAbove0,
    goalWeightKg: readAbove0,
    goalRateKgPerWeek: readAbove0,
    bodyFatPct: readAbove0,
    units: among(UNITS),
    clock: among(CLOCKS),
    jobActivity: among(JOB_ACTIVITIES),
    trainingExperience: among(EXPERIENCES),
    primaryGoal: among(PRIMARY_GOALS),
    dietStyle: readText,
    restrictions: (value) => texts(value)?.filter((key) => key !== 'none') ?? null,
    interests: (value) => (isRecord(value) ? interests(value) : null),
    intents: texts,
    relationship: among(RELATIONSHIPS),
    kids: (value) => (isRecord(value) ? { ...kids(value), has: value.has === true } : null),
    country: readText,
    region: readText,
    firstAnswers: readRecord,
    sectionIntake: records,
    sectionIntakePrompted2: readRecord,
    generatedPlans: (value) =>
      Array.isArray(value)
        ? readList(value, (plan) => {
            const kind = readText(plan.kind);
            return kind ? { ...generated(plan), kind } : null;
          })
        : null,
  }),
);

const suggestion = fieldsOf<Suggestion>({
  id: readText,
  category: readText,
  createdAt: readText,
  unsent: readFlag,
  transcript: (value) => readList(value, ({ q, a }) => ({ q: textOr(q), a: textOr(a) })),
  ticketNo: readText,
});

export const readSuggestion = (value: unknown): Suggestion | null =>
  isRecord(value) ? { ...suggestion(value), text: textOr(value.text) } : null;

export const readProfile = (value: unknown): UserProfile | null => (isRecord(value) ? profile(value) : null);

const user = readOnce((raw): User => {
  const [emoji, color] = [recordOr(raw.avatar).emoji, recordOr(raw.avatar).color].map((part) =>
    readText(part),
  );
  const face: Avatar = { ...(emoji && { emoji }), ...(color && { color }) };
  const { avatar: _, ...rest } = raw;
  return {
    ...rest,
    // Not trimmed: it is stored while it is typed, and "Ana " may become "Ana María".
    name: typeof raw.name === 'string' ? raw.name : '',
    ...(Object.keys(face).length && { avatar: face }),
  };
});

export const readUser = (value: unknown): User | null => (isRecord(value) ? user(value) : null);

const homeSections = (value: unknown): HomeSectionEntry[] | null =>
  Array.isArray(value)
    ? value.flatMap((entry) => {
        const id = isRecord(entry) && readText(entry.id);
        return id ? [{ id, visible: entry.visible !== false }] : [];
      })
    : null;

const keptLayout = (value: unknown): KeptLayout => {
  const { order, chosen } = recordOr(value);
  const arranged = homeSections(order);
  return { ...(arranged && { order: arranged }), chosen: texts(chosen) ?? [] };
};

export const readPersonalization = readOnce(
  fieldsOf<Personalization>({
    pinnedSpace: texts,
    sectionOrder: texts,
    homeSections,
    workHours: readWorkHours,
    sectionLayouts: each(keptLayout),
    sectionPins: each(texts),
    autoOrder: each(readFlag),
    avisoSnooze: each(readText),
  }),
);

const blueprint = (value: unknown): Blueprint => {
  const raw = recordOr(value);
  const list = (field: string) => texts(raw[field]) ?? [];
  return {
    v: 2,
    generatedAt: readText(raw.generatedAt),
    signature: textOr(raw.signature),
    activeModules: list('activeModules'),
    hiddenModules: list('hiddenModules'),
    sectionOrder: list('sectionOrder'),
    homeOrder: (homeSections(raw.homeOrder) ?? []).map((block, order) => ({ ...block, order })),
    pinnedSpace: list('pinnedSpace'),
    firstPlan: recordOr(raw.firstPlan),
    suggestedTools: listOr(raw.suggestedTools)
      .filter(isRecord)
      .map(({ capId, route, why }) => ({ capId: textOr(capId), route: textOr(route), why: textOr(why) })),
    reason: Object.fromEntries(
      Object.entries(recordOr(raw.reason)).flatMap(([route, why]) => {
        const text = readText(why);
        return text ? [[route, text]] : [];
      }),
    ),
    trace: listOr(raw.trace)
      .filter(isRecord)
      .map(({ rule, did }) => ({ rule: textOr(rule), did: textOr(did) })),
    ...(list('moduleOrder').length && { moduleOrder: list('moduleOrder') }),
  };
};

export const readUserBlueprint = readOnce(
  (raw): UserBlueprint => ({
    blueprint: blueprint(raw.blueprint),
    signature: textOr(raw.signature),
    appliedAt: textOr(raw.appliedAt),
    ...(isRecord(raw.own) && {
      own: { hidden: texts(raw.own.hidden) ?? [], shown: texts(raw.own.shown) ?? [] },
    }),
  }),
);
