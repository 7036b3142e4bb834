import { clamp, round } from '#/core/read';
import { haversineKm } from '#/rules/freeday/nearby';
import type { Point } from './record';

// Places around somebody, as a picture: how long the walk is, and in which direction.

/** Streets are longer than a straight line, and people walk 80 metres a minute. */
const DETOUR = 1.3;
const METRES_A_MINUTE = 80;

export const walkMinutes = (from: Point, to: Point): number =>
  Math.max(1, round((haversineKm(from, to) * 1000 * DETOUR) / METRES_A_MINUTE));

/** The direction in radians: 0 is east and a quarter turn is south, as a screen counts. */
const directionTo = (from: Point, to: Point): number => {
  const rad = Math.PI / 180;
  const east = (to.lng - from.lng) * Math.cos(((from.lat + to.lat) / 2) * rad);
  return Math.atan2(from.lat - to.lat, east);
};

export type Around<P> = {
  place: P;
  /** On foot, unless the way is measured in something else. */
  minutes: number;
  turn: number;
};

const MOST = 8;
const FAR = 30;
/** As shares of the picture's radius: closer to the middle, or to each other, the signs of two places would touch. */
const LEAST_FROM_MIDDLE = 0.16;
const LEAST_APART = 0.23;

/** The nearest places with a point. Those that would touch on the picture move apart along their ring. */
export function around<P extends { lat: number | null; lng: number | null }>(
  from: Point,
  places: readonly P[],
  {
    measure = walkMinutes,
    ringsFor = (most) => (most > 15 ? [10, 20, FAR] : [5, 10, 15]),
  }: { measure?: (from: Point, to: Point) => number; ringsFor?: (most: number) => readonly number[] } = {},
): { rings: readonly number[]; spots: Around<P>[] } {
  const near = places
    .flatMap((place) => {
      const { lat, lng } = place;
      if (lat === null || lng === null) return [];
      const to = { lat, lng };
      return [{ place, minutes: measure(from, to), turn: directionTo(from, to) }];
    })
    .sort((a, b) => a.minutes - b.minutes)
    .slice(0, MOST);
  const rings = ringsFor(near.at(-1)?.minutes ?? 0);
  const reach = rings.at(-1)!;
  const spots: Around<P>[] = [];
  for (const spot of near) {
    const away = clamp(spot.minutes / reach, LEAST_FROM_MIDDLE, 1);
    const isFree = (turn: number) =>
      spots.every((other) => {
        const there = clamp(other.minutes / reach, LEAST_FROM_MIDDLE, 1);
        const x = away * Math.cos(turn) - there * Math.cos(other.turn);
        const y = away * Math.sin(turn) - there * Math.sin(other.turn);
        return Math.hypot(x, y) > LEAST_APART;
      });
    // To the nearer side first, a tenth of a quarter turn at a time.
    const turns = Array.from(
      { length: 40 },
      (_, at) => spot.turn + Math.ceil(at / 2) * (at % 2 ? 0.157 : -0.157),
    );
    spots.push({ ...spot, turn: turns.find(isFree) ?? spot.turn });
  }
  return { rings, spots };
}
