import { own, round } from '#/core/read';
import { moduleOf } from '#/data/modules';
import { AREA_CATALOG, DEFAULT_AREAS, type InterestArea } from '#/data/profile/areas';
import { INTENT_PLANS } from '#/data/profile/layout';
import { pickText } from '#/i18n/pick';
import { tx } from '#/i18n/t';
import { eachOnce } from '#/rules/agenda/standIn';
import type { TodayItems } from '#/rules/today/checklist';
import type { UserProfile } from './record';
import type { Limits } from './safety';

export const AREA_KEYS: readonly string[] = AREA_CATALOG.map(({ key }) => key);

/** Names that the home's feed and the activity log use for modules. */
const MODULE_AREA_ALIASES: Record<string, string> = {
  meals: 'nutrition',
  plans: 'nutrition',
  budget: 'budget',
  finance: 'budget',
  exercise: 'fitness',
  workout: 'fitness',
};

const CHECKLIST_BUCKET_AREAS: Record<string, string> = {
  meals: 'nutrition',
  habits: 'habits',
  meds: 'health',
  water: 'water',
  selfcare: 'mindfulness',
};

const PLAN_AREAS: readonly { plan: string; area: string | null }[] = [
  { plan: 'meals', area: 'nutrition' },
  { plan: 'exercise', area: 'fitness' },
  { plan: 'fasting', area: 'fasting' },
  { plan: 'shopping', area: null },
];

export type HomeShortcut = { id: string; type: 'module'; route: string; icon: string; labelKey: string };

const MOST_SHORTCUTS = 6;

export const areaByKey = (key: string): InterestArea | null =>
  AREA_CATALOG.find((area) => area.key === key) ?? null;

/** The area's own name where it has one, else that of its module. */
export const areaLabel = ({ labelKey, route }: InterestArea): string =>
  tx(labelKey, { defaultValue: '' }) || pickText(moduleOf(route) ?? {});

type Profile = Pick<UserProfile, 'interests' | 'intents'> | null;

const declaredAreas = (profile: Profile): string[] =>
  [...new Set(profile?.interests?.areas)].filter((area) => AREA_KEYS.includes(area));

/** The areas behind what the user wants of the app, each once: first the main one of each wish, then the others. */
export function areasOfIntents(profile: Profile): string[] {
  const intents = profile?.intents ?? profile?.interests?.intents ?? [];
  const wanted = intents.map((intent) => own(INTENT_PLANS, intent)?.areas ?? []);
  return [
    ...new Set([...wanted.flatMap(([main]) => main ?? []), ...wanted.flatMap(([, ...others]) => others)]),
  ];
}

/**
 * The areas that matter to the user, the most important first. For somebody who chose none they follow from what they
 * want of the app, and the default ones come after.
 */
export function getInterestAreas(profile: Profile): string[] {
  const declared = declaredAreas(profile);
  return declared.length ? declared : [...new Set([...areasOfIntents(profile), ...DEFAULT_AREAS])];
}

export const hasDeclaredInterests = (profile: Profile): boolean => declaredAreas(profile).length > 0;

/** Whoever named no area sees all of them. */
export const isAreaEnabled = (area: string | null, profile: Profile): boolean =>
  !area || !hasDeclaredInterests(profile) || declaredAreas(profile).includes(area);

type Owned = Readonly<Record<'trips' | 'vehicles' | 'pets', readonly unknown[]>>;

/** The optional modules of what somebody has: with a pet there is "Pets", also when the assistant has entered it. */
export const ownModules = ({ trips, vehicles, pets }: Owned): ('Travel' | 'Vehicles' | 'Pets')[] => [
  ...(trips.length ? (['Travel'] as const) : []),
  ...(vehicles.length ? (['Vehicles'] as const) : []),
  ...(pets.length ? (['Pets'] as const) : []),
];

/** How much something of an area gains in a ranking: 12 for the first area, less for each that follows. */
export function interestBoost(area: string | null, profile: Profile): number {
  const place = area ? getInterestAreas(profile).indexOf(area) : -1;
  return place < 0 ? 0 : Math.max(0, 12 - 2 * place);
}

/** The area behind a module's key or route. */
export function moduleToArea(key: string): string | null {
  if (AREA_KEYS.includes(key)) return key;
  const alias = own(MODULE_AREA_ALIASES, key);
  return alias ?? AREA_CATALOG.find(({ route }) => route === key)?.key ?? null;
}

export const checklistBucketToArea = (bucket: string): string | null =>
  own(CHECKLIST_BUCKET_AREAS, bucket) ?? null;

const BODY: readonly string[] = ['water', 'fitness', 'health'];

/** Who only wants order in their money can't finish a day with eight glasses of water; who drinks one counts them. */
const countsWater = (count: number, profile: Profile): boolean => {
  if (hasDeclaredInterests(profile)) return isAreaEnabled('water', profile);
  const wanted = areasOfIntents(profile);
  return !wanted.length || count > 0 || wanted.some((area) => BODY.includes(area));
};

/** How many glasses somebody is still asked to drink today. */
export const glassesLeft = ({ goal, count }: TodayItems['water'], profile: Profile): number =>
  countsWater(count, profile) ? Math.max(0, goal - count) : 0;

type Filtered = Omit<TodayItems, 'water'> & { water: TodayItems['water'] | null };

/**
 * Today's list without the areas the user didn't name. What stands in the agenda, in plans and among the chores always
 * stays, and so do medicines: a day with a dose left is never done.
 */
export function filterChecklistByInterest(items: TodayItems, profile: Profile): Filtered {
  const hasWater = countsWater(items.water.count, profile);
  if (!hasDeclaredInterests(profile) && hasWater) return items;
  const wanted = (bucket: string) => isAreaEnabled(checklistBucketToArea(bucket), profile);
  const lists = {
    meals: wanted('meals') ? items.meals : [],
    habits: wanted('habits') ? items.habits : [],
    meds: items.meds,
    selfcare: wanted('selfcare') ? items.selfcare : [],
  };
  const water = hasWater ? items.water : null;
  const { agenda, planSteps, reminders, chores } = items;
  const all = [
    ...Object.values(lists).flat(),
    ...[agenda, planSteps, reminders, chores].flat(),
    ...(water && water.goal > 0 ? [water] : []),
  ];
  const counted = eachOnce(all, agenda);
  const done = counted.filter((item) => item.done).length;
  const total = counted.length;
  return { ...items, ...lists, water, totals: { done, total, pct: total ? round((done / total) * 100) : 0 } };
}

/** The first plans in the order of the areas they serve. */
export function planOrderFromInterests(profile: Profile): string[] {
  const areas = getInterestAreas(profile);
  const place = (area: string | null) => {
    const at = area ? areas.indexOf(area) : -1;
    return at < 0 ? areas.length : at;
  };
  return [...PLAN_AREAS].sort((a, b) => place(a.area) - place(b.area)).map(({ plan }) => plan);
}

/** Who must not fast isn't led to it. */
export const shortcutsFromInterests = (profile: UserProfile | null, limits: Limits): HomeShortcut[] =>
  getInterestAreas(profile)
    .filter((key) => key !== 'fasting' || !limits.mustNotFast)
    .slice(0, MOST_SHORTCUTS)
    .flatMap((key, at) => {
      const area = areaByKey(key);
      if (!area) return [];
      const { route, icon, labelKey } = area;
      return [{ id: `${route}-${at}`, type: 'module', route, icon, labelKey }];
    });
