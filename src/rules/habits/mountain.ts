import { clamp } from '#/core/read';

/** The drawing of the goals' mountain is as wide as a window of this width, and as high as this. */
export const MOUNTAIN = { width: 412, height: 346 };

type Point = readonly [x: number, y: number];
/** A stretch of the path: from, two handles, to. */
export type Stretch = readonly [Point, Point, Point, Point];

export type Flag = { x: number; y: number; isRight: boolean };

const FOOT: Point = [236, MOUNTAIN.height + 4];
const SUMMIT: Point = [232, 16];
const [LOWEST, HIGHEST] = [338, 8];
/** A pole needs so much room below the summit, and a name at the left so much mountain behind it. */
const TOP = { right: 62, left: 134 };
const LEFT = [146, 158] as const;
const RIGHT = [256, 250] as const;
const APART = 26;

/**
 * Where the flags stand, for percentages from the lowest to the highest. They take turns at the left and the right, so
 * that each name has the outer side for itself; the highest is at the right, where the mountain is broad.
 */
export function placeFlags(shares: readonly number[]): Flag[] {
  const flags = shares.map((share, at): Flag => {
    const turn = shares.length - 1 - at;
    const isRight = turn % 2 === 0;
    const x = (isRight ? RIGHT : LEFT)[Math.floor(turn / 2) % 2]!;
    const y = LOWEST - (clamp(share, 0, 100) / 100) * (LOWEST - HIGHEST);
    return { x, y: Math.max(y, isRight ? TOP.right : TOP.left), isRight };
  });
  // Flags that are too close to the one above move down; those that then stand below the foot move up again.
  for (let at = flags.length - 2; at >= 0; at--)
    flags[at]!.y = Math.max(flags[at]!.y, flags[at + 1]!.y + APART);
  let floor = LOWEST - 12;
  for (const flag of flags) {
    flag.y = Math.min(flag.y, floor);
    floor = flag.y - APART;
  }
  return flags;
}

const between = ([x0, y0]: Point, [x1, y1]: Point): Stretch => {
  const bend = (y0 - y1) / 2;
  return [
    [x0, y0],
    [x0, y0 - bend],
    [x1, y1 + bend],
    [x1, y1],
  ];
};

const through = (stops: readonly Point[]): Stretch[] =>
  stops.slice(1).map((stop, at) => between(stops[at]!, stop));

/** The path while there is no flag on it. */
const EMPTY_PATH: readonly Point[] = [FOOT, [150, 244], [252, 140], SUMMIT];

/** The path up to the highest flag, and what lies between there and the summit. */
export function pathOf(flags: readonly Flag[]): { walked: Stretch[]; ahead: Stretch[] } {
  const highest = flags.at(-1);
  if (!highest) return { walked: [], ahead: through(EMPTY_PATH) };
  return {
    walked: through([FOOT, ...flags.map(({ x, y }): Point => [x, y])]),
    // Beside the pole.
    ahead: [between([highest.x - 11, highest.y - 11], SUMMIT)],
  };
}

/** As an SVG path. */
export const drawn = ([from, ...handles]: Stretch): string =>
  `M${from.join(' ')}C${handles.flat().join(' ')}`;

const along = (stretch: Stretch, axis: 0 | 1, t: number): number => {
  const [a, b, c, d] = stretch.map((point) => point[axis]) as [number, number, number, number];
  const u = 1 - t;
  return u ** 3 * a + 3 * u * u * t * b + 3 * u * t * t * c + t ** 3 * d;
};

/** The place on the path at the height of a percentage: an even pace would have come so far. */
export function placeOnPath(path: readonly Stretch[], share: number): Point {
  const y = clamp(LOWEST - (share / 100) * (LOWEST - HIGHEST), SUMMIT[1], LOWEST);
  const stretch = path.find(([, , , to]) => to[1] <= y) ?? path.at(-1)!;
  let [low, high] = [0, 1];
  for (let step = 0; step < 14; step++) {
    const middle = (low + high) / 2;
    if (along(stretch, 1, middle) > y) low = middle;
    else high = middle;
  }
  return [along(stretch, 0, high), along(stretch, 1, high)];
}
