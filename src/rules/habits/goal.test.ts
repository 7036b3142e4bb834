/*
 * Pins down how a goal's progress, pace and label are reckoned, and what moving, ticking, weighing
 * or editing it changes. movedTo, toggledDone and withStepToggled give back only the changes,
 * which the tests spread over the goal before they go on; withForm gives back the whole goal.
 * Plans and deadlines in words are checked at the end.
 */
import { expect, test } from 'vitest';
import { NO_LIMITS } from '#/rules/profile/safety';
import {
  deadlineCaption,
  formOf,
  goalProgress,
  metricLabel,
  movedTo,
  paceFor,
  toggledDone,
  withForm,
  withStepToggled,
  withWeighed,
} from './goal';
import { planOf, rielDeadlineToYMD, stepsOf } from './goalPlan';
import type { Goal } from './record';

/**
 * Months count from 0, so this is noon on 10 March.
 */
const now = new Date(2026, 2, 10, 12);
const goal = (more: Partial<Goal> = {}): Goal => ({
  id: 'g',
  title: 'Leer',
  progress: 0,
  done: false,
  ...more,
});
/**
 * Goes down from 80 to 70, so 75 is half of the way: 50 %.
 */
const weight = { target: 70, baseline: 80, current: 75, unit: 'kg' };
/**
 * Ten days before `now`; with a deadline on 20 March about half of the time is gone.
 */
const since = { createdAt: '2026-02-28T12:00:00' };

// Figures go before the stored progress, unless target and baseline are the same and leave no
// distance to measure: then the stored 40 stands. 68 kg is past the target and stops at 100; 85 kg
// is the wrong way and stops at 0. Halfway through the time 39 % still passes as on track and 38 %
// doesn't. On the last day there is no verdict yet, hence null.
test.each([
  ['nothing done, no deadline', goal(), 0, null, 'Not started'],
  ['a little, no deadline', goal({ progress: 5 }), 5, null, 'In progress'],
  ['done by hand', goal({ progress: 30, done: true }), 100, true, 'Completed'],
  ['losing weight', goal(weight), 50, null, 'In progress'],
  ['further than wanted', goal({ ...weight, current: 68 }), 100, true, 'Completed'],
  ['the wrong way', goal({ ...weight, current: 85 }), 0, null, 'Not started'],
  ['a goal that is its beginning', goal({ target: 5, baseline: 5, progress: 40 }), 40, null, 'In progress'],
  ['a goal of old', goal({ goalValue: '12 libros', value: 3 }), 25, null, 'In progress'],
  ['just in pace', goal({ ...since, deadline: '2026-03-20', progress: 39 }), 39, true, 'On track'],
  ['just behind', goal({ ...since, deadline: '2026-03-20', progress: 38 }), 38, false, 'Behind'],
  ['the last day', goal({ ...since, deadline: '2026-03-10', progress: 10 }), 10, null, 'Due today'],
  ['the day after', goal({ ...since, deadline: '2026-03-09', progress: 90 }), 90, false, 'Behind'],
])('%s', (_, one, pct, onTrack, label) => {
  expect(goalProgress(one, { now, en: true })).toMatchObject({ pct, onTrack, label });
});

// "Pesar 55" starts from 45 and so goes up, and "80 kg en banca" is a lift: both may still be
// called late.
test.each([
  ['Pesar 70', weight, true],
  ['Perder 10 kilos antes de julio', {}, true],
  ['Adelgazar', {}, true],
  ['Lose some weight', {}, true],
  ['45 kg', {}, true],
  ['Volver a mi peso', {}, true],
  ['Pesar 55', { ...weight, baseline: 45, current: 47, target: 55 }, false],
  ['80 kg en banca', {}, false],
  ['Levantar 80', { ...weight, target: 90 }, false],
  ['Perder el miedo a volar', {}, false],
])('nobody who must not lose weight is late with it: %s', (title, figures, isToWeighLess) => {
  // paceFor gets no clock here; a deadline this long gone is late on whatever day the test runs.
  const late = goal({ title, ...figures, createdAt: '2020-01-01', deadline: '2020-02-01' });
  expect(paceFor(late, NO_LIMITS).onTrack).toBe(false);
  // Null means that no verdict is given, not that the goal is on track.
  expect(paceFor(late, { ...NO_LIMITS, keepsWeight: true }).onTrack).toBe(isToWeighLess ? null : false);
});

