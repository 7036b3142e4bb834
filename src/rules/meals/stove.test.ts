import { expect, test } from 'vitest';
import { sum } from '#/core/stats';
import { GAP, minutesLeft, putAway, standingOn, vesselOf } from './stove';

test.each([
  ['Lava y corta toda la verdura', 'board'],
  ['Sofríe la cebolla', 'pan'],
  ['Cuece las lentejas a fuego lento', 'pot'],
  ['Corta las patatas para el horno', 'board'],
  ['Bake the chicken', 'tray'],
  ['Tritura el calabacín', 'jug'],
  ['Reparte en fiambreras', 'boxes'],
])('%s: a %s', (task, kind) => {
  expect(vesselOf(task)).toBe(kind);
});

const steps = (...minutes: number[]) =>
  minutes.map((of, order) => ({ order, task: 'Cuece', minutes: of, done: false }));

test('the steps fill the worktop, none too narrow to be seen, also where nobody timed them', () => {
  for (const all of [steps(90, 1, 1, 60), steps(0, 0, 0), steps(30, 0)]) {
    const { vessels } = standingOn(all, 356);
    const widths = vessels.map(({ width }) => width);
    expect(Math.min(...widths)).toBeGreaterThanOrEqual(20);
    expect(sum(widths) + GAP * (all.length - 1)).toBeCloseTo(356);
  }
  expect(standingOn(steps(...Array(16).fill(10)), 356).width).toBeGreaterThan(700);
});

test('steps side by side take no longer than the session', () => {
  expect(minutesLeft({ steps: steps(45, 60), totalMinutes: 75 })).toBe(75);
  expect(minutesLeft({ steps: [{ ...steps(60)[0]!, done: true }, ...steps(60)], totalMinutes: 90 })).toBe(45);
});

test('what is eaten too late for the fridge goes into the freezer', () => {
  const dish = (name: string, ...days: string[]) => ({ name, days, ingredients: [] });
  const dishes = [
    dish('Merluza', 'Sáb'),
    dish('Pollo', 'Lun', 'Jue'),
    dish('Arroz', 'Mar'),
    dish('Sopa', 'Mon'),
  ];
  const { fridge, freezer } = putAway(dishes, '2026-05-10');
  expect([fridge, freezer].map((some) => some.map(({ name }) => name))).toEqual([
    ['Pollo', 'Sopa'],
    ['Merluza', 'Pollo', 'Arroz'],
  ]);
});
