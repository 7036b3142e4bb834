import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { capitalise } from '#/core/text';
import type { Intent } from '#/data/profile/layout';
import { mlOn } from '#/rules/food/water';
import { readMealCell } from '#/rules/meals/dish';
import { setMealCell } from '#/rules/meals/eaten';
import { firstWeekPlan } from '#/rules/profile/firstPlan';
import { getTodayItems } from '#/rules/today/checklist';
import { eveningRecap } from '#/rules/today/day';
import { COLLECTIONS, type CollectionName } from '../collections';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { logWeight } from './body';
import { seedHabits } from './habits';
import { writePage } from './journal';
import { bookExpenses } from './money';
import { writeMood } from './mood';
import { saveNote } from './notes';
import { toggleStep } from './selfCare';
import { toggleEntry } from './today';
import { drinkWater, fillGlass } from './water';
import { toggleWorkout } from './workoutTick';

/** A Tuesday. */
const now = new Date(2026, 2, 10, 21);
const today = '2026-03-10';

/** Ticks write into the state, and the next list reads from it. */
function stateOf(stored: Partial<Record<CollectionName, unknown>>) {
  const { state } = newApp();
  const set = (name: CollectionName, value: unknown) =>
    (state as never as Record<string, (value: unknown) => void>)[`set${capitalise(name)}`]!(value);
  for (const [name, value] of Object.entries(stored))
    set(name as CollectionName, COLLECTIONS[name as CollectionName].read(value));
  return { state, items: () => getTodayItems(state, now) };
}

test('every entry of the day’s list is ticked in its own record, and unticked again', () => {
  const { items, state } = stateOf({
    meals: { mar: { lunch: 'Pasta', other: 'Pan' }, lun: { lunch: 'Sopa' } },
    habits: [
      { id: 'walk', name: 'Caminar', dates: ['2026-03-09', '2026-03-08'] },
      { id: 'gym', name: 'Gimnasio', recurrence: 'weekly', days: [1, 3] },
    ],
    meds: [{ id: 'm', name: 'Hierro', times: [{ hour: 20, minute: 0 }, { hour: 8 }] }],
    selfcare: [
      { id: 'mask', name: 'Mascarilla' },
      { id: 'old', done: true, done_at: '2026-03-09T12:00:00Z' },
    ],
    agenda: [{ id: 'e', title: 'Dentista', date: `${today}T17:00` }],
  });
  const all = () => {
    const { meals, habits, meds, selfcare, agenda } = items();
    return [...meals, ...habits, ...meds, ...selfcare, ...agenda];
  };
  expect(all().map(({ id, done }) => [id, done])).toEqual([
    ['mar:lunch', false],
    ['walk', false],
    [`m:${today}:20:00`, false],
    ['mask', false],
    ['e', false],
  ]);
  expect(items().habits[0]).toMatchObject({ streak: 2, timesDone: 2 });
  for (const item of all()) toggleEntry(state, item, now);
  expect(all().map(({ done }) => done)).toEqual([true, true, true, true, true]);
  expect(items().habits[0]!.streak).toBe(3);
  expect(items().totals).toEqual({ done: 5, total: 6, pct: 83 });
  for (const item of all()) toggleEntry(state, item, now);
  expect(all().every(({ done }) => !done)).toBe(true);
});

test.each<[string, (app: ReturnType<typeof stateOf>['state']) => unknown, number]>([
  ['a page without three good things', (app) => writePage(app, { good: [], note: 'Un día normal' }), 1],
  [
    'a page that was erased again',
    (app) => ['Hola', ''].map((note) => writePage(app, { good: [], note })),
    0,
  ],
  ['a note beside no face', (app) => writeMood(app, { note: 'Día raro', tags: [] }), 1],
  ['an expense', (app) => bookExpenses(app, [{ amount: 5, category: 'otros' }]), 1],
])('%s is heard of by whoever asks whether anything was noted today', (_, note, count) => {
  vi.setSystemTime(now);
  const { state } = stateOf({});
  note(state);
  expect(eveningRecap(state.doneThisWeek, today).count).toBe(count);
});

test('what a plan gave an hour is one thing, ticked from either side', () => {
  vi.setSystemTime(now);
  const { items, state } = stateOf({
    habits: [{ id: 'read', name: 'Leer' }],
    cleaning: [{ id: 'mop', title: 'Fregar', frequency: 'daily' }],
    exercise: { mar: { type: 'gym' } },
    agenda: ['habit:read', 'chore:mop', 'ex:today'].map((source, at) => ({
      id: `e${at}`,
      title: source,
      date: `${today}T1${at}:00`,
      source,
    })),
  });
  const done = () => [...items().agenda, ...items().habits, ...items().chores].map((entry) => entry.done);
  expect(items().totals).toMatchObject({ done: 0, total: 4 });
  for (const event of items().agenda) toggleEntry(state, event, now);
  expect(done()).toEqual([true, true, true, true, true]);
  expect(items().totals).toMatchObject({ done: 3, total: 4 });
  expect(state.activityLog.map(({ module }) => module).sort()).toEqual(['cleaning', 'exercise', 'habits']);
  toggleEntry(state, items().habits[0]!, now);
  toggleEntry(state, items().agenda[1]!, now);
  expect(done()).toEqual([false, false, true, false, false]);
  state.setHabits(() => []);
  toggleEntry(state, items().agenda[0]!, now);
  expect(items().agenda[0]!.done).toBe(true);
  vi.useRealTimers();
});

