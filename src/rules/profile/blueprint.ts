import { djb2 } from '#/core/ids';
import { attempt, isGiven, isRecord, recordOr } from '#/core/read';
import {
  CORE_MODULES,
  DEFAULT_HIDDEN_CANDIDATES,
  DEFAULT_SECTION_ORDER,
  HOME_BLOCK_ROUTES,
} from '#/data/profile/layout';
import { isBlockWanted } from '#/rules/home/sections';
import {
  type BlueprintInput,
  mayFast,
  normalizeInput,
  ORCHESTRATION_RULES,
  type OrchestrationRule,
  type RuleEffect,
  readIntents,
  readRelationship,
} from './orchestration';
import type { Blueprint, HomeBlock, HomeSectionEntry, UserProfile } from './record';

type Fields = Record<string, unknown>;

/** For a user of whom nothing is known yet. */
export const DEFAULT_BLUEPRINT: Readonly<Blueprint> = {
  v: 2,
  generatedAt: null,
  signature: '',
  activeModules: [...CORE_MODULES],
  hiddenModules: [...DEFAULT_HIDDEN_CANDIDATES],
  sectionOrder: [...DEFAULT_SECTION_ORDER],
  homeOrder: [],
  pinnedSpace: [],
  firstPlan: {},
  suggestedTools: [],
  reason: {},
  trace: [],
};

const MOST_PINS = 8;
const USUAL_WEIGHT = 50;

// ---------- what the rules ask for ----------

type Weights = Map<string, number>;
type Effects = {
  enabled: Set<string>;
  /** By module, why it is hidden. */
  hidden: Map<string, string>;
  sections: Weights;
  home: Weights;
  firstPlan: Fields;
  triggers: Set<string>;
  tools: Map<string, Blueprint['suggestedTools'][number]>;
  trace: Blueprint['trace'];
};

/** The greatest weight counts, and the place of the first mention. */
function weigh(weights: Weights, key: string | null, weight = USUAL_WEIGHT): void {
  if (key) weights.set(key, Math.max(weights.get(key) ?? Number.NEGATIVE_INFINITY, weight));
}

/** Later answers replace earlier ones; of the budget only those that differ. */
export function mergeFirstPlan(plan: Fields, more: Fields): Fields {
  const isBudget = isRecord(plan.budget) || isRecord(more.budget);
  return {
    ...plan,
    ...more,
    ...(isBudget && { budget: { ...recordOr(plan.budget), ...recordOr(more.budget) } }),
  };
}

/** What a rule asks for; null where it doesn't apply. One that throws doesn't keep the others from applying. */
function effectOf(rule: OrchestrationRule, input: BlueprintInput): RuleEffect | null {
  const { when, effect } = rule;
  return attempt(
    () => (when(input) ? (typeof effect === 'function' ? effect(input) : effect) : null),
    () => null,
  );
}

export function applyRules(
  input: BlueprintInput,
  rules: readonly OrchestrationRule[] = ORCHESTRATION_RULES,
): Effects {
  const all: Effects = {
    enabled: new Set(),
    hidden: new Map(),
    sections: new Map(),
    home: new Map(),
    firstPlan: {},
    triggers: new Set(),
    tools: new Map(),
    trace: [],
  };
  for (const rule of rules) {
    const effect = effectOf(rule, input);
    if (!effect) continue;
    const { enable = [], hide = [], boostSections = [], homeCards = [], triggers = [], tools = [] } = effect;
    for (const route of enable) all.enabled.add(route);
    for (const { route, reason } of hide) if (!all.hidden.has(route)) all.hidden.set(route, reason);
    for (const { key, weight } of boostSections) weigh(all.sections, key, weight);
    for (const { id, weight } of homeCards) weigh(all.home, id, weight);
    if (effect.firstPlan) all.firstPlan = mergeFirstPlan(all.firstPlan, effect.firstPlan);
    for (const kind of triggers) all.triggers.add(kind);
    for (const tool of tools) if (!all.tools.has(tool.capId)) all.tools.set(tool.capId, tool);
    all.trace.push({ rule: rule.id, did: effect.trace ?? rule.id });
  }
  return all;
}

