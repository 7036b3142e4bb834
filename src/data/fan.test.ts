/*
 * Checks that whatever was stored becomes a usable fan, that a hidden module keeps its place
 * without using one up, and that icons and names have room in three window widths.
 */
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
  // 'registros' fills the gap, being the first action in the catalogue that is not a default.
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
  // Seven keys are stored and one is hidden, so six are left to show.
  expect(fanActions(chosen, withoutTrips)).toHaveLength(6);
  // Only three of these four are visible, so 'camera' is added to reach the minimum.
  expect(fanActions(['travel', 'water', 'notes', 'log'], withoutTrips)).toHaveLength(4);
});

test.each([412, 360, 320])(
  'in a window of %i no sign or name of the fan leaves it or covers another',
  (width) => {
    for (const count of [4, 5, 6]) {
      const places = fanPositions(count, width);
      expect(places).toHaveLength(count);
      // Leaves 48 from an icon's centre to the edge for half its name.
      for (const { dx } of places) expect(width / 2 - Math.abs(dx)).toBeGreaterThanOrEqual(48);
      const gaps = places
        .slice(1)
        .map(({ dx, dy }, at) => Math.hypot(dx - places[at]!.dx, dy - places[at]!.dy));
      expect(Math.min(...gaps)).toBeGreaterThan(72);
    }
  },
);
