/*
 * Turns the records that the app stores into a graph of nodes and edges, and cuts out the part of
 * it that a question is about. backfillFromStores builds it from nothing; followStores repeats
 * that and carries over what others wrote into an older graph. subgraphForIntent then finds a
 * starting node or areas, walks outwards from there and caps the result. Ids carry their kind
 * before a colon, as in "goal:7", and both the search by area and followStores rely on these
 * prefixes. A graph is copied before it is changed, because its edges by node are found once and
 * remembered for that object.
 */
import { WEEKDAYS } from '#/core/days';
import { isRecord, readMap, readText, recordOr, textOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import type { FastingState } from '#/rules/fasting/record';
import type { Goal, Habit } from '#/rules/habits/record';
import { dishesOf } from '#/rules/meals/eaten';
import type { ShoppingItem, WeeklyMealPlan } from '#/rules/meals/record';
import type { Budget } from '#/rules/money/record';
import type { LifeGraph, LifeGraphEdge, LifeGraphNode } from './record';

export const NODE_TYPES = {
  GOAL: 'goal',
  HABIT: 'habit',
  MEAL: 'meal',
  SHOPPING_ITEM: 'shoppingItem',
  BUDGET_CATEGORY: 'budgetCategory',
  EXPENSE: 'expense',
  AREA: 'area',
} as const;

export const REL = {
  SERVES: 'SERVES',
  DERIVES_FROM: 'DERIVES_FROM',
  TARGETS: 'TARGETS',
  FUNDS: 'FUNDS',
  COSTS: 'COSTS',
  CONFLICTS_WITH: 'CONFLICTS_WITH',
  CORRELATES_WITH: 'CORRELATES_WITH',
  SCHEDULED_AS: 'SCHEDULED_AS',
  MEASURED_BY: 'MEASURED_BY',
} as const;

type Rel = keyof typeof REL;

export const AREA = {
  NUTRITION: 'nutrition',
  FITNESS: 'fitness',
  FASTING: 'fasting',
  SLEEP: 'sleep',
  MOOD: 'mood',
  BUDGET: 'budget',
  GOALS: 'goals',
  HABITS: 'habits',
  AGENDA: 'agenda',
  SHOPPING: 'shopping',
  MEDS: 'meds',
} as const;

type Area = (typeof AREA)[keyof typeof AREA];
const AREAS: readonly string[] = Object.values(AREA);

/** What a question is about, by the words it uses. */
const INTENT_AREAS: Record<string, readonly Area[]> = {
  nutrition: ['nutrition', 'fitness', 'fasting'],
  diet: ['nutrition', 'fasting', 'goals'],
  food: ['nutrition', 'shopping'],
  meal: ['nutrition', 'shopping', 'budget'],
  weight: ['nutrition', 'fitness', 'fasting', 'goals'],
  fitness: ['fitness', 'nutrition', 'goals'],
  exercise: ['fitness', 'nutrition', 'agenda'],
  fasting: ['fasting', 'nutrition'],
  sleep: ['sleep', 'mood', 'fitness'],
  mood: ['mood', 'sleep', 'habits'],
  wellbeing: ['mood', 'sleep', 'habits', 'fitness'],
  budget: ['budget', 'goals', 'shopping'],
  money: ['budget', 'goals'],
  savings: ['budget', 'goals'],
  goals: ['goals', 'habits', 'budget', 'fitness', 'nutrition'],
  habits: ['habits', 'goals', 'agenda'],
  agenda: ['agenda', 'habits', 'goals', 'nutrition', 'fitness'],
  planning: ['agenda', 'goals', 'habits'],
  shopping: ['shopping', 'nutrition', 'budget'],
};

/** How areas of a life act on each other, where both hold something. */
const AREA_LINKS: readonly [Area, Rel, Area][] = [
  ['nutrition', 'SERVES', 'fitness'],
  ['fitness', 'CORRELATES_WITH', 'nutrition'],
  ['fasting', 'CONFLICTS_WITH', 'nutrition'],
  ['fasting', 'CORRELATES_WITH', 'fitness'],
  ['sleep', 'CORRELATES_WITH', 'mood'],
  ['sleep', 'SERVES', 'fitness'],
  ['mood', 'CORRELATES_WITH', 'habits'],
  ['budget', 'FUNDS', 'goals'],
  ['shopping', 'COSTS', 'budget'],
  ['shopping', 'SERVES', 'nutrition'],
  ['habits', 'SERVES', 'goals'],
  ['nutrition', 'SERVES', 'goals'],
  ['fitness', 'SERVES', 'goals'],
  ['agenda', 'SCHEDULED_AS', 'habits'],
  ['agenda', 'SCHEDULED_AS', 'fitness'],
  ['agenda', 'SCHEDULED_AS', 'nutrition'],
  ['agenda', 'SCHEDULED_AS', 'meds'],
  ['agenda', 'SCHEDULED_AS', 'fasting'],
  ['agenda', 'SERVES', 'goals'],
  ['meds', 'CORRELATES_WITH', 'mood'],
];

/**
 * A ceiling as well as the default: who asks subgraphForIntent for 100 nodes still gets 40 at
 * most.
 */
const MOST_NODES = 40;

/**
 * A new object at each call, since backfillFromStores writes into the one it gets.
 */
export const emptyGraph = (): LifeGraph => ({ nodes: {}, edges: {} });

const isText = (value: unknown): value is string => typeof value === 'string';

/**
 * A node with all its parts comes back as the same object, so that readGraph can see that nothing
 * had to be mended. Without an id it is dropped; a missing type is taken from the id, so that
 * "goal:7" becomes a "goal".
 */
function readNode(value: unknown): LifeGraphNode | null {
  if (!isRecord(value)) return null;
  if ([value.id, value.type, value.updatedAt].every(isText) && isRecord(value.props))
    return value as LifeGraphNode;
  const id = readText(value.id);
  return id
    ? {
        id,
        type: textOr(value.type, id.split(':')[0]),
        props: recordOr(value.props),
        updatedAt: textOr(value.updatedAt),
      }
    : null;
}

function readEdge(value: unknown): LifeGraphEdge | null {
  if (!isRecord(value)) return null;
  const { from, rel, to, props, id, updatedAt } = value;
  // Without both ends and the relation there is nothing to rebuild an id from, so the edge is
  // dropped. If only the id, the props or the time are missing, it is put together again below.
  if (!isText(from) || !isText(rel) || !isText(to)) return null;
  return isText(id) && isText(updatedAt) && isRecord(props)
    ? (value as LifeGraphEdge)
    : { id: edgeId(from, rel, to), from, rel, to, props: recordOr(props), updatedAt: textOr(updatedAt) };
}

/** A graph of whatever is there; one that is whole stays the same record. */
export function readGraph(value: unknown): LifeGraph {
  const graph = recordOr(value);
  const nodes = readMap(graph.nodes, readNode);
  const edges = readMap(graph.edges, readEdge);
  // This counts on readMap giving back the same map when no entry had to change; otherwise each
  // reading would look like a new graph.
  return graph.nodes === nodes && graph.edges === edges ? (value as LifeGraph) : { nodes, edges };
}

/**
 * The key under which an edge is stored, such as "habit:3|SERVES|goal:7". The same ends and
 * relation meet in one edge; the opposite direction is another one.
 */
export const edgeId = (from: string, rel: string, to: string): string => `${from}|${rel}|${to}`;

type NodeInput = { id: string; type?: string; props?: Record<string, unknown> };
const stamp = () => new Date().toISOString();

/**
 * Writes into the graph it is given, so it may only get one that was just made or copied. New
 * props are laid over the old ones: after { title, done: false }, a call with { done: true } keeps
 * the title. A type that isn't given stays as it was.
 */
function putNode(graph: LifeGraph, { id, type, props }: NodeInput, updatedAt: string): void {
  const old = graph.nodes[id];
  graph.nodes[id] = { id, type: type ?? old?.type ?? '', props: { ...old?.props, ...props }, updatedAt };
}

function putEdge(
  graph: LifeGraph,
  [from, rel, to]: readonly [string, string, string],
  props: Record<string, unknown>,
  updatedAt: string,
): void {
  const id = edgeId(from, rel, to);
  graph.edges[id] = { id, from, to, rel, props: { ...graph.edges[id]?.props, ...props }, updatedAt };
}

/**
 * One level is deep enough, because putNode and putEdge put a new record in the place of the old
 * one instead of altering it. The graph copied from stays as it was.
 */
const copyOf = ({ nodes, edges }: LifeGraph): LifeGraph => ({ nodes: { ...nodes }, edges: { ...edges } });

export function upsertNode(graph: LifeGraph, node: NodeInput): LifeGraph {
  const next = copyOf(graph);
  putNode(next, node, stamp());
  return next;
}

export function linkNodes(
  graph: LifeGraph,
  from: string,
  to: string,
  rel: string,
  props: Record<string, unknown> = {},
): LifeGraph {
  // Nobody checks that the two ends exist as nodes. The edge is stored all the same, and those who
  // read the graph pass over an end that has no node.
  const next = copyOf(graph);
  putEdge(next, [from, rel, to], props, stamp());
  return next;
}

/** The edges at each node, in their order; found once for a graph. */
const edgesAt = rememberFor((graph: LifeGraph) => {
  const at = new Map<string, LifeGraphEdge[]>();
  for (const edge of Object.values(graph.edges)) {
    // The Set lists an edge that leads from a node to itself only once there.
    for (const end of new Set([edge.from, edge.to])) at.set(end, [...(at.get(end) ?? []), edge]);
  }
  return at;
});

/**
 * Edges are followed in both directions, whatever their relation says.
 */
const otherEnd = (edge: LifeGraphEdge, id: string) => (edge.from === id ? edge.to : edge.from);

/** Every id within so many steps, nearest first, the start included. */
function walk(graph: LifeGraph, start: string, depth: number): string[] {
  // Goes outwards in rings. Whatever was seen isn't entered again, so circles end; in a chain a,
  // b, c, d a depth of 2 from a gives a, b and c.
  const seen = new Set([start]);
  let frontier = [start];
  for (let step = 0; step < depth && frontier.length; step++) {
    const next: string[] = [];
    for (const id of frontier) {
      for (const edge of edgesAt(graph).get(id) ?? []) {
        const other = otherEnd(edge, id);
        if (seen.has(other)) continue;
        seen.add(other);
        next.push(other);
      }
    }
    frontier = next;
  }
  return [...seen];
}

/**
 * The walk puts the start first, and slice(1) takes it off again. Ids without a node are left out
 * only here, after the walk has passed through them.
 */
export const neighbors = (graph: LifeGraph, id: string, depth = 1): LifeGraphNode[] =>
  walk(graph, id, depth)
    .slice(1)
    .flatMap((other) => graph.nodes[other] ?? []);

export type Subgraph = { nodes: LifeGraphNode[]; edges: LifeGraphEdge[] };

/** The first of these nodes, areas before all others, with the edges among them. */
function capSubgraph(graph: LifeGraph, ids: readonly string[], cap: number): Subgraph {
  const nodes = [...new Set(ids)].flatMap((id) => graph.nodes[id] ?? []);
  const isArea = (node: LifeGraphNode) => node.type === NODE_TYPES.AREA;
  // The order decides who falls to the cap: of goal:1, area:goals and habit:2 a cap of 2 keeps
  // area:goals and goal:1.
  const kept = [...nodes.filter(isArea), ...nodes.filter((node) => !isArea(node))].slice(0, cap);
  const known = new Set(kept.map(({ id }) => id));
  return {
    nodes: kept,
    edges: Object.values(graph.edges).filter(({ from, to }) => known.has(from) && known.has(to)),
  };
}

function resolveAreas(intent: string | readonly string[]): string[] {
  // A list is taken at its word: no synonyms, and names that aren't areas are dropped.
  if (typeof intent !== 'string') return [...new Set(intent)].filter((area) => AREAS.includes(area));
  const text = nameKey(intent);
  if (!text) return [];
  // An exact area comes before the table of words, so "sleep" alone means just that area, while
  // "how is my sleep" goes on to the partial matches and brings mood and fitness too.
  if (AREAS.includes(text)) return [text];
  // hasOwn keeps a word like "constructor" from finding something inherited, and the copy keeps
  // callers away from the table itself.
  if (Object.hasOwn(INTENT_AREAS, text)) return [...INTENT_AREAS[text]!];
  return [
    ...new Set(
      Object.entries(INTENT_AREAS)
        .filter(([key]) => text.includes(key) || key.includes(text))
        .flatMap(([, areas]) => areas),
    ),
  ];
}

/** What touches these areas, and what touches the areas found that way. */
function aroundAreas(graph: LifeGraph, areas: readonly string[]): string[] {
  // Areas without a node fall away. If none is left the result is empty, not the whole graph.
  const chosen = new Set(areas.map((area) => `area:${area}`).filter((id) => graph.nodes[id]));
  const widen = (from: Iterable<string>) => {
    const found: string[] = [];
    // Fixed before the loop, so that what this pass finds isn't widened within the same pass,
    // whatever the order of the edges.
    const ends = new Set(from);
    for (const edge of Object.values(graph.edges)) {
      for (const end of [edge.from, edge.to]) {
        const other = otherEnd(edge, end);
        if (!ends.has(end) || chosen.has(other) || !graph.nodes[other]) continue;
        chosen.add(other);
        // Only areas are handed on: a goal or a meal that was found is kept, but nothing is looked
        // for around it.
        if (graph.nodes[other]?.type === NODE_TYPES.AREA) found.push(other);
      }
    }
    return found;
  };
  // The inner pass starts from the areas asked for, the outer one from those it found. With all of
  // them active, "sleep" first reaches mood, and then habits through mood.
  widen(widen([...chosen]));
  return [...chosen];
}

/** The part of the graph that a question is about: a node, words or areas; everything where they say nothing. */
export function subgraphForIntent(
  graph: LifeGraph,
  intent: string | readonly string[] = '',
  { maxNodes = MOST_NODES, depth = 2 }: { maxNodes?: number; depth?: number } = {},
): Subgraph {
  const cap = Math.min(maxNodes, MOST_NODES);
  // The id of a node has to match exactly and goes before any reading of words. Only this way
  // heeds the depth; the way by areas has its two fixed passes.
  if (typeof intent === 'string' && graph.nodes[intent])
    return capSubgraph(graph, walk(graph, intent, depth), cap);
  const areas = resolveAreas(intent);
  return capSubgraph(graph, areas.length ? aroundAreas(graph, areas) : Object.keys(graph.nodes), cap);
}

/** Years of days are counted once, not whenever something else has changed. */
const fieldsIn = rememberFor((record: object) =>
  Object.values(record).reduce<number>((total, field) => {
    // Empty fields add nothing, lists their length, records their number of keys and anything else
    // 1: { a: [1, 2], b: { x: 1 }, c: 'text', d: 0 } makes 4.
    if (field == null || field === '' || field === false || field === 0) return total;
    if (Array.isArray(field)) return total + field.length;
    return total + (isRecord(field) ? Object.keys(field).length : 1);
  }, 0),
);

/** How much a stored value holds: what makes an area a living one. */
export function storeSignal(value: unknown): number {
  if (Array.isArray(value)) return value.length;
  return isRecord(value) ? fieldsIn(value) : value ? 1 : 0;
}

/** Of these only how much they hold is asked. */
type Measured =
  | 'mealPrep'
  | 'pantry'
  | 'savedRecipes'
  | 'water'
  | 'exercise'
  | 'sleep'
  | 'mood'
  | 'journal'
  | 'financeGoals'
  | 'debts'
  | 'agenda'
  | 'timeBlocks'
  | 'meds';

/** What the graph follows from. The app state will do as it is. */
export type Stores = { [name in Measured]?: object } & {
  goals?: readonly Goal[];
  habits?: readonly Habit[];
  meals?: WeeklyMealPlan;
  shopping?: readonly ShoppingItem[];
  budget?: Budget;
  fasting?: FastingState;
};

/**
 * Whether a size is above zero decides if the area gets a node and links; the number itself is
 * kept there as its signal. A store that is missing counts as zero.
 */
function areaSizes(stores: Stores): Record<Area, number> {
  const size = (...names: (keyof Stores)[]) => sum(names.map((name) => storeSignal(stores[name])));
  // Fasting is just on or off here: being enabled or having one fast in the log gives 1, and so do
  // a hundred fasts.
  const { enabled, log = [] } = stores.fasting ?? {};
  // A budget that nobody has begun has a currency already.
  const { currency: _, ...budget }: Partial<Budget> = stores.budget ?? {};
  return {
    nutrition: size('meals', 'mealPrep', 'pantry', 'savedRecipes', 'water'),
    fitness: size('exercise'),
    fasting: enabled || log.length ? 1 : 0,
    sleep: size('sleep'),
    mood: size('mood', 'journal'),
    budget: storeSignal(budget) + size('financeGoals', 'debts'),
    goals: size('goals'),
    habits: size('habits'),
    agenda: size('agenda', 'timeBlocks'),
    shopping: size('shopping'),
    meds: size('meds'),
  };
}

/**
 * The mark by which followStores tells the edges that it may build anew. One without it counts as
 * written by others and is kept.
 */
const BY_BACKFILL = { via: 'backfill' };
/**
 * Makes names comparable whatever their case and outer spaces: " Ahorro" and "ahorro" are one.
 * Nothing at all gives an empty text.
 */
const nameKey = (value: unknown) =>
  String(value ?? '')
    .trim()
    .toLowerCase();
/** The graph that follows from everything stored now. */
export function backfillFromStores(stores: Stores): LifeGraph {
  const { goals = [], habits = [], meals = {}, shopping = [], budget } = stores;
  const graph = emptyGraph();
  // One moment for the whole build, so that everything in it carries the same time.
  const now = stamp();
  const sizes = areaSizes(stores);
  const isActive = (area: Area) => sizes[area] > 0;
  const link = (from: string, rel: Rel, to: string, props: Record<string, unknown> = BY_BACKFILL) =>
    putEdge(graph, [from, rel, to], props, now);
  // Puts the node in and hangs it on its area, but only on an active one, as others have no node
  // to lead from.
  const item = (area: Area, id: string, type: string, props: Record<string, unknown>) => {
    putNode(graph, { id, type, props }, now);
    if (isActive(area)) link(`area:${area}`, 'SCHEDULED_AS', id);
  };

  for (const [area, signal] of Object.entries(sizes)) {
    if (signal > 0) putNode(graph, { id: `area:${area}`, type: 'area', props: { area, signal } }, now);
  }

  const goalByTitle = new Map<string, string>();
  for (const goal of goals) {
    const id = `goal:${goal.id}`;
    const { title, progress, done, deadline = null } = goal;
    item('goals', id, NODE_TYPES.GOAL, { srcId: goal.id, title, progress, done, deadline });
    // A goal without a title stays out: its empty key would match each habit that names no goal.
    // Of two goals with one title the later is found.
    if (nameKey(goal.title)) goalByTitle.set(nameKey(goal.title), id);
  }

  for (const habit of habits) {
    const id = `habit:${habit.id}`;
    item('habits', id, NODE_TYPES.HABIT, { srcId: habit.id, name: habit.name, icon: habit.icon });
    const byId = `goal:${habit.goalId}`;
    // The id goes first, and the title helps only where no such goal exists. That is why the goals
    // have to be in the graph before the habits.
    const goal = graph.nodes[byId] ? byId : goalByTitle.get(nameKey(habit.goalTitle ?? habit.goal));
    if (goal) link(id, 'SERVES', goal);
  }

  const mealsByName = new Map<string, string[]>();
  // Beside the plan of the week lies what was eaten on each day, for years.
  for (const day of WEEKDAYS) {
    for (const { slot, dish } of dishesOf(meals[day])) {
      const { name } = dish;
      if (!name) continue;
      // Day and slot make the id, so another dish in the same place keeps the node and changes its
      // name.
      const id = `meal:${day}:${slot}`;
      item('nutrition', id, NODE_TYPES.MEAL, { day, slot, name });
      mealsByName.set(nameKey(name), [...(mealsByName.get(nameKey(name)) ?? []), id]);
    }
  }

  for (const { id, name } of shopping) {
    const node = `shopping:${id}`;
    item('shopping', node, NODE_TYPES.SHOPPING_ITEM, { name });
    for (const [meal, ids] of mealsByName) {
      // Either name may contain the other: "tomate" is linked to "ensalada de tomate". The item is
      // linked to each day on which that dish is planned.
      if (!meal.includes(nameKey(name)) && !nameKey(name).includes(meal)) continue;
      for (const dish of ids) link(node, 'DERIVES_FROM', dish);
    }
  }

  for (const { key, label, limit, spent } of budget?.categories ?? []) {
    const id = `budgetCategory:${key}`;
    item('budget', id, NODE_TYPES.BUDGET_CATEGORY, { key, label, limit, spent });
    // A category called "ahorro", by its key or its label, funds every goal there is.
    if ([key, label].some((name) => nameKey(name) === 'ahorro')) {
      for (const goal of goals) link(id, 'FUNDS', `goal:${goal.id}`);
    }
  }

  for (const [from, rel, to] of AREA_LINKS) {
    if (isActive(from) && isActive(to)) {
      // Props given here replace the default, so the mark is spread in again. Without it
      // followStores would keep these links after an area had become empty.
      link(`area:${from}`, rel, `area:${to}`, { ...BY_BACKFILL, cross: true });
    }
  }
  return graph;
}

/**
 * A stored graph brought up to what is stored now: what had been built from the data is built anew, what others
 * wrote into it stays. The same record when nothing of it changed.
 */
export function followStores(old: LifeGraph, stores: Stores): LifeGraph {
  const fresh = backfillFromStores(stores);
  const isBuilt = (edge: LifeGraphEdge) => edge.props?.via === 'backfill';
  // Has to name each prefix that backfillFromStores gives out. A kind missing here would stay in
  // the graph after its record was deleted.
  const builtNode = /^(area|goal|habit|meal|shopping|budgetCategory):/;
  const nodes = { ...fresh.nodes };
  const edges = { ...fresh.edges };
  // What was built anew wins over an old entry with the same id. A deleted goal:7 isn't in the
  // fresh nodes and is skipped here, so it disappears.
  for (const node of Object.values(old.nodes)) if (!builtNode.test(node.id)) nodes[node.id] ??= node;
  for (const edge of Object.values(old.edges)) if (!isBuilt(edge)) edges[edge.id] ??= edge;
  // The new build has a new time throughout, so times are left out of the comparison; with them no
  // graph would ever count as unchanged. The order of keys does matter.
  const text = (map: object) =>
    JSON.stringify(map, (key, value) => (key === 'updatedAt' ? undefined : value));
  return text(nodes) === text(old.nodes) && text(edges) === text(old.edges) ? old : { nodes, edges };
}
