import { expect, test } from 'vitest';
import { FAN_CATALOG, fanActions, fanPositions, sanitizeFanSlots } from './fan';

const all = FAN_CATALOG.map(({ key }) => key);
const defaults = ['camera', 'travel', 'coach', 'log', 'cobros', 'tools'];

test.each([
  ['nothing', null, defaults],
  ['an empty list', [], defaults],
  ['strangers', ['x', 7], defaults.slice(0, 4)],
  ['too few', ['water', 'notes'], ['water', 'notes', 'camera', 'travel']],
  ['one twice', ['water', 'notes', 'water', 'log', 'tools'], ['water', 'notes', 'log', 'tools']],
  ['too many', all.slice(4, 12), all.slice(4, 10)],
])('%s stored gives a fan of known actions', (_, stored, slots) => {
  expect(sanitizeFanSlots(stored)).toEqual(slots);
});

test('a hidden module takes none of the six places, and comes back where it was', () => {
  const withoutTrips = (route: string) => route !== 'Travel';
  expect(fanActions(null, withoutTrips).map(({ key }) => key)).toEqual([
    'camera',
    'coach',
    'log',
    'cobros',
    'tools',
    'registros',
  ]);
  const chosen = ['travel', 'water', 'notes', 'log', 'tools', 'agenda', 'meals'];
  expect(sanitizeFanSlots(chosen, withoutTrips)).toEqual(chosen);
  expect(fanActions(chosen, withoutTrips)).toHaveLength(6);
  expect(fanActions(['travel', 'water', 'notes', 'log'], withoutTrips)).toHaveLength(4);
});

test('the fan is an arc that stands upright over the button', () => {
  expect(fanPositions(5)).toEqual([
    { dx: -143, dy: -96 },
    { dx: -81, dy: -152 },
    { dx: 0, dy: -172 },
    { dx: 81, dy: -152 },
    { dx: 143, dy: -96 },
  ]);
  expect([fanPositions(3).length, fanPositions(9).length]).toEqual([4, 6]);
});
