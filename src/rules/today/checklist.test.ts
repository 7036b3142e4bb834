import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { setClockPref } from '#/i18n/time';
import { readMealCell } from '#/rules/meals/dish';
import { setMealCell } from '#/rules/meals/eaten';
import { dueItemsForDate, getTodayItems, type TodayState } from './checklist';
import type { TodaySetters } from './checkoff';

/** A Tuesday. */
const now = new Date(2026, 2, 10, 21);
const today = '2026-03-10';

/** The app state as the checklist meets it: ticks write into it and the next list reads from it. */
function stateOf(slices: Record<string, unknown>) {
  const state: Record<string, unknown> = { ...slices };
  const setters = Object.fromEntries(
    ['Meals', 'Habits', 'Meds', 'Water', 'Selfcare', 'Agenda', 'SavedPlans'].map((name) => {
      const slice = name.charAt(0).toLowerCase() + name.slice(1);
      return [`set${name}`, (update: (value: unknown) => unknown) => (state[slice] = update(state[slice]))];
    }),
  ) as TodaySetters;
  return { state: state as TodayState, setters, items: () => getTodayItems(state as TodayState, now) };
}

test('nothing kept yet leaves the water to drink', () => {
  const { water, totals, ...rest } = getTodayItems(null, now);
  expect(water).toMatchObject({ count: 0, goal: 8, done: false });
  expect(totals).toEqual({ done: 0, total: 1, pct: 0 });
  expect(Object.values(rest).flat()).toEqual(['']);
});

test('every entry is ticked where it is kept, and unticked again', () => {
  const { items, setters } = stateOf({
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
  for (const item of all()) item.toggle(setters, now);
  expect(all().map(({ done }) => done)).toEqual([true, true, true, true, true]);
  expect(items().habits[0]!.streak).toBe(3);
  expect(items().totals).toEqual({ done: 5, total: 6, pct: 83 });
  for (const item of all()) item.toggle(setters, now);
  expect(all().every(({ done }) => !done)).toBe(true);
});

test('a dish that took the place of the one eaten today is not shown as eaten', () => {
  const { items, setters, state } = stateOf({ meals: { mar: { lunch: { name: 'Pasta', kcal: 600 } } } });
  items().meals[0]!.toggle(setters, now);
  state.meals = setMealCell(state.meals, 'mar', 'lunch', readMealCell('Pizza'), { now });
  expect(items().meals).toMatchObject([{ name: 'Pasta', kcal: 600, done: true }]);
  items().meals[0]!.toggle(setters, now);
  expect(items().meals).toMatchObject([{ name: 'Pizza', done: false }]);
});

test('a dish that only states its energy has the grams of the diet, planned and eaten', () => {
  const { items, setters } = stateOf({ meals: { mar: { lunch: { name: 'Guiso', kcal: 400 } } } });
  const profile = { dietStyle: 'keto' };
  const { carbs_g } = getTodayItems({ meals: { mar: { lunch: 'Guiso' } }, profile }, now).meals[0]!.macros!;
  expect(carbs_g).toBe(5);
  items().meals[0]!.toggle({ ...setters, profile }, now);
  expect(items().meals[0]!.macros).toMatchObject({ carbs_g });
});

test('two quick taps on the water are two glasses', () => {
  const { items, setters } = stateOf({ water: { __goal: -3, [today]: 7 } });
  const { water } = items();
  water.toggle(setters, now);
  water.toggle(setters, now);
  expect(items().water).toMatchObject({ count: 9, goal: 8, done: true });
});

test('a step that is ticked leaves the list of a due plan, and the last one finishes it', () => {
  const plan = { id: 'p', kind: 'habits', title: 'Mañanas', remindOn: today, done: false };
  const { items, setters, state } = stateOf({
    savedPlans: [
      { ...plan, steps: [{ id: 's', task: 'Agua', done: false }] },
      { ...plan, id: 'q', remindOn: null, source: 'manual', steps: [{ id: 's', task: 'x', done: false }] },
    ],
  });
  expect(items().planSteps.map(({ id, planTitle }) => [id, planTitle])).toEqual([['p:s', 'Mañanas']]);
  items().planSteps[0]!.toggle(setters, now);
  expect(items().planSteps).toEqual([]);
  expect((state.savedPlans as { done: boolean }[])[0]!.done).toBe(true);
});

test.each([
  ['2026-03-10', 0, 1],
  ['2026-03-09', -1, 0],
  ['2026-03-12', 2, 1],
])('a course until %s has %i days left and %i dose', (last, left, doses) => {
  const durationDays = 10;
  const startDate = dayBefore(last, durationDays - 1);
  const meds = [{ id: 'm', durationDays, startDate, times: [{ hour: 8, minute: 0 }] }];
  const items = getTodayItems({ meds }, now).meds;
  expect(items).toHaveLength(doses);
  if (doses) expect(items[0]!.daysRemaining).toBe(left);
});

const dayBefore = (day: string, days: number) =>
  new Date(Date.parse(day) - days * 86_400_000).toISOString().slice(0, 10);

test('what is done counts as done and what was put off is left out', () => {
  const at = (id: string, more: object) => ({ id, title: id, date: `${today}T0${id.length}:00`, ...more });
  const weekly = { recur: { freq: 'weekly' }, date: '2026-03-03T07:30' };
  const agenda = [
    at('done', { done: true }),
    at('later', { deferred: true }),
    at('ticked', { completedToday: today }),
    at('weekly', weekly),
    at('old', { ...weekly, done: true, completedAt: '2026-03-04T10:00:00Z' }),
    at('utc', { date: '2026-03-09T23:30:00.000Z' }),
    at('odd', { date: `${today}Txx:yy` }),
  ];
  expect(getTodayItems({ agenda }, now).agenda.map(({ id, done }) => [id, done])).toEqual([
    ['utc', false],
    ['done', true],
    ['ticked', true],
    ['weekly', false],
    ['odd', false],
  ]);
  const next = dueItemsForDate({ agenda }, new Date(2026, 2, 17)).agenda;
  expect(next.map(({ time }) => time)).toEqual(['2026-03-17T07:30']);
  expect(dueItemsForDate({ agenda }, 'never')).toEqual({ habits: [], meds: [], agenda: [] });
});

test('a dose is shown on the clock of the user and kept on the one of the record', () => {
  setClockPref('12h');
  changeLang('en');
  const meds = [{ id: 'm', times: [{ hour: 20, minute: 0 }] }];
  expect(getTodayItems({ meds }, now).meds[0]).toMatchObject({ timeStr: '8:00 PM', id: `m:${today}:20:00` });
  setClockPref('24h');
});
