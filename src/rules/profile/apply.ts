import { attempt, own, textList } from '#/core/read';
import { type ManualOverrides, mergeManualOverrides } from './blueprint';
import type {
  Blueprint,
  GeneratedPlan,
  HomeSectionEntry,
  Personalization,
  UserBlueprint,
  UserProfile,
} from './record';

/** How the app is laid out now. */
export type Layout = {
  hiddenModules?: readonly string[];
  moduleOrder?: readonly string[];
  personalization?: Personalization;
  generatedPlans?: readonly GeneratedPlan[];
};

export type ApplyContext = {
  overrides?: ManualOverrides;
  current?: Layout;
  setHiddenModules?: (routes: string[]) => void;
  setModuleOrder?: (routes: string[]) => void;
  setPersonalization?: (update: (latest: Personalization) => Personalization) => void;
  setProfile?: (update: (latest: UserProfile | null) => UserProfile) => void;
  /** What makes a first plan of each kind. */
  runners?: Readonly<Record<string, () => unknown>>;
};

type Part = 'hiddenModules' | 'moduleOrder' | 'pinnedSpace' | 'sectionOrder' | 'homeSections';

export type BlueprintApplyResult = {
  applied: boolean;
  merged: Blueprint | null;
  changed: Record<Part, boolean>;
  firedTriggers: string[];
  skippedTriggers: string[];
};

const isSameList = (a: readonly string[] = [], b: readonly string[] = []) => a.join('\n') === b.join('\n');

const entries = (list: readonly HomeSectionEntry[] = []): HomeSectionEntry[] =>
  list.map(({ id, visible }) => ({ id, visible }));

const isSameHome = (...[a, b]: readonly (readonly HomeSectionEntry[] | undefined)[]) =>
  JSON.stringify(entries(a)) === JSON.stringify(entries(b));

/**
 * What the user arranged by hand since the last blueprint, and before it: all that differs from what the rules asked
 * for. Whatever was merely applied follows the next blueprint.
 */
export function ownChoices(
  { hiddenModules: now = [], moduleOrder, personalization = {} }: Layout,
  last: UserBlueprint | null,
): Required<Pick<ManualOverrides, 'shownModules' | 'hiddenModules'>> & ManualOverrides {
  const { pinnedSpace, sectionOrder, homeSections } = personalization;
  const asked = last?.blueprint;
  const before = asked?.hiddenModules ?? [];
  const { hidden = [], shown = [] } = last?.own ?? {};
  return {
    hiddenModules: now.filter((route) => !before.includes(route) || hidden.includes(route)),
    shownModules: [...new Set([...before, ...shown])].filter((route) => !now.includes(route)),
    moduleOrder,
    ...(!isSameList(pinnedSpace, asked?.pinnedSpace) && { pinnedSpace }),
    ...(!isSameList(sectionOrder, asked?.sectionOrder) && { sectionOrder }),
    ...(!isSameHome(homeSections, asked?.homeOrder) && { homeSections }),
  };
}

/** A first plan of each kind is made once. One that was given up may be made again. */
function firePlans(
  kinds: readonly string[],
  { generatedPlans = [] }: Layout,
  { runners = {} }: ApplyContext,
  { dryRun, alreadyFired = [] }: ApplyOptions,
) {
  const made = generatedPlans.filter((plan) => plan.active !== false);
  const started = new Set([...alreadyFired, ...made.map((plan) => plan.kind)]);
  const [fired, skipped]: [string[], string[]] = [[], []];
  for (const kind of kinds) {
    const run = own(runners, kind);
    if (started.has(kind) || !run) {
      skipped.push(kind);
      continue;
    }
    if (!dryRun) tryTo(run);
    started.add(kind);
    fired.push(kind);
  }
  return { fired, skipped };
}

/** A setter or plan that fails doesn't keep the others from running. */
const tryTo = (run: () => unknown) =>
  attempt(run, (error) => console.warn('A part of the layout could not be applied', error));

function withPlans(profile: UserProfile | null, fired: readonly string[]): UserProfile {
  const known = profile?.generatedPlans ?? [];
  const added = fired.filter((kind) => !known.some((plan) => plan.kind === kind));
  // One that had been given up is active again: it would otherwise be made anew with every layout.
  const revived = known.map((plan) => (fired.includes(plan.kind) ? { ...plan, active: true } : plan));
  return { ...profile, generatedPlans: [...revived, ...added.map((kind) => ({ kind, active: true }))] };
}

export type ApplyOptions = { dryRun?: boolean; alreadyFired?: readonly string[] };

/** Brings the app into the order of a blueprint, under the user's own choices. Only what differs is written. */
export function applyBlueprint(
  blueprint: Blueprint | null | undefined,
  context: ApplyContext = {},
  options: ApplyOptions = {},
): BlueprintApplyResult {
  const write = (run: () => unknown) => {
    if (options.dryRun !== true) tryTo(run);
  };
  const { current = {} } = context;
  const merged = mergeManualOverrides(blueprint, context.overrides);
  const { personalization: arranged = {} } = current;
  const { pinnedSpace, sectionOrder, moduleOrder = [] } = merged;
  const homeSections = entries(merged.homeOrder);
  const changed = {
    hiddenModules: !isSameList(merged.hiddenModules, current.hiddenModules),
    moduleOrder: moduleOrder.length > 0 && !isSameList(moduleOrder, current.moduleOrder),
    pinnedSpace: pinnedSpace.length > 0 && !isSameList(pinnedSpace, arranged.pinnedSpace),
    sectionOrder: sectionOrder.length > 0 && !isSameList(sectionOrder, arranged.sectionOrder),
    homeSections: homeSections.length > 0 && !isSameHome(homeSections, arranged.homeSections),
  };

  if (changed.hiddenModules) write(() => context.setHiddenModules?.([...merged.hiddenModules]));
  if (changed.moduleOrder) write(() => context.setModuleOrder?.(moduleOrder));
  const patch = {
    ...(changed.pinnedSpace && { pinnedSpace }),
    ...(changed.sectionOrder && { sectionOrder }),
    ...(changed.homeSections && { homeSections }),
  };
  if (Object.keys(patch).length) {
    write(() => context.setPersonalization?.((latest) => ({ ...latest, ...patch })));
  }

  const { fired, skipped } = firePlans(textList(merged.firstPlan.triggers), current, context, options);
  if (fired.length) write(() => context.setProfile?.((profile) => withPlans(profile, fired)));
  return {
    applied: fired.length > 0 || Object.values(changed).includes(true),
    merged,
    changed,
    firedTriggers: fired,
    skippedTriggers: skipped,
  };
}