// 43 % of twelve books is 5.16, so 5. Of three it is 1.29, which would round back to the 1 already
// read; the move has to show, so it becomes 2.
test.each([
  ['twelve books by a tenth', { target: 12, baseline: 0, current: 4 }, 43, 5, false],
  ['three books by a tenth', { target: 3, baseline: 0, current: 1 }, 43, 2, false],
  ['kilos', weight, 75, 72.5, false],
  ['to the end', weight, 100, 70, true],
])('moving %s', (_, figures, pct, current, done) => {
  // A whole figure has to match exactly; with 72.5 both sides are rounded first.
  const whole = Number.isInteger(current);
  const moved = movedTo(goal(figures), pct);
  expect([whole ? moved.current : Math.round(moved.current!), moved.done]).toEqual([
    whole ? current : Math.round(current),
    done,
  ]);
});

// reachedFrom keeps the 80 from before the goal was reached; without it a reopened goal falls back
// to 75. A tick on a goal with figures leaves `current` at 75, though it counts as 100 % until the
// tick is taken back.
test('whoever reopens a goal finds it where it was', () => {
  const most = goal({ progress: 80 });
  const reached = { ...most, ...movedTo(most, 100) };
  expect(reached).toMatchObject({ done: true, progress: 100, reachedFrom: 80 });
  expect(toggledDone(reached)).toMatchObject({ done: false, progress: 80 });
  expect(toggledDone({ ...reached, reachedFrom: undefined })).toMatchObject({ done: false, progress: 75 });
  const figures = goal({ ...weight, progress: 50 });
  const ticked = { ...figures, ...toggledDone(figures) };
  expect([ticked.current, ticked.done, goalProgress(ticked).pct]).toEqual([75, true, 100]);
  expect(toggledDone(ticked)).toMatchObject({ done: false, progress: 50 });
  expect({ ...reached, ...movedTo(reached, 25) }).toMatchObject({ done: false, progress: 25 });
});

// The scale says 94.1 kg, which is 207.5 for a goal in pounds. "Subir peso en banca" speaks of
// weight too, but the barbell keeps its 90, and so does the suitcase its 15.
test.each([
  ['one’s own', 'Bajar a 85 kg', { target: 85, baseline: 93.5, current: 91.2, unit: 'kg' }, 94.1],
  ['one’s own, in pounds', 'Weigh 190 lb', { target: 190, baseline: 206, current: 201, unit: 'lb' }, 207.5],
  ['one’s own, to gain', 'Subir de peso', { target: 98, baseline: 90, current: 91, unit: 'kg' }, 94.1],
  ['a barbell', 'Press banca', { target: 100, baseline: 80, current: 90, unit: 'kg' }, 90],
  ['more on a barbell', 'Subir peso en banca', { target: 100, baseline: 80, current: 90, unit: 'kg' }, 90],
  ['a suitcase', 'Maleta', { target: 10, baseline: 18, current: 15, unit: 'kg' }, 15],
])('the scale moves a goal for %s weight only', (_, title, figures, current) => {
  expect(withWeighed([goal({ title, ...figures })], 94.1)[0]).toMatchObject({ current });
});

// goalValue, start and value are older names for target, baseline and current, and the form reads
// them as such. Clearing the target leaves the progress at 20 instead of starting again from 0.
test('the form reckons the progress and clears what it leaves out', () => {
  const old = goal({ goalValue: 10, start: 0, value: 2, deadline: '2026-05-01', progress: 20 });
  expect(formOf(old)).toMatchObject({ target: 10, current: 2, deadline: '2026-05-01' });
  expect(withForm(old, { ...formOf(old), current: 5, unit: ' km ' })).toMatchObject({
    progress: 50,
    unit: 'km',
  });
  const plain = withForm(old, { ...formOf(old), title: ' Leer ', target: null, deadline: null });
  expect(plain).toEqual({ id: 'g', title: 'Leer', progress: 20, done: false });
  expect(metricLabel(goal({ ...weight, current: 72.456 }))).toBe('72,46 / 70 kg');
});

