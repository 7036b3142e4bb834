/*
 * Checks placeBulbs with several price lists at three widths, comparing every pair of bulbs once.
 */
import { expect, test } from 'vitest';
import { placeBulbs } from './garland';

const lights = (...prices: number[]) => prices.map((annual, at) => ({ id: String(at), annual }));

test.each([
  ['one', lights(100)],
  ['eight of the same price', lights(...Array(8).fill(120))],
  ['eight of all prices', lights(900, 420, 180, 130, 80, 60, 36, 12)],
  [
    'forked ones',
    lights(419, 180, 156, 132).map((one, at) => ({ ...one, fork: at % 2 ? 'music' : undefined })),
  ],
])('%s hang within the width of the hill, and their prices don’t overlap', (_, all) => {
  for (const width of [336, 360, 412]) {
    const lamps = placeBulbs(all, width);
    expect(lamps).toHaveLength(all.length);
    lamps.forEach((lamp, at) => {
      expect(lamp.x - lamp.radius).toBeGreaterThanOrEqual(0);
      expect(lamp.x + lamp.radius).toBeLessThanOrEqual(width);
      for (const other of lamps.slice(at + 1)) {
        // The distance between the lower edges, where the prices start. Bulbs less than 50 apart
        // sideways need at least 18 here: edges at 150 and 168 pass, 150 and 160 don't.
        const apart = Math.abs(lamp.y + lamp.radius - other.y - other.radius);
        expect(Math.abs(lamp.x - other.x) >= 50 || apart >= 18).toBe(true);
      }
    });
  }
});
