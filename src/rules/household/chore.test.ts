import { expect, test } from 'vitest';
import { isSameChore, readCleaningTask, withPlan } from './chore';
import { isStillDone, taskState, tickChore } from './cleaningState';
import { buildHogarState } from './hogar';
import { cleaningPlanHtml } from './printedPlan';
import type { CleaningTask } from './record';
import { toShare } from './sharedPlan';

const chore = (fields: Partial<CleaningTask>) => readCleaningTask({ title: 'Barrer', ...fields })!;
const at = (day: string) => new Date(`${day}T10:00`);

test('who washes up every day has a streak, and a tick taken back leaves the days before', () => {
  let dishes = chore({ frequency: 'daily' });
  for (const day of ['2026-05-10', '2026-05-11', '2026-05-12'])
    dishes = { ...dishes, ...tickChore(dishes, at(day)) };
  const streak = () =>
    buildHogarState(
      { cleaning: [dishes], vehicles: [], agenda: [], pets: [], visits: [], school: [] },
      '2026-05-12',
    ).streak;
  expect(streak()).toBe(3);
  dishes = { ...dishes, ...tickChore(dishes, at('2026-05-12')) };
  expect([streak(), dishes.done]).toEqual([2, true]);
});

// By its id a chore knows since when it is asked for: on another day, the old one would begin by being late.
test('a new plan leaves alone what was typed, and what both plans have keeps its id and its ticks', () => {
  const known = [
    chore({ id: 'a', title: 'Barrer', source: 'ai', dates: ['2026-05-11'] }),
    chore({ id: 'b', title: 'Planchar', source: 'ai' }),
    chore({ id: 'c', title: 'Regar', source: 'manual' }),
    chore({ id: 'd', title: 'Quitar el polvo', source: 'ai', frequency: 'weekly', day: 'lun' }),
  ];
  const plan = [
    chore({ id: 'x', title: 'barrer', source: 'ai' }),
    chore({ id: 'y', title: 'Regar', source: 'ai' }),
    chore({ id: 'new', title: 'Quitar el polvo', source: 'ai', frequency: 'weekly', day: 'mar' }),
  ];
  expect(withPlan(known, plan).map(({ id, dates }) => [id, dates.length])).toEqual([
    ['a', 1],
    ['new', 0],
    ['c', 0],
  ]);
});

test.each([
  ['2026-06-05', 1],
  ['2026-06-06', 0],
  ['2026-06-08', -2],
])('a monthly chore of Saturdays, done in May, on %s', (today, daysLeft) => {
  const windows = chore({ frequency: 'monthly', day: 'sab', done: true, done_at: '2026-05-02T10:00:00Z' });
  expect(taskState(windows, today).daysLeft).toBe(daysLeft);
});

test.each([
  ['daily', '2026-05-12', true],
  ['daily', '2026-05-13', false],
  ['weekly', '2026-05-18', true],
  ['weekly', '2026-05-19', false],
] as const)('a %s tick of Tuesday the 12th on %s still counts: %s', (frequency, today, counts) => {
  const task = chore({ frequency, day: 'mar', done: true, done_at: at('2026-05-12').toISOString() });
  expect(isStillDone(task, today)).toBe(counts);
});

test('a chore of Wednesdays that was done on Tuesday is open again on Wednesday, and not late on Thursday', () => {
  const done_at = at('2026-05-12').toISOString();
  const vacuum = chore({ frequency: 'weekly', day: 'mie', done: true, done_at, dates: ['2026-05-12'] });
  const days = ['2026-05-12', '2026-05-13', '2026-05-14'];
  expect(days.map((day) => taskState(vacuum, day).daysLeft)).toEqual([1, 0, 6]);
  // On the shared plan, too.
  expect(days.map((day) => isStillDone(vacuum, day))).toEqual([true, false, true]);
});

test('the printed plan has a table for each person, and prints names as they were typed', () => {
  const html = cleaningPlanHtml([
    chore({ title: 'Baño <b>', assignee: ' Ana & Co ', frequency: 'weekly', day: 'mar' }),
    chore({ title: 'Regar', assignee: 'Ana & Co' }),
    chore({ title: 'Barrer', zone: 'pets' }),
  ]);
  expect(html?.match(/<section>/g)).toHaveLength(2);
  expect(html).toContain('Baño &lt;b&gt;</td>');
  expect(html).toContain('Ana &amp; Co<small>2 tareas');
  expect(html).toContain('Mascotas</td>');
  expect(cleaningPlanHtml([])).toBeNull();
});

test('a chore that was picked in Spanish has both names on a shared plan, and is no second one beside the English', () => {
  const [picked, own] = [chore({ title: 'Aspirar la casa' }), chore({ title: 'Vacuum the home' })];
  expect(toShare([picked])[0]).toMatchObject({ title_es: 'Aspirar la casa', title_en: 'Vacuum the home' });
  expect(isSameChore(picked)(own)).toBe(true);
});
