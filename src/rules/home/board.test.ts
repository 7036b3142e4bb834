import { expect, test } from 'vitest';
import { WIDGET_CATALOG } from '#/data/home/catalog';
import { arrange, normalizeActive, proposedBoard, toggleWidget } from './board';

test('every widget stands in the catalogue once, for one module', () => {
  const routes = new Set(WIDGET_CATALOG.map(({ route }) => route));
  const keys = new Set(WIDGET_CATALOG.map(({ key }) => key));
  expect([routes.size, keys.size]).toEqual([WIDGET_CATALOG.length, WIDGET_CATALOG.length]);
});

test('a stored board keeps what is known, each once', () => {
  expect(normalizeActive(['water', 'water', 'Foo', null, 'Shopping'])).toEqual(['water', 'Shopping']);
  expect(normalizeActive({ 0: 'water' })).toEqual([]);
});

test('a board that nobody has arranged begins with what its user wants of the app', () => {
  expect(proposedBoard(['Exercise', 'Water', 'DailyCoach'])).toEqual([
    'exercise',
    'water',
    'Habits',
    'ComidasTab',
    'registros',
    'Shopping',
  ]);
  expect(proposedBoard(['Body', 'Water'], null, { hadEatingDisorder: true })).toEqual([
    'water',
    'Habits',
    'registros',
    'Shopping',
  ]);
  const onlyPets = { interests: { version: 2, areas: ['pets'], intents: [] } } as never;
  expect(proposedBoard(['Pets', 'Water', 'Agenda', 'Budget'], onlyPets)).toEqual([
    'Pets',
    'Agenda',
    'registros',
    'Shopping',
  ]);
});

test('a widget leaves the board, or joins it at the end', () => {
  expect(toggleWidget(['water', 'mood'], 'water')).toEqual(['mood']);
  expect(toggleWidget(['mood'], 'water')).toEqual(['mood', 'water']);
});

test('what is out of sight keeps its place while the others are arranged', () => {
  expect(arrange(['water', 'travel', 'mood', 'notes'], ['notes', 'water', 'mood'])).toEqual([
    'notes',
    'travel',
    'water',
    'mood',
  ]);
});