test('every tick has its own line in the history, until it is taken back', () => {
  const { state } = stateOf({
    exercise: { mar: { type: 'gym' } },
    selfcare: [{ id: 'mask', name: 'Mascarilla', routine: 'body_weekly' }],
  });
  const inDays = (days: number) => new Date(2026, 2, 10 + days, 21);
  toggleWorkout(state, 'mar', now);
  toggleWorkout(state, 'mar', inDays(7));
  toggleStep(state, 'mask', now);
  expect(state.activityLog.map(({ kind }) => kind).sort()).toEqual([
    'exercise.day.complete',
    'exercise.day.complete',
    'selfcare.step.complete',
  ]);
  toggleStep(state, 'mask', inDays(2));
  toggleWorkout(state, 'mar', inDays(7));
  expect(state.activityLog.map(({ kind }) => kind)).toEqual(['exercise.day.complete']);
});

test('after a larger glass was chosen, a tap on it adds or takes one and leaves the rest', () => {
  const { state } = stateOf({ water: { [today]: 1.32, __glassMl: 500 } });
  fillGlass(state, 2, today);
  expect(mlOn(state.water, today)).toBe(1160);
  fillGlass(state, 2, today);
  expect(mlOn(state.water, today)).toBe(660);
});

test('a dish that took the place of the one eaten today is not shown as eaten', () => {
  const { items, state } = stateOf({ meals: { mar: { lunch: { name: 'Pasta', kcal: 600 } } } });
  toggleEntry(state, items().meals[0]!, now);
  state.setMeals((meals) => setMealCell(meals, 'mar', 'lunch', readMealCell('Pizza'), { now }));
  expect(items().meals).toMatchObject([{ name: 'Pasta', kcal: 600, done: true }]);
  toggleEntry(state, items().meals[0]!, now);
  expect(items().meals).toMatchObject([{ name: 'Pizza', done: false }]);
});

test('a dish that only states its energy has the grams of the diet, planned and eaten', () => {
  const { items, state } = stateOf({
    meals: { mar: { lunch: { name: 'Guiso', kcal: 400 } } },
    profile: { dietStyle: 'keto' },
  });
  const { carbs_g } = items().meals[0]!.macros!;
  expect(carbs_g).toBe(5);
  toggleEntry(state, items().meals[0]!, now);
  expect(items().meals[0]!.macros).toMatchObject({ carbs_g });
});

test('two quick taps on the water are two glasses', () => {
  const { items, state } = stateOf({ water: { __goal: -3, [today]: 7 } });
  const { water } = items();
  toggleEntry(state, water, now);
  toggleEntry(state, water, now);
  expect(items().water).toMatchObject({ count: 9, goal: 8, done: true });
});

test('a routine is ticked for the day and begins anew on the next', () => {
  const plan = { id: 'p', kind: 'selfcare', title: 'Piel', createdAt: now.toISOString(), source: 'ai' };
  const { items, state } = stateOf({ savedPlans: [{ ...plan, steps: [{ id: 'a', task: 'Crema' }] }] });
  const tomorrow = new Date(now.getTime() + 24 * 3_600_000);
  toggleEntry(state, items().planSteps[0]!, now);
  expect([items(), getTodayItems(state, tomorrow)].map(({ planSteps }) => planSteps[0]?.done)).toEqual([
    true,
    false,
  ]);
  expect(state.savedPlans[0]!.done).toBe(false);
});

test('a step of a due plan that is ticked counts as done for the rest of the day', () => {
  vi.setSystemTime(now);
  const plan = { id: 'p', kind: 'habits', title: 'Mañanas', createdAt: now.toISOString(), done: false };
  const steps = [
    { id: 'a', task: 'Leer', done: false },
    { id: 'b', task: 'Agua', done: false, route: 'Water', deeds: ['water.glass.add'] },
  ];
  const { items, state } = stateOf({
    savedPlans: [
      { ...plan, source: 'ai', steps },
      { ...plan, id: 'q', source: 'manual', steps },
    ],
  });
  const seen = () => items().planSteps.map(({ id, done, route }) => [id, done, route]);
  toggleEntry(state, items().planSteps[0]!, now);
  expect(items().totals).toMatchObject({ done: 1, total: 3 });
  drinkWater(state, 1, '2026-01-01');
  expect(items().totals.done, 'a glass of another day').toBe(1);
  // Done where it belongs, it is done here, too.
  toggleEntry(state, items().water, now);
  expect(seen()).toEqual([
    ['p:a', true, null],
    ['p:b', true, 'Water'],
  ]);
  expect(state.savedPlans[0]!.done).toBe(true);
  const tomorrow = new Date(now.getTime() + 24 * 3_600_000);
  expect(getTodayItems(state, tomorrow).planSteps).toEqual([]);

  toggleEntry(state, items().planSteps[0]!, now);
  expect(seen()[0]).toEqual(['p:a', false, null]);
  vi.useRealTimers();
});

test.each<[string, Intent, (app: AppState) => unknown]>([
  ['writing a note', 'study', (app) => saveNote(app, { title: 'Ideas', body: '', pinned: false })],
  ['telling what one wants to keep up', 'organizeDay', (app) => seedHabits(app, { habitAreas: ['mind'] })],
  ['telling one’s weight', 'loseWeight', (app) => app.addWeight(70)],
  ['weighing oneself', 'loseWeight', (app) => logWeight(app, 70)],
])('%s ticks one step of the first week', async (_, intent, act) => {
  const { state } = newApp();
  // Two plans ask for it.
  state.setSavedPlans([1, 2].map(() => firstWeekPlan([intent], 'flex')!));
  await act(state);
  expect(state.savedPlans.flatMap(({ steps }) => steps).filter(({ done }) => done)).toHaveLength(1);
});