// ---------- the blueprint ----------

/** "inicio" stays first. The others follow by weight; those without one keep their order. */
export function buildSectionOrder(weights: ReadonlyMap<string, number>): string[] {
  const [first, ...others] = DEFAULT_SECTION_ORDER;
  const weightOf = (key: string) => weights.get(key) ?? -1;
  return [first!, ...others.sort((a, b) => weightOf(b) - weightOf(a))];
}

/** The block of the home that shows a place's day; blocks stand for themselves. */
const homeBlockOf = (id: string): string | null =>
  Object.hasOwn(HOME_BLOCK_ROUTES, id)
    ? id
    : (Object.keys(HOME_BLOCK_ROUTES).find((block) =>
        (HOME_BLOCK_ROUTES[block] as readonly string[]).includes(id),
      ) ?? null);

/** The blocks of the home in the order of what they show. */
function buildHomeOrder(weights: ReadonlyMap<string, number>, profile: UserProfile): HomeBlock[] {
  const blocks: Weights = new Map();
  for (const [id, weight] of weights) weigh(blocks, homeBlockOf(id), weight);
  return [...blocks]
    .sort(([, a], [, b]) => b - a)
    .map(([id], order) => ({ id, order, visible: isBlockWanted(id, profile) }));
}

export function buildPinnedSpace(
  active: readonly string[],
  weights: ReadonlyMap<string, number>,
  limit = MOST_PINS,
): string[] {
  const weightOf = (route: string) => weights.get(route) ?? 0;
  return [...active].sort((a, b) => weightOf(b) - weightOf(a)).slice(0, limit);
}

const REASONS: Record<string, string> = { Pets: 'no-pets', Vehicles: 'no-vehicles', Cycle: 'no-cycle' };
export const defaultHideReason = (route: string): string =>
  (Object.hasOwn(REASONS, route) && REASONS[route]) || 'not-relevant';

/** Never throws: where it fails, the app gets the default layout. */
export const buildBlueprint = (
  profile: UserProfile | null,
  answers?: Fields,
  options?: Partial<BlueprintInput>,
): Blueprint => orchestrate({ profile: profile ?? {}, answers: answers ?? {}, ...options });

/** Works out from the answers and records what the app shows, in which order, and where to begin. */
export function orchestrate(given: Partial<BlueprintInput>): Blueprint {
  return attempt(
    () => {
      const input = normalizeInput(given);
      const effects = applyRules(input);
      const activeModules = [...new Set([...CORE_MODULES, ...effects.enabled])];
      const reason = new Map(effects.hidden);
      for (const route of DEFAULT_HIDDEN_CANDIDATES) {
        if (!reason.has(route)) reason.set(route, defaultHideReason(route));
      }
      for (const route of activeModules) reason.delete(route);
      const triggers = [...effects.triggers];
      return {
        v: 2,
        generatedAt: input.now.toISOString(),
        signature: signatureOf(input),
        activeModules,
        hiddenModules: [...reason.keys()],
        sectionOrder: buildSectionOrder(effects.sections),
        homeOrder: buildHomeOrder(effects.home, input.profile),
        pinnedSpace: buildPinnedSpace(activeModules, effects.home),
        firstPlan: { ...effects.firstPlan, ...(triggers.length && { triggers }) },
        suggestedTools: [...effects.tools.values()],
        reason: Object.fromEntries(reason),
        trace: effects.trace,
      } satisfies Blueprint;
    },
    () => ({ ...DEFAULT_BLUEPRINT, generatedAt: new Date().toISOString() }),
  );
}

// ---------- the user's own choices ----------

