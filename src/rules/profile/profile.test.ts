import { expect, test } from 'vitest';
import { readFasting } from '#/rules/fasting/record';
import { readHabit } from '#/rules/habits/habit';
import { readGoal } from '#/rules/habits/record';
import { readMealPlan } from '#/rules/meals/eaten';
import { readShoppingItem } from '#/rules/meals/shopping';
import { readBudget } from '#/rules/money/record';
import { getTodayItems } from '#/rules/today/checklist';
import { stored } from '#/rules/today/state.fixture';
import {
  backfillFromStores,
  emptyGraph,
  followStores,
  linkNodes,
  neighbors,
  subgraphForIntent,
  upsertNode,
} from './graph';
import {
  filterChecklistByInterest,
  getInterestAreas,
  hasDeclaredInterests,
  interestBoost,
  isAreaEnabled,
  moduleToArea,
  planOrderFromInterests,
  shortcutsFromInterests,
} from './interests';
import { NO_LIMITS } from './safety';

const caring = (...areas: string[]) => ({ interests: { version: 1, areas } });

test('what was named comes first, in its order; whoever named nothing sees all', () => {
  const user = caring('fasting', 'nutrition', 'fasting', 'chess');
  expect(['fasting', 'nutrition', 'fitness'].map((area) => interestBoost(area, user))).toEqual([12, 10, 0]);
  expect(planOrderFromInterests(user)).toEqual(['fasting', 'meals', 'exercise', 'shopping']);
  expect(shortcutsFromInterests(user, NO_LIMITS).map(({ id }) => id)).toEqual(['Fasting-0', 'ComidasTab-1']);
  const mustEat = { ...NO_LIMITS, mustNotFast: true };
  expect(shortcutsFromInterests(user, mustEat).map(({ route }) => route)).toEqual(['ComidasTab']);
  expect(isAreaEnabled('pets', user)).toBe(false);
  const nobody = caring('chess');
  expect([hasDeclaredInterests(nobody), isAreaEnabled('pets', nobody)]).toEqual([false, true]);
  expect(getInterestAreas(nobody)).toEqual(['nutrition', 'fitness', 'habits', 'budget']);
  const wishes = { intents: ['sleepStress', 'money', 'chess'] };
  expect(getInterestAreas(wishes).slice(0, 4)).toEqual(['sleep', 'budget', 'mindfulness', 'mood']);
  expect(isAreaEnabled('pets', wishes)).toBe(true);
  expect(['workout', 'Vehicles', 'Agenda', 'toString'].map(moduleToArea)).toEqual([
    'fitness',
    'vehicles',
    null,
    null,
  ]);
});

test('the graph relates goals, habits, dishes and groceries, and follows their changes', () => {
  const stores = {
    goals: [readGoal({ id: '1', title: 'Correr 10K' })!],
    habits: [readHabit({ id: 'h', name: 'Correr', goalId: 9, goalTitle: ' correr 10k ' })!],
    meals: readMealPlan({
      lun: { dinner: { name: 'Tomato salad' } },
      '2026-05-04': { lunch: { name: 'Tomato soup' } },
    }),
    shopping: [readShoppingItem({ id: 's', name: 'tomato' })!],
    budget: readBudget({ categories: [{ key: 'a', label: 'Ahorro' }] })!,
    fasting: readFasting(null),
  };
  const graph = backfillFromStores(stores);
  expect(Object.keys(graph.edges)).toEqual(
    expect.arrayContaining([
      'habit:h|SERVES|goal:1',
      'shopping:s|DERIVES_FROM|meal:lun:dinner',
      'budgetCategory:a|FUNDS|goal:1',
      'area:habits|SERVES|area:goals',
    ]),
  );
  expect(graph.nodes).not.toHaveProperty('area:fasting');
  expect(Object.values(graph.nodes).filter(({ type }) => type === 'meal')).toHaveLength(1);
  expect(followStores(graph, stores)).toBe(graph);
  const noted = linkNodes(graph, 'goal:1', 'expense:7', 'COSTS');
  const later = followStores(noted, { ...stores, habits: [] });
  expect(later.nodes).not.toHaveProperty('habit:h');
  expect(later.edges).toHaveProperty('goal:1|COSTS|expense:7');
  expect(backfillFromStores({ budget: readBudget({ currency: '€' })! }).nodes).toEqual({});
});

test('a question gets the part of the graph that it is about', () => {
  let chain = [{ id: 'a', type: 'goal', props: { a: 1 } }, { id: 'b' }, { id: 'c' }].reduce(
    upsertNode,
    emptyGraph(),
  );
  chain = linkNodes(linkNodes(chain, 'a', 'b', 'SERVES'), 'c', 'b', 'SERVES');
  expect(neighbors(chain, 'a', 2).map(({ id }) => id)).toEqual(['b', 'c']);
  expect(neighbors(chain, 'a', 0)).toEqual([]);
  expect(upsertNode(chain, { id: 'a', props: { b: 2 } }).nodes.a).toMatchObject({
    type: 'goal',
    props: { a: 1, b: 2 },
  });
  const shopping = Array.from({ length: 60 }, (_, id) => readShoppingItem({ id, name: `n${id}` })!);
  const graph = backfillFromStores({ shopping, mood: [1], sleep: [1], exercise: { lun: { a: 1 } } });
  const all = subgraphForIntent(graph, 'nothing like it', { maxNodes: 100 });
  expect([all.nodes.length, all.nodes[0]?.type]).toEqual([40, 'area']);
  const sleeping = subgraphForIntent(graph, 'sleep better', { maxNodes: 3 }).nodes.map(({ id }) => id);
  expect(sleeping).toEqual(['area:sleep', 'area:mood', 'area:fitness']);
});

test('the day shows what the user cares about, and counts it anew', () => {
  const today = getTodayItems(
    stored({
      habits: [{ id: 'h', name: 'Leer' }],
      meds: [{ id: 'm', name: 'Hierro', times: [{ hour: 20, minute: 0 }] }],
      water: { __goal: 8 },
      meals: {},
    }),
    new Date(2026, 4, 12, 10),
  );
  const shown = filterChecklistByInterest(today, caring('habits'));
  // A dose is due whatever somebody cares about.
  expect([shown.water, shown.habits.length, shown.meds.length, shown.totals.total]).toEqual([null, 1, 1, 2]);
  expect(filterChecklistByInterest(today, {})).toBe(today);
  const wishes = (...intents: string[]) => filterChecklistByInterest(today, { intents }).water?.goal;
  expect([wishes('money'), wishes('money', 'train')]).toEqual([undefined, 8]);
  const drunk = { ...today, water: { ...today.water, count: 1 } };
  expect(filterChecklistByInterest(drunk, { intents: ['money'] })).toBe(drunk);
});