// 10 of 12 books is no full count, so only the tick makes it done, and a new title mustn't undo
// that. With 12 of 12 the figures made it done, and against 24 they are just 50 %.
test('a tick by hand outlives a corrected name, and a higher aim opens what was reached by its figures', () => {
  const books = { target: 12, baseline: 0, unit: '' };
  const ticked = { progress: 100, done: true, completedAt: '2026-03-09T10:00:00.000Z' };
  const byHand = goal({ ...books, ...ticked, current: 10 });
  expect(withForm(byHand, { ...formOf(byHand), title: 'Leer doce libros' })).toMatchObject(ticked);
  const read = goal({ ...books, ...ticked, current: 12 });
  expect(withForm(read, { ...formOf(read), target: 24 })).toMatchObject({ progress: 50, done: false });
});

// Without a baseline, 900 owed becomes the start; paying 600 of it gives 67 %.
test('a goal that goes down begins where it stands', () => {
  const debt = withForm(goal(), { ...formOf(null), title: 'Deuda', target: 0, current: 900 });
  expect(debt).toMatchObject({ baseline: 900, progress: 0, done: false });
  expect(goalProgress({ ...debt, current: 300 }).pct).toBe(67);
});

// Each of four steps is worth 25 %. The first tick would give 25, less than the 40 already there,
// so 40 stays; taking ticks back ends at 40 again, not at 25.
test('steps move a goal on, never back, and a tick taken back takes what it brought', () => {
  const steps = ['a', 'b', 'c', 'd'].map((text) => ({ text, done: false }));
  let run = goal({ steps, progress: 40 });
  // Each call builds on the goal the last one left in `run`, so the order of the ticks matters.
  const tick = (at: number) => {
    run = { ...run, ...withStepToggled(run, at) };
    return [run.progress, run.done];
  };
  expect([0, 1, 2, 3].map(tick)).toEqual([
    [40, false],
    [50, false],
    [75, false],
    [100, true],
  ]);
  expect([3, 2, 1].map(tick)).toEqual([
    [75, false],
    [50, false],
    [40, false],
  ]);
  // Where figures measure the goal, a step leaves its progress alone.
  expect(withStepToggled(goal({ ...weight, steps }), 0)).not.toHaveProperty('progress');
});

test('days in words, and months that are shorter than today is late', () => {
  const said = ['2026-03-10', '2026-03-11', '2026-03-20', '2026-03-09', '2026-03-07', 'nunca'];
  expect(said.map((day) => deadlineCaption(day, '2026-03-10'))).toEqual([
    'Vence hoy',
    'Vence mañana',
    'Quedan 10 días',
    'Venció ayer',
    'Venció hace 3 días',
    null,
  ]);
  // A month after 31 January stops at the last day of February and doesn't spill into March.
  expect(rielDeadlineToYMD('1 mes', '2026-01-31')).toBe('2026-02-28');
  expect(rielDeadlineToYMD('algún día', '2026-01-31')).toBeUndefined();
});

// A plan without weeks is none. The action that is a number is dropped, the week without a number
// takes its place in the list, 2, and ticks are found again by the text of the step.
test('a new plan keeps the ticks of what stands in it again', () => {
  expect(planOf({ weeks: [] })).toBeNull();
  const plan = planOf({
    weeks: [{ week: 1, actions: ['Correr', 3] }, { actions: ['Nadar'] }],
    linkedHabits: 'x',
  })!;
  expect(plan).toMatchObject({ summary: '', linkedHabits: [] });
  expect(stepsOf(plan, [{ text: 'Nadar', done: true }])).toEqual([
    { text: 'Correr', done: false, week: 1 },
    { text: 'Nadar', done: true, week: 2 },
  ]);
});