export type ManualOverrides = {
  shownModules?: readonly string[];
  hiddenModules?: readonly string[];
  moduleOrder?: readonly string[];
  pinnedSpace?: readonly string[];
  sectionOrder?: readonly string[];
  homeSections?: readonly HomeSectionEntry[];
};

/** The user's order first, then what it doesn't know yet. */
export const reconcileSectionOrder = (own: readonly string[], proposed: readonly string[]): string[] => [
  ...new Set([...own, ...proposed]),
];

/** What the user chose by hand stands over whatever the rules say. */
export function mergeManualOverrides(
  blueprint: Blueprint | null | undefined,
  overrides: ManualOverrides | null | undefined,
): Blueprint {
  const proposed = blueprint ?? DEFAULT_BLUEPRINT;
  const { moduleOrder = [], pinnedSpace: pins = [], sectionOrder: sections = [] } = overrides ?? {};
  const { hiddenModules = [], shownModules = [], homeSections: blocks = [] } = overrides ?? {};
  const hidden = new Set(hiddenModules);
  const shown = new Set(shownModules.filter((route) => !hidden.has(route)));
  const rest = proposed.pinnedSpace.filter((route) => !pins.includes(route));
  return {
    ...proposed,
    activeModules: [...new Set([...proposed.activeModules, ...shown])].filter((route) => !hidden.has(route)),
    hiddenModules: [...new Set([...proposed.hiddenModules, ...hidden])].filter((route) => !shown.has(route)),
    reason: Object.fromEntries([
      ...Object.entries(proposed.reason).filter(([route]) => !shown.has(route)),
      ...[...hidden].map((route) => [route, 'user-hidden']),
    ]),
    ...(moduleOrder.length && { moduleOrder: [...moduleOrder] }),
    ...(pins.length && { pinnedSpace: [...pins, ...rest.slice(0, Math.max(0, MOST_PINS - pins.length))] }),
    ...(sections.length && { sectionOrder: reconcileSectionOrder(sections, proposed.sectionOrder) }),
    ...(blocks.length && {
      homeOrder: blocks.map(({ id, visible }, order) => ({ id, order, visible })),
    }),
  };
}

// ---------- whether a blueprint is still true ----------

/** The same text for the same facts, whatever the order in which their fields were written; "" on failure. */
export function stableStringify(value: unknown): string {
  const seen = new Set<object>();
  const ordered = (part: unknown): unknown => {
    if (Array.isArray(part)) return part.map(ordered);
    if (!isRecord(part)) return part ?? null;
    if (seen.has(part)) return '[circular]';
    seen.add(part);
    const fields = Object.keys(part).sort();
    return Object.fromEntries(fields.map((field) => [field, ordered(part[field])]));
  };
  return attempt(
    () => JSON.stringify(ordered(value)) ?? '',
    () => '',
  );
}

const firstGiven = (...values: unknown[]) => values.find(isGiven);

/**
 * Time, use and the body's measures never make a layout stale; answers and new kinds of records do. So does a measure
 * by which somebody must no longer fast.
 */
function signatureOf(input: BlueprintInput): string {
  const { profile, answers, signals, miplanIntake, sectionIntake } = input;
  return djb2(
    stableStringify({
      intents: readIntents(input),
      relationship: readRelationship(input),
      sex: firstGiven(profile.sex, answers.sex) ?? '',
      bigRock: firstGiven(answers.bigRock) ?? '',
      areas: profile.interests?.areas ?? answers.areas ?? [],
      kids: answers.kids ?? answers.kids_count ?? null,
      counts: signals.counts ?? {},
      masterAnswers: answers,
      sectionIntake: profile.sectionIntake ?? sectionIntake,
      miplanIntake,
      ...(!mayFast(input) && { mayFast: false }),
    }),
  );
}

export const blueprintSignature = (
  profile: UserProfile,
  answers: Fields = {},
  options: Partial<BlueprintInput> = {},
): string => signatureOf(normalizeInput({ profile, answers, ...options }));
